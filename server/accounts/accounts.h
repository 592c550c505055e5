// The one way to change accounts: read, checked and written within one transaction. A throw leaves
// everything as it was.
//
//   accounts.Change(userId, [&](Account& account) {
//     if (account.User.coins < price) throw Refusal("Not enough coins");
//     account.User.coins -= price;
//   });
//
// Several accounts, and what else stands in the database:
//
//   accounts.Change([&](Accounts::Open& open) {
//     open.Get(inviter).InvitedFriends += 1;
//     open.Get(friendId).ReferredBy = inviter;
//   });
#pragma once

#include <deque>
#include <functional>
#include <string>

#include "server/accounts/account.h"
#include "server/accounts/database.h"

namespace server {

// What a player is told instead of getting what was asked for. The codes are HTTP's.
struct Refusal {
  explicit Refusal(std::string text, int code = 409) : Text(std::move(text)), Code(code) {}
  std::string Text;
  int Code;
};

class Accounts {
 public:
  explicit Accounts(Database& databaseIn) : database(databaseIn) {}
  // Whether the file is there, but not all that stands in it can be read. Large ones take a while.
  static bool AreBroken(const std::string& file);

  // The accounts that one change is about. References stay good until its end.
  class Open {
   public:
    // None for a user without an account.
    Account* Find(const std::string& user);
    Account& Get(const std::string& user);  // a Refusal of code 403 without one
    Account& Make(const std::string& user);
    // Nothing of it is written any more.
    void Delete(const std::string& user);
    server::Database& Database() { return database; }

   private:
    friend Accounts;
    explicit Open(server::Database& databaseIn) : database(databaseIn) {}
    void write();

    struct Entry {
      std::string User;
      server::Account Account;
      std::string Document;  // as it was
    };
    std::deque<Entry> entries;
    server::Database& database;
  };

  // Where the player stands in the rankings. A change does that by itself.
  static void PutScores(Database& database, const Account& account);

  template <class F>
  auto Change(F&& change) -> std::invoke_result_t<F, Open&> {
    Database::Transaction transaction(database);
    Open open(database);
    if constexpr (std::is_void_v<std::invoke_result_t<F, Open&>>) {
      change(open);
      open.write();
      transaction.Commit();
    } else {
      auto result = change(open);
      open.write();
      transaction.Commit();
      return result;
    }
  }
  template <class F>
  auto Change(const std::string& user, F&& change) -> std::invoke_result_t<F, Account&> {
    return Change([&](Open& open) { return change(open.Get(user)); });
  }

 private:
  Database& database;
};

}  // namespace server
