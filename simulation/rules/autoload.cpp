/*
 * While a human is the active player, an empty sling is filled without a tap: a charged booster
 * goes in first, otherwise a bubble from the tray, picked by the largest match found. The flags
 * that hold the booster back live in an Autoload component on the launcher entity. Input and an
 * automatic selection set them; the end of a turn, a booster launch or an empty tray clears some
 * of them. A separate system selects and fires a full booster of the runnable kind.
 */
#include "simulation/rules/autoload.h"

#include <algorithm>

#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"

namespace simulation {

using lockstep::FixedMath;

namespace {

Autoload& StateOf(Frame& f) { return f.Get<Autoload>(f.LauncherEntity()); }

}  // namespace

void AutoloadSystem::OnInit(Frame& f) { f.Add<Autoload>(f.LauncherEntity()); }

void AutoloadSystem::Update(Frame& f) {
  if (!f.HasActivePlayer() || f.ActivePlayer().IsBot) return;
  HandleInput(f);
  // Input is handled first, so a wait for an empty tray that was set in this same update is lifted
  // at once if the tray is already empty, and AutoloadBooster sees the settled flags.
  if (!f.ActivePlayer().HasAnyBubblesInTray(f)) UnblockAutoload(f, true);
  if (ShouldAutoload(f) && !AutoloadBooster(f)) AutoloadFromTray(f);
}

// The command itself is carried out later in this tick.
void AutoloadSystem::HandleInput(Frame& f) {
  const InputCommand command = f.Singleton<GameInputState>().InputCommand;
  // The comparison takes None as the lowest command and Tap as the highest; a command added
  // outside that range would throw here.
  if (command < InputCommand::None || command > InputCommand::Tap)
    throw base::Error::OutOfRange("command", base::NameOf(command),
                                  "there is no such input command");
  if (command == InputCommand::SelectBubble) TryBlockUntilTrayEmpty(f);
  if (command == InputCommand::ClearBubbleSelection) TryForceNeverAutoload(f);
}

void AutoloadSystem::TryBlockUntilTrayEmpty(Frame& f) {
  // The sling still holds what it held before the command, so this catches a person who swaps a
  // loaded booster for a bubble.
  if (f.ActivePlayer().IsBoosterLoaded(f)) StateOf(f).DoNotAutoloadUntilTrayEmpty = true;
}

// Taking a booster out with no normal bubbles in the tray sets a flag that UnblockAutoload leaves
// alone, so it outlasts the turn. It holds back the booster, not bubbles from the tray.
void AutoloadSystem::TryForceNeverAutoload(Frame& f) {
  if (f.ActivePlayer().IsBoosterLoaded(f) && f.ActivePlayer().TrayNormalBubbleCounts(f).empty())
    StateOf(f).NeverAutoload = true;
}

// A booster launch passes false, so a wait for an empty tray survives the launch; the end of a
// turn lifts both blocks.
void AutoloadSystem::UnblockAutoload(Frame& f, bool resetAwaitEmptyTray) {
  StateOf(f).AutoloadBlocked = false;
  if (resetAwaitEmptyTray) StateOf(f).DoNotAutoloadUntilTrayEmpty = false;
}

bool AutoloadSystem::ShouldAutoload(const Frame& f) {
  return (f.AutoLoadsBubbles(f.ActivePlayerRef()) || f.GameConfig().Flags.BlitzMode) &&
         InputHelper::IsWaitingForPlayer(f) && !f.Global().PlayerSelectionState.SlingState.IsLoaded;
}

bool AutoloadSystem::AutoloadBooster(Frame& f) {
  const BubblesPlayer& player = f.ActivePlayer();
  Autoload& state = StateOf(f);
  if (!player.AutoLoad() || !player.IsBoosterFullyCharged(f) || state.AutoloadBlocked ||
      state.DoNotAutoloadUntilTrayEmpty || state.NeverAutoload)
    return false;
  InputHelper::SelectBooster(f, f.Global().Player);
  // Without this, a booster that the person takes out again would be reselected in the next
  // update.
  state.AutoloadBlocked = true;
  return true;
}

bool AutoloadSystem::AutoloadFromTray(Frame& f) {
  // On a busy board nothing can be loaded, whatever is asked for.
  if (GameHelper::IsBoardHot(f)) return false;
  const BubblesPlayer& player = f.ActivePlayer();
  const EntityHandle launcher = f.LauncherEntity();
  if (const auto* forced = f.TryGet<ForceLoadBubbleType>(launcher)) {
    // Copied before Remove, because `forced` points into the component that goes away. The request
    // is used up even if the tray lacks that colour; the normal choice below then decides.
    const uint8_t subType = forced->SubType;
    f.Remove<ForceLoadBubbleType>(launcher);
    if (player.HasBubble(f, BubbleType::Normal, subType)) {
      InputHelper::SelectTrayBubble(f, f.Global().Player, subType);
      return true;
    }
  }
  auto chains = MatchHelper::FindAllChains(f, 20, FixedMath::HalfPi, FixedMath::HalfPi, true);
  const int subType = GetAutoloadSubtype(f, player, chains);
  if (subType == -1) return false;
  InputHelper::SelectTrayBubble(f, f.Global().Player, static_cast<uint8_t>(subType));
  return true;
}

int AutoloadSystem::GetAutoloadSubtype(Frame& f, const BubblesPlayer& player,
                                       std::vector<MatchHelper::Chain>& chains) {
  const auto tray = player.BubbleTray(f);
  if (chains.empty()) {
    // With no chain in reach the lowest colour in stock is taken: counts 0, 2, 1 give colour 1.
    for (int colour = 0; colour < tray.Count(); ++colour)
      if (tray[colour] > 0) return colour;
    return -1;
  }
  // Equally large ones stay in the order of the scan.
  std::stable_sort(chains.begin(), chains.end(),
                   [](const auto& a, const auto& b) { return a.Size > b.Size; });
  // A chain counts only if the tray has its colour. With chains of 5 in colour 0 and 4 in colour
  // 2, and tray counts 0, 2, 1, the answer is 2.
  for (const auto& chain : chains)
    if (tray[chain.Subtype] > 0) {
      InputHelper::SelectTrayBubble(f, f.Global().Player, chain.Subtype);
      return chain.Subtype;
    }
  return -1;
}

void AutoLaunchSystem::Update(Frame& f) {
  if (!f.HasActivePlayer() || f.ActivePlayer().IsBot) return;
  if (!InputHelper::IsWaitingForPlayer(f) || GameHelper::IsBoardHot(f) ||
      !f.ActivePlayer().AutoLaunch())
    return;
  if (ShouldAutoLaunchBooster(f, f.ActivePlayer())) AutoLaunchBooster(f, f.ActivePlayer());
}

bool AutoLaunchSystem::ShouldAutoLaunchBooster(const Frame& f, const BubblesPlayer& player) {
  // With a knick-knack loaded nothing can be shot.
  return f.Global().PlayerSelectionState.LoadedKnickKnackIndex == -1 &&
         player.BoosterCharge == player.BubblesToFullyCharge() &&
         (player.HasAnyBubblesInTray(f) || player.AllowUseAsLastMoveInTurn());
}

void AutoLaunchSystem::AutoLaunchBooster(Frame& f, const BubblesPlayer& player) {
  if (!player.HasUltimateOfSelectedBooster(f)) return;
  const BubbleConfig* config = f.GameDataCache().ConfigOf(player.GetSelectedBoosterBubbleType(f));
  // Looked up before selecting, so that a booster with another launch type isn't left in the
  // sling.
  if (!config || config->LaunchType != LaunchType::Runnable) return;
  const PlayerHandle handle = f.Global().Player;
  InputHelper::SelectBooster(f, handle);
  // The shot goes ahead only if the selection really put the booster into the sling.
  if (!player.IsBoosterLoaded(f)) return;
  BubbleLauncher::HandleShootBubbleCommand(f, {});
  f.Events().AutoLaunchedBooster(handle);
}

}  // namespace simulation
