/*
 * Shows the time left in a turn as a column that sinks, and warns when little is left. Initialize
 * hooks it to the match; from then on Update reads the predicted frame during a turn, and sets the
 * height, the sound and the blinking. The two derived views differ only in what the column shows
 * while the other player has the turn.
 */
#include "client/hud/notices/base_turn_timer_column_view.h"

#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"
#include "simulation/rules/turn_timer.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(BaseTurnTimerColumnView)
REGISTER_TYPE(ScoreTurnTimerColumnView)
REGISTER_TYPE(BattleTurnTimerColumnView)

void BaseTurnTimerColumnView::OnCreated() {
  // The column fades its materials, so it takes copies; the shared assets would fade wherever else
  // they are used.
  for (Asset<Material>& material : materials) material = MakeAsset<Material>(*material);
  UpdateColumnHeight(0, true);
}

// Update does nothing before this has run.
void BaseTurnTimerColumnView::Initialize(bool ownedByLocalPlayer) {
  isOwnedByLocalPlayer = ownedByLocalPlayer;
  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto&) {
    ResetWarning();
    isDuringTurn = true;
    // Goes 1, 0, 1, 0 from turn to turn; the score view reads it to tell the two turns of a round
    // apart.
    RoundTurnNumber = (RoundTurnNumber + 1) % 2;
    SetColors();
  });
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto&) {
    ResetWarning();
    isDuringTurn = false;
  });
  // While no player is waited for, only the sound stops. The warning itself stays on, and
  // UpdateWarning starts the sound again if the wait resumes.
  SubscribeToMatch<simulation::EventGameStateChanged>(*this, [this](const auto& e) {
    if (!audioSource) return;
    if (e.State == simulation::GameState::Ended)
      ResetWarning();
    else if (!simulation::InputHelper::IsWaitingForPlayer(PredictedFrame(*e.Game)))
      audioSource->Stop();
  });
  // After a resync the old warning and height may be wrong. The turn's length has to be taken
  // before the progress is worked out from it, and the column jumps there without a tween.
  SubscribeToMatch<lockstep::CallbackGameResynced>(*this, [this](const auto& resynced) {
    const Frame& frame = VerifiedFrame(*resynced.Game);
    ResetWarning();
    SetColors();
    TakeTurnTime(frame);
    UpdateColumnHeight(GetProgressToDisplay(frame), true);
  });
  isInitialized = true;
}

void BaseTurnTimerColumnView::OnDestroyed() {
  ResetWarning();
  KillTweens(fillScaleParent);
}

// --- The time

void BaseTurnTimerColumnView::TakeTurnTime(const Frame& frame) {
  totalTimerTicks = simulation::TimeExtensions::SecondsToTicks(
      frame.GameConfig().GetTurnsConfig(frame).Duration, frame);
}

int BaseTurnTimerColumnView::TicksLeftInTurn(const Frame& frame) const {
  return totalTimerTicks - simulation::TurnTimerSystem::GetTurnTime(frame);
}

float BaseTurnTimerColumnView::GetProgress01(const Frame& frame) const {
  // Until the turn's length is known the column is full, and nothing is divided by zero. Later,
  // 300 ticks left of 900 give 0.33.
  if (totalTimerTicks == 0) return 1;
  return static_cast<float>(TicksLeftInTurn(frame)) / static_cast<float>(totalTimerTicks);
}

// True for the local player's column in that player's turn, and for the other column at all other
// times, even when nobody is active.
bool BaseTurnTimerColumnView::IsActivePlayerColumn(const Frame& frame) const {
  return isOwnedByLocalPlayer ==
         (frame.HasActivePlayer() && PlayerUtils::IsActivePlayerLocalHuman(frame));
}

float ScoreTurnTimerColumnView::GetProgressToDisplay(const Frame& frame) const {
  if (IsActivePlayerColumn(frame)) return GetProgress01(frame);
  // The waiting column is either full or empty, by which turn of the round it is.
  return RoundTurnNumber == 0 ? 1 : 0;
}

float BattleTurnTimerColumnView::GetProgressToDisplay(const Frame& frame) const {
  if (IsActivePlayerColumn(frame)) return GetProgress01(frame);
  // While the starting player has the turn, the other column is full, as its turn is still to
  // come. In the second player's turn the first column is empty.
  return frame.HasActivePlayer() && frame.ActivePlayerRef() == frame.Global().StartingPlayer ? 1
                                                                                             : 0;
}

// --- How it looks

void BaseTurnTimerColumnView::UpdateColumnHeight(float progress, bool immediate) {
  SceneObject& fill = *fillScaleParent;
  // This runs in each frame, so the last tween has to go before a new one starts from the present
  // height.
  KillTweens(&fill);
  const Vector3 scale = fill.Scale();
  Tween change = ScaleTo(fill, {scale.X, height * progress, scale.Z}, tweenSpeed);
  if (immediate) change.Complete();
}

void BaseTurnTimerColumnView::Update() {
  // Between turns the column keeps its last height.
  const Frame* frame = isInitialized && isDuringTurn ? PredictedFrame() : nullptr;
  if (!frame || !frame->HasActivePlayer()) return;
  TakeTurnTime(*frame);
  UpdateColumnHeight(GetProgressToDisplay(*frame), false);
  UpdateWarning(*frame);
}

// Once triggered, the warning stays until ResetWarning, even if the match stops waiting for the
// player. The blinking counts from the moment it was triggered.
void BaseTurnTimerColumnView::UpdateWarning(const Frame& frame) {
  if (GetProgress01(frame) < warningThreshold &&
      simulation::InputHelper::IsWaitingForPlayer(frame)) {
    if (audioSource && !audioSource->IsPlaying()) audioSource->Play();
    if (!warningTriggered) blinkStartTime = Time::Now();
    warningTriggered = true;
  }
  const float alpha = AlphaYoYo(frame);
  for (const Asset<Material>& material : materials)
    if (material->Color().A != alpha) material->SetColor(material->Color().WithAlpha(alpha));
  warningEffect->SetActive(warningTriggered);
  // At the top of the fill, which sinks with the time.
  warningEffect->SetPosition({0, fillScaleParent->Scale().Y});
}

float BaseTurnTimerColumnView::AlphaYoYo(const Frame& frame) const {
  if (!warningTriggered || !IsActivePlayerColumn(frame)) return 1;
  const float time = static_cast<float>(Time::Now() - blinkStartTime);
  // The sine is brought from -1..1 to 1..0. The blinking thus starts halfway between the two
  // alphas, goes to fadeRange.X first and then back to fadeRange.Y.
  return Lerp(fadeRange.X, fadeRange.Y, Clamp01(1 - (std::sin(fadeSpeed * time) + 1) / 2));
}

void BaseTurnTimerColumnView::SetColors() {
  // One index serves both lists, and at() throws if either is too short for it.
  const auto index = static_cast<size_t>(GetColorIndex());
  renderer->Materials = {materials.at(index)};
  warningParticles->Colors = {warningColors.at(index)};
}

// Also called on destruction, and the sound is optional, so both are checked before use.
void BaseTurnTimerColumnView::ResetWarning() {
  warningTriggered = false;
  if (warningEffect) warningEffect->SetActive(false);
  if (audioSource) audioSource->Stop();
}

}  // namespace client
