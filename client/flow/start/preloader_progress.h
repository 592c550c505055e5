// How far the start has come: several steps, of which some count more than others.
//
//   auto login = std::make_shared<PreloaderStepProgress>(3);
//   const auto all = Make<PreloaderGlobalProgress>();
//   all->Initialize({login, assets});
//   all->ProgressChanged.Add(view, &AppPreloaderView::SetProgress);
//   login->Report(0.5f);
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/event.h"

namespace client {

class PreloaderStepProgress {
 public:
  explicit PreloaderStepProgress(int32_t counts) : weight(counts) {}

  engine::Event<float> ProgressChanged;
  int32_t Weight() const { return weight; }
  float Progress() const { return progress; }
  void Report(float value) {
    progress = value;
    ProgressChanged.Raise(value);
  }

 private:
  const int32_t weight;
  float progress = 0;
};

class PreloaderGlobalProgress : public engine::Tracked {
 public:
  engine::Event<float> ProgressChanged;
  void Initialize(std::vector<std::shared_ptr<PreloaderStepProgress>> steps);

 private:
  void onStepProgress(float);

  int32_t totalProgressWeight = 0;
  std::vector<std::shared_ptr<PreloaderStepProgress>> progressSteps;
};

}  // namespace client
