/*
 * Ties the two players' pods, trays, knick-knacks and scoreboard to their seats, and shows a
 * chosen bubble on its way to the launcher. OnCreated subscribes to the match, OnStarted makes the
 * scoreboard, and InitializePlayers hands out the seats once the players are ready. Tray and
 * booster selections both end in AnimateBubbleSelection, which shares one preview bubble and one
 * running animation. Clearing the selection, or the end of the turn, hides that preview.
 */
#include "client/hud/player_ui.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/events/game_event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/hud/game_ui_config.h"
#include "client/hud/player_knick_knacks.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/trays/split_tray.h"
#include "client/hud/turns/default_scoreboard.h"
#include "client/match/effects/bubble_selection_animations.h"
#include "client/match/game_start_data.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble_prefab.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "client/presentation/camera/camera_utils.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/rules/bubble_helper.h"

namespace client {

using lockstep::PlayerHandle;
using simulation::BubbleClearReason;
using simulation::Frame;

REGISTER_TYPE(PlayerUI)

namespace {

std::shared_ptr<GameStartData> StartData() {
  return ServiceLocator::GameHostService().GameStartData();
}

// The one that belongs to that player, or else the second.
template <class Part>
Part& PartOf(const std::array<Ref<Part>, 2>& parts, PlayerHandle player) {
  // Only the first part's seat is compared, so the parts must have been given their seats before.
  // If the first has seat 1, a handle of seat 1 gets it and one of seat 0 gets the second.
  return *parts[PlayerHandle::OfSeat(parts[0]->PlayerIndex) == player ? 0 : 1];
}

}  // namespace

PlayerBoosterUI& PlayerUI::GetPlayerBoosterUI(PlayerHandle player) const {
  return PartOf(Boosters, player);
}
PlayerKnickKnacks& PlayerUI::GetPlayerKnickKnackUI(PlayerHandle player) const {
  return PartOf(KnickKnacks, player);
}
SplitTray& PlayerUI::GetPlayerSplitTrayUI(PlayerHandle player) const {
  return PartOf(Trays, player);
}
ScoreboardPlayerUI* PlayerUI::GetScoreboardPlayerUI(PlayerHandle player) const {
  // Null until OnStarted has made the scoreboard.
  return scoreboard ? scoreboard->GetPlayerUI(player) : nullptr;
}

Vector3 PlayerUI::DefaultTwoStepPosition() const {
  // The anchor stands in the game's space, while callers place things in that of the UI.
  return CameraUtils::GameSpacePositionToUISpace(twoStepDefaultAnchor->WorldPosition());
}
Vector3 PlayerUI::TipPosition() const {
  return CameraUtils::GameSpacePositionToUISpace(tipAnchor->WorldPosition());
}

void PlayerUI::OnCreated() {
  Instance = this;
  PreviewBubblePrefab->Object().SetActive(false);
  SubscribeToMatch(*this, &PlayerUI::AnimateTrayBubbleSelection);
  SubscribeToMatch(*this, &PlayerUI::HandleEventClearBubbleSelection);
  SubscribeToMatch<simulation::EventBoosterSelected>(*this, [this](const auto& e) {
    // The pod's fill effect goes off only after the animation has been started from that pod.
    AnimateBoosterSelection(PredictedFrame(*e.Game));
    GetPlayerBoosterUI(e.Player).DisableFillEffect();
  });
  // A preview left from a turn that ended without a shot must not stay on the launcher.
  SubscribeToMatch<simulation::EventTurnEnded>(
      *this, [this](const auto&) { PreviewBubblePrefab->Object().SetActive(false); });
  SubscribeToMatch<simulation::EventTurnStarted>(
      *this, [this](const auto& e) { SetActivePlayer(e.PlayerRef); });
  SubscribeToMatch<simulation::EventPlayersReady>(
      *this, [this](const auto& e) { InitializePlayers(*e.Game); }, {.Once = true});
}

void PlayerUI::OnStarted() {
  const auto start = StartData();
  if (!start) return;  // the app has begun anew since the scene came
  // The start data names the kind of scoreboard, and the prefab for it goes under the UI's root.
  scoreboard =
      Instantiate(TopbarByType.At(start->ScoreboardType), UIRoot).Find<DefaultScoreboard>();
}

// One part that fails keeps neither the others from their players, nor the match from being shown.
void PlayerUI::InitializePlayers(const lockstep::MatchSimulation& game) {
  // Seats are handed out once, however often this is called.
  if (playersInitialized) return;
  playersInitialized = true;
  const auto attempt = [](const char* what, const std::function<void()>& bind) {
    try {
      bind();
    } catch (const std::exception& error) {
      // The error is logged and goes no further, so the next part still gets its turn.
      Brackwenlog::LogError(std::string("A player's ") + what + " can't be shown: " + error.what());
    }
  };
  // The first local player decides the sides. The call throws if there is none.
  const int local = game.GetLocalPlayers().at(0);
  for (const int side : {0, 1}) {
    // Side 0 is the local player's and side 1 the other's. With local seat 1, side 0 gets seat 1
    // and side 1 gets 1 - 1 = 0.
    const int seat = side == 0 ? local : 1 - local;
    attempt("knick-knacks", [&] { KnickKnacks.at(side)->Init(seat); });
    attempt("booster", [&] { Boosters.at(side)->Init(seat); });
  }
  for (const int side : {0, 1})
    attempt("tray", [&] { Trays.at(side)->Bind(side == 0 ? local : 1 - local); });

  const Frame& frame = PredictedFrame(game);
  // A turn may already be running by now, and its start event would not come again. An empty
  // handle means that nobody is active.
  SetActivePlayer(frame.HasActivePlayer() ? frame.ActivePlayerRef() : PlayerHandle());
  // Raised last, when the parts have had their seats, and also when one of them failed.
  EventBus::OnGameSceneReady.Raise();
}

void PlayerUI::SetActivePlayer(PlayerHandle player) { activePlayer = player; }

void PlayerUI::HandleEventClearBubbleSelection(const simulation::EventClearBubbleSelection& e) {
  PreviewBubblePrefab->Object().SetActive(false);
  // What is still on its way to the launcher must not arrive there after the shot. The pose of a
  // booster that was just launched goes on.
  const bool isLaunchedBooster =
      e.IsBooster && e.Reason == BubbleClearReason::Launch &&
      dynamic_cast<BubbleSelectionBoosterAnimation*>(selectionAnimation.Get());
  if (selectionAnimation && !isLaunchedBooster) selectionAnimation->Kill();

  // A booster dropped for another choice is back in its pod, which is drawn again from the frame.
  // After a launch this is left out.
  if (e.IsBooster && e.Reason == BubbleClearReason::Selection)
    GetPlayerBoosterUI(e.Player).UpdateBoosterView(PredictedFrame(*e.Game), e.Player.Seat());
}

void PlayerUI::AnimateTrayBubbleSelection(const simulation::EventBubbleSelectedInTray& e) {
  // The flight starts at the tray's bubble of the same type and subtype.
  const Vector3 start = GetPlayerSplitTrayUI(e.Player).Row->Find(e.Type, e.SubType);
  AnimateBubbleSelection(PredictedFrame(*e.Game), e.Type, e.SubType, nullptr, start,
                         bubbleIntoLauncherSplinePrefab, {});
}

void PlayerUI::AnimateBoosterSelection(const Frame& frame) {
  if (!frame.HasActivePlayer()) return;
  const PlayerHandle player = frame.ActivePlayerRef();
  const simulation::RuntimePlayer* record = frame.GetPlayerData(player);
  // Without a record there is no telling which booster was selected.
  if (!record) return;
  const BubbleType type = simulation::BubbleHelper::GetBoosterBubbleType(
      static_cast<BoosterType>(record->SelectedBooster));
  const BubbleConfig* look = ServiceLocator::BubbleSetService().BubbleSet().BubbleDef(type);
  // A bubble type may bring its own path into the launcher. One without it, or without a
  // definition in the set, takes the common booster path.
  const bool hasOwnWay = look && look->OverrideBubbleIntoLauncherSpline;
  // Not that of `activePlayer`: an opponent's turn may begin with his booster, and the selection is
  // shown at once, but a turn's start only when it is certain.
  PlayerBoosterUI& pod = GetPlayerBoosterUI(player);
  AnimateBubbleSelection(
      frame, type, 0, &pod, pod.BoosterBubble->Object().WorldPosition(),
      hasOwnWay ? look->OverrideBubbleIntoLauncherSpline : boosterIntoLauncherSplinePrefab,
      [] { GameEventBus::BoosterLoadedIntoLauncher.Raise(); });
}

void PlayerUI::AnimateBubbleSelection(const Frame& frame, BubbleType type, uint8_t subType,
                                      PlayerBoosterUI* pod, Vector3 start,
                                      const Asset<BubbleSelectionAnimationBase>& animation,
                                      std::function<void()> animationEventAction) {
  // The preview gets its looks first, since both ways below use it: shown at once, or handed to
  // the animation.
  PreviewBubblePrefab->Set(type, subType);
  ServiceLocator::SfxService().PlayBubbleSlotSfx(type, BubbleSfxSlot::GameSelected);
  // One animation at a time: a quick second choice ends the first, which would otherwise go on
  // using the same preview.
  if (selectionAnimation) selectionAnimation->Kill();
  if (ShouldSkipSelectionAnimation(frame, type)) {
    // What would have happened during the animation happens now. Tray choices pass no action,
    // hence the check.
    if (animationEventAction) animationEventAction();
    PreviewBubblePrefab->Object().SetActive(true);
    return;
  }
  // Hidden for now, so that the bubble isn't seen at the launcher while it is still on its way.
  PreviewBubblePrefab->Object().SetActive(false);
  selectionAnimation = Instantiate(animation);
  // The pod is null for a tray's bubble. The flight ends at the launcher's resting position as it
  // is now.
  selectionAnimation->Init(*PreviewBubblePrefab, pod, type, subType,
                           std::move(animationEventAction), start,
                           LauncherControllerContainer::Instance->RestingBubblePosition());
}

bool PlayerUI::ShouldSkipSelectionAnimation(const Frame& frame, BubbleType type) const {
  // Boosters are animated in every mode, so this comes before the checks of the mode and the
  // trays.
  if (simulation::BubbleHelper::IsBoosterBubble(frame, type)) return false;
  // Other bubbles appear at once in blitz mode, and when the start data switches the first tray
  // off.
  return frame.GameConfig().Flags.BlitzMode || !StartData()->UIConfig->Trays[0];
}

}  // namespace client
