/*
 * Keeps a bar up to date with the modules and places its fill. It subscribes when created,
 * measures itself a frame after its start and then asks for a first update, as no event need come
 * by then. Derived classes answer in OnModulesUpdated and pass their markers to HandleProgressBar.
 */
#include "client/meta/markers/road_progress_bar.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

void RoadProgressBar::OnCreated() {
  EventBus::ModulesUpdated.Add(this, &RoadProgressBar::OnModulesUpdated);
  EventBus::CheatsAndTests::ModulesUpdated.Add(this, &RoadProgressBar::OnModulesUpdated);
}

void RoadProgressBar::OnDestroyed() {
  EventBus::ModulesUpdated.Remove(this, &RoadProgressBar::OnModulesUpdated);
  EventBus::CheatsAndTests::ModulesUpdated.Remove(this, &RoadProgressBar::OnModulesUpdated);
}

void RoadProgressBar::OnStarted() {
  GenericExtensions::NextFrame(*this, [this] {
    initialLeftPosition = progressBarView->AnchoredPosition().X;
    ProgressBarWidth = progressBarView->Size().X;
    OnModulesUpdated(ServiceLocator::DynamicGameData().ModulesData());
  });
}

void RoadProgressBar::HandleProgressBar(int progressValue,
                                        const std::vector<std::shared_ptr<Marker>>& markersData) {
  previewProgressIndicator->Init(progressValue);
  const int from = markersData.front()->value, to = markersData.back()->value;
  // With both ends at one value the bar counts as full, which avoids a division by zero.
  const float fill =
      to > from ? static_cast<float>(progressValue - from) / static_cast<float>(to - from) : 1;
  progressBarFillView->SetFillAmount(fill);
  // Slides the bar against its fill, so that the end of the fill stays in place. With a width of
  // 400 and a fill of 0.25 it moves 100 to the right; at 0.5 it stands where it began.
  progressBarView->SetAnchoredPosition({ProgressBarWidth * (0.5f - fill) + initialLeftPosition,
                                        progressBarView->AnchoredPosition().Y});
}

}  // namespace client
