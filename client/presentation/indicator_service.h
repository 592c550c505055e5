#pragma once

#include <map>
#include <vector>

#include "client/presentation/i_indicator_service.h"
#include "engine/scene/scene_object.h"

namespace client {

class IndicatorService : public IIndicatorService {
 public:
  static constexpr const char* InactiveIndicatorsParentName = "[InactiveIndicators]";

  void Activate() override;
  void Deactivate() override;
  void Dispose() override;

  void RegisterIndicator(BaseIndicator& indicator, PlacementType placementType) override;
  void DeregisterIndicator(BaseIndicator& indicator, PlacementType placementType) override;
  void DeregisterIndicator(BaseIndicator& indicator) override;
  void RegisterPlacement(IndicatorPlacement& placement) override;
  void DeregisterPlacement(IndicatorPlacement& placement) override;

 private:
  using Indicators = std::vector<Ref<BaseIndicator>>;

  void ShowIndicator(BaseIndicator& indicator, IndicatorPlacement& placement);
  void HideIndicator(BaseIndicator& indicator);

  Ref<SceneObject> inactiveIndicatorsParent;  // where they wait for a place
  // Plain pointers: a marker that is being destroyed still has to be known as the one that was here.
  // It says goodbye before it is freed.
  std::map<PlacementType, IndicatorPlacement*> placements;
  std::map<PlacementType, Indicators> indicatorsByPlacement;  // the oldest first
};

}  // namespace client
