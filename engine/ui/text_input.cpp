/*
 * Edits one line of UTF-8 text, kept here and copied to a label. Being selected turns typing on;
 * Update then takes each frame's typing in order, and press, write and erase change the text, the
 * caret and the anchor. What lies between caret and anchor is marked. Both are byte offsets into
 * the text, so whoever changes the text must set them as well and then call show().
 */
#include "engine/ui/text_input.h"

#include <algorithm>

#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

// In UTF-8 every byte of a character but its first has the form 10xxxxxx.
bool IsContinued(char byte) { return (byte & 0xC0) == 0x80; }

size_t After(const std::string& text, size_t place) {
  if (place < text.size()) ++place;
  while (place < text.size() && IsContinued(text[place])) ++place;
  return place;
}

size_t Before(const std::string& text, size_t place) {
  // In "aé", bytes 61 C3 A9, it goes from 3 over A9 to 1, never into the middle of a character.
  if (place > 0) --place;
  while (place > 0 && IsContinued(text[place])) --place;
  return place;
}

int CharactersIn(std::string_view text) {
  return static_cast<int>(
      std::count_if(text.begin(), text.end(), [](char byte) { return !IsContinued(byte); }));
}

// Breaks and tabs become blanks, other control characters go.
std::string OnOneLine(std::string_view text) {
  std::string line;
  for (const char c : text)
    if (c == '\n' || c == '\t')
      line += ' ';
    else if (static_cast<unsigned char>(c) >= 0x20 && c != 0x7F)
      line += c;
  return line;
}

UiObject& RectOf(const Ref<IText>& label) {
  // Callers check that there is a label. One that is no Component makes the cast throw
  // std::bad_cast.
  return dynamic_cast<Component&>(*label.Target()).Rect();
}

}  // namespace

REGISTER_TYPE(TextInput)

void TextInput::Describe(Type<TextInput>& type) { type.Operation("Edit", &TextInput::Edit); }

void TextInput::OnCreated() {
  Selectable::OnCreated();
  // Taken before the first show(), which moves the label relative to it.
  if (Label) home = RectOf(Label).AnchoredPosition().X;
  caret = anchor = text.size();
  show();
}

// --- The text

void TextInput::SetText(std::string newText) {
  const std::string before = text;
  SetTextWithoutEvent(std::move(newText));
  if (text != before) Changed.Raise(text);
}

void TextInput::SetTextWithoutEvent(std::string newText) {
  newText = OnOneLine(newText);
  // Text of the same length leaves the caret alone, unless it would then stand inside a character.
  const bool keepsCaret =
      newText.size() == text.size() && (caret == text.size() || !IsContinued(newText[caret]));
  text = std::move(newText);
  if (!keepsCaret) caret = text.size();
  anchor = caret;
  show();
}

std::string_view TextInput::marked() const {
  const size_t start = std::min(caret, anchor);
  return std::string_view(text).substr(start, std::max(caret, anchor) - start);
}

void TextInput::write(std::string_view typed) {
  std::string added = OnOneLine(typed);
  if (MaximumLength > 0) {
    // Marked text gives its room back: with a maximum of 5 and "ll" marked in "hello", two
    // characters fit. Room is negative if code has set a longer text.
    const int room = MaximumLength - CharactersIn(text) + CharactersIn(marked());
    while (CharactersIn(added) > std::max(room, 0)) added.resize(Before(added, added.size()));
  }
  // Empty input over marked text goes on, since that is how erase and cut remove it.
  if (added.empty() && marked().empty()) return;
  const size_t start = std::min(caret, anchor);
  text.replace(start, marked().size(), added);
  caret = anchor = start + added.size();
  caretMoved = Time::Now(Clock::Real);
  show();
  Changed.Raise(text);
}

void TextInput::erase(size_t from) {
  // With nothing marked, marks the one character to be removed. At either end of the text from
  // equals the caret, so write does nothing.
  if (marked().empty()) anchor = from;
  write({});
}

// --- Editing

void TextInput::OnSelected() {
  isEdited = true;
  Input::SetTextWanted(true);
  moveCaret(text.size(), false);
}

void TextInput::OnDeselected() {
  isEdited = false;
  Input::SetTextWanted(false);
  anchor = caret;
  show();
  Ended.Raise(text);
}

void TextInput::OnDisabled() {
  Selectable::OnDisabled();
  if (std::exchange(isEdited, false)) Input::SetTextWanted(false);  // it was destroyed
}

void TextInput::Update() {
  if (!isEdited) return;
  for (const Typing& typing : Input::Typed()) {
    // Asked anew for each entry, because a key or a listener to Changed may end the editing
    // midway; the rest is then dropped.
    if (!IsInteractable()) SelectNone();
    if (!isEdited) return;
    typing.Text.empty() ? press(typing.Pressed) : write(typing.Text);
  }
  show();  // the text may stand otherwise since its font has come
}

void TextInput::press(Key key) {
  if (Input::IsDown(Key::Control) || Input::IsDown(Key::Command)) return pressWithControl(key);
  const bool marks = Input::IsDown(Key::Shift);
  switch (key) {
    case Key::Backspace:
      return erase(Before(text, caret));
    case Key::Delete:
      return erase(After(text, caret));
    case Key::ArrowLeft:
      return moveCaret(Before(text, caret), marks);
    case Key::ArrowRight:
      return moveCaret(After(text, caret), marks);
    case Key::Home:
      return moveCaret(0, marks);
    case Key::End:
      return moveCaret(text.size(), marks);
    case Key::Enter:
    case Key::Escape:
      return SelectNone();
    default:
      return;
  }
}

void TextInput::pressWithControl(Key key) {
  if (key == Key::A) {
    // Set first, as moveCaret leaves the anchor alone when it marks.
    anchor = 0;
    moveCaret(text.size(), true);
  }
  if ((key == Key::C || key == Key::X) && !marked().empty())
    Clipboard::SetText(std::string(marked()));
  if (key == Key::X && !marked().empty()) write({});
  if (key == Key::V) write(Clipboard::Text());
}

void TextInput::moveCaret(size_t place, bool marks) {
  caret = place;
  if (!marks) anchor = place;
  caretMoved = Time::Now(Clock::Real);
  show();
}

void TextInput::moveCaretTo(const PointerEvent& event, bool marks) {
  if (!isEdited || !Label) return;
  if (const std::optional<Vector2> point = PointOn(RectOf(Label), event.Position))
    moveCaret(std::min(Label->GapNear(*point), text.size()), marks);
}

void TextInput::OnPointerDown(const PointerEvent& event) {
  // Must come first: it selects the control, which starts the editing that moveCaretTo requires
  // and puts the caret at the end.
  Selectable::OnPointerDown(event);
  moveCaretTo(event, false);
}

void TextInput::OnDrag(const PointerEvent& event) { moveCaretTo(event, true); }

// --- What is seen

void TextInput::show() {
  if (Placeholder) Placeholder->SetActive(text.empty());
  if (!Label) return;
  if (Label->Text() != text) Label->SetText(text);
  UiObject& rect = RectOf(Label);
  const engine::Rect gap = Label->GapAt(caret);
  const engine::Rect window = rect.Rect();

  float moved = 0;
  if (isEdited) {
    // As far as it was, if the caret is still seen; but no room stays empty behind the text.
    moved = rect.AnchoredPosition().X - home;
    const float begin = Label->GapAt(0).Min.X;
    const float end = Label->GapAt(text.size()).Min.X;
    // With a window from 0 to 100 and text from 0 to 150, this allows -50 to 0. Both bounds
    // include 0, so they can't cross, which std::clamp requires.
    moved = std::clamp(moved, std::min(0.0f, window.Max().X - end),
                       std::max(0.0f, window.Min.X - begin));
    // Comes last so that the caret wins: at 120 in that window, a label moved by 0 goes to -20.
    moved = std::clamp(moved, window.Min.X - gap.Min.X, window.Max().X - gap.Min.X);
  }
  rect.SetAnchoredPosition({home + moved, rect.AnchoredPosition().Y});

  if (Caret) {
    Caret->SetPosition(gap.Center());
    Caret->SetSize(1, gap.Size.Y);
  }
  if (Marking) {
    const float other = Label->GapAt(anchor).Min.X;
    Marking->SetActive(isEdited && caret != anchor);
    Marking->SetSize({std::abs(other - gap.Min.X), gap.Size.Y});
    Marking->SetPosition({(other + gap.Min.X) / 2, gap.Center().Y});
  }
  showCaret();
}

void TextInput::showCaret() {
  if (!Caret) return;
  const double since = Time::Now(Clock::Real) - caretMoved;
  // Seen in the first half of each second since the caret last moved, so it shows right after a
  // key: at 3.2 seconds it is there, at 3.7 not.
  Caret->SetActive(isEdited && since - std::floor(since) < 0.5);
}

}  // namespace engine
