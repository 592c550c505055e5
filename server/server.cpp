/*
 * Joins accounts and rooms through two mailboxes: whatever one half wants of the other is posted
 * into its box as a closure and runs when that half is next updated, and answers come back the
 * same way. Calls from outside, such as Ask and Receive, also only post, so their work waits for
 * an update. Whatever a closure needs is copied or moved into it, because the caller is gone by
 * then.
 */
#include "server/server.h"

#include <chrono>

namespace server {
namespace {

ServerSettings Complete(ServerSettings settings) {
  if (!settings.Clock)
    settings.Clock = [] {
      using namespace std::chrono;
      return int64_t{duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count()};
    };
  return settings;
}

}  // namespace

// MatchAssets must be set, for it is dereferenced here. The backend gets a closure that names the
// rooms before they are built; that works because it only posts, and no box runs in this
// constructor.
Server::Server(ServerSettings settingsIn)
    : settings(Complete(std::move(settingsIn))),
      content(settings.Content, *settings.MatchAssets),
      database(settings.Database),
      accounts(database),
      backend({content, accounts, settings.Clock, settings.Chance, settings.IsInsideGame,
               settings.IsDevelopment, settings.IsAmongStrangers},
              database,
              [this](const Backend::RoomsQuestion& question) {
                roomsBox.Post([=, this] {
                  // A question without a room is about the user, any other about that room. The
                  // number goes back with the answer to tell which question it belongs to.
                  if (question.Room.empty()) {
                    rooms.GiveUpAbsent(question.User);
                  } else {
                    rooms.Settle(question.Room);
                  }
                  accountsBox.Post([=, this] { backend.TakeAnswer(question.Number); });
                });
              }),
      rooms(settings.MatchAssets, content.ModesBetweenPeople(), settings.Chance, questions(),
            settings.IsAmongStrangers) {}

// What the rooms ask and tell goes into the accounts' box, in its order.
Rooms::Questions Server::questions() {
  return {.WhoIs =
              [this](int connection, const std::string& token) {
                accountsBox.Post([=, this] {
                  const std::string user = backend.UserOf(token);
                  roomsBox.Post([=, this] { rooms.TakeUser(connection, user); });
                });
              },
          .Started =
              [this](const MatchStart& start) {
                accountsBox.Post([=, this] { backend.TakeStart(start); });
              },
          .Begun =
              [this](const std::string& room, const std::vector<std::string>& users) {
                accountsBox.Post([=, this] { backend.TakeBeginning(room, users); });
              },
          .Ended =
              [this](const MatchResult& result) {
                accountsBox.Post([=, this] { backend.TakeResult(result); });
              }};
}

void Server::Ask(Request request, Backend::Reply reply) {
  accountsBox.Post([this, request = std::move(request), reply = std::move(reply)]() mutable {
    backend.Ask(std::move(request), std::move(reply));
  });
}

int Server::Connect(std::function<void(Message)> send, std::function<void()> close) {
  // The caller has its number before the rooms have heard of it; a Receive that follows waits
  // behind this post in the same box.
  const int connection = ++connections;
  roomsBox.Post([=, this, send = std::move(send), close = std::move(close)]() mutable {
    rooms.Connect(connection, std::move(send), std::move(close));
  });
  return connection;
}

void Server::Receive(int connection, Message message, std::function<void()> taken) {
  roomsBox.Post([=, this, message = std::move(message), taken = std::move(taken)]() mutable {
    const bool isText = message.IsText;
    rooms.Receive(connection, std::move(message));
    if (!taken) return;
    // After a text, this waits behind whatever the rooms have just posted to the accounts. Other
    // messages don't wait for the accounts.
    isText ? accountsBox.Post(std::move(taken)) : taken();
  });
}

void Server::Disconnect(int connection) {
  roomsBox.Post([=, this] { rooms.Disconnect(connection); });
}

void Server::UpdateAccounts() {
  accountsBox.Run();
  backend.Update();
}

bool Server::WriteAll() {
  // What the rooms have told may still lie in the box, and must reach the backend before it
  // writes.
  accountsBox.Run();
  return backend.WriteAll();
}

bool Server::UpdateRooms(lockstep::RealTime elapsed) {
  roomsBox.Run();
  rooms.Update(elapsed);
  return !rooms.IsIdle();
}

void Server::Update(lockstep::RealTime elapsed) {
  UpdateRooms(elapsed);
  UpdateAccounts();
  roomsBox.Run();  // answers to what the accounts have asked, and theirs
  accountsBox.Run();
}

}  // namespace server
