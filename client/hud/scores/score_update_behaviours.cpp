/*
 * What a flying score does with points: each behaviour adds them to Score and starts tweens that
 * fade, move or scale the object. Every Init ends in UpdateScoreBehaviour, so the first points
 * take the same way as later ones. The moves work on the object itself, the scaling on its Pivot,
 * so the two don't disturb each other.
 */
#include "client/hud/scores/score_update_behaviours.h"

#include <cmath>

#include "engine/math/random.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

using lockstep::PlayerHandle;

REGISTER_TYPE(UpdateFadeInFlyingScoreBehaviour)
REGISTER_TYPE(UpdateMoveSidewaysFlyingScoreBehaviour)
REGISTER_TYPE(UpdateMoveToTargetFlyingScoreBehaviour)
REGISTER_TYPE(UpdateMoveUpFlyingScoreBehaviour)
REGISTER_TYPE(UpdateScaleByScoreFlyingScoreBehaviour)

void UpdateFadeInFlyingScoreBehaviour::Init(PlayerHandle scoreOwner, int score, float scale,
                                            Vector3 position) {
  FlyingScoreBehaviour::Init(scoreOwner, score, scale, position);
  // Alpha and scale are set before the update, whose tweens start from them.
  canvasGroup->SetAlpha(0);
  Pivot->SetScale(One * scaleBeforeFade);
  UpdateScoreBehaviour(score, position);
}

void UpdateFadeInFlyingScoreBehaviour::UpdateScoreBehaviour(int score, Vector3) {
  Score += score;
  Sequence fadeIn = Sequence::New(this);
  fadeIn.AppendGap(fadeInDelay);
  fadeIn.Append(FadeTo(*canvasGroup, 1, fadeInAlphaDuration));
  fadeIn.Join(ScaleTo(*Pivot, One * fadeInScale, fadeInScaleDuration));
}

void UpdateMoveSidewaysFlyingScoreBehaviour::UpdateScoreBehaviour(int score, Vector3 position) {
  Score += score;
  const Vector3 side = Random::Range(0, 1) < 0.5f ? -Right : Right;
  if (TiltTowardDirection) {
    const Vector3 angles = Object().WorldRotation().Angles();
    // side.X is 1 or -1: with a TiltAmount of 10, a step to the right turns by -10 degrees, one to
    // the left by 10. It counts from the present angle, so tilts of further points add up.
    TurnTo(Object(), angles - Vector3{0, 0, side.X * TiltAmount}, TiltDuration);
  }
  const Vector3 way = OnOwnPlane(position) + side - Object().WorldPosition();
  MoveBy(Object(), way * MoveAmount, MoveSpeed);
}

void UpdateMoveToTargetFlyingScoreBehaviour::UpdateScoreBehaviour(int score, Vector3 position) {
  Score += score;
  const Vector3 way = OnOwnPlane(position) - Object().WorldPosition();
  // Score has the new points already. At a total of 4 the step is a half of MoveAmount, at 100 a
  // tenth; the lower bound of 1 keeps the divisor from being zero.
  const float weight = std::sqrt(static_cast<float>(std::max(Score, 1)));
  MoveBy(Object(), way * (MoveAmount / weight), MoveSpeed);
}

void UpdateMoveUpFlyingScoreBehaviour::UpdateScoreBehaviour(int score, Vector3 position) {
  Score += score;
  // Many hits come at once. Measured from where it stands by now, their moves would add up and carry it
  // over the scoreboard.
  const Vector3 way = (OnOwnPlane(position) + Up - goal) * MoveAmount;
  // Moved at once, ahead of the tween, so the next hit measures from the end of this move. With a
  // MoveAmount of 0.5, a goal at height 0 and a source there too, the steps are 0.5, 0.25, 0.125:
  // they near 1 and don't pass it.
  goal = goal + way;
  MoveBy(Object(), way, MoveSpeed);
}

void UpdateScaleByScoreFlyingScoreBehaviour::Init(PlayerHandle scoreOwner, int score, float scale,
                                                  Vector3 position) {
  FlyingScoreBehaviour::Init(scoreOwner, score, scale, position);
  // Needed before the update, which computes the size from it.
  Scale = scale;
  UpdateScoreBehaviour(score, position);
}

void UpdateScaleByScoreFlyingScoreBehaviour::UpdateScoreBehaviour(int score, Vector3) {
  Score += score;
  const Vector3 size = One * (Scale + ScaleFactor * std::sqrt(static_cast<float>(Score)));
  // A punch that still runs would write its own scale over the new size.
  punch.Kill();
  Pivot->SetScale(size);
  punch = PunchScale(*Pivot, size * AppearancePunchScale, AppearancePunchScaleDuration,
                     {AppearancePunchScaleVibrato, AppearancePunchElasticity});
}

}  // namespace client
