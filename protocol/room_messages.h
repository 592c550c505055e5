// What a client and the rooms say to each other, on one connection to the path "rooms".
//
//   client                               server
//   the bearer token, as it is      ->
//                                   <-   Ready                  (or Refused, and the end)
//   Join                            ->
//                                   <-   Joined                 (or JoinFailed)
//                                   <-   MemberJoined, MemberLeft, RoomChanged, MemberChanged
//   SetRoom, SetMember              ->                          (come back as changes, to all)
//   binary messages of the match   <->
//   Leave                           ->
//                                   <-   Left                   (from here on Join is good again)
//
// Texts are these messages in JSON, of up to 16 KB from a client; binary ones are the match's, untouched.
// All that happens in a room has one order for all its members: so a client's own changes count for it
// only when they come back.
#pragma once

#include <optional>

#include "protocol/property_table.h"

namespace protocol {

inline constexpr const char* RoomsPath = "rooms";
inline constexpr size_t MaxRoomMessageSize = 64 << 10;  // of a client
inline constexpr size_t MaxRoomTextSize = 16 << 10;

struct RoomOptions {
  int32_t PlayerTtl = 0;  // how long a member may be away, in milliseconds
  int32_t EmptyRoomTtl = 0;
  bool IsVisible = true;  // others may find it
  bool IsOpen = true;     // others may enter it
  int32_t MaxPlayers = 2;
  std::vector<std::string> Plugins;
  PropertyTable CustomRoomProperties;
  std::vector<std::string> CustomRoomPropertiesForLobby;  // those that a filter may ask for
};
FIELDS(RoomOptions, PlayerTtl, EmptyRoomTtl, IsVisible, IsOpen, MaxPlayers, Plugins,
       CustomRoomProperties, CustomRoomPropertiesForLobby)

enum class RoomRequestKind : int32_t {
  Join,       // enters a room that fits the filter, or makes one of Options: one step
  Rejoin,     // RoomName and UserId, on a connection of the same account
  Leave,      // for good
  SetRoom,    // Properties, IsOpen, IsVisible: those that are given
  SetMember,  // Properties, of this client's member
};
ENUM_NAMES(RoomRequestKind, Join, Rejoin, Leave, SetRoom, SetMember)

struct RoomRequest {
  RoomRequestKind Kind = RoomRequestKind::Leave;
  std::string UserId;         // this client's, in the room; made by itself
  std::string AppVersion;     // only equal ones meet
  uint64_t MatchVersion = 0;  // of the client's rules and data; has to be the server's
  std::string Lobby;          // there is one: nobody looks at it
  std::string Filter;  // "C0 BETWEEN 900 AND 1100 AND C2 = 0;", the first that finds a room counts
  std::optional<RoomOptions> Options;
  std::string RoomName;
  PropertyTable Properties;  // of the member in Join and SetMember, of the room in SetRoom
  std::optional<bool> IsOpen, IsVisible;
};
FIELDS(RoomRequest, Kind, UserId, AppVersion, MatchVersion, Lobby, Filter, Options, RoomName,
       Properties, IsOpen, IsVisible)

struct RoomMember {
  int32_t ActorNumber = 0;  // from 1, in the order of joining; never given again
  std::string UserId;
  PropertyTable Properties;
  bool IsAway = false;  // its connection broke, and it may come back
};
FIELDS(RoomMember, ActorNumber, UserId, Properties, IsAway)

struct RoomState {
  std::string Name;
  int32_t MasterActor = 0;
  int32_t MaxPlayers = 2;
  bool IsOpen = true, IsVisible = true;
  PropertyTable Properties;
  std::vector<RoomMember> Members;
};
FIELDS(RoomState, Name, MasterActor, MaxPlayers, IsOpen, IsVisible, Properties, Members)

enum class RoomEventKind : int32_t {
  Ready,          // the token is good
  Refused,        // the connection ends; Message says why
  Joined,         // Room, ActorNumber: this client's; HasCreated
  JoinFailed,     // Code, Message
  Left,           // this client is out of its room: as it asked, or as its account plays elsewhere
  MemberJoined,   // Member; one that was away comes back with its old number
  MemberLeft,     // ActorNumber; IsAway when it may still come back; MasterActor
  RoomChanged,    // Properties that changed, IsOpen, IsVisible
  MemberChanged,  // ActorNumber, Properties that changed
};
ENUM_NAMES(RoomEventKind, Ready, Refused, Joined, JoinFailed, Left, MemberJoined, MemberLeft,
           RoomChanged, MemberChanged)

enum class RoomError : int32_t {
  None,
  Unreadable,
  NoSuchRoom,
  NotAMember,
  Full,
  OtherMatchVersion,  // trying again is no use; Message is for the player
};
ENUM_NAMES(RoomError, None, Unreadable, NoSuchRoom, NotAMember, Full, OtherMatchVersion)

struct RoomEvent {
  RoomEventKind Kind = RoomEventKind::Ready;
  std::optional<RoomState> Room;
  bool HasCreated = false;
  std::optional<RoomMember> Member;
  int32_t ActorNumber = 0;
  int32_t MasterActor = 0;
  bool IsAway = false;
  PropertyTable Properties;  // a none takes its property away
  std::optional<bool> IsOpen, IsVisible;
  RoomError Code = RoomError::None;
  std::string Message;
};
FIELDS(RoomEvent, Kind, Room, HasCreated, Member, ActorNumber, MasterActor, IsAway, Properties,
       IsOpen, IsVisible, Code, Message)

}  // namespace protocol
