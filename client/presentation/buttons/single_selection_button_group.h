// A tab that shows whether it is the selected one of its group, and scrolls its list to itself.
// What it does when it is selected, a subclass says.
#pragma once

#include <string>
#include <unordered_map>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/ui/scroll_view.h"

namespace client {

class SingleSelectionButtonGroup : public Component, public IPointerPressHandler {
 public:
  // By group. One that has ended counts as none.
  static inline std::unordered_map<std::string, Ref<SingleSelectionButtonGroup>> SelectedButtons;

  std::string GroupKey;
  Asset<Sprite> Normal, Selected;
  Color TextColorNormal, TextColorSelected;
  Ref<engine::Image> Image;
  Ref<engine::Label> Label;

  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerDown(const PointerEvent&) override {}
  void OnCreated() override;
  // Without a selected one, the first tab of its parent selects itself.
  void OnStarted() override;
  virtual void SetSelected(bool selected);
  virtual void OnClick() = 0;

  void SnapParent(UiObject& target);

 protected:
  bool isSelected = false;

 private:
  void select();

  Ref<UiObject> rectTransform;
  Ref<ScrollView> scrollRect;

  friend FIELDS_OF(SingleSelectionButtonGroup, Component, GroupKey, Normal, Selected,
                   TextColorNormal, TextColorSelected, Image, Label)
};

}  // namespace client
