// How flying scores come up, and what they do with each further point. Those without a place of
// their own move on from where another one has put the score.
#pragma once

#include "client/hud/scores/flying_score_behaviour.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Starts its sequence anew with each further point, from the alpha and scale reached by then; only
// Init makes the score transparent.
class UpdateFadeInFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  void Init(lockstep::PlayerHandle scoreOwner, int score, float scale, Vector3 position) override;
  void UpdateScoreBehaviour(int score, Vector3 position) override;

 private:
  // Passes before fade and scaling begin, which then run side by side.
  float fadeInDelay = 0.3f;
  float scaleBeforeFade = 1.5f;
  // Equal to scaleBeforeFade by default, so the size changes only when the data sets them apart.
  float fadeInScale = 1.5f;
  // By default longer than the fade: the score is opaque after 1.3 seconds, and the scaling ends
  // after 3.3.
  float fadeInScaleDuration = 3;
  float fadeInAlphaDuration = 1;
  // Used without a test for null, so the data has to fill it.
  Ref<CanvasGroup> canvasGroup;

  friend FIELDS_OF(UpdateFadeInFlyingScoreBehaviour, FlyingScoreBehaviour, fadeInDelay,
                   scaleBeforeFade, fadeInScale, fadeInScaleDuration, fadeInAlphaDuration,
                   canvasGroup)
};

// Goes for a spot one unit beside the source, not for the source itself.
class UpdateMoveSidewaysFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  // The share of the way that one update covers: 1 arrives, 0 stays.
  float MoveAmount = 0;
  float MoveSpeed = 0;  // seconds
  bool TiltTowardDirection = false;
  // Counts only with TiltTowardDirection; the side of the step gives the sign.
  float TiltAmount = 0;  // degrees
  float TiltDuration = 0;

  // Leaves out the base Init, so owner and scale are ignored here.
  void Init(lockstep::PlayerHandle, int score, float, Vector3 position) override {
    UpdateScoreBehaviour(score, position);
  }
  void UpdateScoreBehaviour(int score, Vector3 position) override;

 private:
  friend FIELDS_OF(UpdateMoveSidewaysFlyingScoreBehaviour, FlyingScoreBehaviour, MoveAmount,
                   MoveSpeed, TiltTowardDirection, TiltAmount, TiltDuration)
};

// Towards where the points come from: the more there are, the heavier it is.
class UpdateMoveToTargetFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  // The share of the way at a total of one point; it is divided by the square root of the total.
  float MoveAmount = 0;
  float MoveSpeed = 0;

  void Init(lockstep::PlayerHandle, int score, float, Vector3 position) override {
    UpdateScoreBehaviour(score, position);
  }
  void UpdateScoreBehaviour(int score, Vector3 position) override;

 private:
  friend FIELDS_OF(UpdateMoveToTargetFlyingScoreBehaviour, FlyingScoreBehaviour, MoveAmount,
                   MoveSpeed)
};

// Climbs towards one unit above the source, in steps that get smaller with each hit.
class UpdateMoveUpFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  // The share of what is left between goal and that height. From 0 to 1 the goal can't overshoot.
  float MoveAmount = 0;
  float MoveSpeed = 0;

  void Init(lockstep::PlayerHandle, int score, float, Vector3 position) override {
    // Has to come before the update, which measures its first step from goal.
    goal = Object().WorldPosition();
    UpdateScoreBehaviour(score, position);
  }
  void UpdateScoreBehaviour(int score, Vector3 position) override;

 private:
  Vector3 goal;  // where it will stand when all moves are over

  friend FIELDS_OF(UpdateMoveUpFlyingScoreBehaviour, FlyingScoreBehaviour, MoveAmount, MoveSpeed)
};

class UpdateScaleByScoreFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  // Size gained per square root of the total: 0.1 adds 0.5 at 25 points. With 0 the size stays the
  // same.
  float ScaleFactor = 0;
  // A share of the new size, so larger scores punch harder: 0.3 at size 2 is 0.6.
  float AppearancePunchScale = 0.3f;
  float AppearancePunchScaleDuration = 1;
  int AppearancePunchScaleVibrato = 10;
  float AppearancePunchElasticity = 1;
  // The size before the part that depends on points. Init sets it, so it isn't among the fields
  // below.
  float Scale = 0;

  void Init(lockstep::PlayerHandle scoreOwner, int score, float scale, Vector3 position) override;
  void UpdateScoreBehaviour(int score, Vector3 position) override;

 private:
  // Kept so that the next update can stop it.
  Tween punch;

  friend FIELDS_OF(UpdateScaleByScoreFlyingScoreBehaviour, FlyingScoreBehaviour, ScaleFactor,
                   AppearancePunchScale, AppearancePunchScaleDuration, AppearancePunchScaleVibrato,
                   AppearancePunchElasticity)
};

}  // namespace client
