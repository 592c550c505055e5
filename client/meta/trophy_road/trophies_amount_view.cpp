/*
 * Shows a formatted number of trophies, or switches the whole display off without an amount, which
 * leaves the earlier text in place.
 */
#include "client/meta/trophy_road/trophies_amount_view.h"

#include "client/core/util/formatting_utils.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TrophiesAmountView)

void TrophiesAmountView::Set(std::optional<int> amount) {
  rootDisplay->SetActive(amount.has_value());
  if (amount) trophiesAmountText->SetText(FormattingUtils::FormatTrophies(*amount, true));
}

}  // namespace client
