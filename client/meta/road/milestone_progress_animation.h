// How full a milestone of the road is, and how it fills.
#pragma once

#include <functional>

#include "client/meta/road/animatable_fillbar.h"
#include "client/meta/road/progress_edge_animation.h"
#include "client/meta/road/progress_indicator.h"
#include "engine/sound/source.h"
#include "protocol/milestone.h"

namespace client {

class MilestoneProgressAnimation : public Component {
 public:
  // As it stands, with what will be reached behind it.
  void Initialize(const MilestoneModel& milestone, int progress, int targetProgress);
  // This milestone's part of the whole gain. The road scrolls along.
  void StartAnimation(const MilestoneModel& milestone, int progress, int targetProgress,
                      ProgressIndicator& indicator, std::function<void()> onComplete);
  Vector3 GetProgressEdgePosition() const {
    return progressEdgeAnimation->GetProgressEdgePosition();
  }

 private:
  void scrollAlong(ProgressIndicator& indicator, float rise);

  Ref<ProgressEdgeAnimation> progressEdgeAnimation;
  Ref<AnimatableFillbar> fillbar;
  Ease fillEase = Ease::InQuad;
  float animDuration = 0.2f;
  Ref<SoundSource> fillSfx, fillEndSfx;

  friend FIELDS_OF(MilestoneProgressAnimation, Component, progressEdgeAnimation, fillbar, fillEase,
                   animDuration, fillSfx, fillEndSfx)
};

}  // namespace client
