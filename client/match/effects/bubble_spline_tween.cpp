/*
 * Moves a bubble or a model along a spline whose ends are set for each flight. OnEnabled finds the
 * parts among the children, Init then shifts the end points, and only after that is the flight's
 * tween built.
 */
#include "client/match/effects/bubble_spline_tween.h"

#include "client/core/util/transform_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BarrelEffect)

void BubbleSplineTween::OnEnabled() {
  SplineController = Object().FindInChildren<SplineFollower>();
  bubblePrefab = Object().FindInChildren<BubblePrefab>();
}

void BubbleSplineTween::Init(std::optional<Vector3> origin, std::optional<Vector3> destination,
                             std::function<void()>) {
  const std::vector<SplinePoint*> points = SplineController->Spline->Points();
  // An end that isn't given keeps its place from the prefab. The spline must have points, as front
  // and back of an empty vector are undefined.
  if (origin) points.front()->Object().SetWorldPosition(*origin);
  if (destination) points.back()->Object().SetWorldPosition(*destination);
}

void BubbleSplineTween::SetBubbleType(BubbleType type, uint8_t subType) {
  if (bubblePrefab) bubblePrefab->Set(type, subType);
}

Tween BarrelEffect::GetPreviewTween(int) {
  Sequence flight = Sequence::New(this);
  flight.Append(TransformExtensions::DoCurveScale(*Model, ScaleCurve, Duration));
  // Joined to the scaling, so both run side by side for the same Duration.
  flight.Join(TransformExtensions::DOPosition(*SplineController, Curve, 1, Duration).SetEase(Ease));
  flight.OnComplete([this] { Model->SetActive(false); });
  return flight;
}

void BarrelEffect::Init(std::optional<Vector3> origin, std::optional<Vector3> destination,
                        std::function<void()> onComplete) {
  BubbleSplineTween::Init(origin, destination, {});
  Tween flight = GetPreviewTween(0);
  // Added to the completion that GetPreviewTween has set, so the model is still hidden at the end.
  if (onComplete) flight.AddOnComplete(std::move(onComplete));
  ParticleSystem->Play();
}

}  // namespace client
