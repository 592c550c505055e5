#pragma once

#include "client/core/services/not_built.h"
#include "client/presentation/i_indicator_service.h"

namespace client {

class IndicatorService : public IIndicatorService {
 public:
  void Activate() override {}
  void RegisterIndicator(BaseIndicator&, PlacementType) override {
    NotBuiltYet("IndicatorService.RegisterIndicator");
  }
  void DeregisterIndicator(BaseIndicator&, PlacementType) override {
    NotBuiltYet("IndicatorService.DeregisterIndicator");
  }
  void DeregisterIndicator(BaseIndicator&) override {
    NotBuiltYet("IndicatorService.DeregisterIndicator");
  }
  void RegisterPlacement(IndicatorPlacement&) override {
    NotBuiltYet("IndicatorService.RegisterPlacement");
  }
  void DeregisterPlacement(IndicatorPlacement&) override {
    NotBuiltYet("IndicatorService.DeregisterPlacement");
  }
};

}  // namespace client
