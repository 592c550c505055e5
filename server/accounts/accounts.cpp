/*
 * Holds the accounts of one change in memory and writes back those that differ. Find() loads an
 * account once and keeps its stored text beside it; write() serializes each open account again
 * and, where the text has changed, puts the document and both scores. Accounts::Change() runs all
 * this within one transaction.
 */
#include "server/accounts/accounts.h"

#include <algorithm>

#include "base/json_fields.h"
#include "protocol/protocol_deserializer.h"

namespace server {

using protocol::ProtocolDeserializer;

bool Accounts::AreBroken(const std::string& file) {
  // Comes first, since opening a damaged file as a Database can throw instead of giving an answer.
  if (Database::IsBroken(file)) return true;
  for (const auto& [user, document] : Database(file).AllAccounts()) {
    try {
      if (ProtocolDeserializer::Deserialize<Account>(document).User.user_id != user) return true;
    } catch (const base::Error&) {
      return true;
    }
  }
  return false;
}

Account* Accounts::Open::Find(const std::string& user) {
  const auto found = std::ranges::find(entries, user, &Entry::User);
  if (found != entries.end()) return &found->Account;
  std::optional<std::string> document = database.Account(user);
  if (!document) return nullptr;
  auto account = ProtocolDeserializer::Deserialize<Account>(*document);
  // A deque keeps references to its elements good when one is added at the end, so accounts handed
  // out before stay usable.
  return &entries.emplace_back(Entry{user, std::move(account), std::move(*document)}).Account;
}

Account& Accounts::Open::Get(const std::string& user) {
  if (Account* account = Find(user)) return *account;
  throw Refusal("Sign in first", 403);
}

Account& Accounts::Open::Make(const std::string& user) {
  Account& account = entries.emplace_back(Entry{user, {}, {}}).Account;
  account.User.user_id = user;
  return account;
}

void Accounts::Open::Delete(const std::string& user) {
  // Without its entry, write() can't put the deleted row back.
  std::erase_if(entries, [&](const Entry& entry) { return entry.User == user; });
  database.DeleteUser(user);
}

void Accounts::Open::write() {
  for (const Entry& entry : entries) {
    const std::string document = ProtocolDeserializer::Serialize(entry.Account);
    if (document == entry.Document) continue;
    database.PutAccount(entry.User, document);
    PutScores(database, entry.Account);
  }
}

void Accounts::PutScores(Database& database, const Account& account) {
  Database::Score score{account.User.user_id, account.User.displayName, account.User.ProfileImage};
  score.Trophies = account.LifetimeTrophies;
  database.PutScore(Database::AllTime, score);
  score.Trophies = account.Season.Trophies;
  database.PutScore(account.Season.Number, score);
}

}  // namespace server
