// A component whose effect is one tween. Tools can play it on its own.
//
//   class DoorsClose : public PreviewableTween {
//    public:
//     Tween GetPreviewTween(int) override { return MoveTo(*door, {}, 0.4f); }
//   };
#pragma once

#include "client/names.h"
#include "engine/tween/tween.h"

namespace client {

class PreviewableTween : public Component {
 public:
  virtual bool AutoClearCallback() const { return true; }
  // Builds the tween, which plays as any other does. The game itself plays number 0.
  virtual Tween GetPreviewTween(int index) = 0;
  // That preview has stopped: a chance to go back to rest.
  virtual void PreviewStopped(int /*index*/) {}
  virtual int NumPreviews() const { return 1; }

 private:
  friend FIELDS_OF(PreviewableTween, Component)
};

}  // namespace client
