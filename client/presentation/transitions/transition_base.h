// How an element comes and goes: the base of the slide, the pop and the fades. Elements are shown
// and hidden through their Transitionable, which adds one of these if none is authored.
#pragma once

#include <functional>

#include "client/names.h"
#include "engine/math/curve.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace client {

class TransitionBase : public Component {
 public:
  using Action = std::function<void()>;

  bool IsIn = false;      // at its shown end, or on the way there
  float Duration = 0;     // these three are those of the Transitionable
  Curve EaseIn, EaseOut;  //
  float OutDuration = 0;  // of a pop and of a fade with a slide: their way out

  virtual void Initialize(float duration, const Curve& easeIn, const Curve& easeOut,
                          bool isStartShown);
  virtual void ToggleIsIn(bool /*instant*/) {}
  virtual void ResetToHidden() { IsIn = false; }
  virtual void ResetToShown() { IsIn = true; }

  // Nothing happens, and `onComplete` isn't called, when it is there already.
  void In(bool instant, Action onComplete);
  void Out(bool instant, Action onComplete);

 protected:
  // Has the completion called at the end of a tween. It is called at most once.
  Tween ending(Tween tween, Action before = {});
  void reset(bool toShown) { toShown ? ResetToShown() : ResetToHidden(); }

 private:
  Action onComplete;

  friend FIELDS_OF(TransitionBase, Component, OutDuration)
};

}  // namespace client
