// What is sent to the backend about an account, and the answers that aren't a whole record of their
// own. Matches have theirs in game_over.h.
#pragma once

#include <optional>

#include "protocol/modules.h"
#include "protocol/reward.h"
#include "protocol/user_data.h"

namespace protocol {

// --- member-card/update: texts by these names. What isn't there stays as it is.
struct ProfileKey {
  static constexpr const char* DisplayName = "DisplayName";
  static constexpr const char* Avatar = "Avatar";  // its id
  static constexpr const char* Title = "Title";    // its id; none takes it off
};

// --- user/claim-reward
struct ClaimablesData {
  std::vector<std::string> reward_ids;
};
FIELDS(ClaimablesData, reward_ids)

struct ClaimRewardContainer {
  std::vector<Claimable> Claimables;  // what was granted
  std::optional<protocol::UserData> UserData;
  std::optional<ModulesProtocol> Modules;
};
FIELDS(ClaimRewardContainer, Claimables, UserData, Modules)

// --- inbox/read, inbox/queue
struct ReadMessageParams {
  std::string MessageId;
};
FIELDS(ReadMessageParams, MessageId)

struct QueueMessageParams {
  std::string MessageId;
};
FIELDS(QueueMessageParams, MessageId)

struct ReadMessageResponse {
  std::optional<protocol::UserData> UserData;
  std::optional<ModulesProtocol> Modules;
};
FIELDS(ReadMessageResponse, UserData, Modules)

// --- redeem-code
enum class RedeemCodeType : int32_t { Invite };
ENUM_NAMES(RedeemCodeType, Invite)

struct RedeemCodeRequestData {
  std::string Code;
  std::string Type;  // the name of a RedeemCodeType
};
FIELDS(RedeemCodeRequestData, Code, Type)

struct RedeemCodeResponseData {
  std::optional<protocol::UserData> UserData;
  std::optional<ModulesProtocol> Modules;
};
FIELDS(RedeemCodeResponseData, UserData, Modules)

// --- user/get-trophy-road, debug/add-stars, debug/add-trophies
struct RoadRequestData {
  std::optional<ModulesProtocol> Modules;
};
FIELDS(RoadRequestData, Modules)

struct IntegerAmountParam {
  int32_t Amount = 0;
};
FIELDS(IntegerAmountParam, Amount)

// --- user/collect-coins
struct CollectCoinsResponse {
  std::optional<int32_t> CoinsBalance;  // none where the answer doesn't say
  int32_t CoinsCollected = 0;
  int64_t NextCollectCoinsTime = 0;  // milliseconds since 1970, UTC
};
FIELDS(CollectCoinsResponse, CoinsBalance, CoinsCollected, NextCollectCoinsTime)

// --- user/collect-ad-rewards
struct CollectAdRewardsResponse {
  std::optional<int32_t> CoinsBalance;  // none where the answer doesn't say
  int32_t CoinsCollected = 0;
  int32_t CollectAmount = 0;  // how often today
  int32_t MaxCollects = 0;
  std::string Origin;
  std::string Error;
};
FIELDS(CollectAdRewardsResponse, CoinsBalance, CoinsCollected, CollectAmount, MaxCollects, Origin,
       Error)

// --- user/collect-chest
struct CollectChestRewardsResponse {
  std::optional<protocol::Claimable> Claimable;  // the chest's content
  std::optional<protocol::UserData> UserData;
  int64_t NextCharge = 0;
  int64_t ChargeInterval = 0;
  int32_t Charges = 0;
  int32_t MaxCharges = 0;
};
FIELDS(CollectChestRewardsResponse, Claimable, UserData, NextCharge, ChargeInterval, Charges,
       MaxCharges)

// --- user/delete-user
enum class RequestStatus : int32_t { Error, Success };
ENUM_NAMES(RequestStatus, Error, Success)

struct DeleteUserResponse {
  RequestStatus Status = RequestStatus::Error;
};
FIELDS(DeleteUserResponse, Status)

// --- any call that failed
struct MessageResponse {
  std::string Error;
};
FIELDS(MessageResponse, Error)

}  // namespace protocol
