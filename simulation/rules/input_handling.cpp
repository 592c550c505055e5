/*
 * Carries the active player's input into the match through the GameInputState singleton. In a tick
 * the reset must come first, then the polling, then the handling; otherwise a command is wiped
 * before it is read or repeated later. Commands become changes to PlayerSelectionState, whose
 * sling and knick-knack fields also decide whether further commands are accepted.
 */
#include "simulation/rules/input_handling.h"

#include "simulation/behaviours/registry.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/knick_knacks.h"
#include "simulation/rules/shot_path.h"

namespace simulation {

using behaviours::BubbleBehaviorManager;
using lockstep::HashOf;

// A pending action blocks everything. Beyond that, the player may act while aiming, while a
// confirmation is shown, or while neither a bubble nor a knick-knack is loaded.
bool InputHelper::IsWaitingForPlayer(const Frame& f) {
  const PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  return f.Global().NextAction == GameAction::None &&
         (selection.IsLauncherControllerEnabled || selection.ShowTwoStepConfirmation ||
          (!selection.SlingState.IsLoaded && selection.LoadedKnickKnackIndex == -1));
}

void InputHelper::SelectTrayBubble(Frame& f, PlayerHandle player, uint8_t subType) {
  const PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  if (GameHelper::IsBoardHot(f) || player != f.Global().Player ||
      selection.LoadedKnickKnackIndex != -1)
    return;
  // The number comes straight from a command, so its range is checked before it indexes the tray.
  // A colour with a count of zero cannot be loaded.
  if (subType >= f.GameConfig().Flags.NormalSubtypeColors ||
      f.ActivePlayer().BubbleTray(f)[subType] == 0)
    return;
  const BubbleSlingState& sling = selection.SlingState;
  // Choosing the loaded colour again does nothing; otherwise the behaviours and listeners would be
  // told of a change that did not happen.
  if (sling.IsLoaded && sling.SelectedBubbleType == BubbleType::Normal &&
      sling.SelectedBubbleSubType == subType)
    return;
  SelectBubble(f, player, BubbleType::Normal, subType);
}

void InputHelper::SelectBubble(Frame& f, PlayerHandle player, BubbleType type, uint8_t subType) {
  SetSlingState(f, type, subType, true);
  f.Events().BubbleSelectedInTray(player, type, subType);
  f.Global().PlayerSelectionState.IsLauncherControllerEnabled = true;
}

void InputHelper::SelectBooster(Frame& f, PlayerHandle player) {
  // The test for no player is needed because EndGame clears the active player, and two empty
  // handles would match.
  if (!player || player != f.Global().Player || !f.ActivePlayer().IsBoosterFullyCharged(f) ||
      !f.ActivePlayer().HasUltimateOfSelectedBooster(f))
    return;
  const BubbleType type = f.ActivePlayer().GetSelectedBoosterBubbleType(f);
  SetSlingState(f, type, 0, true);
  f.Global().PlayerSelectionState.IsLauncherControllerEnabled = true;
  f.Events().BoosterSelected(type, player);
}

void InputHelper::SetSlingState(Frame& f, BubbleType type, uint8_t subType, bool isLoaded) {
  BubbleSlingState& sling = f.Global().PlayerSelectionState.SlingState;
  // The old type is told while the sling still holds it, and the new type only after the sling has
  // been rewritten.
  if (sling.IsLoaded) BubbleBehaviorManager::Get(sling.SelectedBubbleType).OnDeselected(f);
  sling = {.SelectedBubbleSubType = subType, .SelectedBubbleType = type, .IsLoaded = isLoaded};
  if (isLoaded) BubbleBehaviorManager::Get(type).OnSelected(f);
}

void InputHelper::UnloadBubble(Frame& f, BubbleClearReason reason) {
  // Read before the sling is emptied, since afterwards there is no trace of what was loaded.
  const bool wasBooster = BubbleHelper::IsBoosterLoaded(f);
  SetSlingState(f, BubbleType::None, 0, false);
  f.Events().ClearBubbleSelection(f.Global().Player, reason, FrameBool(wasBooster));
  f.Global().PlayerSelectionState.IsLauncherControllerEnabled = false;
}

void InputHelper::SelectKnickKnack(Frame& f, int index) {
  KnickKnacksHelper::RequestSelectKnickKnack(f, index);
}
void InputHelper::ActivateSelectedKnickKnack(Frame& f) {
  KnickKnacksHelper::RequestActivateKnickKnack(f);
}
void InputHelper::ClearKnickKnackSelection(Frame& f) {
  KnickKnacksHelper::RequestDeselectKnickKnack(f);
}

void InputHelper::DispatchGenericTap(Frame& f, FixedVector2 position) {
  // Every listener receives the same tap; deciding what to do with it is left to whoever reads
  // Fired.
  f.ForEach<TapListener>([&](EntityHandle, TapListener& listener) {
    listener.TapPosition = position;
    listener.Fired = true;
  });
}

void InputResetSystem::OnInit(Frame& f) { f.Singleton<GameInputState>() = {}; }

void InputResetSystem::Update(Frame& f) {
  auto& input = f.Singleton<GameInputState>();
  // The hash survives the reset. Without it, an unchanged input would look new on the next tick
  // and its command would run again.
  input = {.InputCommand = InputCommand::None,
           .LastStateHash = input.LastStateHash,
           .AimData = {},
           .InputCommandData = {}};
}

void PlayerInputPollingSystem::Update(Frame& f) {
  // Bots are passed over so that their commands in the shared state are not overwritten by a
  // seat's input.
  if (!f.HasActivePlayer() || f.ActivePlayer().IsBot) return;
  const Input& input = f.GetPlayerInput(f.Global().Player.Seat());
  auto& state = f.Singleton<GameInputState>();
  // Copied ahead of the hash check because the reset clears the aim each tick, even when the input
  // stays the same.
  state.AimData = input.AimData;
  const auto hash = static_cast<int32_t>(HashOf(input));
  if (hash == state.LastStateHash) return;
  // Stored before the command is checked, so an unknown command is turned into None once and then
  // counts as seen.
  state.LastStateHash = hash;
  // What another device sends may be any number.
  const bool isKnown =
      input.InputCommand >= InputCommand::None && input.InputCommand <= InputCommand::Tap;
  state.InputCommand = isKnown ? input.InputCommand : InputCommand::None;
  state.InputCommandData = input.InputCommandData;
}

void InputCommandHandlingSystem::Update(Frame& f) {
  if (!f.HasActivePlayer()) return;
  auto& input = f.Singleton<GameInputState>();
  // Taps go out even when the match is not waiting for the player, so steps that run in the
  // meantime can receive them.
  if (input.InputCommand == InputCommand::Tap)
    InputHelper::DispatchGenericTap(f, input.InputCommandData.FPVector2Data().Value);
  if (InputHelper::IsWaitingForPlayer(f)) HandlePlayerCommands(f, input);
}

void InputCommandHandlingSystem::HandlePlayerCommands(Frame& f, GameInputState& input) {
  const PlayerHandle player = f.Global().Player;
  switch (input.InputCommand) {
    case InputCommand::LaunchBubble:
      return BubbleLauncher::HandleShootBubbleCommand(f, input.InputCommandData);
    case InputCommand::SelectBubble:
      return InputHelper::SelectTrayBubble(f, player, input.InputCommandData.ByteData().Value);
    case InputCommand::SelectBooster:
      return InputHelper::SelectBooster(f, player);
    case InputCommand::ClearBubbleSelection:
      return InputHelper::UnloadBubble(f, BubbleClearReason::Selection);
    case InputCommand::SelectKnickKnack:
      return InputHelper::SelectKnickKnack(f, input.InputCommandData.ByteData().Value);
    case InputCommand::ActivateKnickKnack:
      return InputHelper::ActivateSelectedKnickKnack(f);
    case InputCommand::CancelKnickKnack:
      return InputHelper::ClearKnickKnackSelection(f);
    case InputCommand::None:
    // A tap has already been passed on in Update, so nothing remains to be done here.
    case InputCommand::Tap:
      return;
  }
}

}  // namespace simulation
