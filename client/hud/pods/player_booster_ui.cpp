/*
 * Runs a player's pod through the match. Init binds it to a seat, sets up the character, the ring
 * and in battles the health bar; from then on match events drive it, with ShowActive when the
 * player's turn starts and Deactivate when a turn ends. The character's pivot can be shrunk or
 * hidden while its shot is in the launcher, and ResetBoosterVisualState brings it back. A tap just
 * sends a command and changes nothing in the view.
 */
#include "client/hud/pods/player_booster_ui.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/event_trigger_extensions.h"
#include "client/hud/game_ui_config.h"
#include "client/hud/pods/booster_fill_display.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/match/characters/booster_bubble.h"
#include "client/match/game_start_data.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble_prefab.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/scene/instantiate.h"
#include "engine/tween/motions.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/knick_knacks.h"

namespace client {

using simulation::BubblesPlayer;
using simulation::Frame;

REGISTER_TYPE(PlayerBoosterUI)

void PlayerBoosterUI::OnCreated() {
  // Built once; turns then play and pause this same tween.
  idleAnimationTween = IdleAnimation->SetupAndBuild();
  BoosterFullEffect->SetActive(false);
  BoosterFillEffect->SetActive(false);
  // Must be read before an effect scales the pivot, since ResetBoosterVisualState grows the
  // character back to this size.
  boosterOriginalScale = BoosterPivot->Scale();
  EventBus::Tutorial::SetUiConfig.Add(this, &PlayerBoosterUI::OnSetUiConfig);
  EventTriggerExtensions::AddCallback(*Object().Find<EventTrigger>(), PointerKind::PointerUp,
                                      [this] { PointerUp(); });
}

void PlayerBoosterUI::OnDestroyed() {
  // The buses outlive the pod and hold handlers bound to it, so both have to be removed here. One
  // was added in OnCreated, the other in Init.
  EventBus::Tutorial::SetUiConfig.Remove(this, &PlayerBoosterUI::OnSetUiConfig);
  EventBus::GameEvents::BoosterChargeEffect.Remove(this, &PlayerBoosterUI::OnBoosterChargeEffect);
}

void PlayerBoosterUI::Init(int playerIndex) {
  // Comes first, because OnSetUiConfig below already looks up its entry by PlayerIndex.
  PlayerBoundUI::Init(playerIndex);
  const auto start = ServiceLocator::GameHostService().GameStartData();
  OnSetUiConfig(*start->UIConfig);
  Subscribe();
  EventBus::GameEvents::BoosterChargeEffect.Add(this, &PlayerBoosterUI::OnBoosterChargeEffect);

  const Frame* frame = PredictedFrame();
  // Without a frame the pod is subscribed, but gets no character, ring or health bar here.
  if (!frame) return;
  if (const simulation::RuntimePlayer* player = frame->GetPlayerData(Handle()))
    BoosterBubble->Set(simulation::BubbleHelper::GetBoosterBubbleType(
                           static_cast<BoosterType>(player->SelectedBooster)),
                       0);
  // With no character there is no food target either, and BoosterFillAnimTarget gives none.
  if (Booster* character = BoosterBubble->Booster) {
    character->Init(PlayerIndex);
    if (EnableAnimationMirror) character->EnableAnimationMirror();
    boosterFillEffectTarget = character->FoodTarget;
  }
  BoosterFillDisplay->Init(PlayerIndex);
  InitHealthBar(*frame, start->ScoreboardType);
  Deactivate();
}

void PlayerBoosterUI::InitHealthBar(const Frame& frame, ScoreboardType type) {
  if (type != ScoreboardType::Battle) return;
  boosterHealthBar = Instantiate(boosterHealthBarPrefab, boosterHealthBarContainer);
  boosterHealthBar->Init(frame, PlayerIndex, PlayerUtils::IsPlayerLocalHuman(frame, Handle()));
}

void PlayerBoosterUI::Subscribe() {
  SubscribeToMatch<simulation::EventUpdateBooster>(*this, [this](const auto& e) {
    UpdateBoosterView(PredictedFrame(*e.Game), e.Player.Seat());
  });
  SubscribeToMatch<simulation::EventBubbleSelectedInTray>(*this, [this](const auto& e) {
    // Choosing a bubble from the tray may put a loaded booster back, so the character returns and
    // the glow follows the charge again.
    if (e.Player != Handle()) return;
    ResetBoosterVisualState();
    const Frame& frame = PredictedFrame(*e.Game);
    BoosterFullEffect->SetActive(Player(frame).IsBoosterFullyCharged(frame));
  });
  SubscribeToMatch<simulation::EventClearBubbleSelection>(*this, [this](const auto& e) {
    // After a launch the shot is really gone, so the character stays away until another event,
    // such as the end of the turn, brings it back.
    if (e.Player == Handle() && e.Reason != simulation::BubbleClearReason::Launch)
      ResetBoosterVisualState();
  });
  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto& e) {
    if (e.PlayerRef == Handle()) ShowActive(PredictedFrame(*e.Game));
  });
  // Whose turn ended isn't checked: the pods of both players come to rest.
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto&) { Deactivate(); });
  SubscribeToMatch<simulation::EventGameOver>(*this, [this](const auto& e) {
    DisableFillEffect();
    // In a draw nobody has won, so both characters play their defeat.
    PlayGameOverAnimation(e.Winner == Handle() && !e.IsDraw);
  });
  SubscribeToMatch<simulation::EventWaitingForPlayerAction>(
      *this, [this](const auto&) { ResetBoosterVisualState(); });
  SubscribeToMatch<simulation::EventAutoLaunchedBooster>(*this, [this](const auto& e) {
    // The type is written with its namespace because the member of the same name hides it here.
    // The cast gives null when the pod's bubble is of another kind, and then nothing is launched.
    auto* shot = dynamic_cast<client::BoosterBubble*>(BoosterBubble->Bubble.Get());
    if (e.player == Handle() && shot) shot->OnAutoLaunch();
  });
  SubscribeToMatch<lockstep::CallbackGameResynced>(*this, [this](const auto& resynced) {
    // A resync may skip the events that led to the present state, so the pod is first put to rest
    // and then lit again if the frame says it is this player's turn.
    Deactivate();
    const Frame& frame = PredictedFrame(*resynced.Game);
    if (frame.HasActivePlayer() && frame.ActivePlayerRef() == Handle()) ShowActive(frame);
  });
}

void PlayerBoosterUI::OnSetUiConfig(const GameUIConfig& config) {
  Animate(config.Boosters.at(static_cast<size_t>(PlayerIndex)));
}

void PlayerBoosterUI::Animate(bool newVisible) {
  // Until the first call visible holds no value, which differs from both true and false. So even a
  // first Animate(false) plays AnimOut.
  if (visible == newVisible) return;
  visible = newVisible;
  (newVisible ? AnimOut : AnimIn)->Clear();
  (newVisible ? AnimIn : AnimOut)->Play();
}

void PlayerBoosterUI::ShowActive(const Frame& frame) {
  idleAnimationTween.Play();
  // This reads the charge of the active player, not of the pod's own. Callers must make sure that
  // they are the same, as the two in Subscribe do.
  BoosterFullEffect->SetActive(frame.HasActivePlayer() &&
                               frame.ActivePlayer().IsBoosterFullyCharged(frame));
  for (const Ref<SceneObject>& effect : ActiveEffects) effect->SetActive(true);
  ResetBoosterVisualState();
}

void PlayerBoosterUI::Deactivate() {
  idleAnimationTween.Pause();
  ReturnToBaseAnim->SetupAndBuild().Play();
  DisableFillEffect();
  for (const Ref<SceneObject>& effect : ActiveEffects) effect->SetActive(false);
  ResetBoosterVisualState();
}

void PlayerBoosterUI::DisableFillEffect() { BoosterFullEffect->SetActive(false); }

// The character may have flown into the launcher, or be on its way.
void PlayerBoosterUI::ResetBoosterVisualState() {
  BoosterPivot->SetActive(true);
  const Vector3 missing = BoosterPivot->Scale() - boosterOriginalScale;
  // The squared difference is compared, so a scale within about 0.00001 counts as restored and a
  // pod at rest doesn't grow again. From an original scale of 1 and a present one of 0.5 on each
  // axis the result is 0.75, and the character starts again from nothing.
  if (Dot(missing, missing) < 1e-10f) return;
  // A growth still running would go on setting the scale against the new one.
  growing.Kill();
  BoosterPivot->SetScale({});
  growing = ScaleTo(*BoosterPivot, boosterOriginalScale, 0.3f);
}

void PlayerBoosterUI::UpdateBoosterView(const Frame& frame, int seat) {
  if (seat != PlayerIndex) return;
  const BubblesPlayer player = Player(frame);
  const bool isCharged = player.IsBoosterFullyCharged(frame);
  if (player.BoosterCharge == 0) {
    // An empty charge stops whatever still moves the character.
    KillTweens(BoosterPivot);
  } else if (isCharged) {
    ISfxService& sounds = ServiceLocator::SfxService();
    sounds.Play(sounds.SfxData().Game.BoosterReady);
  }
  BoosterFullEffect->SetActive(isCharged);
}

void PlayerBoosterUI::OnBoosterChargeEffect(int seat) {
  if (seat == PlayerIndex) BoosterFillEffect->SetActive(true);
}

void PlayerBoosterUI::PointerUp() {
  // The tap is judged by the verified frame, while the view follows predicted ones: a charge that
  // is merely predicted doesn't count yet.
  const Frame* frame = VerifiedFrame();
  if (!frame || !LocalInput::Instance) return;
  // A tap does nothing while a knick-knack is loaded, on a pod that isn't the local human's, or
  // before the charge is full. Whose turn it is isn't checked here.
  if (!simulation::KnickKnacksHelper::IsAnyKnickKnackLoaded(*frame) &&
      PlayerUtils::IsPlayerLocalHuman(*frame, Handle()) &&
      Player(*frame).IsBoosterFullyCharged(*frame))
    LocalInput::Instance->SetInputCommand(PlayerIndex, simulation::InputCommand::SelectBooster);
}

Task<> PlayerBoosterUI::PlayGameOverAnimation(bool hasWon) {
  co_await Delay(gameOverAnimationDelay);
  // Looked up after the delay, as the character may have changed or gone meanwhile.
  if (Booster* character = BoosterBubble->Booster)
    character->PlayAnimation(hasWon ? BoosterAnimation::Victory : BoosterAnimation::Defeat);
}

}  // namespace client
