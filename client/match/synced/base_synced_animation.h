// A view of something that the match times itself: it exists for as long as an entity has a
// SyncedAnimation, and is posed by that one's timer.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/component.h"
#include "lockstep/frame/handles.h"

namespace simulation {
class Frame;
struct Timer;
}  // namespace simulation

namespace client {

class BaseSyncedAnimation : public Component {
 public:
  // Once, before the first Set and before it gets its place in the scene.
  virtual void SetUp(const simulation::Frame& /*f*/, lockstep::EntityHandle /*contextEntity*/) {}
  // With each update of the match. The frame is the predicted one.
  virtual void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
                   const std::string& animationName, const simulation::Timer& timer) = 0;

 private:
  friend FIELDS_OF(BaseSyncedAnimation, Component)
};

}  // namespace client
