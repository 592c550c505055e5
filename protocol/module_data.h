// Configurations and states of the smaller modules. The trophy road has a file of its own.
#pragma once

#include <optional>

#include "protocol/reward.h"
#include "protocol/store.h"

namespace protocol {

// --- Inbox: messages that stay until they are read
struct InboxConfigProtocol {};
FIELDS(InboxConfigProtocol)

struct InboxMessage {
  std::string Id;
  std::string Text;  // may hold links, whose ids are addresses
  std::optional<protocol::Claimable> Claimable;
};
FIELDS(InboxMessage, Id, Text, Claimable)

struct InboxStateProtocol {
  std::vector<InboxMessage> Messages;
};
FIELDS(InboxStateProtocol, Messages)

// --- InviteFriend
struct ReferralReward {
  std::vector<std::shared_ptr<Reward>> Rewards;
};
FIELDS(ReferralReward, Rewards)

struct InviteFriendConfigProtocol {
  ReferralReward ReferrerReward;  // for who invites
  ReferralReward ReferredReward;  // for the friend
};
FIELDS(InviteFriendConfigProtocol, ReferrerReward, ReferredReward)

struct InviteFriendStateProtocol {
  std::string ReferrerCode;  // the player's own
  std::string ReferredBy;
  std::vector<Claimable> Claimables;
};
FIELDS(InviteFriendStateProtocol, ReferrerCode, ReferredBy, Claimables)

// --- RateUs
struct RateUsConfigProtocol {};
FIELDS(RateUsConfigProtocol)

struct RateUsStateProtocol {
  bool Show = false;
};
FIELDS(RateUsStateProtocol, Show)

// --- SpecialOffer: one item of a store, for a short time
struct SpecialOfferConfigProtocol {};
FIELDS(SpecialOfferConfigProtocol)

enum class SpecialOfferStatus : int32_t { None, Available, Purchased };
ENUM_NAMES(SpecialOfferStatus, None, Available, Purchased)

struct SpecialOfferStateProtocol {
  int64_t MillisecondsLeft = 0;  // from when the state arrives
  StoreItem Item;
  int32_t OfferCount = 0;  // another number is another offer
  SpecialOfferStatus Status = SpecialOfferStatus::None;
};
FIELDS(SpecialOfferStateProtocol, MillisecondsLeft, Item, OfferCount, Status)

// --- WhatIsNew
struct WhatsNewVersionsContainer {
  std::string VersionNumber;
  std::vector<std::string> Urls;  // one picture a page
};
FIELDS(WhatsNewVersionsContainer, VersionNumber, Urls)

struct WhatsNewConfigProtocol {
  std::vector<WhatsNewVersionsContainer> Versions;  // the first one counts
};
FIELDS(WhatsNewConfigProtocol, Versions)

struct WhatsNewStateProtocol {
  bool show = false;
};
FIELDS(WhatsNewStateProtocol, show)

}  // namespace protocol
