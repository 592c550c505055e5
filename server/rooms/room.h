// One room: its members and what they know of each other, and from the start on its match. Everything
// in it has one order, the same for all members.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <span>
#include <string>

#include "protocol/room_messages.h"
#include "protocol/room_properties.h"
#include "server/rooms/match_judge.h"
#include "server/rooms/match_outcome.h"

namespace server {

class Room {
 public:
  // To a member's connection.
  struct Line {
    int Connection = 0;
    std::function<void(const protocol::RoomEvent&)> Tell;
    lockstep::Relay::Send Send;  // the match's messages
  };
  struct Visitor {
    std::string User;  // the account
    std::string UserId;
    protocol::PropertyTable Properties;
  };

  static constexpr size_t MostProperties = 100;  // of a room, or of a member
  static constexpr size_t MostListed = 10;       // each search looks at those of all rooms

  // What all rooms share.
  struct House {
    std::shared_ptr<const lockstep::AssetDirectory> Assets;
    // Between people, and among strangers also against a bot. Who plays alone may else take any.
    std::vector<std::string> Modes;
    // Told of each player once, as soon as it is decided what the match brings them.
    std::function<void(const MatchResult&)> Tell;
    bool KeepsTime = false;  // also matches against a bot take as long as they take
  };

  Room(const House& house, std::string name, std::string appVersion, protocol::RoomOptions options);

  const std::string& Name() const { return state.Name; }
  const std::string& AppVersion() const { return appVersion; }
  const protocol::PropertyTable& Properties() const { return state.Properties; }
  const protocol::PropertyTable& Listed() const { return listed; }  // those that others may ask for
  bool CanBeFound() const;  // somebody waits in it, and there is room for one more
  const std::string& Host() const { return members.front().User; }

  void Enter(const Visitor& visitor, Line line, bool hasCreated);
  // RoomError::None when the member is back.
  protocol::RoomError Return(const std::string& user, const std::string& userId, Line line);
  void Leave(int connection);  // for good
  void Lose(int connection);   // may come back, once the match has started
  // This account's members without a line won't come back.
  void GiveUpAbsent(const std::string& user);
  // An Error where the table would be larger than whoever joins can bear.
  static void RequireSpace(const protocol::PropertyTable& properties,
                           const protocol::PropertyTable& changes);
  void ChangeRoom(const protocol::RoomRequest& request);
  void ChangeMember(int connection, const protocol::PropertyTable& changes);
  void TakeMatchMessage(int connection, std::span<const std::byte> message);

  void Update(lockstep::RealTime elapsed);

  // ---- its match
  // From here on who is in it is fixed: those present when RoomProperty::Started was set.
  bool IsStarted() const { return !players.empty(); }
  bool HasBegun() const { return matchJudge && matchJudge->HasBegun(); }
  // Two people have been in it for half a minute, and still are.
  bool IsReallyPlayed() const;
  // All have gone for good, or were away too long: nobody can come back.
  bool IsClosed() const { return isClosed; }
  std::vector<std::string> Players() const;  // their accounts
  std::vector<std::string> Users() const;    // those of all members
  // Tells what is decided by now and wasn't told yet.
  void Settle();

 private:
  struct Member {
    protocol::RoomMember Info;
    std::string User;
    Room::Line Line;  // none while it is away
    int RelayConnection = 0;
    int64_t AwayFor = 0;     // nanoseconds
    bool IsRefused = false;  // logged once
  };
  struct Player {
    std::string User, UserId;
    bool HasLeft = false;  // for good, before the match was over
    bool IsSettled = false;
  };

  Member* find(int connection);
  void tellAll(const protocol::RoomEvent& event, int exceptConnection = 0);
  void remove(std::deque<Member>::iterator member);
  void updateMaster();
  void updateListed();
  void start();
  void prepareMatch(const lockstep::JoinMessage& join);
  MatchStage stage() const;
  PlayerResult judge(const Player& player) const;

  const House& house;
  std::string appVersion;
  protocol::RoomOptions options;
  protocol::RoomState state;  // Members apart
  protocol::PropertyTable listed;
  std::deque<Member> members;
  int actors = 0;

  std::vector<Player> players;
  bool wasLeftEarly = false;      // by any of them
  std::vector<std::byte> config;  // the match's set-up record
  std::unique_ptr<lockstep::Relay> relay;
  std::unique_ptr<MatchJudge> matchJudge;
  bool isClosed = false;
};

}  // namespace server
