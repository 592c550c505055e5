/*
 * Declares a component with two test operations and the fields that steer them.
 */
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/type.h"
#include "protocol/reward_type.h"

namespace client {

// For developers: shows made-up rewards.
class RewardsTester : public Component {
 public:
  void Test();
  void TestUnlockables();
  static void Describe(Type<RewardsTester>& type);

 private:
  // Its length is the number of rewards that Test asks for.
  std::vector<RewardType> rewards;
  bool testUnlockables = false;

  friend FIELDS_OF(RewardsTester, Component, rewards, testUnlockables)
};

}  // namespace client
