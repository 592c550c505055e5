#pragma once

#include "client/core/util/stamp_timer.h"
#include "client/meta/modules/base_module_controller.h"
#include "client/meta/modules/special_offer_views.h"
#include "client/meta/store/single_item_store_popup.h"
#include "protocol/module_data.h"

namespace client {

// assets/ClientConfigs/SpecialOfferClientConfig.json
struct SpecialOfferClientConfig {
  Asset<SpecialOfferIndicatorView> indicatorPrefab;
};
FIELDS(SpecialOfferClientConfig, indicatorPrefab)

// An offer for a short time: a badge in the menu while it lasts, and a popup that opens by itself once
// for each offer.
class SpecialOfferController
    : public BaseModuleController<SpecialOfferConfigProtocol, SpecialOfferStateProtocol>,
      public IUpdatable {
 public:
  static constexpr const char* ClientConfigPath = "ClientConfigs/SpecialOfferClientConfig";
  static constexpr const char* SpecialOfferStoreName = "SpecialOfferStore";

  SpecialOfferController();

  void Dispose() override;
  Task<> PreloadAssets() override;
  void OnStateSet() override;
  void Update() override;

  bool HasActiveSpecialOffer() const;
  bool WasOfferPopupDisplayedThisSession() const;

 private:
  void OnScreenTransitionComplete();
  void OnIndicatorClicked() { ShowSpecialOfferPopup(); }
  void ShowSpecialOfferPopup();
  void CreateIndicator();
  void DestroyIndicator();

  int32_t lastDisplayedOfferNumber = -1;
  Asset<SpecialOfferClientConfig> clientConfig;
  Ref<SpecialOfferIndicatorView> indicator;
  int64_t offerEndTimeStampMilliseconds = 0;
  StampTimer expirationTimer{&EpochTime::Instance()};
  Asset<SingleItemStorePopup> popupOverridePrefab;
  std::string popupOverridePath;  // of the offer that it was loaded for
};

}  // namespace client
