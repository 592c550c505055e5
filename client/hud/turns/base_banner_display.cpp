/*
 * Poses a banner at the moment the match dictates instead of letting it play freely. Set turns the
 * name and timer of a synced animation into a position within the slide in or the slide out.
 */
#include "client/hud/turns/base_banner_display.h"

#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/game_helper.h"

namespace client {
namespace {

// Changes only the first step of that kind, and only if its properties hold an offset.
void SetStep(VuzirizSequence& sequence, TweenType kind, float x) {
  for (const auto& step : sequence.Definitions)
    if (step->Type() == kind) {
      if (auto* way = dynamic_cast<OffsetProperties*>(&step->Properties())) way->Offset.X = x;
      return;
    }
}

}  // namespace

REGISTER_TYPE(BaseBannerDisplay)

void BaseBannerDisplay::Describe(Type<BaseBannerDisplay>& type) {
  type.Operation("SetTime01In", &BaseBannerDisplay::SetTime01In);
  type.Operation("SetTime01Out", &BaseBannerDisplay::SetTime01Out);
}

void BaseBannerDisplay::Set(const simulation::Frame&, lockstep::EntityHandle,
                            const std::string& animationName, const simulation::Timer& timer) {
  const float time = lockstep::ToFloat(simulation::TimerHelper::Get01(timer));
  if (animationName == AnimationIn) {
    SetTime01In(time);
  } else if (animationName == AnimationOut) {
    SetTime01Out(time);
  } else if (animationName == AnimationIdle) {
    // Holding is the end of the way in together with the start of the way out.
    SetTime01In(1);
    SetTime01Out(0);
  } else {
    throw base::Error("No Animation with name " + animationName + " found!");
  }
}

void BaseBannerDisplay::ShowAt(Tween& tween, VuzirizSequence& animation, float seconds) {
  // The tween is kept and moved to the wanted time, so a rollback can also take it backwards.
  if (!tween.IsAlive()) tween = animation.Play();
  tween.GoTo(seconds);
}

void BaseBannerDisplay::SetOffset(float direction, float distance) {
  for (VuzirizSequence* sequence : {vuzirizIn.Get(), vuzirizOut.Get()}) {
    // Direction 1 and distance 100 give -100 for the way in and 100 for the way out.
    SetStep(*sequence, TweenType::ReturnFromOffset, -distance * direction);
    SetStep(*sequence, TweenType::MoveToOffset, distance * direction);
  }
}

}  // namespace client
