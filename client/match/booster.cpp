/*
 * Drives the animator of a booster's character. Triggers come from callers, from the match's
 * animation event and from an endless idle routine, and all of them pass through
 * PlayAnimationInternal. OnCreated finds the animator on which the other methods depend, and each
 * of them copes with there being none.
 */
#include "client/match/booster.h"

#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/math/random.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(Booster)
void Booster::Describe(Type<Booster>& type) {
  type.Operation("EnableAutoIdleAnimations", &Booster::EnableAutoIdleAnimations);
}

void Booster::OnCreated() {
  animator = Object().FindInChildren<Animator>(Include::All);
  SubscribeToMatch(*this, &Booster::handleSimPlayBoosterAnimation);
}

void Booster::OnStarted() {
  if (RandomPrewarmIdleAnimationOnAwake && animator) animator->Play("Idle", Random::Value());
}

void Booster::OnEnabled() {
  // The flag outlives a disabled spell, so the mirroring is set again each time the component is
  // enabled.
  if (animator) animator->SetBool("Mirror", mirrorAnimations);
}

void Booster::OnDestroyed() { idleAnimationCoroutine.Stop(); }

void Booster::PlayAnimationInternal(const std::string& triggerName) {
  if (animator) animator->SetTrigger(triggerName);
}

bool Booster::IsPlaying(BoosterAnimation animation) const {
  // Compares with the name of the animator's current state, so the states must be named like the
  // values of the enum.
  return animator && animator->State() == base::NameOf(animation);
}

void Booster::EnableAnimationMirror() {
  mirrorAnimations = true;
  if (animator) animator->SetBool("Mirror", true);
}

void Booster::SetBoosterEffectsEnabled(bool isOn) {
  for (const Ref<SceneObject>& effect : Effects)
    if (effect) effect->SetActive(isOn);
}

void Booster::handleSimPlayBoosterAnimation(const simulation::EventPlayBoosterAnimation& e) {
  // Only the character whose seat is that of the frame's current player reacts. The seat is 0
  // until Init sets it.
  if (IsEnabled() && PredictedFrame(*e.Game).Global().Player.Seat() == ownerPlayerRef)
    PlayAnimationInternal(e.triggerName.ToString());
}

void Booster::EnableAutoIdleAnimations() {
  // Stopping the old routine first leaves one loop running, however often this is called.
  idleAnimationCoroutine.Stop();
  idleAnimationCoroutine = StartRoutine(*this, idle());
}

Task<> Booster::idle() {
  while (true) {
    // The wait comes first, so nothing extra plays in the first 10 seconds at the default setting.
    // The loop has no end of its own and runs until the task is stopped.
    co_await Delay(IdleAnimationTimer);
    if (Random::Value() >= IdleAnimationChance && !IdleAnimations.empty())
      PlayAnimation(IdleAnimations[static_cast<size_t>(
          Random::Int(0, static_cast<int>(IdleAnimations.size()) - 1))]);
  }
}

}  // namespace client
