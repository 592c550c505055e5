// The bot: decides a move once, then plays it step by step through the same input that a person's
// goes through.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

class AiSystem : public UpdateSystem,
                 public ISignalOnPlayersInitialized,
                 public ISignalOnTurnEnded {
  void Update(Frame& f) override;
  void OnPlayersInitialized(Frame& f) override;
  // At the end of a person's turn too: nothing else empties the sling then.
  void OnTurnEnded(Frame& f) override;

  static void InitializeState(Frame& f);
  static void ResetState(Frame& f);
};

}  // namespace simulation
