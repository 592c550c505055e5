#pragma once

#include "client/presentation/screens/managed_screen.h"

namespace client {

// The road has the whole screen to itself.
class TrophyRoadScreen : public ManagedScreen {
 public:
  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  void Back();
  static void Describe(engine::Type<TrophyRoadScreen>& type);

 private:
  friend FIELDS_OF(TrophyRoadScreen, ManagedScreen)
};

}  // namespace client
