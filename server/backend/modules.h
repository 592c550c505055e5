// The modules of answers. A sign-in brings them all, whole; other answers only the states of those that
// the call has changed, now or when it first came: each mention opens popups again.
#pragma once

#include "protocol/modules.h"
#include "server/backend/progress.h"

namespace server {

protocol::ModulesProtocol AllModules(const Call& call, Account& account);
protocol::ModulesProtocol ModulesOf(const Call& call, Account& account,
                                    const std::vector<protocol::ModuleType>& types);

// The player's invitation grants that wait, and claiming them.
std::vector<protocol::Claimable> ClaimInvitations(const Call& call, Account& account,
                                                  const std::vector<std::string>& ids);

}  // namespace server
