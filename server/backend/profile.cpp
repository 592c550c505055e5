// Signing in, the tutorial, and what others see of a player.
#include <algorithm>
#include <optional>

#include "protocol/account_calls.h"
#include "protocol/login_response.h"
#include "protocol/player_name.h"
#include "server/backend/modules.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

constexpr size_t InviteCodeBytes = 5;

// SignIn calls this once for a user who has no account yet. BringUpToDate comes last because it
// reads what the other lines set: the season number, the collected milestones and the chest
// charges.
void MakeAccount(const Call& call, Accounts::Open& open, Account& account) {
  const Content& content = call.Content();
  const Content::NewAccountEntry& start = content.NewAccount;
  account.CreatedAt = call.Now;
  account.Season.Number = SeasonAt(content, call.Now);
  // MilestonesOf lists the track in its own order, so the front is the track's first entry.
  // Content must keep the starting league there.
  account.Collected = {MilestonesOf(content, account).front().Id};  // the league that all begin in
  account.SeenNews = content.News.Version;
  account.InviteCode = RandomText(call.World.Chance, InviteCodeBytes);
  open.Database().AddCode(account.InviteCode, call.User);

  UserData& user = account.User;
  user.IsNew = true;
  // A draw from 0 to 8999 gives the numbers 1000 to 9999. Two players can get the same one.
  user.displayName = "Player " + std::to_string(1000 + RandomBelow(call.World.Chance, 9000));
  user.coins = start.Coins;
  user.elo = user.MatchMakingRating = start.Rating;
  user.ChestCharges = start.ChestCharges;
  for (const UserAvatar& avatar : content.MemberCards.Avatars)
    user.inventory.avatars.push_back(avatar.Id);
  // All avatars are owned from the start and one is drawn at random, so content needs at least
  // one. AvatarId and ProfileImage change together, here as in UpdateMemberCard.
  const auto& avatars = user.inventory.avatars;
  user.AvatarId = user.ProfileImage = avatars[static_cast<size_t>(
      RandomBelow(call.World.Chance, static_cast<int32_t>(avatars.size())))];
  for (const Content::BoosterEntry& entry : content.Boosters) InventoryOf(account, entry.Booster);
  for (const auto& [booster, count] : start.Tokens) InventoryOf(account, booster).Quantity = count;
  for (const BoosterType booster : start.Unlocked) InventoryOf(account, booster).IsLocked = false;
  // The account didn't exist when the call began, so time is applied to it here. This also gives
  // it a first map mode, which the next match is built from.
  BringUpToDate(call, open, account);
}

// "1.10" is newer than "1.9".
bool IsOlder(const std::string& version, const std::string& than) {
  // Splits at the dots and skips signs that aren't digits: "1.2b3" becomes {1, 23}, and an empty
  // text {0}.
  const auto numbers = [](const std::string& text) {
    std::vector<int> parts{0};
    for (const char c : text) {
      if (c == '.') {
        parts.push_back(0);
      } else if (c >= '0' && c <= '9') {
        // The cap comes before the multiplication: the largest result is 999,999,999, which still
        // fits an int.
        parts.back() = std::min(parts.back(), 99'999'999) * 10 + (c - '0');
      }
    }
    return parts;
  };
  // Vectors compare number by number, so {1, 9} is less than {1, 10}. Where one is the beginning
  // of the other, the shorter is less: "1.2" counts as older than "1.2.0".
  return numbers(version) < numbers(than);
}

// HadMail remembers what was delivered even after a message has left the inbox, so reading one
// doesn't bring it back. Mail that isn't due yet is left unrecorded and looked at again at the
// next sign-in.
void DeliverMail(const Call& call, Account& account) {
  for (const Content::MailEntry& mail : call.Content().Inbox) {
    if (!mail.HoursAfterFirstSignIn ||
        std::ranges::find(account.HadMail, mail.Id) != account.HadMail.end())
      continue;
    if (call.Now - account.CreatedAt < *mail.HoursAfterFirstSignIn * Hour) continue;
    account.Inbox.push_back(mail.Id);
    account.HadMail.push_back(mail.Id);
  }
}

// Others read it on their screens: 3 to 20 characters, of which 3 can be seen.
void CheckName(const std::string& name) {
  if (HasSteeringSigns(name)) throw Refusal("Names have no control characters");
  if (VisibleLength(name) < ShortestName) throw Refusal("The name is too short");
  // Counts the bytes that don't continue a UTF-8 character, so an "é" of two bytes counts once.
  if (std::ranges::count_if(name, [](char c) { return (c & 0xC0) != 0x80; }) > 20)
    throw Refusal("The name is too long");
}

}  // namespace

base::Json SignIn(const Call& call) {
  const Content& content = call.Content();
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account* account = open.Find(call.User);
    const bool isNew = !account;
    if (isNew) {
      account = &open.Make(call.User);
      MakeAccount(call, open, *account);
    }
    account->User.IsNew = isNew;
    account->User.ForcedUpdateLink =
        IsOlder(call.Request.AppVersion, content.Switches.MinimumVersion)
            ? content.Switches.UpdateLink
            : "";
    // Must come before AllModules, so that mail that is due now is already in this answer.
    DeliverMail(call, *account);
    // Once true it stays true, whatever the switch says later.
    account->HasBeenAskedToRate |= account->User.wins >= content.Switches.AskToRateAfterVictory;

    LoginResponse response;
    // Built before SeenNews moves on, so the modules still see which news the player had before
    // this sign-in.
    response.Modules = AllModules(call, *account);
    account->SeenNews = content.News.Version;
    response.UserData = account->User;
    // The answer already holds its copy with the flag as it was; the stored account is no longer
    // new.
    account->User.IsNew = false;
    response.GameConfig = content.GameConfig;
    response.Stats.emplace();  // nothing is sold here
    response.Avatars = content.MemberCards.Avatars;
    response.Titles = content.MemberCards.Titles;
    response.Badges = content.MemberCards.Badges;
    response.BoosterShop.emplace();
    return ProtocolDeserializer::ToJson(response);
  });
}

base::Json CompleteTutorial(const Call& call) {
  return call.ChangeUser([](Account& account) { account.User.IsTutorialComplete = true; });
}

base::Json RestartTutorial(const Call& call) {
  return call.ChangeUser([](Account& account) { account.User.IsTutorialComplete = false; });
}

// A key that is absent changes nothing. A null leaves the name and the avatar as they are, but
// takes the title away.
base::Json UpdateMemberCard(const Call& call) {
  using Changes = base::OrderedMap<std::string, std::optional<std::string>>;
  const auto changes = call.Body<Changes>();
  return call.ChangeUser([&](Account& account) {
    UserData& user = account.User;
    const auto require = [](const std::vector<std::string>& owned, const std::string& id) {
      if (std::ranges::find(owned, id) == owned.end()) throw Refusal("You don't have that yet");
    };
    if (const auto* name = changes.Find(ProfileKey::DisplayName); name && *name) {
      CheckName(**name);
      user.displayName = **name;
    }
    if (const auto* avatar = changes.Find(ProfileKey::Avatar); avatar && *avatar) {
      require(user.inventory.avatars, **avatar);
      user.AvatarId = user.ProfileImage = **avatar;
    }
    if (const auto* title = changes.Find(ProfileKey::Title)) {
      // A null title needs no ownership; it becomes the empty id below.
      if (*title) require(user.inventory.titles, **title);
      user.TitleId = title->value_or("");
    }
  });
}

base::Json DeleteUser(const Call& call) {
  call.World.Accounts.Change([&](Accounts::Open& open) { open.Delete(call.User); });
  return ProtocolDeserializer::ToJson(DeleteUserResponse{RequestStatus::Success});
}

}  // namespace server
