/*
 * Lets the active player load one gadget, then use it up or put it away, and carries out its
 * effect. Selecting stores the slot index in the global PlayerSelectionState, where -1 means none,
 * and runs the gadget's sequence of steps. Requests don't call the steps: they set Fired on
 * listener components, which the waiting step polls in its Update. One use is taken only on
 * confirmation; the scissors and laser steps do the actual work.
 */
#include "simulation/rules/knick_knacks.h"

#include <algorithm>

#include "simulation/rules/board.h"
#include "simulation/rules/synced_animations.h"

namespace simulation {

REGISTER_CLASS(WaitForKnickKnackActivationStep)
REGISTER_CLASS(ScissorsCuttingStep)
REGISTER_CLASS(LaserStep)

namespace {

AssetRefRunnableDefinition RunnableOf(const BaseKnickKnackConfig* config) {
  if (const auto* scissors = dynamic_cast<const ScissorsKnickKnackConfig*>(config))
    return scissors->Runnable;
  if (const auto* laser = dynamic_cast<const LaserKnickKnackConfig*>(config))
    return laser->Runnable;
  return {};
}

}  // namespace

void KnickKnacksHelper::RequestSelectKnickKnack(Frame& f, int index) {
  PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  if (index != -1 && selection.LoadedKnickKnackIndex != -1) return;
  const auto slots = f.ActivePlayer().KnickKnackSlotsList(f);
  if (index < 0 || index >= slots.Count()) return;
  // A newer device may bring one that this one doesn't know.
  const AssetRefRunnableDefinition runnable =
      RunnableOf(f.FindAsset(slots[index].KnickKnackConfig));
  if (!f.FindAsset(runnable)) return;
  // Written before the sequence runs, because WaitForKnickKnackActivationStep::Start puts this
  // index in its event. The checks above come first so that a refused request changes nothing.
  selection.LoadedKnickKnackIndex = static_cast<int16_t>(index);
  selection.IsLauncherControllerEnabled = false;
  Runnables::Run(f, runnable);
  f.Events().KnickKnack(KnickKnackEventType::Selected, f.Global().Player,
                        static_cast<int16_t>(index));
}

void KnickKnacksHelper::RequestActivateKnickKnack(Frame& f) {
  const int loaded = f.Global().PlayerSelectionState.LoadedKnickKnackIndex;
  if (loaded == -1 || f.Global().NextAction != GameAction::None) return;
  // Without this check the unsigned amount would wrap when a use is taken: 0 - 1 becomes 255.
  if (f.ActivePlayer().KnickKnackSlot(f, loaded).Amount == 0) return;
  f.ForEach<KnickKnackActivationRequestListener>(
      [](EntityHandle, KnickKnackActivationRequestListener& listener) { listener.Fired = true; });
}

void KnickKnacksHelper::RequestDeselectKnickKnack(Frame& f) {
  PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  selection.LoadedKnickKnackIndex = -1;
  // The launcher gets control back only if a bubble still lies in the sling.
  selection.IsLauncherControllerEnabled = selection.SlingState.IsLoaded;
  f.ForEach<KnickKnackClearSelectionRequestListener>(
      [](EntityHandle, KnickKnackClearSelectionRequestListener& listener) {
        listener.Fired = true;
      });
  f.Events().KnickKnack(KnickKnackEventType::SelectionCancelled, f.Global().Player, int16_t{-1});
}

void KnickKnacksHelper::OnKnickKnackActivated(Frame& f) {
  // A reference, so the reset at the end writes the global field itself. The reset comes last
  // because the slot and the event need the index, and receivers of the signal can still read it.
  int16_t& loaded = f.Global().PlayerSelectionState.LoadedKnickKnackIndex;
  if (loaded == -1)
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "Trying to consume KnickKnack when none is selected");
  KnickKnackSlot& slot = f.ActivePlayer().KnickKnackSlotsList(f)[loaded];
  slot = GetWithAddedAmount(slot, -1);
  f.Events().KnickKnack(KnickKnackEventType::Activated, f.Global().Player, loaded);
  f.Signals().OnKnickKnackActivated();
  loaded = -1;
}

bool KnickKnacksHelper::IsKnickKnackLoaded(const Frame& f, int playerIndex, int knickKnackIndex) {
  // The lower bound matters when nothing is loaded: an index of -1 would otherwise equal the
  // stored -1.
  return knickKnackIndex >= 0 && playerIndex == f.Global().Player.Seat() &&
         knickKnackIndex == f.Global().PlayerSelectionState.LoadedKnickKnackIndex;
}

bool KnickKnacksHelper::IsAnyKnickKnackLoaded(const Frame& f) {
  return f.Global().PlayerSelectionState.LoadedKnickKnackIndex != -1;
}

const std::vector<AssetRefBaseKnickKnackConfig>& KnickKnacksHelper::GetKnickKnacksConfigs(
    const Frame& f) {
  return f.GameConfig().OverrideDefaultKnickKnacks ? f.GameConfig().KnickKnacksConfigs
                                                   : f.BasicGameConfig().DefaultKnickKnacksConfigs;
}

void WaitForKnickKnackActivationStep::Start(Frame& f, EntityHandle contextEntity) const {
  f.Add<KnickKnackActivationRequestListener>(contextEntity);
  f.Add<KnickKnackClearSelectionRequestListener>(contextEntity);
  PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  selection.ShowTwoStepConfirmation = true;
  f.Events().KnickKnack(KnickKnackEventType::RequestPlayerConfirmation, f.Global().Player,
                        selection.LoadedKnickKnackIndex);
}

bool WaitForKnickKnackActivationStep::Update(Frame& f, EntityHandle contextEntity) const {
  if (f.Get<KnickKnackActivationRequestListener>(contextEntity).Fired) {
    KnickKnacksHelper::OnKnickKnackActivated(f);
    return true;
  }
  // Stops the runnable as a whole, not just this step, and no use has been taken by then.
  if (f.Get<KnickKnackClearSelectionRequestListener>(contextEntity).Fired)
    Runnables::StopRunnable(f, contextEntity);
  return false;
}

void WaitForKnickKnackActivationStep::Clear(Frame& f, EntityHandle contextEntity) const {
  f.Global().PlayerSelectionState.ShowTwoStepConfirmation = false;
  SyncedAnimationsSystem::StopAnimation(f, contextEntity);
  f.Remove<KnickKnackActivationRequestListener>(contextEntity);
  f.Remove<KnickKnackClearSelectionRequestListener>(contextEntity);
}

void ScissorsCuttingStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  f.Add<ScissorsCuttingStepState>(contextEntity);
}

bool ScissorsCuttingStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                    FixedPoint time01) const {
  auto& state = f.Get<ScissorsCuttingStepState>(contextEntity);
  const int cut = GetCutDefinitionIndexForTime(time01);
  // Cuts a segment once, though many updates may fall within its time. At least one update must
  // land in each segment's span, as the counter waits for exactly the next index.
  if (cut == state.SegmentToCut) {
    state.SegmentToCut = static_cast<uint8_t>(cut + 1);
    CutSegment(f, cut);
  }
  return false;
}

void ScissorsCuttingStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  f.Remove<ScissorsCuttingStepState>(contextEntity);
}

// Times must ascend. With cuts at 0, 0.3 and 0.6, a time of 0.45 gives 1 and 0.9 gives 2, as the
// last cut has no upper end. Before the first time, or without cuts, the answer is -1.
int ScissorsCuttingStep::GetCutDefinitionIndexForTime(FixedPoint time01) const {
  for (size_t i = 0; i < Cuts.size(); ++i)
    if (time01 >= Cuts[i].Time01 && (i + 1 == Cuts.size() || time01 < Cuts[i + 1].Time01))
      return static_cast<int>(i);
  return -1;
}

// Adds up the widths of the later cuts, which lie to the left. Sizes 4, 4 and 3 start at columns
// 7, 3 and 0.
int ScissorsCuttingStep::GetCutStartIndex(int index) const {
  int start = 0;
  for (size_t i = static_cast<size_t>(index) + 1; i < Cuts.size(); ++i) start += Cuts[i].Size;
  return start;
}

void ScissorsCuttingStep::CutSegment(Frame& f, int index) const {
  BubbleBoard& board = f.Board();
  const int start = GetCutStartIndex(index);
  // The band is counted up from the board's minimum height, not from the lowest bubble: MinRows 12
  // and RowsToCut 3 give rows 11, 10 and 9. The sizes together must not exceed the board's width,
  // or x would run into the next row.
  const int lastRow = f.BasicGameConfig().Board.MinRows - 1;
  for (int x = start; x < start + Cuts[static_cast<size_t>(index)].Size; ++x)
    for (int row = lastRow; row > lastRow - RowsToCut; --row)
      if (Bubble* bubble = board.Get(f, row * board.Width + x))
        board.DetachBubble(f, bubble, false);
  f.Events().ScissorsKnickKnackCut();
}

void LaserStep::Start(Frame& f, EntityHandle contextEntity) const {
  f.Add<LauncherLaserEffect>(f.LauncherEntity());
  f.Add<BubbleLaunchListener>(contextEntity);
  PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  // Selecting turned the launcher off and activation left it so. The laser waits for a shot, so
  // control returns if the sling is loaded.
  selection.IsLauncherControllerEnabled = selection.SlingState.IsLoaded;
}

bool LaserStep::Update(Frame& f, EntityHandle contextEntity) const {
  auto& listener = f.Get<BubbleLaunchListener>(contextEntity);
  if (!listener.Fired) return false;
  // Reset for an unlisted kind too, so that the step waits for the next launch and doesn't judge
  // the same one twice.
  listener.Fired = false;
  return std::find(BubbleTypes.begin(), BubbleTypes.end(), listener.BubbleType) !=
         BubbleTypes.end();
}

void LaserStep::Clear(Frame& f, EntityHandle contextEntity) const {
  f.Remove<BubbleLaunchListener>(contextEntity);
  // In that mode the effect stays on for the whole match.
  if (f.GameConfig().ObjectiveTrackerType != ObjectiveTrackerType::Laser)
    f.Remove<LauncherLaserEffect>(f.LauncherEntity());
}

}  // namespace simulation
