/*
 * Shows one milestone with its threshold and a marker made for its kind. Set has to run before
 * Anticipate or Conclude, since both use the marker view that it creates.
 */
#include "client/meta/trophy_road/progress_track_item.h"

#include "client/core/util/generic_extensions.h"
#include "client/core/util/string_extensions.h"
#include "client/meta/markers/markers_factory.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ProgressTrackItem)

void ProgressTrackItem::Set(const MilestoneModel& milestone, const MarkerViewMap& markerViewMap) {
  Milestone = milestone;
  if (pointsText)
    pointsText->SetText(
        StringExtensions::Format("{0} {1:N0}", pointsTextPrefix, milestone.Threshold));
  const auto newMarker = MarkersFactory::CreateMarker(milestone);
  // Removes the previous marker, so that Set can be called again on an item that stays, such as
  // those at the bar's ends.
  GenericExtensions::DestroyAllChildren(*viewTransform);
  markerView = Instantiate(markerViewMap.GetMarkerViewByType(newMarker->markerType), viewTransform);
  markerView->Init(*newMarker);
}

void ProgressTrackItem::Conclude() {
  // Both fades leave out a part that is missing, while the marker view is always needed.
  FadeMarker();
  FadeText();
  markerView->SetState(MarkerState::Claimed);
  markerView->FinishAnticipationAnimation();
}

void ProgressTrackItem::FadeMarker() {
  if (marker) FadeTo(*marker, fadeStrength, fadeDuration);
}

void ProgressTrackItem::FadeText() {
  if (pointsText) FadeTo(*pointsText, fadeStrength, fadeDuration);
}

}  // namespace client
