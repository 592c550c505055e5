/*
 * Combines the progress of several weighted steps into one share and raises it at each report.
 */
#include "client/flow/start/preloader_progress.h"

namespace client {

void PreloaderGlobalProgress::Initialize(
    std::vector<std::shared_ptr<PreloaderStepProgress>> steps) {
  progressSteps = std::move(steps);
  for (const auto& step : progressSteps) {
    step->ProgressChanged.Add(this, &PreloaderGlobalProgress::onStepProgress);
    totalProgressWeight += step->Weight();
  }
}

void PreloaderGlobalProgress::onStepProgress(float) {
  float done = 0;
  for (const auto& step : progressSteps)
    done += step->Progress() * static_cast<float>(step->Weight());
  // With weights 3 and 1 and only the first step at 0.5, this raises 1.5 / 4 = 0.375.
  ProgressChanged.Raise(done / static_cast<float>(totalProgressWeight));
}

}  // namespace client
