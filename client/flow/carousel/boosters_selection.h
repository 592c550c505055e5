// The carousel of boosters: one button each, in a fixed order. The selected one moves to the middle
// and becomes the booster that is played with.
//
//   boostersSelection->Set(trophyRoad);   // again with each change of it
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "client/flow/carousel/booster_selection_button.h"
#include "client/flow/carousel/selected_booster_preview.h"
#include "client/flow/menu/play_button.h"
#include "client/names.h"
#include "engine/ui/scroll_view.h"
#include "protocol/trophy_road.h"
#include "simulation/schema/enums.h"

namespace client {

class BoostersSelection : public Component, public IPointerDragHandler {
 public:
  struct BoosterButtonData {
    BoosterType Type{};
    int TrophiesToUnlock = 0;
  };

  void Set(const TrophyRoadStateProtocol& state);
  // Also for a booster that was just unlocked. Nothing where it has no button.
  void ForceSelect(BoosterType booster);
  void SnapTo(UiObject& target) { scrollTarget = target; }
  void SnapImmediate(UiObject& target);

  void OnDestroyed() override;
  void AfterUpdate() override;
  // It stands beside the scroll view: a finger on that ends the snapping.
  void OnBeginDrag(const PointerEvent&) override { scrollTarget = nullptr; }
  void OnDrag(const PointerEvent&) override {}
  void OnEndDrag(const PointerEvent&) override {}

 private:
  void Init(size_t buttonsToCreate);
  void SetBoosterButtons(const TrophyRoadStateProtocol& state);
  static std::map<BoosterType, int> unlockThresholds(const TrophyRoadStateProtocol& state);
  void addButtons(size_t count);
  BoosterSelectionButton* buttonOf(BoosterType booster) const;
  BoosterSelectionButton* initialButton() const;
  void OnSelected(BoosterType booster);
  Vector2 snapGoal(const UiObject& target) const;

  Ref<SceneObject> container;
  Ref<SelectedBoosterPreview> selectedBooster;
  Ref<client::PlayButton> PlayButton;
  Asset<BoosterSelectionButton> boosterSelectionButtonPrefab;
  Asset<SceneObject> comingSoonButtonPrefab;
  float snapScrollSpeed = 10;
  Ref<UiObject> contentPanel;
  Ref<ScrollView> scrollRect;
  std::vector<BoosterType> boostersOrder = {
      BoosterType::Exploder, BoosterType::Piercer,        BoosterType::BouncingBooster,
      BoosterType::Engineer, BoosterType::BubblesChanger, BoosterType::DadorovArarezez,
      BoosterType::Gunner};

  std::vector<Ref<BoosterSelectionButton>> buttons;
  bool isInitialized = false;
  bool nextSelectIsInstant = false;
  Ref<UiObject> scrollTarget;  // none: it isn't snapping
  std::optional<BoosterType> selected;

  friend FIELDS_OF(BoostersSelection, Component, container, selectedBooster, PlayButton,
                   boosterSelectionButtonPrefab, comingSoonButtonPrefab, snapScrollSpeed,
                   contentPanel, scrollRect, boostersOrder)
};

}  // namespace client
