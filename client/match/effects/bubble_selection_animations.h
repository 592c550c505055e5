// The ways of a selected bubble into the launcher.
#pragma once

#include "client/match/booster.h"
#include "client/match/effects/bubble_into_launcher_spline.h"
#include "client/match/effects/bubble_selection_animation_base.h"

namespace client {

// A copy of it flies there. A booster's character leaves its pod for that.
class BubbleSelectionWithSpline : public BubbleSelectionAnimationBase {
 public:
  void OnCreated() override;
  // The callback goes on to the flight, which calls it AnimationEventTime seconds after the start
  // unless the flight has ended by then.
  void Init(BubblePrefab& previewBubble, PlayerBoosterUI* playerBoosterUI, BubbleType type,
            uint8_t subType, std::function<void()> animationEvent, std::optional<Vector3> origin,
            std::optional<Vector3> destination) override;
  void Kill() override;

 private:
  Ref<BubbleIntoLauncherSpline> bubbleIntoLauncherSpline;

  friend FIELDS_OF(BubbleSelectionWithSpline, BubbleSelectionAnimationBase)
};

// The character stays in its pod and gets ready there.
class BubbleSelectionBoosterAnimation : public BubbleSelectionAnimationBase {
 public:
  // Takes neither the callback nor the preview bubble into account, so a caller can't wait for the
  // one or expect the other to be shown. It has no end of its own and lasts until Kill.
  void Init(BubblePrefab& previewBubble, PlayerBoosterUI* playerBoosterUI, BubbleType type,
            uint8_t subType, std::function<void()> animationEvent, std::optional<Vector3> origin,
            std::optional<Vector3> destination) override;
  void Kill() override;

 private:
  BoosterAnimation animationBeforeLaunch = BoosterAnimation::PreLaunch;
  // Not played when the character is still in its PostLaunch animation.
  BoosterAnimation animationWhenKilled = BoosterAnimation::Idle;
  // Belongs to the pod, so Kill changes its animation but doesn't destroy it. Empty when the
  // bubble came from the tray.
  Ref<Booster> booster;

  friend FIELDS_OF(BubbleSelectionBoosterAnimation, BubbleSelectionAnimationBase,
                   animationBeforeLaunch, animationWhenKilled)
};

// Drops the callback and leaves the preview bubble as it was.
class BubbleSelectionDoNothing : public BubbleSelectionAnimationBase {
 public:
  void Init(BubblePrefab&, PlayerBoosterUI*, BubbleType, uint8_t, std::function<void()>,
            std::optional<Vector3>, std::optional<Vector3>) override {}
  void Kill() override;
  // Ending here rather than in Init leaves the caller a live object when Init returns.
  void Update() override { Kill(); }

 private:
  friend FIELDS_OF(BubbleSelectionDoNothing, BubbleSelectionAnimationBase)
};

}  // namespace client
