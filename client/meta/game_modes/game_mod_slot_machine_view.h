// While the player waits for an opponent, one reel for each mod of the coming match spins; then they
// stop on what the match really has.
//
//   machine->StartSpinning(allMods, 3);
//   machine->ShowResults(modsOfTheMatch, 0.5f);
#pragma once

#include <vector>

#include "client/meta/game_modes/game_mods_config.h"
#include "engine/scene/ui_object.h"
#include "engine/sound/source.h"
#include "engine/time/task.h"
#include "engine/tween/tween.h"

namespace client {

class GameModSlotMachineReelView;

class GameModSlotMachineView : public Component {
 public:
  Asset<client::GameModsRarityConfig> GameModsRarityConfig;

  // Without mods or reels the machine hides.
  void StartSpinning(const std::vector<GameModDefinition>& spinningGameMods, int numberOfReels);
  // One for each reel, which stop one by one. Without any they keep spinning.
  void ShowResults(const std::vector<GameModDefinition>& gameModsResults, float delay);
  // The search has ended without a match.
  void CancelLoopingAnimations();

  void ClearState();
  void CreateView(std::vector<GameModDefinition> gameModDefinitions, bool shouldShuffle);
  void StartSpinningReels();

  // For developers.
  void TestStart();
  void TestFinish();
  std::vector<GameModDefinition> GetTestGameModDefinitions() const;

  void OnDestroyed() override;
  static void Describe(Type<GameModSlotMachineView>& type);

 private:
  Task<> AnimateResults(std::vector<GameModDefinition> gameModResults, float delay);
  void stopLoop();

  Asset<Sprite> defaultCellBackground;
  Asset<GameModSlotMachineReelView> machineReelViewPrefab;
  Ref<SceneObject> rootObject;
  Ref<UiObject> reelsContainer;
  float stopDelayBetweenReels = 0.25f;
  float delayBeforeStartSpinning = 0.4f;
  Asset<SoundClip> spinLoopSfx;
  float spinLoopVolume = 0.5f;
  float spinLoopFadeoutDuration = 2;
  float spinLoopFadeoutDelay = 1;
  Asset<GameModsConfig> testGameModsConfig;
  int testNumberOfReels = 3;

  Ref<SoundSource> spinLoopAudioSource;
  std::vector<Ref<GameModSlotMachineReelView>> reelsViews;
  Task<> pendingStart;
  bool isLoopFading = false;

  friend FIELDS_OF(GameModSlotMachineView, Component, GameModsRarityConfig, defaultCellBackground,
                   machineReelViewPrefab, rootObject, reelsContainer, stopDelayBetweenReels,
                   delayBeforeStartSpinning, spinLoopSfx, spinLoopVolume, spinLoopFadeoutDuration,
                   spinLoopFadeoutDelay, testGameModsConfig, testNumberOfReels)
};

}  // namespace client
