// The base of bars that follow a road by themselves.
#pragma once

#include <memory>
#include <vector>

#include "client/meta/markers/marker.h"
#include "client/meta/markers/preview_progress_indicator.h"
#include "engine/draw/image.h"

namespace client {

// A derived class chooses the markers, and this one measures, fills and slides.
class RoadProgressBar : public Component {
 public:
  // Called on either event, and once by the bar itself after it has been measured.
  virtual void OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData) = 0;
  // At least two markers.
  void HandleProgressBar(int progressValue,
                         const std::vector<std::shared_ptr<Marker>>& markersData);

  // An override must call these three, since they hold the subscriptions and the measuring.
  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 protected:
  Ref<Label> progressBarTitle;
  Ref<PreviewProgressIndicator> previewProgressIndicator;
  Ref<UiObject> previewMarkerContainer;
  Ref<UiObject> progressBarView;
  Ref<Image> progressBarFillView;
  int numberOfMilestonesToShow = 5;
  // This and the width are read a frame after the start and are 0 until then. They are not among
  // the fields of the template.
  float initialLeftPosition = 0;
  float ProgressBarWidth = 0;

 private:
  friend FIELDS_OF(RoadProgressBar, Component, progressBarTitle, previewProgressIndicator,
                   previewMarkerContainer, progressBarView, progressBarFillView,
                   numberOfMilestonesToShow)
};

}  // namespace client
