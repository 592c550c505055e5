/*
 * Lists a star's levels and, after a short delay, ticks off the one just reached. SetUserObject
 * has to come before Show: it builds the rows and creates the cancel source without which Show
 * plays no animation. Hide cancels the animation if it is still waiting.
 */
#include "client/flow/stars/star_upgrade_pop_up.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(UpgradePopUpLevelView)
REGISTER_TYPE(StarUpgradePopUp)

void UpgradePopUpLevelView::Set(int currentLevel,
                                const protocol::Models::BoosterPowerConfig& boosterPowerConfig) {
  Object().SetActive(true);
  // Set silently, as these levels were reached earlier. With a current level of 2, rows 1 and 2
  // are ticked and row 3 is not.
  levelReachedToggle->SetOnWithoutEvent(currentLevel >= boosterPowerConfig.Level);
  levelText->SetText(StringExtensions::Format(levelTextFormat, boosterPowerConfig.Level));
  healthText->SetText(StringExtensions::Format(healthTextFormat, boosterPowerConfig.Health));
  attackText->SetText(StringExtensions::Format(attackTextFormat, boosterPowerConfig.Attack));
}

void UpgradePopUpLevelView::Unlock() {
  unlockEffectsObject->SetActive(true);
  // Unlike in Set, the toggle's event is raised here, because this is the moment the level is
  // gained.
  levelReachedToggle->SetOn(true);
}

void StarUpgradePopUp::SetUserObject(const std::any& userObject) {
  // Throws std::bad_any_cast if the screen is opened with another type.
  properties = std::any_cast<const UpgradePopUpProperties&>(userObject);
  cancellationTokenSource.emplace();
  for (const auto& power : properties.BoosterPowerConfigs) {
    levelViews.push_back(Instantiate(levelRowViewPrefab, levelRowsContainer));
    levelViews.back()->Set(properties.CurrentLevel, power);
  }
  closeButton->ClickAction.Add(this, &StarUpgradePopUp::CloseScreen);
}

void StarUpgradePopUp::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  if (cancellationTokenSource) animateUpgrade(cancellationTokenSource->Token());
}

Task<> StarUpgradePopUp::animateUpgrade(CancelToken token) {
  closeButton->SetInteractable(false);
  // Cancelling ends the wait early and the code below still runs, so the token is checked before a
  // row is unlocked.
  co_await Delay(delayBeforeStartingAnimation).EndedBy(token);
  // Rows are in level order from 1, so level 2 is row 1. A new level of 0 gives -1, which the
  // range check rejects.
  const int row = properties.NewLevel - 1;
  if (!token.IsCancelled() && row >= 0 && row < static_cast<int>(levelViews.size()))
    levelViews[static_cast<size_t>(row)]->Unlock();
  // Reached after a cancelled wait too, so the button doesn't stay disabled.
  closeButton->SetInteractable(true);
  // Marks the animation as done: another Show won't replay it, and Hide finds nothing to cancel.
  cancellationTokenSource.reset();
}

void StarUpgradePopUp::Hide(Action onComplete, bool instant) {
  ManagedScreen::Hide(std::move(onComplete), instant);
  if (cancellationTokenSource) cancellationTokenSource->Cancel();
}

void StarUpgradePopUp::CloseScreen() { ServiceLocator::ScreenManagerService().HideScreen(Type); }

}  // namespace client
