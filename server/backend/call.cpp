/*
 * Reads values out of a request's query and puts rewards into an account. All booster rewards go
 * through InventoryOf, which makes a missing entry, so giving works for boosters that the account
 * hasn't seen yet.
 */
#include "server/backend/call.h"

#include <algorithm>

namespace server {

std::string Call::Query(std::string_view name) const {
  std::string_view rest = Request.Path;
  // Without a '?' this leaves nothing, and the loop is skipped.
  rest.remove_prefix(std::min(rest.find('?'), rest.size()));
  while (!rest.empty()) {
    // Drops the '?' or '&' in front. For "?x=1&type=B" the passes see "x=1", then "type=B". The
    // first pair that fits wins, one without '=' is ignored, and values are returned without
    // decoding.
    rest.remove_prefix(1);
    const std::string_view pair = rest.substr(0, rest.find('&'));
    rest.remove_prefix(pair.size());
    const size_t equals = pair.find('=');
    if (pair.substr(0, equals) == name && equals != pair.npos)
      return std::string(pair.substr(equals + 1));
  }
  return {};
}

BoosterType Call::Booster() const {
  const std::string name = Query("type");
  if (const auto type = base::Parse<BoosterType>(name)) return *type;
  throw Refusal("There is no booster \"" + name + "\"", 400);
}

protocol::BoosterInventoryState& InventoryOf(Account& account, BoosterType booster) {
  auto& boosters = account.User.inventory.boosters;
  const std::string name = base::NameOf(booster);
  const auto found = std::ranges::find(boosters, name, &protocol::BoosterInventoryState::Type);
  if (found != boosters.end()) return *found;
  // The reference is into a vector, so adding another entry can make it invalid.
  return boosters.emplace_back(
      protocol::BoosterInventoryState{.Type = name, .IsLocked = true, .Level = 1});
}

void Give(Account& account, const protocol::Reward& reward) {
  using protocol::RewardType;
  const auto booster = [&]() -> protocol::BoosterInventoryState& {
    // Throws std::bad_cast if the reward's Type and its class don't agree.
    const auto& of = dynamic_cast<const protocol::BoosterReward&>(reward);
    return InventoryOf(account, static_cast<BoosterType>(of.BoosterType));
  };
  switch (reward.Type) {
    case RewardType::Coins:
      account.User.coins += reward.Quantity;
      break;
    case RewardType::Booster:
      booster().Quantity += reward.Quantity;
      break;
    case RewardType::UnlockBooster:
      booster().IsLocked = false;
      break;
    case RewardType::Title: {
      const std::string& title = dynamic_cast<const protocol::TitleReward&>(reward).TitleID;
      auto& titles = account.User.inventory.titles;
      // A title is held once; getting it again changes nothing.
      if (std::ranges::find(titles, title) == titles.end()) titles.push_back(title);
      break;
    }
    default:
      break;  // a league or a mode is read off the milestones collected
  }
}

void Give(Account& account, const std::vector<std::shared_ptr<protocol::Reward>>& rewards) {
  for (const auto& reward : rewards) Give(account, *reward);
}

}  // namespace server
