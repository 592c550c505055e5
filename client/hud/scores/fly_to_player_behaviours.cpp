/*
 * Flies the merged score to a player and reports its arrival. PlayPostMergeBehaviour picks the
 * player, asks the derived class for a target position, and builds a straight or curved tween
 * sequence; at its arrival time Arrive plays the end sound, informs the scoreboard and calls
 * OnTargetReached. For a character, the hit effect is created when the target is asked for, waits
 * through the flight and is played on arrival. ScoreOwner must be set before the flight starts,
 * since the target player is derived from it.
 */
#include "client/hud/scores/fly_to_player_behaviours.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/turns/scoreboard_player_ui.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

using lockstep::PlayerHandle;
using Base = BasePostMergeFlyToPlayerTargetScoreBehaviour;

REGISTER_TYPE(BasePostMergeFlyToPlayerTargetScoreBehaviour)
REGISTER_TYPE(PostMergeFlyToBarFlyingScoreBehaviour)
REGISTER_TYPE(PostMergeFlyToBoosterScoreBehaviour)

namespace {

using BaseEffect = PostMergeFlyToBoosterScoreBehaviour::BaseEffect;
REGISTER_TYPE(BaseEffect)

void PlaySound(const BubbleSet::ClipCollection& clips, float delay) {
  ServiceLocator::SfxService().Play(&clips, {.Delay = delay, .Debounce = false});
}

// What is in front of the UI camera, as a place of the match that is seen at the same point.
Vector3 InMatch(Vector3 place, float z) {
  // The UI camera turns the place into a screen point, and the game camera's ray through that
  // point is cut with the plane at z. With an origin at Z -10, a direction Z of 0.5 and z = 0 the
  // factor is 20. The ray must not run parallel to the plane, as Direction.Z is the divisor.
  const ICameraRig& cameras = ServiceLocator::CameraRig();
  const Ray look = cameras.Game()->RayThrough(cameras.UI()->WorldToScreen(place).XY());
  return look.Origin + look.Direction * ((z - look.Origin.Z) / look.Direction.Z);
}

}  // namespace

void Base::PlayPostMergeBehaviour() {
  switch (targetPlayer) {
    case client::TargetPlayer::ActivePlayer:
      TargetPlayer = ScoreOwner;
      break;
    case client::TargetPlayer::OtherPlayer:
      // Works for seats 0 and 1 only: 1 - 0 gives 1, and 1 - 1 gives 0.
      TargetPlayer = PlayerHandle::OfSeat(1 - ScoreOwner.Seat());
      break;
    default:
      throw base::Error::OutOfRange("targetPlayer", base::NameOf(targetPlayer),
                                    "There is no such player");
  }
  // Asked for once per flight, because the character's version also creates the hit effect.
  const Vector3 target = GetTargetPosition(TargetPlayer) + targetPositionOffset;
  moveType == FlyToPlayerTargetMoveType::Curved ? PlayCurved(target) : PlayLinear(target);
}

void Base::PlayLinear(Vector3 target) {
  Sequence flight = Sequence::New(this);
  flight.AppendCall([this] { PlaySound(onStartSoundVariations, onStartSoundDelay); });
  flight.AppendGap(delay);
  // One turn after the gap is enough, as the direction doesn't change on a straight way.
  if (alignToDirection)
    flight.AppendCall([this, target] { Object().SetWorldRotation(TurnTowards(target)); });
  flight.Append(MoveToWorld(Object(), target, duration).SetEase(ease));
  flight.Join(ScaleTo(*Pivot, One * targetScale, duration).SetEase(ease));
  // Inserted at a time counted from the start of the sequence, so the delay must be included: 0.3
  // + 0.5 puts the arrival at 0.8 seconds.
  flight.InsertCall(delay + duration, [this] { Arrive(); });
}

void Base::PlayCurved(Vector3 target) {
  const Arc arc = ArcTo(target);
  // Runs a progress value from 0 to 1 and hands it to `show`, so that place and rotation can
  // follow the same duration and ease.
  const auto along = [this](std::function<void(float)> show) {
    return Change<float>(
               this, [] { return 0.0f; }, std::move(show), 1, duration)
        .SetEase(curveEase);
  };
  Sequence flight = Sequence::New(this);
  flight.AppendCall([this] { PlaySound(onStartSoundVariations, onStartSoundDelay); });
  flight.AppendGap(delay);
  flight.Append(along([this, arc](float t) {
    const Vector3 now = Object().WorldPosition();
    // A smoothness of 1 puts the score right on the arc. At 0.25 each update covers a quarter of
    // the distance that is left.
    Object().SetWorldPosition(Lerp(now, PointAt(arc, t), Clamp01(curveMovementSmoothness)));
  }));
  flight.Join(ScaleTo(*Pivot, One * targetScale, duration).SetEase(curveEase));
  if (alignToDirection) {
    flight.Join(along([this, arc](float t) {
      // Weighting by t makes the turn gentle at first and complete at the end.
      Object().SetWorldRotation(
          Slerp(Object().WorldRotation(), TurnTowards(PointAt(arc, t)), Clamp01(t)));
    }));
    flight.SetEase(curveEase);
  }
  // With a delay of 0.3, a duration of 0.5 and a timing of 0.8 this falls at 0.7 seconds, before
  // the object is destroyed on completion.
  flight.InsertCall(delay + duration * curveCallbackTiming, [this] { Arrive(); });
  flight.OnComplete([this] { Object().Destroy(); });
}

// Up is the way back from the target, turned by the curve angle and scaled by expo times power.
// Over a distance of 4 with power 0.5 and expo 2 its length is 4, which bends the middle by 4 *
// 0.25 = 1. A power or expo of 0 leaves a straight line.
Base::Arc Base::ArcTo(Vector3 target) const {
  const simulation::Frame* frame = PredictedFrame();
  const bool isMirrored =
      alignCurvePerPlayer && frame && !PlayerUtils::IsPlayerLocalHuman(*frame, ScoreOwner);
  const Vector3 from = Object().WorldPosition();
  const Vector3 to{target.XY(), from.Z};
  const Quaternion turn = Quaternion::About(Forward, isMirrored ? -curveAngle : curveAngle);
  return {from, to, turn * (from - to) * (curveExpo * curvePower)};
}

Quaternion Base::TurnTowards(Vector3 point) const {
  const Vector3 way = point - Object().WorldPosition();
  // The 90 degrees are taken off so that the object's upper side leads: a way straight up has an
  // angle of 90 and needs no rotation.
  return Quaternion::About(Forward, std::atan2(way.Y, way.X) * ToDegrees - 90);
}

void Base::Arrive() {
  PlaySound(onEndSoundVariations, onEndSoundDelay);
  if (const PlayerUI* hud = PlayerUI::Instance)
    if (ScoreboardPlayerUI* half = hud->GetScoreboardPlayerUI(TargetPlayer))
      half->OnScoreReachedFinalTarget(TargetPlayer);
  OnTargetReached();
}

// --- To the scoreboard

Vector3 PostMergeFlyToBarFlyingScoreBehaviour::GetTargetPosition(PlayerHandle player) {
  const PlayerUI* hud = PlayerUI::Instance;
  const ScoreboardPlayerUI* half = hud ? hud->GetScoreboardPlayerUI(player) : nullptr;
  // Without a scoreboard the score's own place is the target, so only the configured offset moves
  // it.
  const Vector3 here = Object().WorldPosition();
  return half ? InMatch(half->EffectAnchor(), here.Z) : here;
}

// --- To a character

Vector3 PostMergeFlyToBoosterScoreBehaviour::GetTargetPosition(PlayerHandle player) {
  const Vector3 here = Object().WorldPosition();
  const PlayerUI* hud = PlayerUI::Instance;
  // The effect and its targets stay empty here, and OnTargetReached then does nothing.
  if (!hud) return here;
  targetUI = hud->GetPlayerBoosterUI(player);
  activeTarget = targetUI->BoosterPivot;
  effect = Instantiate(effectPrefab);
  const Vector3 target{activeTarget->WorldPosition().XY(), here.Z};
  // The X part of the unit direction, not just its sign: 3 across and 4 down gives 0.6, so an
  // offset of 2 shifts the target by 1.2.
  const float side = Normalized(target - here).X;
  return target + Vector3{side * offsetAxis.X, offsetAxis.Y};
}

void PostMergeFlyToBoosterScoreBehaviour::OnTargetReached() {
  // Emptying `effect` before playing hands the effect over to itself; OnDestroyed would otherwise
  // destroy it along with the score while it is still playing.
  if (const Ref<BaseEffect> hit = std::exchange(effect, nullptr); hit && activeTarget && targetUI)
    hit->Play(*activeTarget, targetUI->Object(), TargetPlayer, Score);
}

// A merged score may be replaced on its way: then it hits nobody.
void PostMergeFlyToBoosterScoreBehaviour::OnDestroyed() {
  FlyingScoreBehaviour::OnDestroyed();
  if (effect) effect->Object().Destroy();
}

}  // namespace client
