/*
 * Builds the parts of an account that the client shows as modules, each with a state and, in the
 * full list, a configuration. AllModules sends everything, and ModulesOf only the states of the
 * types that a call has changed. ClaimInvitations pays the grants that the InviteFriend state
 * lists, and both get them from InvitationGrant, so what is shown is what is paid.
 */
#include "server/backend/modules.h"

#include <algorithm>

#include "protocol/module_data.h"

namespace server {

using namespace protocol;

namespace {

constexpr const char* FriendGrant = "invited";  // others are "inviter-1" and so on

Claimable InvitationGrant(const Content& content, const std::string& id) {
  // Any id but the friend's counts as the inviter's, whatever its number.
  const Grant& grant = id == FriendGrant ? content.Invitations.Friend : content.Invitations.Inviter;
  return {id, "InviteFriend", grant.Rewards()};
}

base::Json StateOf(const Call& call, Account& account, ModuleType type) {
  const Content& content = call.Content();
  const auto write = [](const auto& state) { return ProtocolDeserializer::ToJson(state); };
  switch (type) {
    case ModuleType::TrophyRoad:
      return write(RoadOf(call, account));
    case ModuleType::RateUs:
      // Shown from the required number of victories on, until the account is marked as asked.
      return write(
          RateUsStateProtocol{!account.HasBeenAskedToRate &&
                              account.User.wins >= content.Switches.AskToRateAfterVictory});
    case ModuleType::WhatIsNew:
      // Any difference counts as news, also a version lower than the one seen.
      return write(WhatsNewStateProtocol{account.SeenNews != content.News.Version});
    case ModuleType::Inbox: {
      InboxStateProtocol state;
      for (const std::string& id : account.Inbox) {
        const Content::MailEntry* mail = content.FindMail(id);
        // An id that the content no longer has is passed over, so old mail can't break the whole
        // inbox. It stays in the account.
        if (!mail) continue;
        InboxMessage message{id, mail->Text, {}};
        // A message without gifts has no claimable, so there is nothing to collect from it.
        if (auto rewards = mail->Grants.Rewards(); !rewards.empty())
          message.Claimable = {id, "Inbox", std::move(rewards)};
        state.Messages.push_back(std::move(message));
      }
      return write(state);
    }
    case ModuleType::InviteFriend: {
      InviteFriendStateProtocol state{account.InviteCode, account.ReferredBy, {}};
      for (const std::string& id : account.InviteGrants)
        state.Claimables.push_back(InvitationGrant(content, id));
      return write(state);
    }
    case ModuleType::SpecialOffer:
      break;
  }
  // Types without a state of their own answer with an empty object.
  return base::Json::Object();
}

base::Json ConfigOf(const Call& call, ModuleType type) {
  const Content& content = call.Content();
  const auto write = [](const auto& config) { return ProtocolDeserializer::ToJson(config); };
  if (type == ModuleType::TrophyRoad) return write(TrophyRoadConfigProtocol{content.Switches.Tips});
  if (type == ModuleType::InviteFriend)
    return write(InviteFriendConfigProtocol{{content.Invitations.Inviter.Rewards()},
                                            {content.Invitations.Friend.Rewards()}});
  // The pictures are stored as names and sent as full addresses, starting with the base address of
  // this request.
  if (type == ModuleType::WhatIsNew) {
    WhatsNewVersionsContainer version{content.News.Version, {}};
    for (const std::string& picture : content.News.Pictures)
      version.Urls.push_back(call.Request.Base + "/news/" + picture);
    return write(WhatsNewConfigProtocol{{std::move(version)}});
  }
  return base::Json::Object();
}

}  // namespace

ModulesProtocol AllModules(const Call& call, Account& account) {
  ModulesProtocol modules;
  // Walks the enum itself, so a new module type is sent without a change here, with empty objects
  // until StateOf and ConfigOf know it.
  for (const auto& entry : DescribeEnum(base::Of<ModuleType>{}))
    if (entry.Value != ModuleType::SpecialOffer)  // there is none
      modules[entry.Value] = {entry.Value, true, ConfigOf(call, entry.Value),
                              StateOf(call, account, entry.Value)};
  return modules;
}

ModulesProtocol ModulesOf(const Call& call, Account& account,
                          const std::vector<ModuleType>& types) {
  ModulesProtocol modules;
  // The configuration is left empty, because only the state follows from the account. A type named
  // twice is written once.
  for (const ModuleType type : types) modules[type] = {type, {}, {}, StateOf(call, account, type)};
  return modules;
}

std::vector<Claimable> ClaimInvitations(const Call& call, Account& account,
                                        const std::vector<std::string>& ids) {
  std::vector<Claimable> claimed;
  // An id is removed in the same step that pays it, so claiming it again gives nothing. Ids that
  // the account doesn't hold are ignored.
  std::erase_if(account.InviteGrants, [&](const std::string& id) {
    if (std::ranges::find(ids, id) == ids.end()) return false;
    // The claimable is made before the payment, and the caller gets back exactly what was given.
    claimed.push_back(InvitationGrant(call.Content(), id));
    Give(account, claimed.back().Rewards);
    return true;
  });
  return claimed;
}

}  // namespace server
