// The functions behind the backend's paths. Which path is whose stands in backend.cpp.
#pragma once

#include "server/backend/call.h"

namespace server {

// profile.cpp
base::Json SignIn(const Call& call);
base::Json CompleteTutorial(const Call& call);
base::Json RestartTutorial(const Call& call);
base::Json UpdateMemberCard(const Call& call);
base::Json DeleteUser(const Call& call);

// boosters.cpp
base::Json PurchaseBooster(const Call& call);
base::Json UpgradeBooster(const Call& call);

// matches.cpp
base::Json ReportGameStart(const Call& call);
base::Json ReportGameEnd(const Call& call);

// rewards.cpp
base::Json GetTrophyRoad(const Call& call);
base::Json ClaimReward(const Call& call);

// store.cpp
base::Json GetStore(const Call& call);
base::Json CollectChest(const Call& call);
base::Json CollectCoins(const Call& call);
base::Json CollectAdRewards(const Call& call);

// leaderboards.cpp
base::Json GetLeaderboard(const Call& call);
base::Json GetGlobalLeaderboard(const Call& call);

// messages.cpp
base::Json ReadMessage(const Call& call);
base::Json QueueMessage(const Call& call);
base::Json RedeemCode(const Call& call);

// debug.cpp: for a server that was started for development
base::Json SetCoins(const Call& call);
base::Json SetDev(const Call& call);
base::Json AddStars(const Call& call);
base::Json AddTrophies(const Call& call);

}  // namespace server
