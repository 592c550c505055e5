/*
 * Turns the launcher's count of finished targets into marks on the board. Each update compares
 * that count with the last target shown, then adds one mark, removes surplus ones or leaves things
 * alone. A mark remembers its outcome, so that its exit animation fits its entry.
 */
#include "client/match/special/dadorov_ararezez_target_results_display.h"

#include "client/match/launcher/launcher_aim.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/rules/board.h"

namespace client {

REGISTER_TYPE(DadorovArarezezTargetResultView)
REGISTER_TYPE(DadorovArarezezTargetResultsDisplay)

void DadorovArarezezTargetResultView::AnimateIn(bool success) {
  isSuccess = success;
  spriteRenderer->SetSprite(isSuccess ? successSprite : failureSprite);
  animator->Play(isSuccess ? inAnimationNameSuccess : inAnimationNameFailure);
}

void DadorovArarezezTargetResultView::AnimateOut() {
  animator->Play(isSuccess ? outAnimationNameSuccess : outAnimationNameFailure);
}

void DadorovArarezezTargetResultsDisplay::UpdateFromLauncher(
    const simulation::Frame& f, const simulation::DadorovArarezezLauncher& launcher) {
  if (!launcher.TargetBoardIndicesPtr.IsAllocated()) return;  // the game hasn't begun
  // With 5 targets and 3 incomplete, completed is 2 and last is 1, the index of the newest
  // finished one. With none finished, last is -1, equal to the starting value of
  // lastTargetDisplayed, so nothing is drawn.
  const int completed = launcher.NonGuaranteedElementsCount - launcher.IncompleteElementsCount;
  const int last = completed - 1;
  if (lastTargetDisplayed < last) {
    CreateTargetView(f, f.ListOf(launcher.TargetBoardIndicesPtr)[last],
                     f.ListOf(launcher.TargetsHitPtr)[last]);
  } else if (lastTargetDisplayed >= completed) {
    // Say index 3 was shown last with four marks, and completed falls to 2: the first two stay,
    // the others go. The max keeps a negative count from becoming a huge size_t.
    const size_t kept = std::min(resultViews.size(), static_cast<size_t>(std::max(completed, 0)));
    for (size_t i = kept; i < resultViews.size(); ++i) resultViews[i]->Object().Destroy();
    resultViews.resize(kept);
  }
  // Stored after a step back too, so a target that finishes again gets a new mark.
  lastTargetDisplayed = last;
}

void DadorovArarezezTargetResultsDisplay::CreateTargetView(const simulation::Frame& f,
                                                           int targetBoardIndex, bool isSuccess) {
  resultViews.emplace_back(Instantiate(resultViewPrefab, resultViewsParent));
  resultViews.back()->Object().SetWorldPosition(
      ToVector3(f.Board().GetWorldCoord(f, targetBoardIndex)));
  resultViews.back()->AnimateIn(isSuccess);
}

void DadorovArarezezTargetResultsDisplay::AnimateOut() {
  for (const Ref<DadorovArarezezTargetResultView>& view : resultViews) view->AnimateOut();
}

}  // namespace client
