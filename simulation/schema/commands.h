// One-off orders that a client sends into the match. Which of them are taken, and when, is in
// rules/command_handling.h.
#pragma once

#include "lockstep/systems/command.h"
#include "simulation/schema/value_types.h"

namespace simulation {

class Frame;

struct BaseCommand : lockstep::SimulationCommand {};

// Empties the active player's tray but for its special bubbles.
struct ClearTrayCommand : lockstep::SimulationCommand {
  void Execute(Frame& f) const;
};
FIELDS(ClearTrayCommand)

struct BoosterCheatCommand : lockstep::SimulationCommand {};
FIELDS(BoosterCheatCommand)

struct ConcedeCommand : BaseCommand {};
FIELDS(ConcedeCommand)

struct HideSkipButtonCommand : BaseCommand {
  void Execute(Frame& f) const;
};
FIELDS(HideSkipButtonCommand)

struct PauseGameCommand : lockstep::SimulationCommand {};
FIELDS(PauseGameCommand)

struct RefillKnickKnacksCommand : lockstep::SimulationCommand {
  void Execute(Frame& f) const;
};
FIELDS(RefillKnickKnacksCommand)

// Clears the board and fills it from another list of patterns.
struct ReplacePatternsCommand : lockstep::SimulationCommand {
  int32_t PatternIndex = 0;  // its low 8 bits
  void Execute(Frame& f) const;
};
FIELDS(ReplacePatternsCommand, PatternIndex)

// Names the seat that starts.
struct ReplaceTurnsCommand : lockstep::SimulationCommand {
  uint8_t Index = 0;
  void Execute(Frame& f) const;
};
FIELDS(ReplaceTurnsCommand, Index)

struct PassTurnCommand : lockstep::SimulationCommand {};
FIELDS(PassTurnCommand)

// For whoever watches the match; the rules don't read it.
struct ReportScoreCommand : lockstep::SimulationCommand {
  PlayerHandle Player;
  uint32_t Score = 0;
};
FIELDS(ReportScoreCommand, Player, Score)

struct SetAutoLoadBubbleCommand : lockstep::SimulationCommand {
  PlayerHandle Player;
  bool AutoLoadBubble = false;
  void Execute(Frame& f) const;
};
FIELDS(SetAutoLoadBubbleCommand, Player, AutoLoadBubble)

struct StartGameCommand : lockstep::SimulationCommand {
  void Execute(Frame& f) const;
};
FIELDS(StartGameCommand)

struct UnpauseGameCommand : lockstep::SimulationCommand {};
FIELDS(UnpauseGameCommand)

struct WinCheatCommand : lockstep::SimulationCommand {
  void Execute(Frame& f, int winner, int loser) const;  // seats
};
FIELDS(WinCheatCommand)

}  // namespace simulation
