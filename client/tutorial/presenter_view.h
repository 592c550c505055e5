// One of the tutorial's two speakers: a speech bubble that bounces in and out.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/effects/animator.h"
#include "engine/text/label.h"

namespace client {

enum class PresenterSpeechBubbleType { None, Player, Enemy };
ENUM_NAMES(PresenterSpeechBubbleType, None, Player, Enemy)

// What is said, and by whom.
struct PresenterConfig {
  std::string PresenterText;
  client::PresenterSpeechBubbleType PresenterSpeechBubbleType{};
};
FIELDS(PresenterConfig, PresenterText, PresenterSpeechBubbleType)

class PresenterView : public Component {
 public:
  // Each ends with its animation.
  Task<> Show(PresenterConfig config);
  Task<> Hide();
  bool IsShown() const { return isShown; }

 private:
  Task<> play(const char* trigger);

  Ref<Label> presenterText;
  Ref<Animator> animator;  // with the triggers "In" and "Out"
  bool isShown = false;

  friend FIELDS_OF(PresenterView, Component, presenterText, animator)
};

}  // namespace client
