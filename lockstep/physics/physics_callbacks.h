// What systems hear of contacts:
//
//   class BubblePhysicsSystem : public SignalSystem, public PhysicsCallbacks2D<Frame> {
//     void OnCollisionEnter2D(Frame& f, const CollisionContact2D& contact) override { ... }
//   };
//
// Calls come for every entity whose collider has callbacks; when both of a pair have them, for each
// of the two. They come after the bodies have moved and before they bounce, so velocities are those
// with which they met. Whoever is destroyed or switched off in a call bounces nobody; whoever turns
// itself round in one isn't turned again.
#pragma once

#include "lockstep/frame/frame_core.h"

namespace lockstep {

// Who touches whom: another entity, or a wall of the map.
struct PhysicsContact2D {
  EntityHandle Entity;      // the one that has the callbacks
  EntityHandle Other;       // none for a wall
  int StaticCollider = -1;  // the wall's place in the map
  AssetUid StaticAsset;     // what the rules know of the wall; may be none

  bool IsStatic() const { return StaticCollider >= 0; }
};
struct CollisionContact2D : PhysicsContact2D {
  FixedVector2 Normal;  // from the other surface toward Entity
};
struct TriggerContact2D : PhysicsContact2D {};
struct ContactExit2D : PhysicsContact2D {};

class PhysicsReceiver2D {
 public:
  virtual ~PhysicsReceiver2D() = default;
  virtual void RaiseCollisionEnter(FrameCore& f, const CollisionContact2D& contact) = 0;
  virtual void RaiseCollision(FrameCore& f, const CollisionContact2D& contact) = 0;
  virtual void RaiseCollisionExit(FrameCore& f, const ContactExit2D& contact) = 0;
  virtual void RaiseTriggerEnter(FrameCore& f, const TriggerContact2D& contact) = 0;
};

template <class Frame>
class PhysicsCallbacks2D : public PhysicsReceiver2D {
 protected:
  virtual void OnCollisionEnter2D(Frame&, const CollisionContact2D&) {}  // once
  virtual void OnCollision2D(Frame&, const CollisionContact2D&) {}       // in each further tick
  // Once they have parted. Not when one of the two is gone.
  virtual void OnCollisionExit2D(Frame&, const ContactExit2D&) {}
  virtual void OnTriggerEnter2D(Frame&, const TriggerContact2D&) {}

 private:
  void RaiseCollisionEnter(FrameCore& f, const CollisionContact2D& contact) final {
    OnCollisionEnter2D(static_cast<Frame&>(f), contact);
  }
  void RaiseCollision(FrameCore& f, const CollisionContact2D& contact) final {
    OnCollision2D(static_cast<Frame&>(f), contact);
  }
  void RaiseCollisionExit(FrameCore& f, const ContactExit2D& contact) final {
    OnCollisionExit2D(static_cast<Frame&>(f), contact);
  }
  void RaiseTriggerEnter(FrameCore& f, const TriggerContact2D& contact) final {
    OnTriggerEnter2D(static_cast<Frame&>(f), contact);
  }
};

}  // namespace lockstep
