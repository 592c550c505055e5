// What a star can do at each level, with the one that it has just reached.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/presentation/buttons/default_button.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/time/task.h"
#include "engine/ui/toggle.h"
#include "protocol/game_config.h"

namespace client {

// One row of the pop-up, for one level. Set gives it its resting look, and Unlock later plays the
// change on the row that was just reached.
class UpgradePopUpLevelView : public Component {
 public:
  void Set(int currentLevel, const protocol::Models::BoosterPowerConfig& boosterPowerConfig);
  void Unlock();

 private:
  Ref<Toggle> levelReachedToggle;
  Ref<Label> levelText, healthText, attackText;
  // {0} stands for the number in each of the three texts.
  std::string levelTextFormat = "{0}", healthTextFormat = "{0}", attackTextFormat = "{0}";
  Ref<SceneObject> unlockEffectsObject;

  friend FIELDS_OF(UpgradePopUpLevelView, Component, levelReachedToggle, levelText, healthText,
                   attackText, levelTextFormat, healthTextFormat, attackTextFormat,
                   unlockEffectsObject)
};

// Owns the rows and one animation for each set of properties. The rows show the state before the
// upgrade until the animation unlocks the new one.
class StarUpgradePopUp : public ManagedScreen {
 public:
  struct UpgradePopUpProperties {
    // Ordered by level, starting at 1 with no gaps, because the new level's row is found by its
    // position.
    std::vector<protocol::Models::BoosterPowerConfig> BoosterPowerConfigs;
    // Rows up to this level start out ticked.
    int CurrentLevel = 0;  // before the upgrade
    int NewLevel = 0;
  };

  // Expects an UpgradePopUpProperties and must run before Show.
  void SetUserObject(const std::any& userObject) override;
  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  void CloseScreen();

 private:
  // It can't be closed before the new level is ticked off.
  Task<> animateUpgrade(CancelToken token);

  Asset<UpgradePopUpLevelView> levelRowViewPrefab;
  Ref<SceneObject> levelRowsContainer;
  // How long the old state is seen before the new level is ticked.
  float delayBeforeStartingAnimation = 0;
  Ref<DefaultButton> closeButton;
  // Parallel to BoosterPowerConfigs: one row for each, in the same order.
  std::vector<Ref<UpgradePopUpLevelView>> levelViews;
  UpgradePopUpProperties properties;
  // Holds a value from SetUserObject until the animation ends, and so also tells whether one is
  // still due.
  std::optional<CancelSource> cancellationTokenSource;

  friend FIELDS_OF(StarUpgradePopUp, ManagedScreen, levelRowViewPrefab, levelRowsContainer,
                   delayBeforeStartingAnimation, closeButton)
};

}  // namespace client
