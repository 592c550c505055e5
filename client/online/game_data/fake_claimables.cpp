/*
 * Makes up rewards and claimables without any backend. A claimable gets a fresh id and a list of
 * rewards, each made by GetRandomReward, which seeds the shared Random, settles the type, builds
 * the matching class and fills in what that class needs. RewardType::Trophies serves as the
 * request for a random type.
 */
#include "client/online/game_data/fake_claimables.h"

#include <algorithm>

#include "client/core/services/service_locator.h"
#include "client/core/util/guid.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/math/random.h"

namespace client {
namespace {

// Needs a count of at least 1: a count of 4 asks for 0 to 3, but 0 would ask for a range that ends
// at -1.
int DrawBelow(size_t count) { return Random::Int(0, static_cast<int>(count) - 1); }

const auto& GameElements() {
  return ServiceLocator::BubbleSetService().BubbleSet().UnlockGameElementsDataMap;
}

}  // namespace

// Collects the types that may be drawn and picks one, so the exclusions don't need repeated draws.
// At least one type has to remain.
RewardType FakeClaimables::GetRandomRewardType() {
  std::vector<RewardType> types;
  for (const auto& entry : DescribeEnum(base::Of<RewardType>{}))
    if (entry.Value != RewardType::Badge &&  // no class stands for it
        std::ranges::count(ExcludedRewardTypes, entry.Value) == 0)
      types.push_back(entry.Value);
  return types[static_cast<size_t>(DrawBelow(types.size()))];
}

// Gives an empty reward of the fitting class; quantity and details are set by the caller. A type
// without a case throws, so a new type that can be drawn needs a case here or an exclusion.
std::shared_ptr<Reward> FakeClaimables::RewardByType(RewardType type) {
  switch (type) {
    case RewardType::Trophies:
    case RewardType::Stars:
      return std::make_shared<StarsReward>();
    case RewardType::Coins:
      return std::make_shared<CoinsReward>();
    case RewardType::Booster:
      return std::make_shared<BoosterInventoryReward>();
    case RewardType::UnlockBooster:
      return std::make_shared<BoosterUnlockReward>();
    case RewardType::UnlockModule:
    case RewardType::OnFire:
      return std::make_shared<UnlockModuleReward>();
    case RewardType::League:
      return std::make_shared<LeagueReward>();
    case RewardType::UnlockGameElement:
      return std::make_shared<UnlockGameElement>();
    case RewardType::Title:
      return std::make_shared<TitleReward>();
    default:
      throw base::Error::OutOfRange("type", base::NameOf(type),
                                    "There is no made-up reward of type " + base::NameOf(type));
  }
}

std::shared_ptr<Reward> FakeClaimables::GetRandomReward(int seed, int q, RewardType type) {
  // Has to come before the first draw, since the type, the booster and the element are all drawn
  // from this seed.
  Random::Seed(static_cast<uint64_t>(seed));
  if (type == RewardType::Trophies) type = GetRandomRewardType();
  std::shared_ptr<Reward> reward = RewardByType(type);
  reward->Quantity = q;
  // Asks the object and not the type, so it covers whatever class derives from BoosterReward.
  if (auto* booster = dynamic_cast<BoosterReward*>(reward.get()))
    booster->SetBoosterType(static_cast<int32_t>(GetRandomBoosterType()));
  // With no elements to choose from, the reward keeps the name it was built with.
  if (auto* element = dynamic_cast<UnlockGameElement*>(reward.get()); element)
    if (const auto& elements = GameElements(); !elements.empty())
      element->elementName = (elements.begin() + DrawBelow(elements.size()))->first;
  return reward;
}

BoosterType FakeClaimables::GetRandomBoosterType() {
  return static_cast<BoosterType>(DrawBelow(static_cast<size_t>(BoosterType::Engineer)));
}

FakeClaimables::RewardList FakeClaimables::GetRandomRewards(
    int quantity, const std::vector<RewardType>& mustHave) {
  RewardList rewards;
  // The wanted types come first and the rest is drawn. For a quantity of 3 and mustHave with only
  // Coins, the first reward is Coins and two are random. A negative quantity counts as 0, which
  // has to be settled before the conversion to an unsigned type; wanted types beyond the quantity
  // are left out.
  for (size_t i = 0; i < static_cast<size_t>(std::max(0, quantity)); ++i)
    rewards.push_back(
        GetRandomReward(0, 100, i < mustHave.size() ? mustHave[i] : RewardType::Trophies));
  return rewards;
}

Claimable FakeClaimables::GetRandomClaimable(int rewardCount) {
  return {NewGuid(), "", GetRandomRewards(rewardCount, {})};
}

// Here the caller chooses the seed and the quantity q of each reward, where the overload above
// uses 0 and 100.
Claimable FakeClaimables::GetRandomClaimable(int quantity, int seed, int q) {
  Claimable claimable{NewGuid(), "", {}};
  for (int i = 0; i < quantity; ++i)
    claimable.Rewards.push_back(GetRandomReward(seed, q, RewardType::Trophies));
  return claimable;
}

// Not random: index is a position in the order of the element map, from 0 to its size less one.
std::shared_ptr<Reward> FakeClaimables::CreateUnlockGameElementReward(int index) {
  return std::make_shared<UnlockGameElement>((GameElements().begin() + index)->first, 1);
}

}  // namespace client
