/*
 * Shows highlights and a badge on gallery pages through the client's highlight and indicator
 * services. The operations named in the Describe methods drive the pages while they are open. In
 * OnDestroyed both pages take back what they gave the services: one clears the highlight, the
 * other deregisters its badge and destroys it.
 */
#include "apps/game/overlay_pages.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_indicator_service.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;
using client::HighlightType;
using client::PlacementType;
using client::ServiceLocator;

REGISTER_TYPE(HighlightPage)
REGISTER_TYPE(PageBadge)
REGISTER_TYPE(IndicatorsPage)

// ---- highlight

void HighlightPage::Describe(Type<HighlightPage>& type) {
  type.Operation("Highlight", &HighlightPage::Highlight);
  type.Operation("Darken", &HighlightPage::Darken);
  type.Operation("Clear", &HighlightPage::Clear);
}

// The page itself stands before the UI camera.
void HighlightPage::OnStarted() { board->SetWorldPosition({}); }

void HighlightPage::Highlight(HighlightType parts) {
  const auto definition = std::make_shared<client::HighlightDefinition>();
  definition->HighlightType = parts;
  definition->HighlightAreaPosition = {0, 4.2f};
  definition->HighlightAreaShape = areaShape;
  definition->HighlightAreaSizeDelta = {740, 340};
  definition->HighlightObjectsGroups = {chain};
  definition->HighlightUIGroup = {score};
  definition->Recursive = true;
  ServiceLocator::HighlightService().Highlight(definition);
}

void HighlightPage::Darken() { ServiceLocator::HighlightService().DarkenScreen(); }
void HighlightPage::Clear() { ServiceLocator::HighlightService().ClearHighlight(); }
void HighlightPage::OnDestroyed() { ServiceLocator::HighlightService().ClearHighlight(false); }

// ---- indicators

void IndicatorsPage::Describe(Type<IndicatorsPage>& type) {
  type.Operation("OpenOrClose", &IndicatorsPage::OpenOrClose);
}

void IndicatorsPage::OnStarted() {
  // The badge is registered before the first menu opens. Since `opened` is not among the fields,
  // it is still empty here, and the call below opens a menu.
  ServiceLocator::IndicatorService().RegisterIndicator(*badge, PlacementType::MainMenuRight);
  OpenOrClose();
}

void IndicatorsPage::OpenOrClose() {
  if (opened)
    opened->Destroy();
  else
    opened = Instantiate(menu, place);
}

void IndicatorsPage::OnDestroyed() {
  // Without a badge the lines below would reach through an empty reference. Deregistering needs
  // the badge itself, so it comes before the destruction.
  if (!badge) return;
  ServiceLocator::IndicatorService().DeregisterIndicator(*badge);
  badge->Object().Destroy();
}

}  // namespace game
