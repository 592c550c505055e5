/*
 * Turns notes written as text into a Line of notes with start, length and frequency. Read splits
 * the text at white space and gives each word to ReadWord, which checks a bar line, plays a phrase
 * by calling Read again, or adds a note, chord or rest. All of them share Result, whose Beats is
 * the current position. A word that can't be read ends everything with an error that quotes it.
 */
#include "apps/sounds/notes.h"

#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>

#include "base/error.h"

namespace sounds {
namespace {

constexpr float Accent = 1.35f;
constexpr float Ghost = 0.55f;
constexpr double BeatsPerBar = 4;
// Also stops a phrase that contains itself, which would otherwise never end.
constexpr int MaxNesting = 8;

struct Reader {
  double BeatsPerStep;
  // Only a reference: the phrases must outlive the reader.
  const std::map<std::string, Words>& Phrases;
  Line Result;

  void Read(std::string_view text, int nesting = 0);
  void ReadWord(std::string_view word, int nesting);
};

[[noreturn]] void Fail(std::string_view word, const std::string& what) {
  throw base::Error(base::ErrorKind::Argument, "\"" + std::string(word) + "\": " + what);
}

template <class Number>
Number ReadNumber(std::string_view text, std::string_view word) {
  Number number = 0;
  const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (fault != std::errc() || end != text.data() + text.size() || !(number > 0) || number > 10000)
    Fail(word, "a number is expected after \":\" or \"*\"");
  return number;
}

// Cuts off what follows the mark, if it is there.
std::optional<std::string_view> CutAfter(std::string_view& text, char mark) {
  // Cuts at the first mark: "C4:2" becomes "C4" and returns "2".
  const size_t at = text.find(mark);
  if (at == std::string_view::npos) return std::nullopt;
  const std::string_view rest = text.substr(at + 1);
  text = text.substr(0, at);
  return rest;
}

double Hertz(std::string_view name, std::string_view word) {
  constexpr std::string_view Letters = "CDEGA";
  constexpr int Semitones[] = {0, 2, 4, 7, 9};
  const size_t letter = name.size() == 2 ? Letters.find(name[0]) : std::string_view::npos;
  if (letter == std::string_view::npos || name[1] < '0' || name[1] > '9')
    Fail(word, "a note is one of C D E G A and its octave, such as C4; a phrase must be written");
  // Counted from A4, nine semitones above C4: C4 gives 440 * 2^(-9/12), about 261.6 Hz.
  return 440 * std::exp2((Semitones[letter] - 9 + 12 * (name[1] - '4')) / 12.0);
}

void Reader::Read(std::string_view text, int nesting) {
  constexpr std::string_view Space = " \n\t";
  while (true) {
    const size_t start = text.find_first_not_of(Space);
    if (start == std::string_view::npos) return;
    text.remove_prefix(start);
    const std::string_view word = text.substr(0, text.find_first_of(Space));
    ReadWord(word, nesting);
    text.remove_prefix(word.size());
  }
}

void Reader::ReadWord(const std::string_view word, int nesting) {
  if (word == "|") {
    const double bars = Result.Beats / BeatsPerBar;
    // Lengths may be fractions whose sum is slightly off, hence the tolerance. Beats count from
    // the start of the whole line, also within a phrase.
    if (std::abs(bars - std::round(bars)) > 1e-6)
      Fail(word, "a bar line after " + std::to_string(Result.Beats) + " beats");
    return;
  }

  std::string_view rest = word;
  const auto count = CutAfter(rest, '*');
  // Phrases are looked up before notes, so one that is named like a note replaces it.
  if (const auto phrase = Phrases.find(std::string(rest)); phrase != Phrases.end()) {
    if (nesting == MaxNesting) Fail(word, "phrases are nested too deeply");
    const int times = count ? ReadNumber<int>(*count, word) : 1;
    for (int i = 0; i < times; ++i) Read(phrase->second.Text, nesting + 1);
    return;
  }

  const auto steps = CutAfter(rest, ':');
  const double length = (steps ? ReadNumber<double>(*steps, word) : 1) * BeatsPerStep;
  float volume = 1;
  // The length is already cut off, so the mark stands before it, as in "C4+E4!:2", and holds for
  // the whole chord.
  if (rest.ends_with('!') || rest.ends_with('?')) {
    volume = rest.back() == '!' ? Accent : Ghost;
    rest.remove_suffix(1);
  }
  if (rest != ".") {
    std::string_view chord = rest;
    while (true) {
      // Split at "+" before ">", so that each note has its own slide: "C4>E4+G4" is C4 sliding to
      // E4 while G4 stays.
      const auto others = CutAfter(chord, '+');
      const auto target = CutAfter(chord, '>');
      const double from = Hertz(chord == "x" ? "A4" : chord, word);
      const double to = target ? Hertz(*target, word) : from;
      Result.Notes.push_back({Result.Beats, length, from, to, volume});
      if (!others) break;
      chord = *others;
    }
  }
  // Moves on only after the whole chord, whose notes thus start together; a rest does nothing
  // else.
  Result.Beats += length;
}

}  // namespace

void ReadJson(base::JsonReader&, const base::Json& json, Words& words) {
  words.Text.clear();
  if (json.Kind() != base::JsonKind::List) {
    words.Text = json.Text();
    return;
  }
  // The line break keeps the last word of one line apart from the first of the next.
  for (const base::Json& line : json.Items()) words.Text += line.Text() + "\n";
}

Line ReadNotes(const Words& words, double beatsPerStep,
               const std::map<std::string, Words>& phrases) {
  Reader reader{beatsPerStep, phrases, {}};
  reader.Read(words.Text);
  return std::move(reader.Result);
}

}  // namespace sounds
