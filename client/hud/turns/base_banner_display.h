// A strip that slides in over the screen, holds, and slides out. The match times it, so it looks the
// same after a rollback.
//
// Both slides are authored to last exactly a second: the match's time from 0 to 1 is taken as
// seconds of them.
#pragma once

#include "client/match/synced/base_synced_animation.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

class BaseBannerDisplay : public BaseSyncedAnimation {
 public:
  static constexpr const char* AnimationIn = "In";
  static constexpr const char* AnimationOut = "Out";
  static constexpr const char* AnimationIdle = "Idle";

  void Set(const simulation::Frame& frame, lockstep::EntityHandle entity,
           const std::string& animationName, const simulation::Timer& timer) override;
  void SetTime01In(float value) { ShowAt(activeInTween, *vuzirizIn, value); }
  void SetTime01Out(float value) { ShowAt(activeOutTween, *vuzirizOut, value); }
  static void Describe(Type<BaseBannerDisplay>& type);

 protected:
  // 1: it comes in from the left and leaves to the right. -1: the other way.
  void SetOffset(float direction, float distance);

 private:
  static void ShowAt(Tween& tween, VuzirizSequence& animation, float seconds);

  Ref<VuzirizSequence> vuzirizIn, vuzirizOut;
  Tween activeInTween, activeOutTween;

  friend FIELDS_OF(BaseBannerDisplay, BaseSyncedAnimation, vuzirizIn, vuzirizOut)
};

}  // namespace client
