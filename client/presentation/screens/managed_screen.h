// A screen or popup of the screen manager. What is common to all of them is here; each has its own
// class, which takes its data:
//
//   class UnlockScreen : public ManagedScreen {
//    public:
//     struct Properties { BoosterType Booster; };
//     void SetUserObject(const std::any& userObject) override {
//       Show(std::any_cast<const Properties&>(userObject).Booster);
//     }
//   };
//
// In its template, the root
// - is stretched over its parent: the screen sets its anchored position, scale and size delta;
// - carries a Canvas and a PointerReceiver, which is switched off while the screen goes;
// - says its Type, and "TransitionType": "Fade" beside an authored transition.
#pragma once

#include <any>

#include "client/presentation/screen_type.h"
#include "client/presentation/transitions/transitionable.h"
#include "engine/scene/ui_object.h"

namespace client {

class ManagedScreen : public Transitionable {
 public:
  ScreenType Type = ScreenType::None;
  bool IsModal = false;  // a popup, over the backdrop; else the one screen that is there

  void OnCreated() override;
  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  // Before it is shown.
  virtual void SetUserObject(const std::any& /*userObject*/) {}

  // With the side that it slides by: false is to the left.
  void SlideShow(bool isNewRight, bool instant, Action onComplete);
  void SlideHide(bool isNewRight, Action onComplete, bool instant);
  void SetInteractable(bool isInteractable);

 private:
  friend class ScreenManager;
  void ResetTransform();
  void HandleSlideDirection(bool isShowing);

  bool isRight = false;
  Ref<UiObject> rectTransform;

  friend FIELDS_OF(ManagedScreen, Transitionable, Type, IsModal)
};

}  // namespace client
