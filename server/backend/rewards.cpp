// The trophy road, and claiming what is due.
#include "protocol/account_calls.h"
#include "server/backend/modules.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

base::Json GetTrophyRoad(const Call& call) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    return ProtocolDeserializer::ToJson(
        RoadRequestData{ModulesOf(call, account, {ModuleType::TrophyRoad})});
  });
}

base::Json ClaimReward(const Call& call) {
  const std::vector<std::string> ids = call.Body<ClaimablesData>().reward_ids;
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    ClaimRewardContainer answer;
    answer.Claimables = ClaimRoad(call, account, ids);
    for (Claimable& invitation : ClaimInvitations(call, account, ids))
      answer.Claimables.push_back(std::move(invitation));
    // By the ids, whether or not they were due: a client whose answer got lost asks a second time,
    // and has to see that nothing waits any more.
    std::vector<ModuleType> changed;
    bool hasRoad = false, hasInvitation = false;
    for (const std::string& id : ids) (id.starts_with("invite") ? hasInvitation : hasRoad) = true;
    if (hasRoad) changed.push_back(ModuleType::TrophyRoad);
    if (hasInvitation) changed.push_back(ModuleType::InviteFriend);
    answer.Modules = ModulesOf(call, account, changed);
    answer.UserData = account.User;
    return ProtocolDeserializer::ToJson(answer);
  });
}

}  // namespace server
