/*
 * Loads the bubble configuration, then lays out one bubble for each colour of each type that is no
 * booster, in a grid filled row by row. The ready event comes last, when all of them stand.
 */
#include "apps/game/catalogue_page.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace game {

using namespace client;

REGISTER_TYPE(CataloguePage)

void CataloguePage::OnStarted() {
  world->SetWorldPosition({});
  show();
}

Task<> CataloguePage::show() {
  BubbleSet& catalogue = ServiceLocator::BubbleSetService().BubbleSet();
  // BubbleDef is asked only after this wait; OnStarted has returned by then if the loading takes
  // time.
  co_await catalogue.LoadBubblesConfig();
  int place = 0;
  for (const auto& type : DescribeEnum(base::Of<BubbleType>{})) {
    const BubbleConfig* config = catalogue.BubbleDef(type.Value);
    if (!config || config->IsBooster) continue;  // the characters have a page of their own
    // The place runs on across types, so skipped ones leave no gap. With 8 columns, place 9 is
    // column 1 of row 1: x = -3.25, y = 2.9.
    for (size_t color = 0; color < config->Prefabs.size(); ++color, ++place) {
      BubblePrefab& one = Instantiate(bubble, world);
      one.Object().SetPosition({static_cast<float>(place % columns) * 1.3f - 4.55f,
                                4.5f - static_cast<float>(place / columns) * 1.6f});
      one.Set(type.Value, static_cast<uint8_t>(color));
    }
  }
  EventBus::OnGameSceneReady.Raise();
}

}  // namespace game
