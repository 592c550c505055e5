/*
 * Announces a marker to the indicator service when it starts and takes it back when it is
 * destroyed, so the service's plain pointer doesn't outlive it.
 */
#include "client/presentation/indicators/indicator_placement.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/indicators/base_indicator.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BaseIndicator)
REGISTER_TYPE(IndicatorPlacement)

void IndicatorPlacement::OnStarted() {
  ServiceLocator::IndicatorService().RegisterPlacement(*this);
}

void IndicatorPlacement::OnDestroyed() {
  ServiceLocator::IndicatorService().DeregisterPlacement(*this);
}

}  // namespace client
