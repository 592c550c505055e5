/*
 * Flies a copy of a bubble along the spline and then shows the one that rests in the launcher.
 * Init starts two independent things, the flight and a timer for the animation event. Arrival and
 * the end of the turn both finish in Kill, but only arrival shows the resting bubble.
 */
#include "client/match/effects/bubble_into_launcher_spline.h"

#include "client/core/util/transform_extensions.h"
#include "client/match/booster.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BubbleIntoLauncherSpline)

static void GetReady(const BubblePrefab& shown) {
  if (shown.Bubble) shown.Bubble->OnPreLaunch();
  if (shown.Booster) shown.Booster->RandomPrewarmIdleAnimationOnAwake = false;
}

void BubbleIntoLauncherSpline::Init(BubblePrefab& newPreviewBubble, BubbleType type,
                                    uint8_t subType, std::function<void()> animationEvent,
                                    std::optional<Vector3> origin,
                                    std::optional<Vector3> destination, std::function<void()>) {
  Init(origin, destination, {});
  previewBubble = newPreviewBubble;
  tween = GetPreviewTween(0);
  tween.OnComplete([this] { OnAnimComplete(); });
  // The timer runs beside the flight: at 0.2 s in a flight of 0.4 s it fires halfway. If the
  // flight ends first, Kill cancels it and the event is not raised.
  animEvent = CallAfter(
      AnimationEventTime, [this] { AnimationEvent.Raise(); }, Clock::Real);
  animEvent.SetTarget(this);
  SetBubbleType(type, subType);
  if (bubblePrefab) GetReady(*bubblePrefab);
  if (animationEvent) AnimationEvent.Add(this, std::move(animationEvent));
  SubscribeToMatch(*this, &BubbleIntoLauncherSpline::HandleTurnEnded, {.Once = true});
}

Tween BubbleIntoLauncherSpline::GetPreviewTween(int) {
  return TransformExtensions::DOPosition(*SplineController, Curve, 1, Duration).SetEase(Ease);
}

void BubbleIntoLauncherSpline::OnAnimComplete() {
  if (previewBubble) {
    previewBubble->Object().SetActive(true);
    GetReady(*previewBubble);
  }
  Kill();
}

// Arrival, the turn's end and the owner may each call this, so a call on an object that is already
// gone has to do nothing.
void BubbleIntoLauncherSpline::Kill() {
  if (!IsLive()) return;
  tween.Kill();
  animEvent.Kill();
  Object().Destroy();
}

}  // namespace client
