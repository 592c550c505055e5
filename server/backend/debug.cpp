// What developers change at will. The router refuses all of it on a server that others use.
#include <algorithm>
#include <charconv>

#include "protocol/account_calls.h"
#include "server/backend/modules.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

// Makes the change and then builds the trophy road within the same Accounts.Change, so the answer
// already shows the changed account.
base::Json ChangeRoad(const Call& call, const std::function<void(Account&)>& change) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    change(account);
    return ProtocolDeserializer::ToJson(
        RoadRequestData{ModulesOf(call, account, {ModuleType::TrophyRoad})});
  });
}

}  // namespace

base::Json SetCoins(const Call& call) {
  const std::string text = call.Query("coins");
  int32_t coins = 0;
  const auto read = std::from_chars(text.data(), text.data() + text.size(), coins);
  // A number followed by anything else is refused: "12x" is read as 12, but the reading stops
  // before the end. Empty text and numbers beyond 32 bits set an error code.
  if (read.ec != std::errc() || read.ptr != text.data() + text.size() || coins < 0)
    throw Refusal("\"coins\" has to be a number", 400);
  return call.ChangeUser([&](Account& account) { account.User.coins = coins; });
}

base::Json SetDev(const Call& call) {
  // Any text but exactly "true" turns it off.
  const bool isDev = call.Query("isDev") == "true";
  return call.ChangeUser([&](Account& account) { account.User.isDev = isDev; });
}

base::Json AddStars(const Call& call) {
  const int32_t amount = call.Body<IntegerAmountParam>().Amount;
  return ChangeRoad(call, [&](Account& account) {
    for (BoosterInventoryState& booster : account.User.inventory.boosters) {
      if (booster.IsLocked) continue;
      // Levels count from 1 and the list from 0. A level outside the list throws.
      const auto& level =
          call.Content().StarLevels.Levels.at(static_cast<size_t>(booster.Level - 1));
      // The sum is made in 64 bits so that a huge amount can't overflow. With a target of 20 and
      // 15 stars, 10 more end at 20, and -30 ends at 0.
      booster.Experience = static_cast<int32_t>(
          std::clamp<int64_t>(int64_t{booster.Experience} + amount, 0, level.ExpTarget));
    }
  });
}

base::Json AddTrophies(const Call& call) {
  // The limit keeps a single call from adding so much that the sum of trophies gets near the end
  // of 32 bits.
  const int32_t amount = std::clamp(call.Body<IntegerAmountParam>().Amount, -100'000, 100'000);
  return ChangeRoad(call,
                    [&](Account& account) { ChangeTrophies(call.Content(), account, amount); });
}

}  // namespace server
