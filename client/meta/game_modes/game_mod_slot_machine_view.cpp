/*
 * Runs the row of reels from start to result, along with the looping sound. StartSpinning builds
 * the reels and, after a short delay, sets them turning and starts the loop; ShowResults fades the
 * loop and stops the reels one after another. CancelLoopingAnimations drops both at once. The
 * reels, the delayed start and the loop's source are shared by these paths, so each new spin
 * begins by clearing what the last one left.
 */
#include "client/meta/game_modes/game_mod_slot_machine_view.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/brackwen_math.h"
#include "client/core/util/generic_extensions.h"
#include "client/meta/game_modes/game_mod_slot_machine_reel_view.h"
#include "engine/scene/instantiate.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(GameModSlotMachineView)

void GameModSlotMachineView::Describe(Type<GameModSlotMachineView>& type) {
  type.Operation("TestStart", &GameModSlotMachineView::TestStart);
  type.Operation("TestFinish", &GameModSlotMachineView::TestFinish);
}

void GameModSlotMachineView::OnDestroyed() {
  // A loop that is already fading ends itself; any other would play on with nobody left to stop
  // it.
  if (!isLoopFading) stopLoop();
}

void GameModSlotMachineView::ClearState() {
  // Otherwise a delayed start from an earlier call would still come, and start the sound for reels
  // that are gone.
  pendingStart.Stop();
  for (size_t i = reelsViews.size(); i-- > 0;)
    if (reelsViews[i]) reelsViews[i]->Object().Destroy();
  reelsViews.clear();
}

// --- Spinning

void GameModSlotMachineView::StartSpinning(const std::vector<GameModDefinition>& spinningGameMods,
                                           int numberOfReels) {
  ClearState();
  const bool canSpin = !spinningGameMods.empty() && numberOfReels > 0;
  rootObject->SetActive(canSpin);
  if (!canSpin) return;
  for (int i = 0; i < numberOfReels; ++i) CreateView(spinningGameMods, true);
  // Held so that ClearState can stop it before it fires.
  pendingStart =
      GenericExtensions::Delay(*this, delayBeforeStartSpinning, [this] { StartSpinningReels(); });
}

void GameModSlotMachineView::CreateView(std::vector<GameModDefinition> gameModDefinitions,
                                        bool shouldShuffle) {
  // The list came by value, so each reel shuffles its own copy and the reels run in different
  // orders.
  if (shouldShuffle) BrackwenMath::ShuffleArray(gameModDefinitions);
  GameModSlotMachineReelView& reel = Instantiate(machineReelViewPrefab, reelsContainer);
  reel.PopulateCells(std::move(gameModDefinitions), defaultCellBackground);
  reelsViews.push_back(reel);
}

void GameModSlotMachineView::StartSpinningReels() {
  for (const Ref<GameModSlotMachineReelView>& reel : reelsViews) reel->StartSpinning();
  // The loop of an earlier spin, fading or not, has to end before its reference is overwritten.
  stopLoop();
  // The new loop has no fade yet; left at true, the flag would keep ShowResults from fading it.
  isLoopFading = false;
  spinLoopAudioSource =
      ServiceLocator::SfxService().Play(spinLoopSfx, {.Volume = spinLoopVolume, .Loop = true});
}

void GameModSlotMachineView::CancelLoopingAnimations() {
  ClearState();
  stopLoop();
}

void GameModSlotMachineView::stopLoop() {
  // The member is emptied first, so a second call finds nothing to stop.
  const Ref<SoundSource> loop = std::exchange(spinLoopAudioSource, nullptr);
  if (!loop) return;
  // A fade may still be running on this source, and must not go on once the source is destroyed.
  KillTweens(loop);
  loop->Stop();
  loop->Object().Destroy();
}

// --- Stopping

void GameModSlotMachineView::ShowResults(const std::vector<GameModDefinition>& gameModsResults,
                                         float delay) {
  if (gameModsResults.empty()) return;
  // The flag is swapped only if there is a loop, and a second call finds it true and starts no
  // second fade.
  if (spinLoopAudioSource && !std::exchange(isLoopFading, true)) {
    // It outlives this view: the menu goes before the sound has faded.
    SoundSource& loop = *spinLoopAudioSource;
    // By default the sound holds for 1, fades over 2, and its source is destroyed after 3 in all.
    // The callback holds the source and not this view, and SetTarget lets stopLoop find the fade.
    VolumeTo(loop, 0, spinLoopFadeoutDuration)
        .SetDelay(spinLoopFadeoutDelay)
        .SetTarget(&loop)
        .OnComplete([&loop] {
          loop.Stop();
          loop.Object().Destroy();
        });
  }
  StartRoutine(*this, AnimateResults(gameModsResults, delay));
}

// Takes the results by value, because the routine goes on after ShowResults has returned and the
// caller's list may be gone. With a delay of 0.5 and 0.25 between reels, three reels stop at 0.5,
// 0.75 and 1.
Task<> GameModSlotMachineView::AnimateResults(std::vector<GameModDefinition> gameModResults,
                                              float delay) {
  co_await Delay(delay);
  // The size is read anew after each wait, so the loop ends if ClearState has emptied the list
  // meanwhile. Results beyond the last reel are ignored.
  for (size_t i = 0; i < reelsViews.size(); ++i) {
    if (!reelsViews[i]) continue;
    if (i >= gameModResults.size()) {  // the match has fewer mods than the search thought
      reelsViews[i]->Object().SetActive(false);
      // A hidden reel costs no wait.
      continue;
    }
    const GameModRarityDefinition& rarity =
        GameModsRarityConfig->GetRarityDefinition(gameModResults[i].Rarity);
    reelsViews[i]->StopOnResults(gameModResults[i], rarity.BackgroundImage(), rarity.Color(),
                                 rarity.RarityTitle());
    co_await Delay(stopDelayBetweenReels);
  }
}

// --- For developers

std::vector<GameModDefinition> GameModSlotMachineView::GetTestGameModDefinitions() const {
  return testGameModsConfig->GetGameModDefinitions(testGameModsConfig->GetAllGameMods());
}

void GameModSlotMachineView::TestStart() {
  StartSpinning(GetTestGameModDefinitions(), testNumberOfReels);
}

void GameModSlotMachineView::TestFinish() {
  const std::vector<GameModDefinition> all = GetTestGameModDefinitions();
  std::vector<GameModDefinition> picked;
  // Each reel draws on its own, so a mod may come up twice. The config must hold at least one.
  for (int i = 0; i < testNumberOfReels; ++i)
    picked.push_back(all.at(static_cast<size_t>(Random::Int(0, static_cast<int>(all.size()) - 1))));
  ShowResults(picked, 0);
}

}  // namespace client
