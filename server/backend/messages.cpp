// The inbox, and codes that players give each other.
#include <algorithm>

#include "protocol/account_calls.h"
#include "server/backend/modules.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

bool Has(const std::vector<std::string>& list, const std::string& id) {
  return std::ranges::find(list, id) != list.end();
}

}  // namespace

base::Json ReadMessage(const Call& call) {
  const std::string id = call.Body<ReadMessageParams>().MessageId;
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    const Content::MailEntry* mail = call.Content().FindMail(id);
    // HadMail keeps the ids of messages the account has received, Inbox only those still unread. A
    // message already read therefore passes this check.
    if (!mail || !Has(account.HadMail, id)) throw Refusal("There is no such message");
    // Read before: the answer may have got lost.
    if (std::erase(account.Inbox, id) > 0) Give(account, mail->Grants.Rewards());
    ReadMessageResponse answer;
    answer.Modules = ModulesOf(call, account, {ModuleType::Inbox});
    answer.UserData = account.User;
    return ProtocolDeserializer::ToJson(answer);
  });
}

base::Json QueueMessage(const Call& call) {
  const std::string id = call.Body<QueueMessageParams>().MessageId;
  return call.ChangeUser([&](Account& account) {
    const Content::MailEntry* mail = call.Content().FindMail(id);
    // A player can ask only for messages that the content marks for it, and not for just any gift.
    if (!mail || !mail->CanBeQueued) throw Refusal("There is no such message");
    // Looks at HadMail and not at Inbox, or a message could be queued again after reading and pay
    // once more.
    if (Has(account.HadMail, id)) return;
    account.HadMail.push_back(id);
    account.Inbox.push_back(id);
  });
}

base::Json RedeemCode(const Call& call) {
  const auto request = call.Body<RedeemCodeRequestData>();
  if (base::Parse<RedeemCodeType>(request.Type) != RedeemCodeType::Invite)
    throw Refusal("This kind of code is unknown", 400);
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    const std::optional<std::string> inviter = open.Database().UserOfCode(request.Code);
    // A code whose owner no longer has an account is refused like an unknown one.
    Account* other = inviter ? open.Find(*inviter) : nullptr;
    if (!other) throw Refusal("This code is unknown");
    if (*inviter == call.User) throw Refusal("This is your own code");
    Account& account = open.Get(call.User);
    // A second answer to the same code, or a second code.
    if (!account.ReferredBy.empty() && account.ReferredBy != request.Code)
      throw Refusal("You have already used a code");
    // The same code sent again skips this block and gets the normal answer. Nothing is paid here:
    // both sides get ids of grants, which wait until ClaimInvitations.
    if (account.ReferredBy.empty()) {
      account.ReferredBy = request.Code;
      account.InviteGrants.push_back("invited");
      // With MostFriends at 2, the inviter gets "inviter-1" and "inviter-2" and nothing for a
      // third friend, who is still rewarded. The number keeps the ids apart, so that each can be
      // claimed by itself.
      if (other->InvitedFriends < call.Content().Invitations.MostFriends)
        other->InviteGrants.push_back("inviter-" + std::to_string(++other->InvitedFriends));
    }
    RedeemCodeResponseData answer;
    answer.Modules = ModulesOf(call, account, {ModuleType::InviteFriend});
    answer.UserData = account.User;
    return ProtocolDeserializer::ToJson(answer);
  });
}

}  // namespace server
