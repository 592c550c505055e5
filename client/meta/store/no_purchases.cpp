#include "client/meta/store/no_purchases.h"

#include "client/core/services/service_locator.h"
#include "client/flow/popups/confirmation_popup.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

void ShowNoPurchases() {
  const auto hide = [] { ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Dialog); };
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Dialog,
      ConfirmationPopup::DialogProperties{.Message = "Purchases aren't available here.",
                                          .Title = "Store",
                                          .OnPositive = hide});
}

}  // namespace client
