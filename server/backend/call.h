// One call to a path of the backend, as the functions behind the paths get it.
//
//   base::Json PurchaseBooster(Call& call) {
//     const BoosterType type = call.Booster();
//     return call.ChangeUser([&](Account& account) { ... });     // answers with the UserData
//   }
#pragma once

#include <functional>

#include "server/accounts/accounts.h"
#include "server/accounts/secrets.h"
#include "server/backend/content.h"
#include "server/backend/request.h"
#include "server/read_request.h"

namespace server {

// What all calls share.
struct World {
  const server::Content& Content;
  server::Accounts& Accounts;
  std::function<int64_t()> Clock;  // milliseconds since 1970, UTC
  server::Chance Chance;
  bool IsInsideGame = false;  // there is nobody else
  bool IsDevelopment = false;
  bool IsAmongStrangers = false;
};

struct Call {
  const server::World& World;
  const server::Request& Request;
  std::string User;
  int64_t Now;

  const server::Content& Content() const { return World.Content; }

  // A value of the path's query; empty where it is missing.
  std::string Query(std::string_view name) const;
  BoosterType Booster() const;  // the query's "type"

  // A Refusal of code 400 for what can't be read.
  template <class T>
  T Body() const {
    try {
      return ReadRequest<T>(Request.Body);
    } catch (const std::exception& error) {
      throw Refusal(std::string("The body can't be read: ") + error.what(), 400);
    }
  }

  // Changes the caller's account, and answers with its new record.
  template <class F>
  base::Json ChangeUser(F&& change) const {
    return World.Accounts.Change(User, [&](Account& account) {
      change(account);
      return protocol::ProtocolDeserializer::ToJson(account.User);
    });
  }
};

// The account's entry for a booster. Every account has one for each.
protocol::BoosterInventoryState& InventoryOf(Account& account, BoosterType booster);

// Puts a reward into the account.
void Give(Account& account, const protocol::Reward& reward);
void Give(Account& account, const std::vector<std::shared_ptr<protocol::Reward>>& rewards);

}  // namespace server
