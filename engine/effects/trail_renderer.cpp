/*
 * Ages the trails that are enabled and running once a frame, in the effects phase. Points and ages
 * run in parallel, newest first, so both must change together. Each step cuts the old end, then
 * puts the object's place in front.
 */
#include "engine/effects/trail_renderer.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/steady_list.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace engine {

REGISTER_TYPE(TrailRenderer)

namespace {

SteadyList<TrailRenderer*> active;

const FrameHook passing(Phase::Effects, [] {
  for (TrailRenderer* trail : active.Now())
    if (trail->IsRunning()) trail->Advance(Time::Delta());
});

}  // namespace

void TrailRenderer::OnEnabled() {
  active.Change().push_back(this);
  Clear();
}

void TrailRenderer::OnDisabled() { std::erase(active.Change(), this); }

void TrailRenderer::Clear() {
  Points.clear();
  ages.clear();
}

void TrailRenderer::Advance(float seconds) {
  for (float& age : ages) age += seconds;
  // The end moves on evenly: it lies between the last point that is young enough and the next one.
  while (ages.size() > 1 && ages[ages.size() - 2] >= Seconds) {
    // The last point goes only once the one before it is too old as well, so one remains to cut
    // the line at.
    ages.pop_back();
    Points.pop_back();
  }
  if (ages.size() > 1 && ages.back() > Seconds) {
    const float young = ages[ages.size() - 2];
    // With Seconds 0.4 and ages 0.3 and 0.5, t is 0.5.
    const float t = (Seconds - young) / (ages.back() - young);
    Points.back() = Lerp(Points[Points.size() - 2], Points.back(), t);
    ages.back() = Seconds;
  } else if (ages.size() == 1 && ages.back() >= Seconds) {
    Clear();
  }
  if (!IsEmitting) return;
  const Vector3 place = Object().WorldPosition();
  if (!Points.empty() && Points.front() == place) {
    // An object at rest renews its front point instead of piling up equal ones.
    ages.front() = 0;
    return;
  }
  Points.insert(Points.begin(), place);
  ages.insert(ages.begin(), 0);
}

}  // namespace engine
