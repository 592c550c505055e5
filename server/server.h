// The backend: accounts, rewards and rooms. It knows no socket and starts no thread:
//
//   Server server({.Database = folder + "/accounts.db", .MatchAssets = assets});
//   server.Ask({.Path = "user/sign-in", .Token = token}, [](Answer answer) { ... });
//   const int connection = server.Connect(send, close);
//   server.Receive(connection, {token, true});
//   server.Update(elapsed);                          // all that was asked is answered in here
//
// It has two halves that only hand each other messages: accounts, whose database may take its time,
// and rooms, whose clock must not. A program with threads gives each half one of its own, and calls
// UpdateAccounts and UpdateRooms instead. Ask, Connect, Receive and Disconnect may be called from any.
#pragma once

#include <atomic>

#include "server/backend/backend.h"
#include "server/mailbox.h"
#include "server/rooms/rooms.h"

namespace server {

struct ServerSettings {
  std::string Database = "accounts.db";
  std::string Content = "assets/server";
  std::shared_ptr<const lockstep::AssetDirectory> MatchAssets = {};
  std::function<int64_t()> Clock = {};  // milliseconds since 1970, UTC; the system's without one
  server::Chance Chance = FillWithChance;
  bool IsInsideGame = false;   // for one player, who meets nobody else
  bool IsDevelopment = false;  // takes the calls of developers, from anybody
  // Players meet whom they don't know: no match against a bot is over before its time, and a power cut
  // takes a second at most of what they were told.
  bool IsAmongStrangers = false;
};

class Server {
 public:
  explicit Server(ServerSettings settings);

  // Whom players meet.
  const Content::MatchmakingEntries& Matchmaking() const { return content.Matchmaking; }

  void Ask(Request request, Backend::Reply reply);

  int Connect(std::function<void(Message)> send, std::function<void()> close);
  // `taken`: the rooms have got to it, and the accounts to what a text has brought them, such as a match
  // that begins. Whoever waits with the next one until then can't flood them.
  void Receive(int connection, Message message, std::function<void()> taken = {});
  void Disconnect(int connection);

  void Update(lockstep::RealTime elapsed);

  void UpdateAccounts();
  bool UpdateRooms(lockstep::RealTime elapsed);  // true while there are rooms, which need it often
  // At the end, when neither half is updated any more: what the rooms have told is still written. False
  // while the database refuses it.
  bool WriteAll();
  Mailbox& AccountsBox() { return accountsBox; }
  Mailbox& RoomsBox() { return roomsBox; }

 private:
  friend struct TestServer;  // gives in results of matches that nobody played

  Rooms::Questions questions();

  ServerSettings settings;
  Content content;
  Database database;
  Accounts accounts;
  Mailbox accountsBox, roomsBox;
  Backend backend;
  Rooms rooms;
  std::atomic<int> connections = 0;
};

}  // namespace server
