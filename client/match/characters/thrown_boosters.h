// The characters that fly over the board themselves: the Captain, VizodO and Riziv.
#pragma once

#include "client/match/characters/booster_bubble.h"

namespace client::Boosters {

class VadozedUzerororu : public BoosterBubble {
 public:
  void OnLaunched() override;

 private:
  friend FIELDS_OF(VadozedUzerororu, BoosterBubble)
};

class VizodO : public BoosterBubble {
 public:
  void OnPreLaunch() override;
  void OnLaunched() override;
  void OnLaunchStage(uint16_t stage) override;

 private:
  Vector3 FlightRotation;  // angles, once he flies along the rows
  Ref<SceneObject> FlightRotationTransform;

  friend FIELDS_OF(VizodO, BoosterBubble, FlightRotation, FlightRotationTransform)
};

class Riziv : public Bubbles::Bubble {
 public:
  void OnPreLaunch() override;
  void OnLaunched() override;
  void OnLaunchStage(uint16_t stage) override;

 private:
  Ref<client::Booster> Booster;

  friend FIELDS_OF(Riziv, Bubble, Booster)
};

}  // namespace client::Boosters
