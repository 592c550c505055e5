/*
 * Answers what the rules ask of a frame about its board, players, launcher and inputs. Entities
 * and globals come from the frame itself, while a player's data is looked up in the context by
 * seat and frame number, so the answer belongs to that tick. A missing active player, player
 * record or launcher pose gives an empty value, null or false, but a bad input slot throws.
 */
#include "simulation/schema/frame.h"

#include "simulation/rules/board.h"

namespace simulation {

BubbleBoard& Frame::Board() const { return Get<BubbleBoard>(Global().BubbleBoardEntity); }

PlayerHandle Frame::ActivePlayerRef() const {
  return HasActivePlayer() ? ActivePlayer().PlayerRef : PlayerHandle{};
}

const RuntimePlayer* Frame::GetPlayerData(PlayerHandle player) const {
  return static_cast<const RuntimePlayer*>(Context().Players.Find(player.Seat(), Number()));
}

bool Frame::AutoLoadsBubbles(PlayerHandle player) const {
  const auto* stamped = Context().Players.FindStamped(player.Seat(), Number());
  if (!stamped) return false;
  const Globals& g = Global();
  const int seat = player.Seat();
  // An override counts only for seats 0 and 1, and only while the player's record is the one it
  // was set against; a record with another tick ends it. 0 is no override, 2 turns loading on and
  // any other value turns it off.
  if (seat < 2 && g.AutoLoadOverride[seat] && g.AutoLoadOverrideRecord[seat] == stamped->Tick)
    return g.AutoLoadOverride[seat] == 2;
  return static_cast<const RuntimePlayer&>(*stamped->Record).AutoLoadBubbles;
}

void Frame::SetLauncherState(const simulation::Launcher& desiredState) {
  Get<simulation::Launcher>(LauncherEntity()) = desiredState;
}

FixedVector2 Frame::LauncherPos() const {
  const auto* pose = TryGet<Pose3D>(First<simulation::Launcher, Pose3D>());
  return pose ? FixedVector2{pose->Position.X, pose->Position.Y} : FixedVector2{};
}

void Frame::SetPlayerInput(int player, const Input& input) { GetPlayerInput(player) = input; }

Input& Frame::GetPlayerInput(int player) const {
  if (player < 0 || player >= Input::MAX_COUNT)
    throw base::Error::OutOfRange("player", std::to_string(player),
                                  "there is no input slot of that number");
  return Global().input[player];
}

}  // namespace simulation
