// The match at one tick: the framework's frame with the game's accessors. Here the framework's
// templates get their names for the match, so that a system is written as
//
//   class DeathSystem : public FilteredSystem<Bubble, DeathTrigger>, public ISignalOnGameOver
#pragma once

#include "lockstep/frame/frame_core.h"
#include "lockstep/physics/components.h"
#include "lockstep/systems/system.h"
#include "simulation/schema/components.h"
#include "simulation/schema/config/game_config_data.h"
#include "simulation/schema/events.h"
#include "simulation/schema/game_data_cache.h"
#include "simulation/schema/globals.h"
#include "simulation/schema/setup_records.h"
#include "simulation/schema/signals.h"

namespace simulation {

// Declared only, because `Board()` returns a reference; code that uses the board's members needs
// the full type as well.
struct BubbleBoard;

using lockstep::BodyCollider2D;
using lockstep::FrameRandom;
using lockstep::PhysicalBody2D;
using lockstep::Pose2D;
using lockstep::Pose3D;
using lockstep::PoseVertical2D;
using lockstep::SystemCore;

using SignalSystem = lockstep::SignalSystem<Frame>;
using UpdateSystem = lockstep::UpdateSystem<Frame>;
template <class... Components>
using FilteredSystem = lockstep::FilteredSystem<Frame, Components...>;
template <class T>
using Added = lockstep::Added<Frame, T>;
template <class T>
using Removed = lockstep::Removed<Frame, T>;

class EventRaiser;
class SignalRaiser;

// Adds accessors and no data of its own, so whatever is set through this class lands in what
// `FrameCore` holds, mostly in `Globals`. Several const accessors hand out mutable references: a
// `const Frame&` does not promise that the state stays unchanged.
class Frame : public lockstep::FrameCore {
 public:
  using FrameCore::FrameCore;

  // The cast is unchecked: the core's state block must have been laid out as `Globals`.
  Globals& Global() const { return *static_cast<Globals*>(GameState()); }
  // Not const, unlike `Global()`, so code holding a `const Frame&` cannot draw through it.
  FrameRandom& RNG() { return Random(); }
  EventRaiser Events();
  SignalRaiser Signals();

  BubbleBoard& Board() const;  // an error before the match has started

  // ---- players
  bool HasActivePlayer() const { return !Global().Player.IsNone(); }
  // None while no player is active, where `ActivePlayer()` throws; use this one when there may be
  // nobody.
  PlayerHandle ActivePlayerRef() const;
  // Indexes `Players` by the seat of the active handle, so it needs an active player; ask
  // `HasActivePlayer()` first.
  BubblesPlayer& ActivePlayer() const { return Global().Players[Global().Player.Seat()]; }
  // Stores the handle and nothing else: no event or signal is raised from here.
  void SetActivePlayer(PlayerHandle player) { Global().Player = player; }
  // The player's set-up record as it counts in this tick; none before it has come.
  // `AutoLoadBubbles` is asked by AutoLoadsBubbles, since a command may have changed it.
  const RuntimePlayer* GetPlayerData(PlayerHandle player) const;
  bool AutoLoadsBubbles(PlayerHandle player) const;

  // ---- configuration
  const simulation::RuntimeConfig& RuntimeConfig() const {
    // Inside the class the method's name hides the type's, hence the qualified
    // `simulation::RuntimeConfig`. The same goes for the accessors named after `GameDataCache`,
    // `GameConfig` and `Launcher`.
    return static_cast<const simulation::RuntimeConfig&>(*Context().Config);
  }
  const simulation::GameDataCache& GameDataCache() const {
    // Unchecked as well: the context must already hold the cache made by `BuildGameDataCache` when
    // a rule asks for it.
    return *static_cast<const simulation::GameDataCache*>(Context().GameData.get());
  }
  // `Config` and `Data` are dereferenced without a test because `BuildGameDataCache` throws rather
  // than return a cache that lacks either.
  const simulation::GameConfig& GameConfig() const { return *GameDataCache().Config; }
  const GameConfigData& BasicGameConfig() const { return *GameDataCache().Data; }

  // ---- the launcher: the first entity that has a `Launcher`
  simulation::Launcher* Launcher() const { return TryGet<simulation::Launcher>(LauncherEntity()); }
  // The order is that of the entities, not that in which the launchers were added.
  EntityHandle LauncherEntity() const { return First<simulation::Launcher>(); }
  void SetLauncherState(const simulation::Launcher& desiredState);
  // X and Y of the first launcher that also has a `Pose3D`, which need not be the one
  // `LauncherEntity()` answers.
  FixedVector2 LauncherPos() const;  // zero when there is none

  // ---- the players' input of this tick, by slot 0 to 5
  void SetPlayerInput(int player, const Input& input);
  Input& GetPlayerInput(int player) const;
};

// f.Events().Match(5) raises EventMatch with its fields in their order, and answers the event, or
// none where nothing was raised.
class EventRaiser {
 public:
  // Keeps a reference to the frame, so a raiser is meant for the expression it is made in and must
  // not outlive the frame.
  explicit EventRaiser(Frame& frame) : f(frame) {}

// Builds the event as an aggregate: the leading `{}` fills the base part and the arguments follow
// in declaration order, so `Match(5)` becomes `EventMatch{{}, 5}`. Trailing fields left out take
// their defaults; too many arguments do not compile. Reordering an event's fields silently changes
// what callers with like-typed arguments pass.
#define RAISES(Name)                                 \
  template <class... Fields>                         \
  Event##Name* Name(const Fields&... fields) {       \
    return f.RaiseEvent(Event##Name{{}, fields...}); \
  }
// One brace level deeper, since these events keep their fields in their first subobject:
// `BubbleAction1(x)` becomes `EventBubbleAction1{{{}, x}}`.
#define RAISES_ACTION(Name)                            \
  template <class... Fields>                           \
  Event##Name* Name(const Fields&... fields) {         \
    return f.RaiseEvent(Event##Name{{{}, fields...}}); \
  }
  RAISES(OnEngineerBubbleAdded)
  RAISES(DadorovArarezezEndSuperPower)
  RAISES(DadorovArarezezStartSuperPower)
  RAISES(GunnerBubbleCreated)
  RAISES(BubbleMatched)
  RAISES_ACTION(BubbleAction1)
  RAISES_ACTION(BubbleAction2)
  RAISES_ACTION(BubbleAction3)
  RAISES(BubbleAddedToTray)
  RAISES(BubbleRemovedFromTray)
  RAISES(BubbleLaunched)
  RAISES(BubbleLaunchStage)
  RAISES(BubbleSelectedInTray)
  RAISES(ClearBubbleSelection)
  RAISES(RequestBubbleShake)
  RAISES(BubbleShuffled)
  RAISES(BubbleHitIllegalRow)
  RAISES(ExcessRowDetached)
  RAISES(BubbleCollided)
  RAISES(BubbleDied)
  RAISES(BombUpdated)
  RAISES(BubbleExpired)
  RAISES(BubbleRipple)
  RAISES(BubbleHit)
  RAISES(ExtraMove)
  RAISES(MultiplierUpdated)
  RAISES(MultiplierCollected)
  RAISES(BubbleAttached)
  RAISES(TurnEnded)
  RAISES(TurnStarted)
  RAISES(MoveCompleted)
  RAISES(PlayersReady)
  RAISES(GameOver)
  RAISES(WaitingForPlayerAction)
  RAISES(ShiftBoard)
  RAISES(GameStateChanged)
  RAISES(Match)
  RAISES(BoosterCharged)
  RAISES(BoosterChargedFromMatch)
  RAISES(Score)
  RAISES(TrayUpdated)
  RAISES(UpdateBooster)
  RAISES(BoosterSelected)
  RAISES(LauncherFired)
  RAISES(PlayBoosterAnimation)
  RAISES(OnBallisticTargetUpdated)
  RAISES(AutoLaunchedBooster)
  RAISES(TimeAdded)
  RAISES(KnickKnack)
  RAISES(ScissorsKnickKnackCut)
  RAISES(BubbleDidNotMatch)
  RAISES(IslandDetached)
  RAISES(BattleModeHPHealed)
  RAISES(BattleModeHPUpdated)
  RAISES(BattleModeScoreUpdated)
#undef RAISES
#undef RAISES_ACTION

 private:
  Frame& f;
};

class SignalRaiser {
 public:
  explicit SignalRaiser(Frame& frame) : f(frame) {}

// One name serves for the interface and its method: `OnGameOver(x)` calls
// `f.Raise(&ISignalOnGameOver::OnGameOver, x)`. A signal listed here therefore needs an `ISignal`
// interface with a method of exactly that name.
#define RAISES(Name)                             \
  template <class... Arguments>                  \
  void Name(const Arguments&... arguments) {     \
    f.Raise(&ISignal##Name::Name, arguments...); \
  }
  RAISES(OnMultiplierCollected)
  RAISES(OnExtraTimeCollected)
  RAISES(OnBubbleTriggered)
  RAISES(OnMatch)
  RAISES(OnPlayersInitialized)
  RAISES(OnTurnStarted)
  RAISES(OnTurnEnded)
  RAISES(OnMoveStarted)
  RAISES(OnMoveComplete)
  RAISES(OnTurnTimerPreComplete)
  RAISES(OnTurnTimerComplete)
  RAISES(OnPassTurn)
  RAISES(OnHideSkipButton)
  RAISES(OnBoosterLaunched)
  RAISES(OnKnickKnackActivated)
  RAISES(OnGameOver)
  RAISES(OnResolveBoardStarted)
  RAISES(BattleModeHeal)
  RAISES(OnScore)
#undef RAISES

 private:
  Frame& f;
};

// Defined down here because the raisers are still incomplete types inside `Frame`.
inline EventRaiser Frame::Events() { return EventRaiser(*this); }
inline SignalRaiser Frame::Signals() { return SignalRaiser(*this); }

// These template bodies use members of `Frame`, so they have to stand after its definition, and
// whoever calls them must include this header.
template <class T>
const T* GameConfigData::FindConfig(const Frame& f, BubbleType type) const {
  // The cast gives null both for a type without a special configuration and for one whose
  // configuration is of another class, so callers test one result for the two cases.
  return dynamic_cast<const T*>(f.GameDataCache().SpecialConfigOf(type));
}
template <class T>
const T* GameConfigData::FindConfig(const Frame& f, const simulation::Bubble& bubble) const {
  return FindConfig<T>(f, bubble.Type);
}
template <class T>
const T* BubblesPlayer::GetBoosterAIConfig(const Frame& f) const {
  return f.FindAsset<T>(PlayerBoosterConfig.BoosterAIConfigGuid);
}
template <class T>
const T* BubblesPlayer::GetUltimateConfig(const Frame& f) const {
  return f.FindAsset<T>(PlayerBoosterConfig.UltimateConfig.Id);
}

}  // namespace simulation
