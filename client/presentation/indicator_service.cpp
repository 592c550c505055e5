/*
 * Brings indicators and placements of the same type together, whichever of the two is registered
 * first. A placement that arrives takes over the indicators waiting for its type, and when it
 * leaves they go back, inactive, under a parent that outlives the scenes. Activate has to come
 * first, since hiding an indicator needs that parent. The lists hold Refs, which turn null once an
 * indicator is destroyed, so the loops test them before use.
 */
#include "client/presentation/indicator_service.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "client/presentation/indicators/base_indicator.h"
#include "client/presentation/indicators/indicator_placement.h"

namespace client {
namespace {

// Runs before the lists are touched, so a refused None leaves no entry behind.
void CheckType(PlacementType type, const std::string& operation) {
  if (type == PlacementType::None)
    throw base::Error(
        base::ErrorKind::Argument,
        "PlacementType." + base::NameOf(type) + " is not a valid placement type for " + operation);
}

}  // namespace

void IndicatorService::Activate() {
  inactiveIndicatorsParent = SceneObject::New(InactiveIndicatorsParentName);
  inactiveIndicatorsParent->OutliveScenes();
}

void IndicatorService::Deactivate() {
  // The lists are emptied first and the indicators gathered without duplicates: one registered for
  // two types gets a single OnHide.
  Indicators all;
  for (auto& [type, indicators] : indicatorsByPlacement)
    for (const auto& indicator : std::exchange(indicators, {}))
      if (indicator && std::find(all.begin(), all.end(), indicator) == all.end())
        all.push_back(indicator);
  for (const auto& indicator : all)
    if (indicator) HideIndicator(*indicator);
}

// Those that are shown stay with their screens.
void IndicatorService::Dispose() {
  placements.clear();
  indicatorsByPlacement.clear();
  if (inactiveIndicatorsParent) inactiveIndicatorsParent->Destroy();
}

void IndicatorService::RegisterIndicator(BaseIndicator& indicator, PlacementType placementType) {
  CheckType(placementType, "RegisterIndicator");
  Indicators& indicators = indicatorsByPlacement[placementType];
  // A repeated registration ends here, without another OnShow or OnHide.
  if (std::find(indicators.begin(), indicators.end(), &indicator) != indicators.end()) return;
  indicators.push_back(indicator);
  const auto placement = placements.find(placementType);
  if (placement != placements.end() && placement->second->IsLive())
    ShowIndicator(indicator, *placement->second);
  else
    HideIndicator(indicator);
}

void IndicatorService::DeregisterIndicator(BaseIndicator& indicator, PlacementType placementType) {
  CheckType(placementType, "DeregisterIndicator");
  if (std::erase(indicatorsByPlacement[placementType], &indicator)) HideIndicator(indicator);
}

// Unlike the one for a single type, it parks the indicator and calls OnHide even when no list held
// it.
void IndicatorService::DeregisterIndicator(BaseIndicator& indicator) {
  for (auto& [type, indicators] : indicatorsByPlacement) std::erase(indicators, &indicator);
  HideIndicator(indicator);
}

void IndicatorService::RegisterPlacement(IndicatorPlacement& placement) {
  placements[placement.Type()] = &placement;
  // Goes over a copy, as an OnShow that registers or deregisters would change the list under the
  // loop.
  for (const auto& indicator : Indicators(indicatorsByPlacement[placement.Type()]))
    if (indicator) ShowIndicator(*indicator, placement);
}

void IndicatorService::DeregisterPlacement(IndicatorPlacement& placement) {
  const auto registered = placements.find(placement.Type());
  if (registered == placements.end()) return;
  // A newer placement of the type has taken over, and its indicators must stay where they are.
  if (registered->second != &placement)
    return base::Log::Write(
        base::LogKind::Warning,
        "Tried de-registering placement " + placement.Object().Name + " but it is not registered.");
  // Forgotten before the hiding, so an indicator registered from an OnHide isn't shown on the
  // leaving marker.
  placements.erase(registered);
  for (const auto& indicator : Indicators(indicatorsByPlacement[placement.Type()]))
    if (indicator) HideIndicator(*indicator);
}

void IndicatorService::ShowIndicator(BaseIndicator& indicator, IndicatorPlacement& placement) {
  indicator.Object().SetParent(&placement.Object());
  indicator.Object().SetActive(true);
  indicator.OnShow();
}

void IndicatorService::HideIndicator(BaseIndicator& indicator) {
  indicator.Object().SetParent(inactiveIndicatorsParent);
  indicator.Object().SetActive(false);
  indicator.OnHide();
}

}  // namespace client
