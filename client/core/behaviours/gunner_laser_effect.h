#pragma once

#include <vector>

#include "client/names.h"
#include "engine/effects/line_renderer.h"
#include "engine/effects/particle_system.h"

namespace client {

// The Gunner's laser: a line between two points of the world, with an effect at each end.
class GunnerLaserEffect : public Component {
 public:
  void Set(Vector3 startPosition, Vector3 endPosition);
  // The sparks at its end are gone at once.
  void Clear();

 private:
  Ref<LineRenderer> lineRenderer;
  Ref<SceneObject> startObject, endObject;
  std::vector<Ref<ParticleSystem>> endParticleSystems;

  friend FIELDS_OF(GunnerLaserEffect, Component, lineRenderer, startObject, endObject,
                   endParticleSystems)
};

}  // namespace client
