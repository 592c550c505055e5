// One of several buttons of which one is selected: tabs, cards of a carousel. All with the same
// group key belong together, on whatever screen they stand.
//
//   {"class": "SingleSelectionButton", "GroupKey": "leaderboard"},
//   {"class": "DefaultButton", "ClickAction": [{"call": "OnClick"}]}
#pragma once

#include <string>
#include <unordered_map>

#include "client/names.h"
#include "engine/scene/event.h"
#include "engine/scene/type.h"

namespace client {

class SingleSelectionButton : public Component {
 public:
  // By group. One that has ended counts as none.
  static inline std::unordered_map<std::string, Ref<SingleSelectionButton>> SelectedButtons;

  std::string GroupKey;
  Event<bool> Selected;  // with `instant`: without an animation
  Event<> Deselected;

  bool IsSelected() const;

  void OnCreated() override;
  // One that is selected already is deselected first, and told both.
  virtual void Select(bool instant);

  void OnClick() { Select(false); }
  static void Describe(Type<SingleSelectionButton>& type);

 private:
  friend FIELDS_OF(SingleSelectionButton, Component, GroupKey, Selected, Deselected)
};

}  // namespace client
