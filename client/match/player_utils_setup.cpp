// The half of PlayerUtils that comes before a match: records for its players, and who they are.
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/brackwen_math.h"
#include "client/core/util/name_generator.h"
#include "client/match/bubble_set.h"
#include "client/match/match_views.h"
#include "client/match/player_utils.h"
#include "client/match/special/knick_knacks_helper_engine_side.h"
#include "client/match/versus_data.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/rooms/room_client.h"
#include "protocol/player_name.h"
#include "protocol/room_properties.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/config/game_config_data.h"
#include "simulation/schema/players.h"

namespace client {
namespace {

using simulation::GameConfig;
using simulation::RuntimePlayer;

// Throws when the modules or the trophy road aren't there, so callers can use the result without a
// check. Records for both players need it, and so does what is shown of a bot.
const TrophyRoadStateProtocol& Road() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  if (modules && modules->TrophyRoad) return *modules->TrophyRoad;
  throw base::Error(base::ErrorKind::InvalidOperation, "A match needs the player's trophy road");
}

// A road without an active season, or a season without a league, counts as LeagueID::None and is
// no error.
LeagueID LeagueOn(const TrophyRoadStateProtocol& road) {
  return road.ActiveSeason && road.ActiveSeason->League ? road.ActiveSeason->League->Id
                                                        : LeagueID::None;
}

// May be null; SelectBot() turns that into its error.
const simulation::BasicGameConfig* BasicsOf(const GameConfig& gameConfig) {
  return MatchAssets()->Find<simulation::BasicGameConfig>(gameConfig.BasicGameConfig.Id);
}

// The part that a person's and a bot's record have in common. A bot gets the league of the player
// at this device, as the road is that player's in both cases. Name, ids and looks are left to the
// caller.
RuntimePlayer PlayerWith(BoosterType booster, int level, const GameConfig& gameConfig, bool isBot) {
  RuntimePlayer player;
  simulation::SetBooster(player, booster,
                         PlayerUtils::GeneratePlayerBoosterConfig(
                             booster, level, ServiceLocator::DynamicGameData(), isBot));
  player.KnickKnackConfigs = KnickKnacksHelperEngineSide::GetKnickKnackConfigs(gameConfig);
  player.LeagueID = static_cast<int32_t>(LeagueOn(Road()));
  return player;
}

// Another client may say any number, and no screen can show what doesn't exist.
template <base::NamedEnum E>
E GetNamed(const PropertyTable& properties, const char* key) {
  const E value = Get<E>(properties, key);
  // A value is accepted only if its name can be parsed back into the enum. A number that no
  // enumerator has fails here, before anything tries to show it.
  if (!base::Parse<E>(base::NameOf(value)))
    throw base::Error(std::string("the property \"") + key +
                      "\" has no such value: " + base::NameOf(value));
  return value;
}

// Turns a missing entry into nullopt, so that the record says "none" and not an empty id.
template <class Entry>
std::optional<std::string> IdOf(const Entry* entry) {
  return entry ? std::optional(entry->Id) : std::nullopt;
}

}  // namespace

// The order is the seat: the local player is at 0 and the bot at 1. The indices given to
// GetPlayerBooster() and the players[1] in GetVersusData() rely on it.
std::vector<RuntimePlayer> PlayerUtils::GetRuntimePlayers(
    const simulation::RuntimeConfig& runtimeConfig, const GameConfig& gameConfig,
    lockstep::RuntimeAssetSet&) {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  // The mode's override has to be settled before the level is read, or the level would be that of
  // a booster which isn't played.
  const BoosterType booster = GetPlayerBooster(0, LocalStorage::LastSelectedBooster(), gameConfig);
  const int level = data.GetBoosterCurrentLevel(booster);

  RuntimePlayer local = PlayerWith(booster, level, gameConfig, false);
  // Without user data the name and the backend id stay unset, and the record is built all the
  // same.
  if (const auto user = data.UserData()) {
    local.PlayerName = user->displayName;
    local.PlayerBackendId = user->user_id;
  }
  local.PlayerAvatarId = IdOf(data.GetCurrentAvatar());
  local.PlayerTitle = IdOf(data.GetCurrentTitle());
  local.AutoLoadBubbles = LocalStorage::AutoselectBubble();
  // With one record only, GetVersusData() needs another person in the room, or it throws.
  if (!runtimeConfig.PlayVsAI) return {std::move(local)};

  const auto [botConfig, wanted] = GetBotValues(gameConfig);
  // The bot plays at the level of the local player's booster, even when its own booster is a
  // different one. What GetBotValues() drew is only a wish: an override for seat 1 goes first.
  RuntimePlayer bot = PlayerWith(GetPlayerBooster(1, wanted, gameConfig), level, gameConfig, true);
  bot.PlayerName = NameGenerator().GenerateName();
  bot.PlayerBackendId = "bot";
  bot.PlayerAvatarId = IdOf(data.GetRandomUserAvatar());
  bot.PlayerTitle = IdOf(data.GetRandomUserTitle());
  bot.BotConfig = botConfig;
  // For a person this is a stored setting; a bot has it on in every match.
  bot.AutoLoadBubbles = true;
  return {std::move(local), std::move(bot)};
}

// The first override for the seat wins. If the mode has one for seat 1 only, seat 0 keeps the
// booster it desired.
BoosterType PlayerUtils::GetPlayerBooster(int playerIndex, BoosterType desired,
                                          const GameConfig& gameConfig) {
  for (const auto& forced : gameConfig.BoosterOverrides)
    if (forced.PlayerIndex == playerIndex) return forced.BoosterType;
  return desired;
}

// Brings together the booster's behaviour from the game data and its ultimate from the bubble set.
// Throws if the booster has no configuration, or if a bot's has no usable AI id.
simulation::PlayerBoosterConfig PlayerUtils::GeneratePlayerBoosterConfig(BoosterType booster,
                                                                         int level,
                                                                         IDynamicGameData& gameData,
                                                                         bool isBot) {
  const BoosterConfig* config = gameData.GetBoosterConfig(booster);
  if (!config)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      "There is no configuration of the booster " + base::NameOf(booster));
  // Levels are text keys here. Level 3 looks up "3", and the UltimateLevel found there becomes
  // text again for the lookup of the ultimate below.
  const std::string ultimateLevel =
      std::to_string(config->PowerConfig(std::to_string(level)).UltimateLevel);

  // The id is parsed for people too, but only a bot can't do without it. A person's record gets an
  // empty AssetUid when it doesn't parse.
  const std::optional<lockstep::AssetUid> bot = lockstep::ParseAssetUid(config->AIConfig);
  if (!bot && isBot)
    throw base::Error(
        "Trying to generate a runtime booster config for bot with an invalid booster AI config "
        "guid - " +
        config->AIConfig + ".");

  simulation::PlayerBoosterConfig result;
  result.BubblesToFullyCharge = config->Behaviour.BubblesToFullyCharge;
  result.AllowAutoload = config->Behaviour.AllowAutoload;
  // For a bot whose booster is among those that BotsNeverFire() names, this is false even if the
  // configuration says true. A person gets what the configuration says.
  result.AllowUseAsLastMoveInTurn =
      config->Behaviour.AllowUseAsLastMoveInTurn && !(isBot && simulation::BotsNeverFire(booster));
  result.AutoLaunch = config->Behaviour.AutoLaunch;
  result.BoosterAIConfigGuid = bot.value_or(lockstep::AssetUid());
  result.UltimateConfig =
      ServiceLocator::BubbleSetService()
          .BubbleSet()
          .BoostersUltimateConfigsContainer.GetUltimateConfig(booster, ultimateLevel);
  return result;
}

// The bot is fixed by the player's matchmaking key, while its booster is drawn by weight, so two
// calls can give the same bot with different boosters.
std::pair<simulation::AssetRefAiBotConfig, BoosterType> PlayerUtils::GetBotValues(
    const GameConfig& gameConfig) {
  const simulation::AiBotConfig& bot = SelectBot(gameConfig);
  const auto* options =
      MatchAssets()->Find<simulation::BotBoosterOptionsConfig>(gameConfig.BotBoosterOptions.Id);
  if (!options) throw base::Error("The mode " + gameConfig.Name + " has no boosters for bots");
  const auto choice = BrackwenMath::WeightedRandom(
      options->Options, [](const auto& option) { return option.Weight; });
  return {simulation::AssetRefAiBotConfig(&bot), choice.BoosterType};
}

const simulation::AiBotConfig& PlayerUtils::SelectBot(const GameConfig& gameConfig) {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  const std::string key = modules ? modules->GetMatchmakingBotKey() : "";
  const auto* basics = BasicsOf(gameConfig);
  if (basics)
    for (const auto& entry : basics->Config.Ai.Bots)
      if (entry.Key == key)
        if (const auto* bot = MatchAssets()->Find<simulation::AiBotConfig>(entry.Bot.Id))
          return *bot;
  // A mode without a basic config ends up here as well; the message then has no config name at its
  // end.
  throw base::Error(base::ErrorKind::KeyNotFound, "Could not find bot config for key " + key +
                                                      " in basic game config " +
                                                      (basics ? basics->Name : ""));
}

// --- Who they are

VersusData PlayerUtils::GetVersusData(const std::vector<RuntimePlayer>& players,
                                      const RoomClient& client, ObjectiveTrackerType mode,
                                      const std::vector<std::string>& gameMods) {
  VersusData versus;
  versus.LocalPlayer = GetVersusPlayerInfo(client.LocalPlayer());
  // Another person in the room goes before a bot: the second record is looked at only when there
  // is none.
  if (const RoomPlayer* other = client.OtherPlayer()) {
    versus.RemotePlayer = GetVersusPlayerInfo(*other);
    // This name was set by another device, so it goes through NameToShow() before it is shown. The
    // local player's name and the bot's are taken as they are.
    versus.RemotePlayer.Name = protocol::NameToShow(versus.RemotePlayer.Name);
  } else if (players.size() > 1) {
    // The size was checked just before, so there is a record at seat 1.
    versus.RemotePlayer = GetBotVersusData(players[1]);
  } else {
    throw base::Error("A match without another person needs a bot");
  }
  versus.GameModeType = mode;
  versus.GameModTypes = gameMods;
  return versus;
}

// Name, avatar and title may be missing and are then empty. Booster, league, progress and MMR have
// no such fallback. GetVersusData() reads the local player this way too, so that player's own
// properties must be set before the call.
VersusPlayerInfo PlayerUtils::GetVersusPlayerInfo(const RoomMember& member) {
  const PropertyTable& properties = member.Properties;
  VersusPlayerInfo info;
  info.Name = Get<std::string>(properties, MemberProperty::Name, "");
  info.BoosterType = GetNamed<BoosterType>(properties, MemberProperty::BoosterType);
  info.LeagueID = GetNamed<client::LeagueID>(properties, MemberProperty::League);
  info.Progress = Get<int32_t>(properties, MemberProperty::Progress);
  info.AvatarId = Get<std::string>(properties, MemberProperty::Avatar, "");
  info.PlayerTitle = Get<std::string>(properties, MemberProperty::PlayerTitle, "");
  info.MMR = Get<float>(properties, MemberProperty::MMR);
  return info;
}

// A bot is no member of the room and has no properties to read. Its record gives the name,
// booster, avatar and title; league and progress follow the local player's road, so that it looks
// like a fitting opponent. MMR isn't set here.
VersusPlayerInfo PlayerUtils::GetBotVersusData(const RuntimePlayer& bot) {
  const TrophyRoadStateProtocol& road = Road();
  VersusPlayerInfo info;
  info.Name = bot.PlayerName.value_or("");
  info.BoosterType = static_cast<BoosterType>(bot.SelectedBooster);
  info.AvatarId = bot.PlayerAvatarId.value_or("");
  info.Progress = GetRandomProgress(road.Progress());
  info.LeagueID = LeagueOn(road);
  info.PlayerTitle = bot.PlayerTitle.value_or("");
  return info;
}

bool PlayerUtils::OtherPlayerExistsInRoom(const RoomClient& client) {
  return client.OtherPlayer() != nullptr;
}

// Moves the progress in steps of 5, by up to 50 downwards, and never below 0. From 20, a draw of 3
// gives 35, while a draw of -10 would give -30 and becomes 0.
int PlayerUtils::GetRandomProgress(int progress) {
  return std::max(0, progress + 5 * Random::Int(-10, 9));
}

}  // namespace client
