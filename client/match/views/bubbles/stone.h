#pragma once

#include <array>

#include "client/match/views/bubble.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace simulation {
class Frame;
struct Bubble;
}  // namespace simulation

namespace client::Bubbles {

// Shows whether it has been hit.
class Stone : public Bubble {
 public:
  void Update() override;
  void OnHit() override;
  // The hit points that it begins with.
  virtual int GetHealth(const simulation::Frame& f, const simulation::Bubble& bubble) const;

 private:
  std::array<Ref<SceneObject>, 2> States;  // whole, and damaged
  Ref<VuzirizSequence> HitAnim;

  friend FIELDS_OF(Stone, Bubble, States, HitAnim)
};

class Anchor : public Stone {
 public:
  int GetHealth(const simulation::Frame& f, const simulation::Bubble& bubble) const override;

 private:
  friend FIELDS_OF(Anchor, Stone)
};

}  // namespace client::Bubbles
