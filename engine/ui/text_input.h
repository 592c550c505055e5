// A line of text that the player writes, with the system's keyboard and clipboard.
//
// It is edited while it is the selected control. The label's rectangle is the window onto the text:
// what is longer moves under it with the caret. Give the label no tags, or players will write them.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/ui_object.h"
#include "engine/ui/key.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

namespace engine {

class TextInput : public Selectable, public IPointerDragHandler {
 public:
  const std::string& Text() const { return text; }
  // The caret goes to the end, but stays where it is when the text is as long as before: who
  // listens to what is typed may change a letter.
  void SetText(std::string newText);
  void SetTextWithoutEvent(std::string newText);
  Event<const std::string&> Changed;
  // The player is done with it: he has pressed Enter, or gone elsewhere.
  Event<const std::string&> Ended;

  int MaximumLength = 0;  // in characters; 0: any
  Ref<IText> Label;
  Ref<SceneObject> Placeholder;  // active while there is no text
  // Both are children of the label: what blinks before the next character, and what lies behind the
  // marked ones.
  Ref<UiObject> Caret;
  Ref<UiObject> Marking;

  // Selects it with the caret at the end.
  void Edit() { Select(); }
  bool IsEdited() const { return Selected() == this; }
  static void Describe(Type<TextInput>& type);

  void OnCreated() override;
  void OnDisabled() override;
  void Update() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent&) override {}
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override {}

 protected:
  void OnSelected() override;
  void OnDeselected() override;

 private:
  void press(Key key);
  void pressWithControl(Key key);
  // Replaces what lies between caret and anchor.
  void write(std::string_view typed);
  void erase(size_t from);
  void moveCaret(size_t place, bool marks);
  void moveCaretTo(const PointerEvent& event, bool marks);
  std::string_view marked() const;
  void show();
  void showCaret();

  std::string text;
  size_t caret = 0;   // in bytes
  size_t anchor = 0;  // the other end of what is marked
  bool isEdited = false;
  double caretMoved = 0;  // when
  float home = 0;         // the label's place while nothing moves it

  friend FIELDS_OF(TextInput, Selectable, text, MaximumLength, Changed, Ended, Label, Placeholder,
                   Caret, Marking)
};

}  // namespace engine
