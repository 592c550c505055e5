// The hints of the tutorial: a picture that moves, two that find an energy bubble and the rival's
// health to point at, a hand that pulls the sling as the best shot wants it, and one that lifts this
// shot out of the darkened screen.
#pragma once

#include "client/tutorial/idler_view.h"
#include "engine/effects/animator.h"

namespace simulation {
class Frame;
}

namespace client {

class EntityVisual;

class IdlerAnimationView : public IdlerView {
 public:
  Ref<Animator> IdleAnimation;

  void PlayAnimation() override;
  void StopAnimation() override;

 private:
  friend FIELDS_OF(IdlerAnimationView, IdlerView, IdleAnimation)
};

// Beside the energy bubble that the loaded colour can pop, or else at the last one of the board.
// Without any it stays hidden.
class IdlerEnergyBubbleView : public IdlerAnimationView {
 public:
  void PlayAnimation() override;

 private:
  void FindBestEnergyBubble();

  int numSteps = 20;  // angles that are tried
  Ref<EntityVisual> energyBubble;

  friend FIELDS_OF(IdlerEnergyBubbleView, IdlerAnimationView, numSteps)
};

class IdlerRivalsHealthView : public IdlerAnimationView {
 public:
  void PlayAnimation() override;

 private:
  friend FIELDS_OF(IdlerRivalsHealthView, IdlerAnimationView)
};

// Drawn for a shot straight up, it turns to the one that is worth copying.
class IdlerSlingView : public IdlerAnimationView {
 public:
  void PlayAnimation() override;

 private:
  int numSteps = 20;           // angles that are tried
  bool reachesEnergy = false;  // rather than the largest match

  friend FIELDS_OF(IdlerSlingView, IdlerAnimationView, numSteps, reachesEnergy)
};

class IdlerViewMatch : public IdlerView {
 public:
  int NumSteps = 20;  // angles that are tried

  void PlayAnimation() override;
  void StopAnimation() override;

 private:
  void HighlightBestMatch(const simulation::Frame& f);

  friend FIELDS_OF(IdlerViewMatch, IdlerView, NumSteps)
};

// The first energy bubble that a shot of the loaded colour would touch with its match, or none.
EntityVisual* FindEnergyBubbleToPop(const simulation::Frame& f, int steps);
// The last one of the board, or none.
EntityVisual* FindAnyEnergyBubble(const simulation::Frame& f);

}  // namespace client
