/*
 * Runs one reel: a short column of cell views shows a window onto a longer ring of mods, and the
 * animation's events move that window. PopulateCells lays out the ring, and each turn of the
 * spinning animation shifts it by one. StopOnResults stores the outcome and switches the
 * Animator's flag off; the stopping animation's events then draw the result's icon, play the sound
 * and fade in the texts. The listener passes those events on only while the reel is enabled.
 */
#include "client/meta/game_modes/game_mod_slot_machine_reel_view.h"

#include <algorithm>

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(GameModSlotReelAnimationEventsListener)
REGISTER_TYPE(GameModSlotMachineReelView)

void GameModSlotReelAnimationEventsListener::Describe(
    Type<GameModSlotReelAnimationEventsListener>& type) {
  using Listener = GameModSlotReelAnimationEventsListener;
  // The animation finds these operations by name, so a renamed one must be renamed in its events
  // too.
  type.Operation("OnSpinningAnimationStart", &Listener::OnSpinningAnimationStart);
  type.Operation("OnStoppingAnimationStarted", &Listener::OnStoppingAnimationStarted);
  type.Operation("OnStoppingAnimationEnded", &Listener::OnStoppingAnimationEnded);
  type.Operation("OnStopSpinningSfx", &Listener::OnStopSpinningSfx);
}

void GameModSlotMachineReelView::OnStarted() {
  // Reels at odd places start with the offset and those at even places with 0, so two neighbours
  // differ.
  animator->SetFloat(CycleOffset, Object().Index() % 2 == 1 ? cycleOffset : 0);
}

void GameModSlotMachineReelView::OnEnabled() {
  auto& events = *slotReelAnimationEventListener;
  events.OnStartSpinningAnimationStarted = [this] { OnSpinningAnimationLoop(); };
  events.OnStopSpinningAnimationStarted = [this] { OnStopSpinningAnimation(); };
  events.OnStopSpinningAnimationFinished = [this] { ShowResults(); };
  events.OnStopSpinningSfxTrigger = [this] { OnStopSpinningAnimationSfx(); };
}

void GameModSlotMachineReelView::OnDisabled() {
  // The listener may be gone before the reel is disabled.
  if (!slotReelAnimationEventListener) return;
  auto& events = *slotReelAnimationEventListener;
  // The callbacks hold this reel's pointer, so they must not stay behind in the listener.
  events.OnStartSpinningAnimationStarted = nullptr;
  events.OnStopSpinningAnimationStarted = nullptr;
  events.OnStopSpinningAnimationFinished = nullptr;
  events.OnStopSpinningSfxTrigger = nullptr;
}

// --- The strip

void GameModSlotMachineReelView::PopulateCells(std::vector<GameModDefinition> gameMods,
                                               const Asset<Sprite>& cellBackground) {
  // A result from an earlier spin must not cover the new strip.
  HideResultsInfo();
  spinningCells = std::move(gameMods);
  background->SetSprite(cellBackground);
  RepopulateCells(0);
}

void GameModSlotMachineReelView::RepopulateCells(int newTopIndex) {
  topGameModIndex = newTopIndex;
  for (size_t i = 0; i < cellsViews.size(); ++i) {
    // Wraps round the ring: with three mods and a top index of 2, the views show 2, 0, 1. The ring
    // must not be empty here, as the modulo would divide by zero; ShiftReel checks this itself,
    // and the machine's StartSpinning makes no reels without mods.
    const size_t cell = (i + static_cast<size_t>(newTopIndex)) % spinningCells.size();
    cellsViews[i]->Set(spinningCells[cell].SlotIcon, "", "");
  }
}

// The one before the upper one comes in there.
void GameModSlotMachineReelView::ShiftReel() {
  const int length = static_cast<int>(spinningCells.size());
  // Adding length keeps the sum from going negative: with five mods, top 3 becomes 2 and top 0
  // becomes 4.
  if (length > 0) RepopulateCells((length + topGameModIndex - 1) % length);
}

// --- The result

void GameModSlotMachineReelView::StopOnResults(const GameModDefinition& resultGameMods,
                                               const Asset<Sprite>& cellBackground, Color cellColor,
                                               const std::string& rarity) {
  // Kept because the icon is drawn only later, when the stopping animation begins. It has to be
  // set before the flag goes off below.
  resultGameModDefinition = resultGameMods;
  resultCellTitle->SetText(resultGameMods.Name);
  resultCellRarity->SetText(rarity);
  resultCellRarity->SetColor(cellColor);
  resultCellBackground->SetSprite(cellBackground);
  animator->SetBool(spinningAnimationVar, false);
}

void GameModSlotMachineReelView::OnStopSpinningAnimation() {
  ShiftReel();
  // Only now does the result's icon enter the strip; title and rarity were set in StopOnResults.
  resultsCellView->Set(resultGameModDefinition.SlotIcon, "", "");
}

void GameModSlotMachineReelView::OnStopSpinningAnimationSfx() {
  if (stopSpinSfx.empty()) return;
  // Reels beyond the list share its last clip: with three clips, the reel at place 4 plays clip 2.
  // The empty check above matters, since size() - 1 would wrap round.
  const size_t place = std::min(static_cast<size_t>(Object().Index()), stopSpinSfx.size() - 1);
  ServiceLocator::SfxService().Play(stopSpinSfx[place]);
}

void GameModSlotMachineReelView::ShowResultsInfo() {
  // The two fades run side by side, each with its own duration.
  FadeTo(*resultsInfo, fadeInValue, infoFadeInDuration);
  FadeTo(*resultCellBackground, fadeInValue, backgroundFadeInDuration);
}

void GameModSlotMachineReelView::HideResultsInfo() {
  FadeTo(*resultsInfo, fadeOutValue, fadeOutDuration);
  FadeTo(*resultCellBackground, fadeOutValue, fadeOutDuration);
}

}  // namespace client
