/*
 * Writes a booster's trophy cost into its label and hides the whole object when the cost is zero
 * or less.
 */
#include "client/flow/carousel/booster_trophies_cost_display.h"

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BoosterTrophiesCostDisplay)

void BoosterTrophiesCostDisplay::SetTrophiesCost(int cost) {
  text->SetText(StringExtensions::Format(format, cost));
  Object().SetActive(cost > 0);
}

}  // namespace client
