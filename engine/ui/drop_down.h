// A control that shows one of several texts, and opens a list to choose another.
//
// The list is an object that is switched off in the template. It holds one button with a label,
// which is copied for each text; a group beside it puts the copies in place.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace engine {

class DropDown : public Selectable, public IPointerClickHandler {
 public:
  const std::vector<std::string>& Options() const { return options; }
  void SetOptions(std::vector<std::string> texts);  // the chosen place stays, if it is still there

  // Which one is chosen, from 0.
  int Value() const { return value; }
  void SetValue(int index);
  void SetValueWithoutEvent(int index);
  Event<int> Changed;

  Ref<IText> Caption;
  Ref<SceneObject> List;
  Ref<Button> Item;

  void Open();
  void Close();
  bool IsOpen() const { return List && List->IsActive(); }
  static void Describe(Type<DropDown>& type);

  void OnCreated() override;
  void OnDisabled() override;
  void Update() override;
  void OnPointerClick(const PointerEvent& event) override;

 private:
  std::vector<std::string> options;
  int value = 0;
  std::vector<Ref<Button>> items;

  friend FIELDS_OF(DropDown, Selectable, options, value, Changed, Caption, List, Item)
};

}  // namespace engine
