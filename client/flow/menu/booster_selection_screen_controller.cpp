/*
 * A click is handled in two steps: the click stores its state and may lock the menus, and the end
 * of the click animation starts the action for that stored state. Playing leads through
 * findMatchAndReport to FindMatch, which raises RequestFindMatch and changes to the look for
 * searching; with coins, the purchase has to succeed first. The outcome comes back through
 * OnMatchFound, OnRevealMatchInfo, OnMatchError or the callback passed along with a cancel
 * request. Menus locked at the click stay locked during the search, so a path that leads back to
 * choosing has to unlock them.
 */
#include "client/flow/menu/booster_selection_screen_controller.h"

#include <algorithm>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/popups/booster_info_popup.h"
#include "client/match/bubble_set.h"
#include "client/match/match_analytics_events.h"
#include "client/meta/store/single_item_store_screen.h"
#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/time/engine.h"
#include "protocol/trophy_road.h"

namespace client {

REGISTER_TYPE(BoosterSelectionScreenController)

void BoosterSelectionScreenController::Describe(Type<BoosterSelectionScreenController>& type) {
  type.Operation("OnCancelClick", &BoosterSelectionScreenController::OnCancelClick);
  type.Operation("ShowBubbleInfo", &BoosterSelectionScreenController::ShowBubbleInfo);
}

// Prepares the button handlers, the mods for the slot machine and the locked or unlocked look.
// IsLocked is read just once here, so a later change of its answer shows only after another call.
void BoosterSelectionScreenController::Initialize() {
  // Clearing first keeps a second Initialize from adding the handlers twice, which would start two
  // searches for one click. It also drops handlers that others have added to these two events.
  playButton->OnClick.Clear();
  playButton->OnClick.Add(this, &BoosterSelectionScreenController::HandlePlayButtonClick);
  playButton->OnClickAnimationComplete.Clear();
  playButton->OnClickAnimationComplete.Add(
      this, &BoosterSelectionScreenController::HandlePlayButtonClickAnimationComplete);

  // Collects each mod name once, in the order of first appearance: maps with {a, b} and {b, c}
  // give a, b, c. Without modules data the list stays empty.
  std::vector<std::string> names;
  if (const auto modules = ServiceLocator::DynamicGameData().ModulesData())
    for (const std::string& map : modules->GetAllMapsIds())
      for (const std::string& name : GetMapGameModTypes(map))
        if (std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
  // Emptied first because the assignment below is skipped when there are no names; definitions of
  // an earlier call would otherwise remain.
  allGameModDefinitions.clear();
  if (!names.empty())
    allGameModDefinitions =
        ServiceLocator::BubbleSetService().BubbleSet().GameModsConfig->GetGameModDefinitions(names);

  const bool isLocked = IsLocked();
  LockedScreen->SetActive(isLocked);
  UnlockedScreen->SetActive(!isLocked);
}

std::vector<std::string> BoosterSelectionScreenController::GetMapGameModTypes(
    const std::string& mapId) {
  // An id without a config asset gives an empty list, so callers can loop over the result or take
  // its size without a check.
  const Asset<GameConfigAsset> map = BubbleSet::GetGameConfigAsset(mapId);
  return map ? map->GameMods : std::vector<std::string>();
}

// ---- The play button

void BoosterSelectionScreenController::HandlePlayButtonClick(PlayButton::State state) {
  // Kept for two readers: the end of the click animation, which starts the action with it, and
  // LastClickState, from which the menu state learns whether coins were paid.
  lastClickState = state;
  // Locks already at the click, so that nothing else can be tapped while the animation runs. By
  // default these are the two states that lead to a search; NeedCoins and Buy leave the menus
  // usable.
  if (std::find(lockingStates.begin(), lockingStates.end(), state) != lockingStates.end())
    SetMenusLocked(true);
}

// Each case returns, so the throw at the end is reached only by a value outside the enumeration.
void BoosterSelectionScreenController::StartGame(PlayButton::State state) {
  switch (state) {
    case PlayButton::State::Locked:
      return;
    case PlayButton::State::PlayWithToken:
      return findMatchAndReport(false);
    case PlayButton::State::PlayWithCoins:
      return payAndFindMatch();
    case PlayButton::State::NeedCoins:
      EventBus::LegacyEvents::LegacyRequestStoreView.Raise();
      return AnalyticsManager::LogEvent(TriedToPlayWithoutCurrencyAnalyticsEvent());
    case PlayButton::State::Buy:
      return ShowBuyBoosterPopup();
  }
  throw base::Error(base::ErrorKind::ArgumentOutOfRange, "state");
}

// Buys the selected booster with coins and searches only once the purchase has succeeded. The
// cover stays up until one of the two answers arrives.
void BoosterSelectionScreenController::payAndFindMatch() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::OutOfFocusCover);
  // Shared by both answers. The reference is checked because the controller may be gone by then;
  // the cover is hidden before that check, so it doesn't stay up without a controller. Returns
  // null when there is nothing left to continue with.
  const auto answered = [self = Ref(this)] {
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::OutOfFocusCover);
    if (self) self->playButton->UpdateVisualState();
    return self.Get();
  };
  ServiceLocator::DynamicGameData().PurchaseBoosterWithCoins(
      LocalStorage::LastSelectedBooster(),
      [answered] {
        if (auto* self = answered()) self->findMatchAndReport(true);
      },
      [answered] {
        auto* self = answered();
        if (!self) return;
        // Undoes the lock from the click, since no search follows that could do it later.
        self->SetMenusLocked(false);
        ConfirmationPopup::ShowNotice("Oh no!", PlayButton::NotStartedText);
      });
}

void BoosterSelectionScreenController::findMatchAndReport(bool paidCoins) {
  // When FindMatch gives up, the menus locked at the click are released and no start of
  // matchmaking is logged.
  if (!FindMatch()) return SetMenusLocked(false);
  AnalyticsManager::LogEvent(
      MatchMakingStartedAnalyticsEvent(paidCoins, LocalStorage::LastSelectedBooster()));
}

// ---- The search

bool BoosterSelectionScreenController::FindMatch() {
  // The checks come before the request and before any change of the look, so giving up leaves
  // nothing to undo here except the caller's lock.
  if (!Engine::HasFocus()) return false;
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto modules = data.ModulesData();
  if (!modules || !modules->TrophyRoad) {
    Brackwenlog::LogError(
        "Matchmaking error: trophy road module is null, can't start matchmaking.");
    return false;
  }
  const auto user = data.UserData();
  const auto* matchmaking = modules->GetMatchmaking();
  // For a developer the local setting alone decides, even against the matchmaking data. For others
  // IsBotOpponent decides, and missing matchmaking data mean no bot.
  const bool isVsBot = user && user->isDev ? LocalStorage::BotFallbackEnabled()
                                           : matchmaking && matchmaking->IsBotOpponent;
  RequestFindMatch.Raise(isVsBot);

  SetAnimationTransition(false);
  boosterInfoButton->SetInteractable(false);
  selectedBooster->PlayBoosterAnimation(BoosterAnimation::Idle2);
  // The number of slots comes from the map to be played, while the slots spin through the mods of
  // all maps. If that map has 2 mods, 2 slots spin through the whole list; an unknown map gives 0.
  const auto mods = GetMapGameModTypes(modules->GetMatchmakingMapId());
  LookingForOpponentView->ShowMatchingInProgress(allGameModDefinitions,
                                                 static_cast<int>(mods.size()));
  return true;
}

// The view for searching always gets the opposite of the other parts, so the two looks replace
// each other.
void BoosterSelectionScreenController::SetAnimationTransition(bool transitionIn) {
  const auto show = [](Transitionable& part, bool isShown) { isShown ? part.Show() : part.Hide(); };
  show(*LookingForOpponentView, !transitionIn);
  for (const Ref<Transitionable>& part :
       {BoostersSelectionScreen, PlayButtonTransitionable, LeaderboardTransitionable,
        BoosterNameTransitionable, IndicatorRightPlacementTransitionable})
    show(*part, transitionIn);
  // The streak container is switched only while it reports that it is running; otherwise it is
  // left as it is.
  if (StreakContainerTransitionable->IsRunning())
    show(*StreakContainerTransitionable, transitionIn);
}

// The bars take visibility and the canvas group takes pointer blocking, so both get the negated
// value, while the play button takes the lock itself.
void BoosterSelectionScreenController::SetMenusLocked(bool locked) {
  EventBus::BottomBar::ChangeVisibility.Raise(!locked);
  EventBus::TopBar::ChangeVisibility.Raise(!locked);
  boostersCanvasGroup->BlocksPointer = !locked;
  playButton->SetLocked(locked);
}

void BoosterSelectionScreenController::OnMatchFound() {
  selectedBooster->PlayBoosterAnimation(BoosterAnimation::Victory);
  LookingForOpponentView->ShowMatchFound();
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Common.OpponentFound, {.Delay = opponentFoundSfxDelay});
}

void BoosterSelectionScreenController::OnRevealMatchInfo(
    const std::vector<GameModDefinition>& mapGameMods) {
  LookingForOpponentView->ShowMatchReady(mapGameMods);
}

void BoosterSelectionScreenController::OnMatchError(const std::string&) {
  // Stops the spinning slots before the look changes, and gives back the info button that
  // FindMatch had disabled.
  LookingForOpponentView->CancelLoopingAnimations();
  boosterInfoButton->SetInteractable(true);
  returnToSelection();
}

void BoosterSelectionScreenController::OnCancelClick(bool forceUIUpdate) {
  // Only asks for the cancellation; the look changes when the owner calls back. If it doesn't, the
  // search goes on being shown. The callback may come late, hence the check that the controller
  // still exists.
  RequestCancelFindMatch.Raise([self = Ref(this), forceUIUpdate] {
    if (self) self->OnMatchCanceled(forceUIUpdate);
  });
}

void BoosterSelectionScreenController::OnMatchCanceled(bool forceUIUpdate) {
  LookingForOpponentView->CancelLoopingAnimations();
  boosterInfoButton->SetInteractable(true);
  // Without the flag the loops stop and the info button works again, but the menus stay locked and
  // the search view stays up.
  if (forceUIUpdate) returnToSelection();
}

// Reverses what the click and FindMatch changed: the look, the lock and the music, which the menu
// state had switched for the search.
void BoosterSelectionScreenController::returnToSelection() {
  SetAnimationTransition(true);
  SetMenusLocked(false);
  ServiceLocator::MusicService().ChangeTrack(Track::Menu);
}

// ---- Popups

void BoosterSelectionScreenController::ShowBuyBoosterPopup() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const BoosterConfig* config = data.GetBoosterConfig(LocalStorage::LastSelectedBooster());
  const StoreItem* item = config ? data.GetBoosterStoreItem(*config) : nullptr;
  // Without a config or a store item for the booster no popup opens.
  if (item)
    ServiceLocator::ScreenManagerService().ShowScreen(
        ScreenType::SingleItemStorePopup,
        SingleItemStoreScreen::Properties{BoosterSelectionStoreName, *item});
}

void BoosterSelectionScreenController::ShowBubbleInfo() {
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::BubbleInfoPopup, BoosterInfoPopupProperties{LocalStorage::LastSelectedBooster()});
}

}  // namespace client
