// This device's line to the rooms, in which players meet. It finds or makes a room, keeps up with it,
// and carries the messages of the match.
//
//   auto client = std::make_shared<RoomClient>(RoomClient::Identity{userId, version, properties});
//   client->AddListener(*this);
//   client->Connect(address);
//   client->Service();                                 // once a frame: listeners are called in it
//   client->JoinRandomOrCreateRoom(lobby, filter, options);
//
// - A request returns whether it could be sent. What comes of it is told by the listeners, always
//   inside of Service.
// - The room changes when the server says so, also by this client's own requests: all members see
//   one order.
// - The match has its own way through, the Link. It needs no Service, and outlives this object.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/names.h"
#include "client/online/rooms/network_simulation.h"
#include "engine/scene/tracked.h"
#include "lockstep/session/relay_link.h"
#include "protocol/room_messages.h"

namespace client {

using MatchRoom = protocol::RoomState;
using RoomPlayer = protocol::RoomMember;

// Why a connection has ended.
enum class DisconnectCause {
  None,
  Exception,      // it broke, or there never was one
  ServerTimeout,  // the server no longer hears this device
  ClientTimeout,  // this device no longer hears the server
  DisconnectByServerReasonUnknown,
  DisconnectByClientLogic,  // this device ended it
  InvalidAuthentication,    // the server doesn't know the player
};
ENUM_NAMES(DisconnectCause, None, Exception, ServerTimeout, ClientTimeout,
           DisconnectByServerReasonUnknown, DisconnectByClientLogic, InvalidAuthentication)

// Whoever listens must be Tracked.

class IRoomConnectionListener {
 public:
  virtual ~IRoomConnectionListener() = default;
  virtual void OnConnectedToMaster() = 0;  // from here on rooms can be joined
  virtual void OnDisconnected(DisconnectCause cause) = 0;
};

// All in the order of the room.
class IRoomListener {
 public:
  virtual ~IRoomListener() = default;
  virtual void OnJoinedRoom() {}
  virtual void OnCreatedRoom() {}  // after OnJoinedRoom
  virtual void OnJoinRoomFailed(RoomError, const std::string& /*message*/) {}
  // Also when the connection breaks, before OnDisconnected. CurrentRoom is none by then.
  virtual void OnLeftRoom() {}

  virtual void OnPlayerEnteredRoom(const RoomPlayer&) {}
  // The leaver still counts as a member. One whose connection broke may come back.
  virtual void OnPlayerLeftRoom(const RoomPlayer&) {}
};

class RoomClient : public std::enable_shared_from_this<RoomClient> {
 public:
  struct Identity {
    std::string UserId;      // in rooms, where others see it
    std::string AppVersion;  // only equal ones meet
    PropertyTable Properties;
    uint64_t MatchVersion = 0;  // of this game's rules and data
  };

  explicit RoomClient(Identity identity);
  ~RoomClient();
  RoomClient(const RoomClient&) = delete;

  // Ones that have ended hear nothing.
  void AddListener(IRoomListener& listener);
  void RemoveListener(IRoomListener& listener);
  void SetConnectionListener(IRoomConnectionListener* listener);

  // --- Connection. Requests say whether they could be sent.
  bool Connect(const std::string& backendAddress);
  bool Reconnect();           // to where it was connected before
  bool ReconnectAndRejoin();  // and into the room where it was
  void Disconnect();
  void Service();
  bool IsConnected() const;  // and the server knows the player

  // --- Rooms
  // An open room of that lobby that the filter finds, else a new one.
  bool JoinRandomOrCreateRoom(const std::string& lobby, const std::string& filter,
                              const RoomOptions& options);
  bool RejoinRoom(const std::string& name);
  bool LeaveRoom();

  const MatchRoom* CurrentRoom() const;  // none outside a room
  bool InRoom() const { return CurrentRoom() != nullptr; }
  bool IsMasterClient() const;  // the one member who decides for the room
  bool SetRoomProperties(const PropertyTable& properties);
  bool CloseRoom();  // nobody else comes in
  void SetLocalProperties(const PropertyTable& properties);

  const RoomPlayer& LocalPlayer() const { return localPlayer; }
  const RoomPlayer* OtherPlayer() const;  // the first member who isn't this client
  const std::string& UserId() const { return localPlayer.UserId; }

  // --- The match
  std::shared_ptr<lockstep::RelayLink> Link() const;
  NetworkSimulation& Simulation() const;

 private:
  // The connection and what lies in it: the match's link, which may outlive this object.
  class Line;

  bool send(const RoomRequest& request);
  void take(const RoomEvent& event);
  void lose(DisconnectCause cause);
  template <class... Parameters, class... Arguments>
  void tell(void (IRoomListener::*what)(Parameters...), const Arguments&... arguments);

  const std::string appVersion;
  const uint64_t matchVersion;
  const std::shared_ptr<Line> line;
  std::string address;  // of the backend
  engine::Ref<IRoomConnectionListener> connectionListener;
  std::vector<engine::Ref<IRoomListener>> listeners;

  RoomPlayer localPlayer;
  std::optional<MatchRoom> room;
  std::string lastRoom;  // its name
  bool isReady = false;  // the server has said so
  bool rejoins = false;  // as soon as it does
};

}  // namespace client
