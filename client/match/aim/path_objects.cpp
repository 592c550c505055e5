/*
 * Spaces a pool of followers along a spline and slides them on by one spacing in an endless loop.
 * At the end of a round each object has reached the place where the next one began, which makes
 * the flow look continuous. Init must come first, as it makes the material and the objects that
 * ManualUpdate and SetAlpha work on. The tween's functions hold `this`, so OnDestroyed kills it.
 */
#include "client/match/aim/path_objects.h"

#include <cmath>

#include "engine/draw/mesh_renderer.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(PathObjects)

void PathObjects::Describe(Type<PathObjects>& type) {
  type.Operation("Test", &PathObjects::Test);
  type.Operation("StopTest", &PathObjects::StopTest);
}

void PathObjects::Init(const Asset<Material>& newMaterial) {
  // A copy of its own, so that SetAlpha leaves the caller's material unchanged.
  material = MakeAsset<Material>(*newMaterial);
  CreateObjects();
  GetPreviewTween(0);
}

void PathObjects::CreateObjects() {
  for (int i = 0; i < MaxObjects; ++i) {
    SplineFollower& follower = Instantiate(Prefab, &Object());
    follower.Object().FindInChildren<MeshRenderer>(Include::All)->Materials = {material};
    follower.Spline = Spline;
    objects.push_back(follower);
  }
}

float PathObjects::Spacing() const {
  // A spline of 12 shared by 4 objects gives 3. The test of MaxObjects prevents a division by
  // zero.
  return StretchToEnd && MaxObjects > 0 ? Spline->Length() / static_cast<float>(MaxObjects)
                                        : SegmentLength;
}

int PathObjects::ShownCount() const {
  if (StretchToEnd) return MaxObjects;
  // Written as a negation, so that NaN gives no objects either.
  if (!(SegmentLength > 0)) return 0;
  // A length of 10 in segments of 3 gives 4 objects, at 0, 3, 6 and 9. It is compared as a float
  // because a huge count would not fit an int.
  const float count = std::ceil(Spline->Length() / SegmentLength);
  return count < static_cast<float>(MaxObjects) ? static_cast<int>(count) : MaxObjects;
}

void PathObjects::ManualUpdate(float t) {
  const float length = Spline->Length(), spacing = Spacing();
  const int shown = ShownCount();
  for (int i = 0; i < static_cast<int>(objects.size()); ++i) {
    SplineFollower& follower = *objects[static_cast<size_t>(i)];
    follower.Object().SetActive(i < shown);
    if (i >= shown) continue;
    // In that example an offset of 2 would put the last object at 11; it waits at the end, 10.
    const float distance = std::clamp(t + spacing * static_cast<float>(i), 0.0f, length);
    const float position = length > 0 ? distance / length : 0;
    follower.SetPosition(position);
    follower.Object().SetScale(One * Scale.At(position));
  }
}

void PathObjects::SetAlpha(float alpha) { material->SetColor(material->Color().WithAlpha(alpha)); }

Tween PathObjects::GetPreviewTween(int) {
  animationOffset = 0;
  if (!(Speed > 0)) return {};  // they stand still
  return Animate<float>([this] { return animationOffset; },
                        [this](float offset) { ManualUpdate(animationOffset = offset); }, Spacing(),
                        Speed)
      .SetEase(Ease::Linear)
      .SetLoops(-1)
      .SetTarget(this);
}

void PathObjects::Test() {
  objects.clear();
  CreateObjects();
}

void PathObjects::StopTest() {
  // A follower may already be gone, so each reference is tested first.
  for (const Ref<SplineFollower>& follower : objects)
    if (follower) follower->Object().DestroyNow();
  objects.clear();
}

void PathObjects::OnDestroyed() { KillTweens(this); }

}  // namespace client
