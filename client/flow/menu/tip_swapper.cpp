/*
 * Runs a loop of tips: fade in, stay, fade out, next. SetTips fills the list, and StartSwapping,
 * which the parent's show transition calls, begins the loop once. The tween callbacks then keep it
 * going until AnimateNext finds the list empty.
 */
#include "client/flow/menu/tip_swapper.h"

#include "engine/math/random.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(TipSwapper)

void TipSwapper::OnCreated() {
  parentTransitionable->OnShowTransitionStart.Add(this, &TipSwapper::StartSwapping);
}

void TipSwapper::SetTips(std::vector<std::string> newTips) {
  tips = std::move(newTips);
  currentIndex = tips.empty() ? 0 : Random::Int(0, static_cast<int>(tips.size()) - 1);
}

void TipSwapper::StartSwapping() {
  if (tips.empty()) return Object().SetActive(false);
  // A second start while the loop runs would set two chains of fades on the same label.
  if (!std::exchange(isStarted, true)) AnimateNext();
}

void TipSwapper::AnimateNext() {
  if (tips.empty()) {  // they were taken away meanwhile
    isStarted = false;
    return;
  }
  // Wraps around: with 3 tips, index 2 is followed by 0.
  currentIndex = (currentIndex + 1) % static_cast<int>(tips.size());
  tipLabel->SetText(tips[static_cast<size_t>(currentIndex)]);
  FadeTo(*labelCanvasGroup, 1, fadeDuration).OnComplete([this] {
    FadeTo(*labelCanvasGroup, 0, fadeDuration).SetDelay(fadeStay).OnComplete([this] {
      AnimateNext();
    });
  });
}

Tween TipSwapper::FadeOut(float fadeOutValue, float fadeOutDuration) {
  return FadeTo(*localCanvasGroup, fadeOutValue, fadeOutDuration);
}

void TipSwapper::ShowAgain() {
  localCanvasGroup->SetAlpha(1);
  Object().SetActive(!tips.empty());
}

}  // namespace client
