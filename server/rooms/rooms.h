// The other half of the server: connections, the lobby, and all rooms. It touches neither database nor
// network, so that nothing holds up a match's clock.
//
//   rooms.Connect(connection, send, close);        // by a number of the caller's
//   rooms.Receive(connection, {token, true});      // whatever comes from there, as it comes
//   rooms.Disconnect(connection);
//   rooms.Update(elapsed);
#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <map>

#include "server/accounts/secrets.h"
#include "server/rooms/lobby_filter.h"
#include "server/rooms/room.h"
#include "server/rooms/vain_meetings.h"

namespace server {

inline constexpr std::chrono::seconds TimeToAsk(30);  // until then a line has said what it wants

struct Message {
  std::string Data;
  bool IsText = true;
};

class Rooms {
 public:
  // What this half asks and tells the other one, which answers when it can.
  struct Questions {
    std::function<void(int connection, const std::string& token)> WhoIs;  // TakeUser answers
    std::function<void(const MatchStart&)> Started;
    std::function<void(const std::string& room, const std::vector<std::string>& users)> Begun;
    std::function<void(const MatchResult&)> Ended;
  };

  Rooms(std::shared_ptr<const lockstep::AssetDirectory> assets, std::vector<std::string> modes,
        Chance chance, Questions questions, bool keepsTime = false);

  void Connect(int connection, std::function<void(Message)> send, std::function<void()> close);
  void Receive(int connection, Message message);
  void Disconnect(int connection);

  void TakeUser(int connection, const std::string& user);  // empty: the token is no good
  // A player has reported the end of a match: by now it is decided, or it isn't over.
  void Settle(const std::string& room);
  // A player has begun anew, and comes back into no match where they have no line.
  void GiveUpAbsent(const std::string& user);

  void Update(lockstep::RealTime elapsed);
  bool IsIdle() const { return rooms.empty(); }

 private:
  struct Connection {
    std::function<void(Message)> Send;
    std::function<void()> Close;
    std::string User = {};  // empty until the token is known to be good
    bool HasToken = false;
    std::string Room = {};
    size_t Said = 0;         // bytes of text
    bool IsRefused = false;  // logged once, or a flood would fill the disk
  };
  struct Entry {
    server::Room Room;
    bool HasBegun = false;         // and the other half knows it
    bool WasReallyPlayed = false;  // its players didn't meet in vain
  };

  void take(int id, Connection& connection, const protocol::RoomRequest& request);
  void join(int id, Connection& connection, const protocol::RoomRequest& request);
  std::vector<Room*> openTo(const std::string& user, const std::string& appVersion);
  void rejoin(int id, Connection& connection, const protocol::RoomRequest& request);
  void leave(int id, Connection& connection);
  void leaveMatches(const std::string& user);
  void closeStrangers(lockstep::RealTime elapsed);
  Entry* roomOf(const Connection& connection);
  Room::Line lineTo(int id, const Connection& connection) const;
  static void tell(const Connection& connection, const protocol::RoomEvent& event);

  Chance chance;
  Questions questions;
  const Room::House house;
  const uint64_t matchVersion;
  std::map<int, Connection> connections;
  struct Newcomer {
    int Connection;
    int64_t Until;
  };
  std::deque<Newcomer> newcomers;  // the oldest first
  int64_t now = 0;                 // nanoseconds
  VainMeetings meetings;
  std::map<std::string, Entry> rooms;
  std::vector<Entry*> order;  // of their making
};

}  // namespace server
