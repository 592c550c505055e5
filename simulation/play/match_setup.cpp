/*
 * Turns a folder of data files into the records a match starts from. Loading comes first: the
 * directory is read, checked against the rules, and refused as a whole if one is broken.
 * SetUpMatch then finds the mode by name, takes the first map and settings there are, and has
 * SetUpPlayer fill a record for both seats. A seat's booster settings are gathered in one
 * PlayerBoosterConfig, which SetBooster copies into the player at the end.
 */
#include "simulation/play/match_setup.h"

#include <map>

#include "lockstep/data/sim_map.h"
#include "lockstep/data/sim_settings.h"
#include "simulation/play/match_data_rules.h"
#include "simulation/schema/bubble_shooter.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/config/game_config_data.h"

namespace simulation {

using lockstep::AssetDirectory;

namespace {

template <class Asset>
const Asset& Named(const AssetDirectory& assets, const std::string& name, const char* what) {
  // The cast gives null for an asset of another type, so a bot's name asked for as a mode ends in
  // the same error as an unknown name.
  if (const auto* asset = dynamic_cast<const Asset*>(assets.FindByName(name))) return *asset;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    std::string("there is no ") + what + " '" + name + "'");
}

// The order of All() decides when several assets fit. The reference points into the directory,
// which must outlive its use.
template <class Asset, class Fits>
const Asset& FirstOf(const AssetDirectory& assets, const char* what, Fits&& fits) {
  for (const auto& asset : assets.All())
    if (const auto* found = dynamic_cast<const Asset*>(asset.get()); found && fits(*found))
      return *found;
  throw base::Error(base::ErrorKind::KeyNotFound, std::string("there is no ") + what);
}

}  // namespace

std::shared_ptr<const AssetDirectory> LoadMatchAssets(const std::string& folder) {
  auto assets = AssetDirectory::Load(folder, BubbleShooter::Instance().Components());
  // All broken rules go into one error, so that whoever edits the data sees them together.
  std::string faults;
  for (const std::string& line : FindBrokenRules(*assets)) faults += "\n  " + line;
  if (!faults.empty()) throw base::Error("the data of matches breaks rules:" + faults);
  return assets;
}

std::shared_ptr<const lockstep::AssetDirectory> SharedMatchAssets(const std::string& folder) {
  static std::map<std::string, std::shared_ptr<const lockstep::AssetDirectory>> read;
  // The key is the path as written, so two spellings of one folder are read twice. If loading
  // throws, the entry stays null and the next call tries again.
  auto& assets = read[folder];
  if (!assets) assets = LoadMatchAssets(folder);
  return assets;
}

MatchSetup SetUpMatch(const AssetDirectory& assets, const std::string& mode, int32_t seed,
                      const std::array<SeatSetup, 2>& seats) {
  const auto& gameConfig = Named<GameConfig>(assets, mode, "mode");
  const auto any = [](const auto&) { return true; };
  MatchSetup setup{std::make_shared<RuntimeConfig>(), {}};
  setup.Config->Seed = seed;
  setup.Config->Map = FirstOf<lockstep::SimMap>(assets, "map", any).Id;
  setup.Config->SimulationConfig = FirstOf<lockstep::SimSettings>(assets, "SimSettings", any).Id;
  setup.Config->GameConfig = AssetRefGameConfig(&gameConfig);
  setup.Config->ObjectiveTrackerType = gameConfig.ObjectiveTrackerType;
  // Only the second seat counts here. A bot in the first seat gets its BotConfig all the same, but
  // leaves this false.
  setup.Config->PlayVsAI = !seats[1].Bot.empty();
  for (size_t seat = 0; seat < seats.size(); ++seat)
    setup.Players[seat] = SetUpPlayer(assets, gameConfig, seats[seat]);
  return setup;
}

void SetBooster(RuntimePlayer& player, BoosterType booster, const PlayerBoosterConfig& settings) {
  player.SelectedBooster = static_cast<int32_t>(booster);
  player.BubblesToFullyCharge = settings.BubblesToFullyCharge;
  player.AllowAutoload = settings.AllowAutoload;
  player.AllowUseAsLastMoveInTurn = settings.AllowUseAsLastMoveInTurn;
  player.AutoLaunch = settings.AutoLaunch;
  player.BoosterAIConfigGuid = settings.BoosterAIConfigGuid;
  player.UltimateConfig = settings.UltimateConfig;
}

std::vector<AssetRefBaseKnickKnackConfig> KnickKnacksOf(const AssetDirectory& assets,
                                                        const GameConfig& mode) {
  // The mode's own list wins if it says so, and also when the shared basics can't be found. With
  // the override set, an empty list means no knick-knacks rather than the shared ones.
  const auto* basics = assets.Find<BasicGameConfig>(mode.BasicGameConfig.Id);
  return mode.OverrideDefaultKnickKnacks || !basics ? mode.KnickKnacksConfigs
                                                    : basics->Config.DefaultKnickKnacksConfigs;
}

RuntimePlayer SetUpPlayer(const AssetDirectory& assets, const GameConfig& mode,
                          const SeatSetup& seat) {
  // Boosters are found by the enumerator's name, so a data file's Tag must be spelled exactly like
  // it.
  const std::string tag = base::NameOf(seat.Booster);
  const auto& booster =
      FirstOf<RuntimeBoosterConfig>(assets, ("booster '" + tag + "'").c_str(),
                                    [&](const auto& config) { return config.Tag == tag; });
  RuntimePlayer player;
  player.PlayerName = seat.Name;
  player.AutoLoadBubbles = seat.AutoLoadBubbles;
  player.BoosterConfig = AssetRefRuntimeBoosterConfig(&booster);
  player.KnickKnackConfigs = KnickKnacksOf(assets, mode);
  PlayerBoosterConfig settings;
  settings.UltimateConfig = booster.UltimateConfig;
  settings.BoosterAIConfigGuid = booster.BoosterAIConfig;
  // Without a behaviour asset, the four settings below keep the defaults of PlayerBoosterConfig.
  if (const auto* behaviour =
          assets.Find<BoosterBehaviourStaticConfig>(booster.BoosterBehaviourStaticConfig.Id)) {
    settings.AllowAutoload = behaviour->AllowAutoload;
    settings.AllowUseAsLastMoveInTurn = behaviour->AllowUseAsLastMoveInTurn;
    settings.AutoLaunch = behaviour->AutoLaunch;
    settings.BubblesToFullyCharge = behaviour->BubblesToFullyCharge;
  }
  // This has to come after the behaviour is copied and before SetBooster, or the data's value
  // would win. A bot with Gunner gets false; a bot with Exploder, or a person with Gunner, keeps
  // what the data say.
  if (!seat.Bot.empty()) {
    player.BotConfig = AssetRefAiBotConfig(&Named<AiBotConfig>(assets, seat.Bot, "bot"));
    if (BotsNeverFire(seat.Booster)) settings.AllowUseAsLastMoveInTurn = false;
  }
  SetBooster(player, seat.Booster, settings);
  return player;
}

}  // namespace simulation
