// The merged score's flight to a player: to the scoreboard, or to the character that it hits.
#pragma once

#include "client/hud/scores/flying_score_behaviour.h"
#include "client/match/bubble_set.h"
#include "engine/math/curve.h"
#include "engine/tween/ease.h"

namespace client {

class PlayerBoosterUI;

enum class FlyToPlayerTargetMoveType { Linear, Curved };
ENUM_NAMES(FlyToPlayerTargetMoveType, Linear, Curved)
enum class TargetPlayer { ActivePlayer, OtherPlayer };
ENUM_NAMES(TargetPlayer, ActivePlayer, OtherPlayer)

class BasePostMergeFlyToPlayerTargetScoreBehaviour : public FlyingScoreBehaviour {
 public:
  void PlayPostMergeBehaviour() override;

  struct Arc {
    Vector3 From, To;
    Vector3 Up;  // to where it bends, as far as at the middle times four
  };
  // Where a flight along the arc is at t from 0 to 1.
  static Vector3 PointAt(const Arc& arc, float t) {
    return Lerp(arc.From, arc.To, t) + arc.Up * (t * (1 - t));
  }

 protected:
  // In the world of the match.
  virtual Vector3 GetTargetPosition(lockstep::PlayerHandle player) = 0;
  virtual void OnTargetReached() {}

  lockstep::PlayerHandle TargetPlayer;

 private:
  void PlayLinear(Vector3 target);
  void PlayCurved(Vector3 target);
  Arc ArcTo(Vector3 target) const;
  Quaternion TurnTowards(Vector3 point) const;
  void Arrive();

  float delay = 0.3f;
  float duration = 0.5f;
  float targetScale = 1;
  Ease ease = Ease::Unset;
  FlyToPlayerTargetMoveType moveType = FlyToPlayerTargetMoveType::Linear;
  float curvePower = 0;
  float curveExpo = 0;
  float curveAngle = 45;
  bool alignCurvePerPlayer = false;
  float curveMovementSmoothness = 1;  // less than 1 trails behind the arc
  Curve curveEase;
  float curveCallbackTiming = 1;  // when it counts as arrived, as a part of the way
  bool alignToDirection = false;
  Vector3 targetPositionOffset;
  client::TargetPlayer targetPlayer = client::TargetPlayer::ActivePlayer;
  float onStartSoundDelay = 0;
  float onEndSoundDelay = 0;
  BubbleSet::ClipCollection onStartSoundVariations, onEndSoundVariations;

  friend FIELDS_OF(BasePostMergeFlyToPlayerTargetScoreBehaviour, FlyingScoreBehaviour, delay,
                   duration, targetScale, ease, moveType, curvePower, curveExpo, curveAngle,
                   alignCurvePerPlayer, curveMovementSmoothness, curveEase, curveCallbackTiming,
                   alignToDirection, targetPositionOffset, targetPlayer, onStartSoundDelay,
                   onEndSoundDelay, onStartSoundVariations, onEndSoundVariations)
};

class PostMergeFlyToBarFlyingScoreBehaviour : public BasePostMergeFlyToPlayerTargetScoreBehaviour {
 protected:
  Vector3 GetTargetPosition(lockstep::PlayerHandle player) override;

 private:
  friend FIELDS_OF(PostMergeFlyToBarFlyingScoreBehaviour,
                   BasePostMergeFlyToPlayerTargetScoreBehaviour)
};

class PostMergeFlyToBoosterScoreBehaviour : public BasePostMergeFlyToPlayerTargetScoreBehaviour {
 public:
  // What happens where the score hits.
  class BaseEffect : public Component {
   public:
    virtual void Play(SceneObject& boosterTarget, SceneObject& boosterPlatform,
                      lockstep::PlayerHandle targetPlayer, int score) = 0;

   private:
    friend FIELDS_OF(BaseEffect, Component)
  };

  void OnDestroyed() override;

 protected:
  Vector3 GetTargetPosition(lockstep::PlayerHandle player) override;
  void OnTargetReached() override;

 private:
  Asset<BaseEffect> effectPrefab;
  Vector3 offsetAxis;  // x: beyond the character, as seen from where the flight starts

  Ref<SceneObject> activeTarget;
  Ref<BaseEffect> effect;  // until it is played
  Ref<PlayerBoosterUI> targetUI;

  friend FIELDS_OF(PostMergeFlyToBoosterScoreBehaviour,
                   BasePostMergeFlyToPlayerTargetScoreBehaviour, effectPrefab, offsetAxis)
};

}  // namespace client
