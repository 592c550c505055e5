// The carousel of boosters: one button each, in a fixed order. The selected one moves to the middle
// and becomes the booster that is played with.
//
//   boostersSelection->Set(trophyRoad);   // again with each change of it
#pragma once

#include <optional>
#include <vector>

#include "client/meta/legacy_modules_data.h"
#include "client/names.h"
#include "engine/scene/ui_object.h"
#include "engine/ui/scroll_view.h"

namespace client {

class BoosterSelectionButton;
class PlayButton;
class SelectedBoosterPreview;

class BoostersSelection : public Component {
 public:
  void Set(const TrophyRoadStateProtocol& state);
  // Also for a booster that was just unlocked. Nothing where it has no button.
  void ForceSelect(BoosterType booster);
  void SnapTo(UiObject& target);
  void SnapImmediate(UiObject& target);

 private:
  Ref<SceneObject> container;

  friend FIELDS_OF(BoostersSelection, Component, container)
};

}  // namespace client
