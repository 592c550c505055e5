/*
 * Keeps one pending input per seat and hands it to the lockstep match when the match polls for it.
 * The setters write into the seat's entry between polls; PollInput submits that entry and then
 * decides whether it is kept for the next poll or reset. Callers reach the object through
 * Instance, which is registered in OnCreated and released in OnDestroyed. It also turns screen
 * points into board positions, which needs the camera fetched in OnStarted.
 */
#include "client/match/launcher/local_input.h"

#include "base/error.h"
#include "client/core/services/service_locator.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/subscribe_to_match.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"
#include "engine/ui/early_press.h"
#include "engine/ui/input.h"
#include "lockstep/math/float_conversion.h"

namespace client {

using lockstep::FixedPoint;
using lockstep::FixedVector2;
using simulation::InputCommand;
using simulation::InputCommandData;

REGISTER_TYPE(LocalInput)

void LocalInput::SetAimInput(int player, FixedPoint value, bool isAiming) {
  // Of goes through std::array::at, so a seat other than 0 or 1 throws std::out_of_range; a
  // negative one turns into a huge index and throws as well.
  simulation::AimAngleInputData& aim = Of(player).AimData.AimAngleInputData();
  aim.Angle = value;
  aim.IsAiming = isAiming;
}

void LocalInput::SetAimInput(int player, FixedVector2 value) {
  Of(player).AimData.AimTargetInputData().Target = value;
}

void LocalInput::SetInputCommand(int player, InputCommand inputCommand) {
  Of(player).InputCommand = inputCommand;
}

void LocalInput::SetInputCommand(int player, InputCommand inputCommand, FixedVector2 value) {
  Of(player).InputCommand = inputCommand;
  Of(player).InputCommandData = FromFpVector2(value);
}

void LocalInput::SetInputCommand(int player, InputCommand inputCommand, FixedPoint value) {
  Of(player).InputCommand = inputCommand;
  Of(player).InputCommandData = FromFp(value);
}

void LocalInput::SetInputCommand(int player, InputCommand inputCommand, uint8_t value) {
  Of(player).InputCommand = inputCommand;
  Of(player).InputCommandData = FromByte(value);
}

InputCommandData LocalInput::FromFpVector2(FixedVector2 value) {
  InputCommandData data;
  data.FPVector2Data().Value = value;
  return data;
}

InputCommandData LocalInput::FromFp(FixedPoint value) {
  InputCommandData data;
  data.FPData().Value = value;
  return data;
}

InputCommandData LocalInput::FromByte(uint8_t value) {
  InputCommandData data;
  data.ByteData().Value = value;
  return data;
}

void LocalInput::ClearInput(int player) {
  // The range is checked first because Of throws on a seat outside the array. The reset drops a
  // pending command along with the aim.
  if (player >= 0 && player < static_cast<int>(inputs.size())) Of(player) = {};
}

void LocalInput::ClearBubbleSelection(lockstep::PlayerHandle player) {
  Instance->SetInputCommand(player.Seat(), InputCommand::ClearBubbleSelection);
}

FixedPoint LocalInput::GetInputAimingAngle(int player) {
  return Of(player).AimData.AimAngleInputData().Angle;
}

bool LocalInput::GetInputIsAiming(int player) {
  return Of(player).AimData.AimAngleInputData().IsAiming;
}

FixedVector2 LocalInput::MouseWorldPosition(std::optional<float> overrideDistance) const {
  return WorldPositionOf(Input::PointerPosition(), overrideDistance);
}

FixedVector2 LocalInput::PressWorldPosition() const {
  return WorldPositionOf(EarlyPress::PressPosition(), {});
}

FixedVector2 LocalInput::WorldPositionOf(Vector2 screenPoint, std::optional<float> distance) const {
  const Ray ray = camera->RayThrough(screenPoint);
  // The board lies where z is 0.
  const float toBoard = ray.Direction.Z != 0 ? -ray.Origin.Z / ray.Direction.Z : 0;
  // A given distance runs along the ray and replaces the one to the board. With Origin.Z -10 and
  // Direction.Z 0.5, toBoard is 20 and the point lands at z 0. A ray parallel to the board would
  // divide by zero, so it falls back to 0 and yields its own origin.
  const Vector3 point = ray.Origin + ray.Direction * distance.value_or(toBoard);
  return {lockstep::FromFloat(point.X), lockstep::FromFloat(point.Y)};
}

void LocalInput::OnCreated() {
  if (Instance) throw base::Error("Multiple LocalInput instances");
  Instance = this;
}

void LocalInput::OnStarted() {
  camera = ServiceLocator::CameraRig().Game();
  SubscribeToMatch(*this, &LocalInput::PollInput);
}

void LocalInput::OnDestroyed() {
  UnsubscribeFromMatch(*this);
  // The end of an instance that was refused in OnCreated must not clear the pointer to the
  // registered one.
  if (Instance == this) Instance = {};
}

void LocalInput::PollInput(const lockstep::CallbackPollInput& poll) {
  simulation::Input& input = Of(poll.Player);
  // Repeatable, always: a tick of ours that comes late would else look as if the player let go.
  poll.SetInput(input, true);
  const LauncherControllerContainer* container = LauncherControllerContainer::Instance;
  // The reset has to follow SetInput, or the command would be gone before it was submitted. It
  // keeps a command from going out again at the next poll and takes the aim with it. With a
  // controller present and no command the entry stays, so the aim is repeated.
  if (!container || !container->HasController() || input.InputCommand != InputCommand::None)
    input = {};
}

}  // namespace client
