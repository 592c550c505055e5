// A booster's character, wherever it is shown: in pods, in its bubble, and in the menus.
#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/effects/animator.h"
#include "engine/scene/scene_object.h"
#include "engine/time/task.h"
#include "simulation/schema/enums.h"

namespace simulation {
struct EventPlayBoosterAnimation;
}

namespace client {

// Its animator has a trigger of each name.
enum class BoosterAnimation {
  Idle,
  Idle1,
  Idle2,
  MenuPose,
  Victory,
  Defeat,
  Launch,
  PreLaunch,
  Landed,
  VersusPose1,
  VersusPose2,
  VersusPose3,
  PostLaunch,
};
ENUM_NAMES(BoosterAnimation, Idle, Idle1, Idle2, MenuPose, Victory, Defeat, Launch, PreLaunch,
           Landed, VersusPose1, VersusPose2, VersusPose3, PostLaunch)

class Booster : public Component {
 public:
  Ref<SceneObject> FoodTarget;  // where its charge flies to
  Ref<SceneObject> RotationPivot;
  Ref<SceneObject> Floor;  // under its feet
  std::vector<Ref<SceneObject>> Effects;
  bool RandomPrewarmIdleAnimationOnAwake = true;  // so that several don't idle in step
  float IdleAnimationTimer = 10;                  // seconds
  float IdleAnimationChance = 0.5f;
  std::vector<BoosterAnimation> IdleAnimations;

  void Init(int owningPlayer) { ownerPlayerRef = owningPlayer; }
  // Without an animator nothing happens.
  void PlayAnimation(BoosterAnimation animation) { PlayAnimationInternal(base::NameOf(animation)); }
  void PlayAnimationInternal(const std::string& triggerName);
  bool IsPlaying(BoosterAnimation animation) const;
  void EnableAutoIdleAnimations();
  void EnableAnimationMirror();  // for the other side of the screen
  void SetBoosterEffectsEnabled(bool isOn);

  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override;
  void OnDestroyed() override;
  static void Describe(Type<Booster>& type);

 private:
  void handleSimPlayBoosterAnimation(const simulation::EventPlayBoosterAnimation& e);
  Task<> idle();

  client::BoosterType boosterType = client::BoosterType::Exploder;
  Ref<Animator> animator;
  Task<> idleAnimationCoroutine;
  bool mirrorAnimations = false;
  int ownerPlayerRef = 0;  // a seat

  friend FIELDS_OF(Booster, Component, FoodTarget, RotationPivot, Floor, Effects,
                   RandomPrewarmIdleAnimationOnAwake, IdleAnimationTimer, IdleAnimationChance,
                   IdleAnimations, boosterType)
};

}  // namespace client
