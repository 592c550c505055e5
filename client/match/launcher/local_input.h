// What the players at this device do in the next tick: the only place where the client writes the
// match's input. Whoever has something to say says it here between two ticks.
//
//   LocalInput::Instance->SetAimInput(seat, angle, true);                 // every frame
//   LocalInput::Instance->SetInputCommand(seat, InputCommand::LaunchBubble, angle);
//
// An aim stays until another one comes. A command is sent once, with what is there when the match
// asks; a second one before that takes its place.
#pragma once

#include <array>
#include <optional>

#include "client/names.h"
#include "engine/draw/camera.h"
#include "lockstep/math/fixed_vector.h"
#include "simulation/schema/input.h"

namespace lockstep {
struct CallbackPollInput;
}

namespace client {

class LocalInput : public Component {
 public:
  static inline Ref<LocalInput> Instance;  // the one of the match's scene, or none

  // `player` is a seat from 0. The bidirectional controller aims at an angle (radians), the two-step
  // ones at a point of the board.
  void SetAimInput(int player, lockstep::FixedPoint value, bool isAiming);
  void SetAimInput(int player, lockstep::FixedVector2 value);

  // Without a value, the one that is there stays.
  void SetInputCommand(int player, simulation::InputCommand inputCommand);
  void SetInputCommand(int player, simulation::InputCommand inputCommand,
                       lockstep::FixedVector2 value);
  void SetInputCommand(int player, simulation::InputCommand inputCommand,
                       lockstep::FixedPoint value);
  void SetInputCommand(int player, simulation::InputCommand inputCommand, uint8_t value);
  static simulation::InputCommandData FromFpVector2(lockstep::FixedVector2 value);
  static simulation::InputCommandData FromFp(lockstep::FixedPoint value);
  static simulation::InputCommandData FromByte(uint8_t value);

  void ClearInput(int player);  // a seat that isn't there is ignored
  // Puts what is loaded back.
  static void ClearBubbleSelection(lockstep::PlayerHandle player);

  // 0 and false where the player aims at a point; he aims at an angle from then on.
  lockstep::FixedPoint GetInputAimingAngle(int player);
  bool GetInputIsAiming(int player);

  // Where on the board the finger or the mouse is.
  lockstep::FixedVector2 MouseWorldPosition(std::optional<float> overrideDistance = {}) const;
  // Where it went down.
  lockstep::FixedVector2 PressWorldPosition() const;

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void PollInput(const lockstep::CallbackPollInput& poll);
  lockstep::FixedVector2 WorldPositionOf(Vector2 screenPoint, std::optional<float> distance) const;
  simulation::Input& Of(int player) { return inputs.at(static_cast<size_t>(player)); }

  Ref<Camera> camera;
  std::array<simulation::Input, 2> inputs;  // by seat

  friend FIELDS_OF(LocalInput, Component)
};

}  // namespace client
