// A milestone on the league's bar.
#pragma once

#include <string>

#include "client/meta/markers/marker_view_map.h"
#include "engine/text/label.h"
#include "protocol/milestone.h"

namespace client {

class ProgressTrackItem : public Component {
 public:
  MilestoneModel Milestone;

  void Set(const MilestoneModel& milestone, const MarkerViewMap& markerViewMap);
  // Its reward is about to be claimed; then it has been.
  void Anticipate() { markerView->StartAnticipationAnimation(); }
  void Conclude();
  void FadeMarker();
  void FadeText();

 private:
  std::string pointsTextPrefix = "<sprite name=trophy>";
  Ref<Label> pointsText;  // these two may be missing
  Ref<Image> marker;
  Ref<UiObject> viewTransform;
  float fadeDuration = 1;
  float fadeStrength = 0.5f;
  Ref<MarkerView> markerView;

  friend FIELDS_OF(ProgressTrackItem, Component, pointsTextPrefix, pointsText, marker,
                   viewTransform, fadeDuration, fadeStrength)
};

}  // namespace client
