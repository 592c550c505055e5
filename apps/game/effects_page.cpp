/*
 * Keeps the effects in motion. At the start it hangs sixteen dots on the star's spline and sets
 * the star swinging along it. Each update then moves and scales the dots and counts down to the
 * next burst, which appears at a random spot in a random bubble colour. The greeting waits for its
 * button.
 */
#include "apps/game/effects_page.h"

#include <cmath>

#include "engine/math/random.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"

namespace game {

using namespace engine;

REGISTER_TYPE(EffectsPage)

void EffectsPage::Describe(Type<EffectsPage>& type) {
  type.Operation("Greet", &EffectsPage::Greet);
}

void EffectsPage::Greet() { figure->SetTrigger("Greet"); }

void EffectsPage::OnStarted() {
  for (int i = 0; i < 16; ++i) {
    // Beside the spline's own object, as the dots share that spline with the star.
    dots.emplace_back(Instantiate(dot, star->Spline->Object().Parent()));
    dots.back()->Spline = star->Spline;
  }
  Animate(*star, &SplineFollower::Position, &SplineFollower::SetPosition, 1, 1.4f)
      .SetEase(Ease::InOutSine)
      .SetLoops(-1, Loop::Yoyo);
}

void EffectsPage::Update() {
  // The remainder is taken before narrowing to float, so a long running time doesn't make the
  // motion jerk.
  const auto start = static_cast<float>(std::fmod(Time::Now() * 0.8, 1.0));
  for (size_t i = 0; i < dots.size(); ++i) {
    // While start goes from 0 to 1, each dot moves to where the next one began, so the jump back
    // isn't seen. With start 0.5, dot 3 of 16 is at 0.21875.
    const float position = (start + static_cast<float>(i)) / static_cast<float>(dots.size());
    dots[i]->SetPosition(position);
    // Dots grow over the first eighth and shrink over the last: at 0.0625 the scale is 0.5, at
    // both ends 0.
    dots[i]->Object().SetScale(One * std::min({1.0f, position * 8, (1 - position) * 8}));
  }
  // Starts at 0, so the first update already makes a burst.
  untilPop -= Time::Delta();
  if (untilPop <= 0) popBubble();
}

void EffectsPage::popBubble() {
  untilPop = 0.45f;
  ParticleSystem& burst = Instantiate(pop, &Object());
  burst.Object().SetPosition({Random::Range(-2, 2), Random::Range(0.4f, 1.4f), 50});
  // Needs at least one colour; the last index is size - 1.
  burst.Colors = {
      bubbleColors[static_cast<size_t>(Random::Int(0, static_cast<int>(bubbleColors.size()) - 1))]};
}

}  // namespace game
