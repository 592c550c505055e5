// A reel of the slot machine. Its Animator turns it while "IsSpinning" is on; beside the Animator
// stands a GameModSlotReelAnimationEventsListener, which the animation calls.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/meta/game_modes/simple_game_mod_view.h"
#include "engine/effects/animator.h"
#include "engine/scene/type.h"
#include "engine/sound/clip.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Stands between the animation, which calls its operations, and the reel, which fills in the
// callbacks when enabled and clears them when disabled.
class GameModSlotReelAnimationEventsListener : public Component {
 public:
  std::function<void()> OnStartSpinningAnimationStarted, OnStopSpinningAnimationStarted,
      OnStopSpinningAnimationFinished, OnStopSpinningSfxTrigger;

  void OnSpinningAnimationStart() { call(OnStartSpinningAnimationStarted); }
  void OnStoppingAnimationStarted() { call(OnStopSpinningAnimationStarted); }
  void OnStoppingAnimationEnded() { call(OnStopSpinningAnimationFinished); }
  void OnStopSpinningSfx() { call(OnStopSpinningSfxTrigger); }
  static void Describe(Type<GameModSlotReelAnimationEventsListener>& type);

 private:
  // An event may fire while no reel has set its callback, and calling an empty std::function would
  // throw.
  static void call(const std::function<void()>& action) {
    if (action) action();
  }

  friend FIELDS_OF(GameModSlotReelAnimationEventsListener, Component)
};

// The order of use is PopulateCells, StartSpinning, StopOnResults. The last two only switch the
// Animator's flag; from there the animation's events do the rest, so a disabled reel neither
// shifts nor shows its result.
class GameModSlotMachineReelView : public Component {
 public:
  // The strip of mods that goes round, and the ground of its cells.
  void PopulateCells(std::vector<GameModDefinition> gameMods, const Asset<Sprite>& cellBackground);
  // Redraws the cell views from the ring, starting with newTopIndex in the upper one. Needs at
  // least one mod.
  void RepopulateCells(int newTopIndex);
  // Does nothing on an empty ring.
  void ShiftReel();
  void StartSpinning() { animator->SetBool(spinningAnimationVar, true); }
  // Sets the texts and the ground at once, but they appear only when the stopping animation has
  // ended and ShowResults fades them in.
  void StopOnResults(const GameModDefinition& resultGameMods, const Asset<Sprite>& cellBackground,
                     Color cellColor, const std::string& rarity);
  void ShowResultsInfo();
  void HideResultsInfo();

  void OnStarted() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Comes once for each start of the spinning animation, so the animation's length sets how fast
  // the mods go by.
  void OnSpinningAnimationLoop() { ShiftReel(); }
  void OnStopSpinningAnimation();
  void OnStopSpinningAnimationSfx();
  void ShowResults() { ShowResultsInfo(); }

  // Looked up once and shared by all reels.
  static inline const int CycleOffset = Animator::Id("CycleOffset");

  // Can be more than there are mods, which then repeat: two mods in three views show as 0, 1, 0.
  std::vector<Ref<SimpleGameModView>> cellsViews;  // the upper one first
  Ref<Image> background;
  Ref<SimpleGameModView> resultsCellView;
  Ref<Image> resultCellBackground;
  Ref<Label> resultCellTitle, resultCellRarity;
  Ref<CanvasGroup> resultsInfo;
  Ref<Animator> animator;
  Ref<GameModSlotReelAnimationEventsListener> slotReelAnimationEventListener;
  // Has to match the name of the Animator's bool.
  std::string spinningAnimationVar = "IsSpinning";
  std::vector<Asset<SoundClip>> stopSpinSfx;  // by the reel's place
  // The place in spinningCells that the upper view shows; it stays between 0 and size - 1.
  int topGameModIndex = 0;
  std::vector<GameModDefinition> spinningCells;
  // Set by StopOnResults and read when the stopping animation starts.
  GameModDefinition resultGameModDefinition;
  float fadeInValue = 1;
  float fadeOutValue = 0;
  float infoFadeInDuration = 0.2f;
  float backgroundFadeInDuration = 0.5f;
  // At 0 the old result goes without a visible fade.
  float fadeOutDuration = 0;
  float cycleOffset = 0;  // neighbours turn out of step

  friend FIELDS_OF(GameModSlotMachineReelView, Component, cellsViews, background, resultsCellView,
                   resultCellBackground, resultCellTitle, resultCellRarity, resultsInfo, animator,
                   slotReelAnimationEventListener, spinningAnimationVar, stopSpinSfx, fadeInValue,
                   fadeOutValue, infoFadeInDuration, backgroundFadeInDuration, fadeOutDuration,
                   cycleOffset)
};

}  // namespace client
