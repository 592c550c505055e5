// How the player aims and shoots what is loaded: one class for each way. A type of bubble names its
// controller in the catalogue, and LauncherControllerContainer keeps the one that fits.
//
// It is made for the active player, whoever that is. It asks by itself whether that is the person at
// this device before it listens to fingers or writes input; the launcher turns for others too.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "lockstep/frame/handles.h"

namespace client {

class LauncherRig;

enum class LauncherType {
  Bidi,
  TwoStepBallistic,
  TwoStepVertical,
  DadorovArarezez,
  Gunner,
  Engineer
};
ENUM_NAMES(LauncherType, Bidi, TwoStepBallistic, TwoStepVertical, DadorovArarezez, Gunner, Engineer)

class LauncherController : public Component {
 public:
  Ref<client::LauncherRig> LauncherRig;
  lockstep::PlayerHandle Player;

  virtual client::LauncherType LauncherType() const = 0;
  // Once, right after it was made.
  virtual void Init(client::LauncherRig* rig, lockstep::PlayerHandle player);
  virtual void Terminate();

  lockstep::PlayerHandle GetPlayer() const { return Player; }

 private:
  friend FIELDS_OF(LauncherController, Component)
};

// Takes no input: the Engineer shoots by himself.
class EngineerLauncherController : public LauncherController {
 public:
  client::LauncherType LauncherType() const override { return client::LauncherType::Engineer; }

 private:
  friend FIELDS_OF(EngineerLauncherController, LauncherController)
};

}  // namespace client
