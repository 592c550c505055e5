/*
 * Answers an attempt to buy with a notice and does nothing else.
 */
#include "client/meta/store/no_purchases.h"

#include "client/presentation/popups/confirmation_popup.h"

namespace client {

void ShowNoPurchases() {
  ConfirmationPopup::ShowNotice("Store", "Purchases aren't available here.");
}

}  // namespace client
