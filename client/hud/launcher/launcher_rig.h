// The launcher as it is seen: a sling, or a cannon. It decides nothing: the launcher's controllers
// turn it, pull it back and let it go, and ask where a shot would begin.
#pragma once

#include "client/match/views/entity_visual.h"
#include "client/names.h"
#include "engine/math/quaternion.h"
#include "lockstep/math/fixed_vector.h"

namespace client {

class LauncherRig : public Component {
 public:
  Ref<client::EntityVisual> EntityView;  // that of the launcher's entity

  virtual void SetRotation(Quaternion rotation, bool immediate) = 0;
  virtual void ResetPositionAndRotation() = 0;
  // All places are in the world, as the match's inputs take them.
  virtual lockstep::FixedVector2 LauncherPosition() const;
  virtual lockstep::FixedVector2 LaunchPosition() const = 0;  // where shots leave
  // In degrees, above -180 and up to 180.
  virtual lockstep::FixedPoint LauncherRotation() const = 0;
  virtual void Hide() = 0;
  virtual void Show() = 0;
  virtual void SetPullbackProgress(float p) = 0;  // 0 at rest, 1 as far as it goes
  virtual bool IsInteracted() const = 0;          // it hasn't come to rest

 protected:
  static lockstep::FixedVector2 PlaceOf(const SceneObject& object);
  static lockstep::FixedPoint DegreesOf(Quaternion rotation);

 private:
  friend FIELDS_OF(LauncherRig, Component, EntityView)
};

}  // namespace client
