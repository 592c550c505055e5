// A popup that presents one offer of a store.
//
//   ServiceLocator::ScreenManagerService().ShowScreen(
//       ScreenType::SingleItemStorePopup, SingleItemStoreScreen::Properties{"BoosterStore", item});
#pragma once

#include <optional>
#include <string>

#include "client/presentation/screens/managed_screen.h"
#include "protocol/store.h"

namespace client {

class IDynamicGameData;

class SingleItemStoreScreen : public ManagedScreen {
 public:
  struct Properties {
    std::string StoreName;  // for the reports
    StoreItem Item;
    int64_t OfferEndTimeStampMilliseconds = 0;  // since 1970; 0: it has no end
  };

  void Show(bool instant = false, Action onComplete = {}) override;
  virtual const std::optional<Properties>& GetProperties() const = 0;

  static void LogAnalytics(const IDynamicGameData& dynamicGameData,
                           const std::optional<Properties>& properties);

 private:
  friend FIELDS_OF(SingleItemStoreScreen, ManagedScreen)
};

}  // namespace client
