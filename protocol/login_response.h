// The answer to a sign-in: the account, the game's configuration, and every module.
#pragma once

#include "protocol/game_config.h"
#include "protocol/modules.h"
#include "protocol/purchase_stats.h"
#include "protocol/store.h"
#include "protocol/user_data.h"

namespace protocol {

struct LoginResponse {
  std::optional<protocol::UserData> UserData;
  std::optional<Models::GameConfig> GameConfig;
  std::optional<ModulesProtocol> Modules;
  std::optional<PurchaseStats> Stats;
  base::OrderedMap<std::string, base::Json> AnalyticsParams, AnalyticsUserParams;
  std::vector<UserAvatar> Avatars;  // all that the game offers, as titles and badges
  std::vector<UserTitle> Titles;
  std::vector<UserBadge> Badges;
  std::optional<StoreSection> BoosterShop;
};
FIELDS(LoginResponse, UserData, GameConfig, Modules, Stats, AnalyticsParams, AnalyticsUserParams,
       Avatars, Titles, Badges, BoosterShop)

}  // namespace protocol
