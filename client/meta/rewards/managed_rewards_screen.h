// What the player has been granted, one present after the other. It doesn't hide itself: OnComplete
// does.
#pragma once

#include <functional>
#include <optional>

#include "client/meta/model/reward_utils.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

class ManagedRewardsScreen : public ManagedScreen {
 public:
  struct Properties {
    RewardList Rewards;
    std::function<void()> OnComplete;
  };

  // Without rewards it goes at once.
  void Show(bool instant = false, Action onComplete = {}) override;
  void SetUserObject(const std::any& userObject) override;

 private:
  std::optional<Properties> props;

  friend FIELDS_OF(ManagedRewardsScreen, ManagedScreen)
};

}  // namespace client
