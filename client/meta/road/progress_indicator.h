// The player's trophies, floating on the road beside the edge of the fill.
#pragma once

#include "client/names.h"
#include "engine/text/label.h"
#include "engine/tween/tween.h"
#include "engine/ui/recycling_list.h"

namespace client {

class ProgressIndicator : public Component {
 public:
  Ref<RecyclingList> Scroller;  // the road

  int Value() const { return value; }
  void SetValue(int newValue);
  void AnimateValue(int newValue, float duration);
  // Onto its place among the cells that are there; hidden where none has it.
  void UpdateIndicator();
  void UpdatePosition(Vector3 target, bool isInstant);

  void OnCreated() override;

 private:
  Ref<Label> text;
  float translationSpeed = 10;
  Ref<SceneObject> root;  // what is seen of it
  Ref<ScrollView> scrollRect;
  bool isScrollToView = false;
  int value = 0;

  friend FIELDS_OF(ProgressIndicator, Component, text, translationSpeed, root, scrollRect,
                   isScrollToView, value)
};

// Names an indicator for templates.
class ProgressIndicatorReference : public Component {
 public:
  Ref<client::ProgressIndicator> ProgressIndicator;

 private:
  friend FIELDS_OF(ProgressIndicatorReference, Component, ProgressIndicator)
};

}  // namespace client
