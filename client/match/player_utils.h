// Who is who in a match: set-up records for its players, and questions about them while it runs.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "client/names.h"
#include "lockstep/session/match_parameters.h"
#include "simulation/schema/setup_records.h"

namespace simulation {
class Frame;
struct AiBotConfig;
struct GameConfig;
struct PlayerBoosterConfig;
}  // namespace simulation

namespace protocol {
struct RoomMember;
}

namespace client {

class IDynamicGameData;
class RoomClient;
struct VersusData;
struct VersusPlayerInfo;

struct PlayerUtils {
  // ---- Before a match

  // By seat: the player at this device, and the bot if there is one.
  static std::vector<simulation::RuntimePlayer> GetRuntimePlayers(
      const simulation::RuntimeConfig& runtimeConfig, const simulation::GameConfig& gameConfig,
      lockstep::RuntimeAssetSet& assets);
  // What a player brings, unless the mode says otherwise for that seat.
  static BoosterType GetPlayerBooster(int playerIndex, BoosterType desired,
                                      const simulation::GameConfig& gameConfig);
  static simulation::PlayerBoosterConfig GeneratePlayerBoosterConfig(BoosterType booster, int level,
                                                                     IDynamicGameData& gameData,
                                                                     bool isBot);
  static std::pair<simulation::AssetRefAiBotConfig, BoosterType> GetBotValues(
      const simulation::GameConfig& gameConfig);
  // The bot that the trophy road asks for.
  static const simulation::AiBotConfig& SelectBot(const simulation::GameConfig& gameConfig);

  static VersusData GetVersusData(const std::vector<simulation::RuntimePlayer>& players,
                                  const RoomClient& client, ObjectiveTrackerType mode,
                                  const std::vector<std::string>& gameMods);
  // An Error where a property is missing, or isn't what it should be.
  static VersusPlayerInfo GetVersusPlayerInfo(const RoomMember& member);
  static VersusPlayerInfo GetBotVersusData(const simulation::RuntimePlayer& bot);
  static bool OtherPlayerExistsInRoom(const RoomClient& client);
  static int GetRandomProgress(int progress);  // near the player's own

  // ---- During a match. "Local" is at this device: a bot may be that too.

  static bool IsPlayerLocal(lockstep::PlayerHandle player);
  // As it may be shown: another player's game can tell anything in its record.
  static std::string NameOf(lockstep::PlayerHandle player, const simulation::RuntimePlayer& record);
  static bool IsPlayerLocalHuman(const simulation::Frame& frame, lockstep::PlayerHandle player);
  static bool IsActivePlayerLocal(const simulation::Frame& frame);
  static bool IsActivePlayerLocalHuman(const simulation::Frame& frame);
  static bool IsActivePlayerABot(const simulation::Frame& frame);
  static bool IsLocalBubbleArmed(const simulation::Frame& frame);
  // Seat 0 if the person at this device has it, else seat 1.
  static lockstep::PlayerHandle GetLocalHumanPlayerRef(const simulation::Frame& frame);
  static lockstep::PlayerHandle GetOpponentPlayerRef(const simulation::Frame& frame);
};

}  // namespace client
