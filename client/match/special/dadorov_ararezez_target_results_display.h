// Marks on the cells of the airdrop's targets: hit or missed.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/effects/animator.h"

namespace simulation {
class Frame;
struct DadorovArarezezLauncher;
}  // namespace simulation

namespace client {

// One mark. AnimateIn has to come before AnimateOut, which picks its animation by the stored
// outcome and would otherwise play the one for a miss.
class DadorovArarezezTargetResultView : public Component {
 public:
  void AnimateIn(bool success);
  void AnimateOut();

 private:
  Asset<Sprite> successSprite, failureSprite;
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Animator> animator;
  // These names go to the Animator unchanged, so they have to match what its animations are
  // called.
  std::string inAnimationNameSuccess = "In_Success";
  std::string inAnimationNameFailure = "In_Failure";
  std::string outAnimationNameSuccess = "Out_Success";
  std::string outAnimationNameFailure = "Out_Failure";
  // Set at run time by AnimateIn, and so not in the field list below.
  bool isSuccess = false;

  friend FIELDS_OF(DadorovArarezezTargetResultView, Component, successSprite, failureSprite,
                   spriteRenderer, animator, inAnimationNameSuccess, inAnimationNameFailure,
                   outAnimationNameSuccess, outAnimationNameFailure)
};

class DadorovArarezezTargetResultsDisplay : public Component {
 public:
  // Only the newest target that is over gets a mark. What the match takes back goes again.
  void UpdateFromLauncher(const simulation::Frame& f,
                          const simulation::DadorovArarezezLauncher& launcher);
  // Adds a mark without touching lastTargetDisplayed; keeping that in step is the job of
  // UpdateFromLauncher.
  void CreateTargetView(const simulation::Frame& f, int targetBoardIndex, bool isSuccess);
  // Starts the exit animations only. The views stay in the list and aren't destroyed here.
  void AnimateOut();

 private:
  Asset<DadorovArarezezTargetResultView> resultViewPrefab;
  Ref<SceneObject> resultViewsParent;
  // Index of the newest finished target at the last update, -1 for none. It falls again when the
  // match steps back.
  int lastTargetDisplayed = -1;
  // In order of creation. Surplus marks are cut from the end, so the newest go first.
  std::vector<Ref<DadorovArarezezTargetResultView>> resultViews;

  friend FIELDS_OF(DadorovArarezezTargetResultsDisplay, Component, resultViewPrefab,
                   resultViewsParent)
};

}  // namespace client
