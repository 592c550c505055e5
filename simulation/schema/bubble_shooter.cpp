/*
 * Connects the game to the lockstep framework through one shared, constant object. Its constructor
 * fills the tables of component, global and command types, which the framework then reads through
 * the getters. The other methods create the frame, the systems and the match data, and turn
 * configs, players and input into bytes and back. They receive framework base types and cast them
 * down unchecked, so the objects passed in must be this game's own. The last part decides which
 * commands a networked match refuses.
 */
#include "simulation/schema/bubble_shooter.h"

#include "lockstep/systems/framework_systems.h"
#include "simulation/rules/board.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/commands.h"
#include "simulation/schema/systems.h"

namespace simulation {

using lockstep::BitBuffer;
using lockstep::ComponentType;

namespace {

// The fold over the comma operator runs from left to right, so types are registered in the order
// in which they are written.
template <class... Types>
void Add(lockstep::ComponentTypes& components) {
  (components.Add<Types>(), ...);
}
template <class Type>
void AddSingleton(lockstep::ComponentTypes& components) {
  components.Add<Type>(ComponentType::Singleton);
}

}  // namespace

// The local static is built on the first call, once even if several threads arrive together, and
// is constant from then on.
const BubbleShooter& BubbleShooter::Instance() {
  static const BubbleShooter game;
  return game;
}

// Starts from the framework's components and appends the game's, so a type added to the
// framework's set moves the ids of those here.
BubbleShooter::BubbleShooter()
    : components(lockstep::FrameworkComponents()),
      globals(lockstep::StateType::Of<simulation::Globals>()) {
  // In this order: type ids follow it, and every device has the same.
  Add<AlternatingBubble, Autoload, BallisticBoosterState>(components);
  // Singletons need their own flag, which is why they interrupt the lists. Gathering them in one
  // place would look tidier but would change the ids of the types in between.
  AddSingleton<BattleObjectiveTrackerData>(components);
  AddSingleton<BotMoveState>(components);
  Add<Bubble, BubbleBoard, BubbleDelayedTrigger, BubbleLaunchListener, BubbleVerticalShiftStepState,
      ClearBoardStepState, CollectableCyclerState, DeathTrigger, DefaultRunnableTag, Delay,
      DelayedTrigger, DetachedBubble, DetonatorProjectileState, DetonatorRunnableState,
      DynamicBubble, EjectTrigger, EmitterState, EngineerFiringState, EngineerProjectileState,
      ForceLoadBubbleType>(components);
  AddSingleton<GameInputState>(components);
  Add<DadorovArarezezAutoActivateStepState, DadorovArarezezBarrageStepState,
      DadorovArarezezElementStepState, DadorovArarezezLauncher, GunnerDelayState,
      GunnerLauncherState, HitPoints, IgnoreNextPostMoveBubbleColorChange, ImprovingBombComponent,
      Infected, InputDataByteInfo, IntValue, KnickKnackActivationRequestListener,
      KnickKnackClearSelectionRequestListener, LastNeighborMatchSource, LaunchAnimation, Launcher,
      LauncherLaserEffect, LiveBubble, Match, MoveMarker>(components);
  AddSingleton<MoveStatisticsState>(components);
  AddSingleton<MultiplierObjectiveTrackerData>(components);
  Add<PainterBombState, PatternInfo, PiercerState, PlayerReference, PunchingBubbleConfig, VizodO,
      RefillBoardStepState, RestoreLauncherStepState, RestoreLauncherVisibilityStepState,
      RocketProjectile, RotatingRocket, Runnable>(components);
  AddSingleton<RunnableSystemState>(components);
  Add<ScissorsCuttingStepState, Score, ShuffleBubbleStepState, SkipState, SmashProjectileConfig,
      SyncedAnimation, TapListener, TimedStepState>(components);
  AddSingleton<TurnTimerState>(components);
  Add<UpdatableBubble, Velocity, WeightedBoardIndex>(components);

// The struct's name, turned into text, is also the name it is registered under, so renaming a
// command changes that as well.
#define COMMAND(Name) commands.Add<Name>(#Name)
  COMMAND(ClearTrayCommand);
  COMMAND(BoosterCheatCommand);
  COMMAND(ConcedeCommand);
  COMMAND(HideSkipButtonCommand);
  COMMAND(PauseGameCommand);
  COMMAND(RefillKnickKnacksCommand);
  COMMAND(ReplacePatternsCommand);
  COMMAND(ReplaceTurnsCommand);
  COMMAND(PassTurnCommand);
  COMMAND(ReportScoreCommand);
  COMMAND(SetAutoLoadBubbleCommand);
  COMMAND(StartGameCommand);
  COMMAND(UnpauseGameCommand);
  COMMAND(WinCheatCommand);
#undef COMMAND
}

const lockstep::ComponentTypes& BubbleShooter::Components() const { return components; }
const lockstep::StateType& BubbleShooter::Globals() const { return globals; }
const lockstep::CommandTypes& BubbleShooter::Commands() const { return commands; }

// SetInput later casts the framework's frame back to Frame without a check, which holds because
// frames are made here.
std::unique_ptr<lockstep::FrameCore> BubbleShooter::CreateFrame(
    lockstep::MatchContext& context) const {
  return std::make_unique<Frame>(context);
}

std::vector<std::unique_ptr<SystemCore>> BubbleShooter::CreateSystems(
    const lockstep::RuntimeConfigBase& config, const lockstep::SimSettings& settings) const {
  return SystemSetup::CreateSystems(static_cast<const RuntimeConfig&>(config), settings);
}

// The framework keeps the result without knowing its type. The shared pointer still destroys it
// properly, but whoever reads it must cast to exactly what BuildGameDataCache returns.
std::shared_ptr<const void> BubbleShooter::CreateMatchData(
    const lockstep::RuntimeConfigBase& config, const lockstep::AssetDirectory& assets) const {
  return BuildGameDataCache(static_cast<const RuntimeConfig&>(config), assets);
}

std::vector<std::byte> BubbleShooter::WriteConfig(const lockstep::RuntimeConfigBase& config) const {
  return RuntimeConfig::ToByteArray(static_cast<const RuntimeConfig&>(config));
}
std::shared_ptr<const lockstep::RuntimeConfigBase> BubbleShooter::ReadConfig(
    std::span<const std::byte> bytes) const {
  return std::make_shared<RuntimeConfig>(RuntimeConfig::FromByteArray(bytes));
}
std::vector<std::byte> BubbleShooter::WritePlayer(const lockstep::RuntimePlayerBase& player) const {
  return RuntimePlayer::ToByteArray(static_cast<const RuntimePlayer&>(player));
}
std::shared_ptr<const lockstep::RuntimePlayerBase> BubbleShooter::ReadPlayer(
    std::span<const std::byte> bytes) const {
  auto player = std::make_shared<RuntimePlayer>(RuntimePlayer::FromByteArray(bytes));
  // The number comes from outside, so it is checked on reading: 0 to BoosterTypeCount - 1 pass,
  // and -1 or BoosterTypeCount itself throws before a player is handed out.
  if (player->SelectedBooster < 0 || player->SelectedBooster >= BoosterTypeCount)
    throw base::Error::OutOfRange("SelectedBooster", std::to_string(player->SelectedBooster),
                                  "there is no such booster");
  return player;
}

// ---- input

namespace {

// No bytes at all stand for a default input and are no error. Anything else must parse, or the
// stream's error goes on to the caller.
Input InputFrom(std::span<const std::byte> bytes) {
  Input input;
  if (bytes.empty()) return input;
  BitBuffer stream = BitBuffer::Reader(bytes);
  stream.Serialize(input);
  return input;
}

}  // namespace

void BubbleShooter::SetInput(lockstep::FrameCore& f, int seat,
                             std::span<const std::byte> input) const {
  // The bytes are parsed before the frame is touched, so input that throws leaves the player's
  // earlier input in place.
  static_cast<Frame&>(f).SetPlayerInput(seat, InputFrom(input));
}

// Does the full parse and drops the result. Only base::Error counts as unreadable; other
// exceptions pass through. SetInput and InputCarriesCommand do not catch, so this is the one to
// ask first.
bool BubbleShooter::IsInputReadable(std::span<const std::byte> input) const {
  try {
    InputFrom(input);
    return true;
  } catch (const base::Error&) {
    return false;
  }
}

bool BubbleShooter::InputCarriesCommand(std::span<const std::byte> input) const {
  return InputFrom(input).InputCommand != InputCommand::None;
}

// The limits hold only between people over a network. In a local match or against the AI, the
// commands listed in IsUnfair stay available.
bool BubbleShooter::RefusesCommand(const lockstep::MatchContext& context, int senderSeat,
                                   const lockstep::SimulationCommand& command) const {
  return context.IsNetworked && !static_cast<const RuntimeConfig&>(*context.Config).PlayVsAI &&
         IsUnfair(command, senderSeat);
}

bool BubbleShooter::IsUnfair(const lockstep::SimulationCommand& command, int senderSeat) {
  // Tells whether the command is one of the listed types, stopping at the first hit. The types
  // cannot be deduced from an argument, hence the spelled-out operator() call below.
  const auto is = [&]<class... Refused>() {
    return (dynamic_cast<const Refused*>(&command) || ...);
  };
  // A command missing from this list is let through, so a new one that should not work between two
  // people has to be added here.
  if (is.operator()<WinCheatCommand, BoosterCheatCommand, PauseGameCommand, UnpauseGameCommand,
                    RefillKnickKnacksCommand, ReplaceTurnsCommand, StartGameCommand,
                    ClearTrayCommand, ReplacePatternsCommand>())
    return true;
  const auto* autoLoad = dynamic_cast<const SetAutoLoadBubbleCommand*>(&command);
  // This command names its player itself, so the name must match the sender: from seat 0 it is
  // accepted for seat 0 and refused for seat 1.
  return autoLoad && autoLoad->Player.Seat() != senderSeat;
}

}  // namespace simulation
