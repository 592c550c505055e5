/*
 * Joins the UI test with the services of the meta game and makes rewards for its tests.
 */
#pragma once

#include "client/meta/meta_services_test.h"
#include "engine/ui/ui_test.h"

namespace client {

class MetaTest : public UiTest, protected MetaServices {
 protected:
  static std::shared_ptr<Reward> Coins(int32_t quantity) {
    return std::make_shared<CoinsReward>(quantity);
  }
  // The reward keeps its booster as a number, hence the cast.
  static std::shared_ptr<Reward> Tokens(BoosterType booster, int32_t quantity) {
    return std::make_shared<BoosterInventoryReward>(static_cast<int32_t>(booster), quantity);
  }
};

}  // namespace client
