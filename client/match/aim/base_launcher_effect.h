// What is shown while a player aims: a line of dots, a laser, a cursor on a cell. A match makes all
// those that it can need; LauncherEffectsManager shows one at a time.
#pragma once

#include <utility>

#include "client/names.h"
#include "engine/scene/component.h"
#include "lockstep/math/fixed_vector.h"

namespace simulation {
class Frame;
}

namespace client {

class LauncherRig;

class BaseLauncherEffect : public Component {
 public:
  Ref<client::LauncherRig> LauncherRig;

  virtual void Init();  // once, when it was made
  virtual void OnActivate() {}
  virtual void OnDeactivate() {}
  virtual void UpdateEffect() = 0;  // every frame while it is the one that is shown
  virtual void UpdateAim(const simulation::Frame& f) = 0;
  virtual void Clear() = 0;
  // Whether this match can ever need it. Asked of the template, which has had no hook.
  virtual bool IsViable(const simulation::Frame& f) const = 0;
  virtual bool ShouldBeDisplayed(const simulation::Frame& f) const = 0;

 private:
  friend FIELDS_OF(BaseLauncherEffect, Component)
};

}  // namespace client
