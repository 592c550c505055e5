/*
 * Keeps the button over the board in step with whose turn it is, and plays a short message when it
 * is tapped. Init sets the button from the given frame and subscribes to turn starts, turn ends
 * and the game's end, which all go through SetState. A tap reaches DisplayNotification, which
 * fades and scales the message in, shakes it, holds it and takes it away again.
 */
#include "client/hud/notices/opponents_turn_notification.h"

#include <cmath>

#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/tween/motions.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(OpponentsTurnNotification)

void OpponentsTurnNotification::Describe(Type<OpponentsTurnNotification>& type) {
  type.Operation("OnClick", &OpponentsTurnNotification::OnClick);
}

void OpponentsTurnNotification::OnStarted() {
  // Read before the scale is zeroed below, since the message later grows back to it.
  scaleShownValue = transformRoot->Scale().X;
  canvasGroup->SetAlpha(0);
  transformRoot->SetScale({});
}

void OpponentsTurnNotification::OnDestroyed() { CompleteTweens(canvasGroup); }

void OpponentsTurnNotification::Init(const Frame& frame) {
  // A second Init only refreshes the state, and doesn't subscribe twice.
  if (!std::exchange(isSubscribed, true)) {
    SubscribeToMatch<simulation::EventTurnStarted>(
        *this, [this](const auto& e) { SetState(ShouldBeActive(VerifiedFrame(*e.Game))); });
    SubscribeToMatch<simulation::EventTurnEnded>(
        *this, [this](const auto& e) { SetState(ShouldBeActive(VerifiedFrame(*e.Game))); });
    SubscribeToMatch<simulation::EventGameOver>(*this, [this](const auto&) { SetState(false); });
  }
  SetState(ShouldBeActive(frame));
}

bool OpponentsTurnNotification::ShouldBeActive(const Frame& frame) {
  // Between turns nobody is active, and the button is there then too.
  return !frame.HasActivePlayer() || !PlayerUtils::IsActivePlayerLocalHuman(frame);
}

void OpponentsTurnNotification::SetState(bool active) {
  if (active == isActive) return;
  isActive = active;
  button->SetActive(active);
}

void OpponentsTurnNotification::DisplayNotification(bool) {
  // Taps during a running message are dropped. Only its completion allows the next one.
  if (isAnimating) return;
  isAnimating = true;
  UiObject& root = *transformRoot;
  CanvasGroup& group = *canvasGroup;
  // Taken before the shake moves the root, as each step is an offset from this place and not from
  // the last step.
  const Vector3 place = root.WorldPosition();
  Tween shake = Change<float>(
      &root, [] { return 0.0f; }, [this, place](float t) { AnimateShake(place, t); }, 1,
      shakeDuration);

  Sequence message = Sequence::New(&group);
  message.Append(FadeTo(group, fadeInValue, fadeDuration));
  message.Join(ScaleTo(root, One * scaleShownValue, fadeDuration));
  // With the defaults the shake begins 0.2 - 0.05 = 0.15 s in, just before the message is fully
  // there.
  message.Join(shake.SetDelay(fadeDuration - shakePreStartDuration));
  message.AppendGap(idleDuration);
  message.Append(ScaleTo(root, One * overScale, preFadeDuration));
  message.Append(ScaleTo(root, One * scaleHiddenValue, fadeDuration));
  message.Join(FadeTo(group, fadeOutValue, fadeDuration));
  message.OnComplete([this] { isAnimating = false; });
}

Vector3 OpponentsTurnNotification::AnimateShake(Vector3 initialPosition, float t) {
  const float decay =
      std::exp(1 / (Pi + shakeDecayRate * std::pow(t, static_cast<float>(shakeDecayIntensity))));
  // At the default frequency of 1.5 the sine at t = 1 is that of 3 Pi, which is 0, so the message
  // ends where it began. A frequency that is no multiple of 0.5 would leave it displaced, and the
  // next message would start from there.
  const float away = shakeAmplitude * std::sin(2 * Pi * t * shakeFrequency) * decay;
  const Vector3 place = initialPosition + Right * away;
  transformRoot->SetWorldPosition(place);
  return place;
}

}  // namespace client
