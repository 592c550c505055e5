/*
 * Turns a text into a list of deeds and plays them one after another in a coroutine. Parse looks
 * up the first word of each line in the table of verbs and lets the verb's Fits judge the rest;
 * faults are gathered and thrown together, before the first deed. PlayScript then awaits each
 * verb's Do, which works through global state such as Input, Screen, Time and Random. Deeds that
 * feed input let a frame pass afterwards, so that the program meets one change before the next
 * comes.
 */
#include "engine/device/script.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <sstream>

#include "base/error.h"
#include "engine/device/picture.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/math/random.h"
#include "engine/sound/output.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

struct Line {
  std::string Text;            // what follows the verb
  std::vector<float> Numbers;  // the same, if it is nothing but numbers
};

// --- Places

Task<> Until(Line line) {
  constexpr double patience = 30;
  const double end = Time::Now(Clock::Real) + patience;
  while (!FindObject(line.Text)) {
    if (Time::Now(Clock::Real) > end) throw base::Error("there is no " + line.Text);
    co_await NextFrame();
  }
}

// Numbers are fractions of the screen: 0.5 0.1 on 1080 by 1920 is the point 540, 192. A third
// number, which only move allows, is ignored here. For a name, Until throws unless the object
// turns up, which is why the result of FindObject is used without a check.
Task<Vector2> PlaceOf(Line line) {
  if (!line.Numbers.empty()) co_return Vector2(line.Numbers[0], line.Numbers[1]) * Screen::Size();
  co_await Until(line);
  const std::optional<Vector2> place = PlaceOnScreen(*FindObject(line.Text));
  if (!place) throw base::Error(line.Text + " isn't on the screen");
  co_return *place;
}

// --- Deeds

Task<> Press(Line line) {
  Input::MoveMouse(co_await PlaceOf(line));
  Input::PressMouse();
  co_await NextFrame();
}

Task<> Move(Line line) {
  // Read before PlaceOf, which may wait many frames for an object.
  const Vector2 from = Input::PointerPosition();
  const Vector2 to = co_await PlaceOf(line);
  const float seconds = line.Numbers.size() == 3 ? line.Numbers[2] : 0.2f;
  // The first step stays at the start and the last one falls short of the goal, so the exact goal
  // is set after the loop. With zero seconds the loop is skipped, and nothing is divided by zero.
  for (float time = 0; time < seconds; time += Time::Delta(Clock::Real)) {
    Input::MoveMouse(Lerp(from, to, time / seconds));
    co_await NextFrame();
  }
  Input::MoveMouse(to);
  co_await NextFrame();
}

Task<> Release(Line) {
  Input::ReleaseMouse();
  co_await NextFrame();
}

// Takes two frames, one with the pointer down and one with it up, so that both can be seen.
Task<> Tap(Line line) {
  co_await Press(line);
  co_await Release(line);
}

Task<> TurnWheel(Line line) {
  Input::TurnWheel({0, line.Numbers[0]});
  co_await NextFrame();
}

Task<> Type(Line line) {
  Input::Type(line.Text);
  co_await NextFrame();
}

// A word that is no key becomes None instead of being dropped, so that HasKeys can refuse the
// whole line: "V Strg" gives V and None.
std::vector<Key> KeysOf(const std::string& names) {
  std::vector<Key> keys;
  std::istringstream words(names);
  for (std::string name; words >> name;) keys.push_back(base::Parse<Key>(name).value_or(Key::None));
  return keys;
}

Task<> PressKeys(Line line) {
  const std::vector<Key> keys = KeysOf(line.Text);
  // All keys are down together for one frame, which makes "Control V" a chord and not two strokes.
  for (const Key key : keys) Input::PressKey(key);
  co_await NextFrame();
  for (const Key key : keys) Input::ReleaseKey(key);
  co_await NextFrame();
}

Task<> Wait(Line line) { return Delay(line.Numbers[0], Clock::Real); }

Task<> TakePicture(Line line) {
  const bool wasWatched = Window::IsWatched();
  Window::SetWatched(true);
  // The picture is taken at the end of a frame that began to count as watched before it was over.
  // Afterwards the former state returns.
  co_await EndOfFrame();
  SavePicture(Window::Picture(), line.Text);
  Window::SetWatched(wasWatched);
}

// Not a coroutine: it acts within the call and has nothing to wait for. Cover, Seed and SetClock
// do the same.
Task<> Record(Line line) {
  SoundOutput::Record(line.Text);
  return {};
}

Task<> Cover(Line line) {
  const auto& n = line.Numbers;
  // Measured from the whole screen and not from the present safe area, so a second "safe" replaces
  // the first instead of adding to it.
  Screen::Set(Screen::Size(), Inset({{}, Screen::Size()}, {n[0], n[1], n[2], n[3]}));
  return {};
}

Task<> Seed(Line line) {
  Random::Seed(static_cast<uint64_t>(line.Numbers[0]));
  return {};
}

std::optional<int64_t> MillisecondsOf(const std::string& date) {
  int year, month, day, hour, minute;
  char end;
  // The sixth field catches anything after the minutes: "18:30x" fills six fields and is refused,
  // as is a date with fewer than five.
  if (std::sscanf(date.c_str(), "%d-%d-%d %d:%d%c", &year, &month, &day, &hour, &minute, &end) != 5)
    return {};
  using namespace std::chrono;
  const year_month_day at{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                          std::chrono::day(static_cast<unsigned>(day))};
  // Refuses days that the calendar lacks, such as 2026-02-30, whose numbers can be read well
  // enough.
  if (!at.ok()) return {};
  return milliseconds(sys_days(at).time_since_epoch() + hours(hour) + minutes(minute)).count();
}

Task<> SetClock(Line line) {
  // HasDate has accepted the line already, so there is a value.
  Time::SetUtc(*MillisecondsOf(line.Text));
  return {};
}

// --- Lines

template <size_t count>
bool HasNumbers(const Line& line) {
  return line.Numbers.size() == count;
}
bool HasText(const Line& line) { return !line.Text.empty(); }
bool HasNothing(const Line& line) { return line.Text.empty(); }
// Text that is all numbers must be exactly two of them, so "tap 5" is refused and not taken for an
// object's name.
bool HasPlace(const Line& line) {
  return HasText(line) && (line.Numbers.empty() || HasNumbers<2>(line));
}
bool HasWay(const Line& line) { return HasPlace(line) || HasNumbers<3>(line); }
bool HasKeys(const Line& line) {
  const auto keys = KeysOf(line.Text);
  return !keys.empty() && std::find(keys.begin(), keys.end(), Key::None) == keys.end();
}
bool HasDate(const Line& line) { return MillisecondsOf(line.Text).has_value(); }

// Fits is asked while the script is read, and Do runs only if it agreed. That is why the deeds
// index Numbers without looking at its size. Wants ends the sentence "tap wants ...".
struct Verb {
  std::string_view Name;
  bool (*Fits)(const Line&);
  const char* Wants;
  Task<> (*Do)(Line);
};
constexpr Verb verbs[] = {
    {"until", HasText, "the name of an object", Until},
    {"tap", HasPlace, "the name of an object, or two numbers", Tap},
    {"press", HasPlace, "the name of an object, or two numbers", Press},
    {"move", HasWay, "the name of an object, or two or three numbers", Move},
    {"release", HasNothing, "nothing", Release},
    {"wheel", HasNumbers<1>, "a number", TurnWheel},
    {"type", HasText, "a text", Type},
    {"key", HasKeys, "names of keys, such as Control V", PressKeys},
    {"wait", HasNumbers<1>, "a number of seconds", Wait},
    {"picture", HasText, "the name of a file", TakePicture},
    {"record", HasText, "the name of a file", Record},
    {"safe", HasNumbers<4>, "four numbers", Cover},
    {"seed", HasNumbers<1>, "a number", Seed},
    {"clock", HasDate, "a date such as 2026-12-24 18:30", SetClock},
};

// All or nothing: "0.5 0.1" gives two numbers, but "Offer 2" or "5px" gives none and stays a text.
std::vector<float> NumbersOf(const std::string& text) {
  std::vector<float> numbers;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    const char* end = word.data() + word.size();
    float number;
    if (std::from_chars(word.data(), end, number).ptr != end) return {};
    numbers.push_back(number);
  }
  return numbers;
}

// Cutting "\r" as well lets files with Windows line ends read the same.
std::string Trimmed(const std::string& text) {
  const size_t first = text.find_first_not_of(" \t\r");
  return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

// The members bear the names of their types, so the types need the engine:: in front. Verb points
// into the constant table, which outlives every deed.
struct Deed {
  const engine::Verb* Verb;
  engine::Line Line;
  std::string Place;  // "shop.txt:3: "
};

std::vector<Deed> Parse(const std::string& text, const std::string& name) {
  std::vector<Deed> deeds;
  std::string faults;
  std::istringstream lines(text);
  int number = 0;
  for (std::string raw; std::getline(lines, raw);) {
    // Counted before blank lines and remarks are skipped, so that the number is the one an editor
    // shows.
    const std::string place = name + ":" + std::to_string(++number) + ": ";
    const std::string line = Trimmed(raw);
    if (line.empty() || line[0] == '#') continue;
    // A verb that stands alone has no space after it; min() then turns npos into the line's end,
    // where substr gives an empty text instead of throwing.
    const std::string rest = Trimmed(line.substr(std::min(line.find(' '), line.size())));
    const Verb* verb = std::find_if(std::begin(verbs), std::end(verbs), [&](const Verb& one) {
      return one.Name == line.substr(0, line.find(' '));
    });
    if (verb == std::end(verbs)) {
      faults += "\n" + place + "nobody knows how to " + line;
      continue;
    }
    deeds.push_back({verb, {rest, NumbersOf(rest)}, place});
    if (!verb->Fits(deeds.back().Line))
      faults += "\n" + place + std::string(verb->Name) + " wants " + verb->Wants;
  }
  // Each fault begins with a line break; the first one is cut off.
  if (!faults.empty()) throw base::Error(faults.substr(1));
  return deeds;
}

}  // namespace

// Text and name are taken by value, because the coroutine goes on after the caller's own strings
// may be gone.
Task<> PlayScript(std::string text, std::string name) {
  const std::vector<Deed> deeds = Parse(text, name);
  for (const Deed& deed : deeds) try {
      co_await deed.Verb->Do(deed.Line);
    } catch (const base::Error& error) {
      // Puts the line's place before the message and keeps the kind of the error, as in
      // "test.txt:2: there is no Nobody".
      throw base::Error(error.Kind, deed.Place + error.what());
    }
}

}  // namespace engine
