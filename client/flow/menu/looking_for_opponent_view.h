// What the booster selection shows while an opponent is searched: a title, tips, and the slot
// machine that turns up the mods of the match.
#pragma once

#include <string>
#include <vector>

#include "client/presentation/transitions/transitionable.h"
#include "engine/ui/canvas_group.h"

namespace client {

class GameModSlotMachineView;
class TipSwapper;
struct GameModDefinition;

namespace BoosterSelection {

class LookingForOpponentView : public UnmanagedTransitionable {
 public:
  Ref<client::GameModSlotMachineView> gameModSlotMachineView;
  float stopSlotDelay = 0.5f;  // until the slot machine stops on its results

  void ShowMatchingInProgress(const std::vector<GameModDefinition>& gameModsToSpin,
                              int numOfSlotsToDisplay);
  void ShowMatchFound();
  void ShowMatchReady(const std::vector<GameModDefinition>& gameModResults);
  void CancelLoopingAnimations();
  void UpdateTips(std::vector<std::string> tips);

 private:
  void OnHideLookingForOpponentComplete();

  Ref<TipSwapper> tipSwapper;
  std::vector<Ref<CanvasGroup>> findingMatchViews;
  Ref<Transitionable> matchFoundTitleTransitionable;
  float fadeInValue = 1;
  float fadeOutValue = 0;
  float fadeOutDuration = 0.15f;

  friend FIELDS_OF(LookingForOpponentView, UnmanagedTransitionable, gameModSlotMachineView,
                   tipSwapper, findingMatchViews, matchFoundTitleTransitionable, fadeInValue,
                   fadeOutValue, fadeOutDuration, stopSlotDelay)
};

}  // namespace BoosterSelection
}  // namespace client
