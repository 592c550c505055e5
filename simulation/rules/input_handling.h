// From a player's input to what happens. A bot uses the same state and the same operations, so that
// nothing behind them can tell the two apart.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

struct InputHelper {
  // Nothing is scheduled, and the active player has something to decide.
  static bool IsWaitingForPlayer(const Frame& f);

  static void SelectTrayBubble(Frame& f, PlayerHandle player, uint8_t subType);
  static void SelectBubble(Frame& f, PlayerHandle player, BubbleType type, uint8_t subType);
  static void SelectBooster(Frame& f, PlayerHandle player);
  static void SetSlingState(Frame& f, BubbleType type, uint8_t subType, bool isLoaded);
  static void UnloadBubble(Frame& f, BubbleClearReason reason);
  static void SelectKnickKnack(Frame& f, int index);
  static void ActivateSelectedKnickKnack(Frame& f);
  static void ClearKnickKnackSelection(Frame& f);
  static void DispatchGenericTap(Frame& f,
                                 FixedVector2 position);  // to the steps that wait for a tap
};

// Clears the input of the last tick.
class InputResetSystem : public UpdateSystem {
  void OnInit(Frame& f) override;
  void Update(Frame& f) override;
};

// Takes the active person's aim each tick, and the command once, when the input is a new one.
class PlayerInputPollingSystem : public UpdateSystem {
  void Update(Frame& f) override;
};

class InputCommandHandlingSystem : public UpdateSystem {
  void Update(Frame& f) override;
  static void HandlePlayerCommands(Frame& f, GameInputState& input);
};

}  // namespace simulation
