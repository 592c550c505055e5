#pragma once

#include <string>
#include <vector>

#include "client/presentation/transitions/transitionable.h"
#include "engine/text/label.h"
#include "engine/ui/canvas_group.h"

namespace client {

// One tip after the other, while the player waits.
class TipSwapper : public Component {
 public:
  void SetTips(std::vector<std::string> newTips);
  void StartSwapping();
  void AnimateNext();
  // The whole line.
  Tween FadeOut(float fadeOutValue, float fadeOutDuration);
  void ShowAgain();

  void OnCreated() override;

 private:
  Ref<Label> tipLabel;
  Ref<CanvasGroup> labelCanvasGroup;  // for each tip
  Ref<CanvasGroup> localCanvasGroup;  // for the line
  Ref<Transitionable> parentTransitionable;
  float fadeDuration = 1;
  float fadeStay = 0.5f;
  int currentIndex = 0;
  bool isStarted = false;
  std::vector<std::string> tips;

  friend FIELDS_OF(TipSwapper, Component, tipLabel, labelCanvasGroup, localCanvasGroup,
                   parentTransitionable, fadeDuration, fadeStay)
};

}  // namespace client
