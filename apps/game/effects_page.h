// The gallery's page of effects: particles, a beam, a flight along an arc, an animated figure. What
// they look like stands in assets/gallery/pages/effects.json.
#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/effects/animator.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/spline_follower.h"

namespace game {

class EffectsPage : public engine::Component {
 public:
  // What its button calls.
  void Greet();
  static void Describe(engine::Type<EffectsPage>& type);

  void OnStarted() override;
  void Update() override;

 private:
  void popBubble();

  engine::Ref<engine::SplineFollower> star;
  engine::Asset<engine::SplineFollower> dot;
  engine::Asset<engine::ParticleSystem> pop;
  std::vector<engine::Color> bubbleColors;
  engine::Ref<engine::Animator> figure;
  std::vector<engine::Ref<engine::SplineFollower>> dots;
  float untilPop = 0;

  friend FIELDS_OF(EffectsPage, Component, star, dot, pop, bubbleColors, figure)
};

}  // namespace game
