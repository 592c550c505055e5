/*
 * Ends a booster's move: unloads the launcher, makes RefillBoard the next action, and resets the
 * active player's booster last.
 */
#include "simulation/behaviours/booster.h"

#include "simulation/rules/actions.h"
#include "simulation/rules/input_handling.h"

namespace simulation {

REGISTER_CLASS(FinalizeBoosterRunnableStep)

void FinalizeBoosterRunnableStep::Execute(Frame& f, EntityHandle) const {
  InputHelper::UnloadBubble(f, BubbleClearReason::Launch);
  ActionSystem::SetNextAction(f, GameAction::RefillBoard, 1);
  f.ActivePlayer().ResetBooster(f);
}

}  // namespace simulation
