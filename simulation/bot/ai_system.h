// The bot: decides a move once, then plays it step by step through the same input that a person's
// goes through.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

class AiSystem : public UpdateSystem,
                 public ISignalOnPlayersInitialized,
                 public ISignalOnTurnEnded {
 public:
  // Drops its plan: it decides anew.
  static void ResetState(Frame& f);

 private:
  void Update(Frame& f) override;
  void OnPlayersInitialized(Frame& f) override;
  // At the end of a person's turn too: nothing else empties the sling then.
  void OnTurnEnded(Frame& f) override;

  static void InitializeState(Frame& f);
};

}  // namespace simulation
