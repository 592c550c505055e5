// Badges that appear at a marked place of a screen whenever that screen is there, and live longer
// than it.
#pragma once

#include "base/fields.h"
#include "client/core/services/service.h"

namespace client {

class BaseIndicator;
class IndicatorPlacement;

enum class PlacementType { None, MainMenuRight };
ENUM_NAMES(PlacementType, None, MainMenuRight)

class IIndicatorService : public IService {
 public:
  virtual void RegisterIndicator(BaseIndicator& indicator, PlacementType placementType) = 0;
  virtual void DeregisterIndicator(BaseIndicator& indicator, PlacementType placementType) = 0;
  virtual void DeregisterIndicator(BaseIndicator& indicator) = 0;  // from all places
  virtual void RegisterPlacement(IndicatorPlacement& placement) = 0;
  virtual void DeregisterPlacement(IndicatorPlacement& placement) = 0;
};

}  // namespace client
