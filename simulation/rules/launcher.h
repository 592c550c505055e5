// The launcher: it turns with the aim, fires by itself when time runs out, and hands what flies
// under physics to the behaviour of its type.
#pragma once

#include "lockstep/physics/physics_callbacks.h"
#include "simulation/rules/shot_path.h"

namespace simulation {

using lockstep::CollisionContact2D;
using lockstep::ContactExit2D;
using lockstep::TriggerContact2D;

class LauncherSystem : public FilteredSystem<Pose3D, Launcher>,
                       public ISignalOnTurnTimerPreComplete {
  void OnInit(Frame& f) override;
  void Update(Frame& f, EntityHandle entity, Pose3D& pose, Launcher& launcher) override;
  void OnTurnTimerPreComplete(Frame& f) override;
  static bool ShouldDoBuzzerShot(const Frame& f);
};

class BubblePhysicsSystem : public SignalSystem, public lockstep::PhysicsCallbacks2D<Frame> {
  void OnCollisionEnter2D(Frame& f, const CollisionContact2D& info) override;
  void OnCollision2D(Frame& f, const CollisionContact2D& info) override;
  void OnCollisionExit2D(Frame& f, const ContactExit2D& info) override;
  void OnTriggerEnter2D(Frame& f, const TriggerContact2D& info) override;
};

struct PhysicsHelper {
  // The normal counts as one of the four directions.
  static FixedVector2 ReflectVectorOnAxisAlignedPlane(const Frame& f, FixedVector2 vector,
                                                      FixedVector2 normal);
};

}  // namespace simulation
