// What one type of bubble does by itself on the screen. The catalogue's template of the type carries
// it on its root; the type's own class is in the file of its name.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "lockstep/frame/handles.h"
#include "lockstep/math/fixed_vector.h"

namespace client::Bubbles {

class Bubble : public Component {
 public:
  // Whom it shows. None in trays and pods.
  virtual void SetEntityHandle(lockstep::EntityHandle newEntity) { entity = newEntity; }
  virtual void OnLaunched() {}
  virtual void OnLaunchStage(uint16_t /*stage*/) {}
  virtual void OnActionTriggered(lockstep::FixedVector2 /*otherPosition*/) {}
  virtual void OnActionExecuted() {}
  virtual void SetActiveState(bool /*active*/) {}  // of a bubble in the tray
  virtual void OnPreLaunch() {}                    // it lies in the launcher
  virtual void OnHit() {}
  virtual void OnPreDispose() {}  // its entity has gone, and the view is about to go

  void OnDestroyed() override;

 protected:
  lockstep::EntityHandle entity;

 private:
  friend FIELDS_OF(Bubble, Component)
};

}  // namespace client::Bubbles
