/*
 * Keeps a clamped choice among texts and shows it in a caption, building the list anew at each
 * opening. Open copies the template button once per text. A click on a copy closes the list before
 * it sets the value, so handlers of Changed find it closed.
 */
#include "engine/ui/drop_down.h"

#include <algorithm>

#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

bool IsIn(const SceneObject* object, const SceneObject& outer) {
  for (; object; object = object->Parent())
    if (object == &outer) return true;
  return false;
}

}  // namespace

REGISTER_TYPE(DropDown)

void DropDown::Describe(Type<DropDown>& type) { type.Operation("Open", &DropDown::Open); }

void DropDown::OnCreated() {
  Selectable::OnCreated();
  // The template itself stays off, and Open switches on its copies.
  if (Item) Item->Object().SetActive(false);
  Close();
  SetValueWithoutEvent(value);
}

void DropDown::OnDisabled() {
  Close();
  Selectable::OnDisabled();
}

void DropDown::SetOptions(std::vector<std::string> texts) {
  options = std::move(texts);
  // Fits the old choice to the new texts without raising Changed, even if it had to move.
  SetValueWithoutEvent(value);
  if (IsOpen()) Open();
}

void DropDown::SetValue(int index) {
  const int before = value;
  SetValueWithoutEvent(index);
  if (value != before) Changed.Raise(value);
}

void DropDown::SetValueWithoutEvent(int index) {
  // With three texts, 7 becomes 2 and -1 becomes 0; without texts it is 0.
  value = std::clamp(index, 0, std::max(0, static_cast<int>(options.size()) - 1));
  if (Caption) Caption->SetText(options.empty() ? "" : options[static_cast<size_t>(value)]);
}

void DropDown::Open() {
  // Removes the copies of an earlier opening, which would otherwise stay beside the new ones.
  Close();
  if (!List || !Item || options.empty()) return;
  for (size_t i = 0; i < options.size(); ++i) {
    Button& item = Instantiate(*Item, Item->Object().Parent());
    if (auto* label = item.Object().FindInChildren<IText>(Include::All)) label->SetText(options[i]);
    item.Clicked.Add(this, [this, i] {
      Close();
      SetValue(static_cast<int>(i));
    });
    item.Object().SetActive(true);
    items.emplace_back(item);
  }
  List->SetActive(true);
}

void DropDown::Close() {
  if (List) List->SetActive(false);
  // The list is emptied before anything is destroyed, so a nested Close finds nothing left.
  for (const Ref<Button>& item : std::exchange(items, {}))
    if (item) item->Object().Destroy();
}

void DropDown::OnPointerClick(const PointerEvent&) {
  if (!IsInteractable()) return;
  IsOpen() ? Close() : Open();
}

void DropDown::Update() {
  // Whoever presses anything else doesn't want it any more.
  if (!IsOpen() || Input::Touches().empty()) return;
  const Touch& touch = Input::Touches().front();
  if (touch.Phase != TouchPhase::Began) return;
  const SceneObject* hit = HitTest(touch.Position);
  // A press on the control is left to OnPointerClick: closing here would make that click open the
  // list again.
  if (!IsIn(hit, Object()) && !IsIn(hit, *List)) Close();
}

}  // namespace engine
