/*
 * Takes what comes from connections, finds out whose it is, and passes it on to the rooms. A
 * connection's first message goes out as a token to WhoIs, and TakeUser brings the answer later.
 * After that, texts become requests that join, leave or change a room, while binary messages go
 * straight to the room's match. A connection knows its room by name and looks it up each time,
 * since Update may have erased it. The map owns the rooms and the list of pointers keeps their
 * order, so a room has to leave both together. Time is the sum of what Update is given.
 */
#include "server/rooms/rooms.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "server/read_request.h"
#include "simulation/play/match_version.h"

namespace server {

using namespace protocol;

namespace {

// Chance alone: a match's seed comes from its room's name.
constexpr size_t RoomNameBytes = 12;
// All texts of a line together. A game says some KB; what a member changes also goes to the other one,
// whose line breaks when it gets more than it can take.
constexpr size_t MostSaid = 4 << 20;

constexpr const char* OtherVersionText =
    "This game isn't of the same version as the server. Please update it, or start it anew.";

}  // namespace

// The order of the members in the class matters here: house copies questions.Ended, so questions
// has to exist before it, and the match version reads the assets from house because the parameter
// has been moved away.
Rooms::Rooms(std::shared_ptr<const lockstep::AssetDirectory> assets, std::vector<std::string> modes,
             Chance chanceIn, Questions questionsIn, bool keepsTime)
    : chance(std::move(chanceIn)),
      questions(std::move(questionsIn)),
      house{std::move(assets), std::move(modes), questions.Ended, keepsTime},
      matchVersion(simulation::MatchVersion(*house.Assets)) {}

// ---- connections

void Rooms::Connect(int id, std::function<void(Message)> send, std::function<void()> close) {
  // The whole entry is replaced, so a number that is used again starts without account, token or
  // room.
  connections[id] = {std::move(send), std::move(close)};
  newcomers.push_back({id, now + std::chrono::nanoseconds(TimeToAsk).count()});
}

// A line without a good token costs an open file, and there aren't many.
void Rooms::closeStrangers(lockstep::RealTime elapsed) {
  // The clock moves before anything compares with it. All newcomers get the same 30 seconds, so
  // the queue is in order of deadline and the loop may stop at the first that isn't due. A line
  // that came at 0 is due when the clock reads exactly 30 s.
  now += elapsed.Nanoseconds;
  for (; !newcomers.empty() && newcomers.front().Until <= now; newcomers.pop_front()) {
    const auto found = connections.find(newcomers.front().Connection);
    // An empty account also means a token whose answer is still awaited. The entry itself stays
    // until Disconnect.
    if (found != connections.end() && found->second.User.empty()) found->second.Close();
  }
}

void Rooms::tell(const Connection& connection, const RoomEvent& event) {
  connection.Send({ProtocolDeserializer::Serialize(event), true});
}

// Both functions hold their own copy of Send, because a room may keep the line while the entry in
// connections is erased. Events go out as text, the match's bytes as binary.
Room::Line Rooms::lineTo(int id, const Connection& connection) const {
  return {id,
          [send = connection.Send](const RoomEvent& event) {
            send({ProtocolDeserializer::Serialize(event), true});
          },
          [send = connection.Send](std::span<const std::byte> bytes) {
            send({std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size()), false});
          }};
}

// Null stands for no room as well as for one that Update has erased since, as the connection still
// holds its name.
Rooms::Entry* Rooms::roomOf(const Connection& connection) {
  const auto found = rooms.find(connection.Room);
  return found == rooms.end() ? nullptr : &found->second;
}

void Rooms::Receive(int id, Message message) {
  const auto found = connections.find(id);
  if (found == connections.end()) return;
  Connection& connection = found->second;
  // The first message counts as the token, whatever its kind. The flag is set before asking, so
  // that each connection asks once.
  if (!connection.HasToken) {
    connection.HasToken = true;
    return questions.WhoIs(id, message.Data);
  }
  if (connection.User.empty()) return;  // it hasn't waited for the answer
  if (!message.IsText) {
    if (Entry* entry = roomOf(connection))
      entry->Room.TakeMatchMessage(id, std::as_bytes(std::span(message.Data)));
    return;
  }
  // The sum runs over the connection's whole life and includes texts that are refused below. Match
  // messages have returned already and don't count.
  connection.Said += message.Data.size();
  if (connection.Said > MostSaid) return connection.Close();
  try {
    // Thrown inside the try, so that a text that is too long gets the same answer as one that
    // can't be read. The connection stays open.
    if (message.Data.size() > MaxRoomTextSize) throw base::Error("the message is too long");
    take(id, connection, ReadRequest<RoomRequest>(message.Data));
  } catch (const std::exception& error) {
    if (!std::exchange(connection.IsRefused, true))
      base::Log::Write(base::LogKind::Warning,
                       "rooms: refused from " + connection.User + ": " + error.what());
    tell(connection, {.Kind = RoomEventKind::JoinFailed,
                      .Code = RoomError::Unreadable,
                      .Message = error.what()});
  }
}

void Rooms::TakeUser(int id, const std::string& user) {
  const auto found = connections.find(id);
  // The answer may come after the line has gone.
  if (found == connections.end()) return;
  if (user.empty()) {
    tell(found->second, {.Kind = RoomEventKind::Refused, .Message = "Unauthorized"});
    return found->second.Close();
  }
  found->second.User = user;
  tell(found->second, {.Kind = RoomEventKind::Ready});
}

void Rooms::Disconnect(int id) {
  const auto found = connections.find(id);
  if (found == connections.end()) return;
  // Lose and not Leave: a member of a started match keeps the place for a Rejoin.
  if (Entry* entry = roomOf(found->second)) entry->Room.Lose(id);
  connections.erase(found);
}

// ---- requests

void Rooms::take(int id, Connection& connection, const RoomRequest& request) {
  Entry* entry = roomOf(connection);
  switch (request.Kind) {
    case RoomRequestKind::Join:
      return join(id, connection, request);
    case RoomRequestKind::Rejoin:
      return rejoin(id, connection, request);
    case RoomRequestKind::Leave:
      leave(id, connection);
      return tell(connection, {.Kind = RoomEventKind::Left});
    case RoomRequestKind::SetRoom: {
      if (!entry) return;
      // This throws before anything has happened, so a change that is refused ends no other match
      // and reports none.
      Room::RequireSpace(entry->Room.Properties(), request.Properties);
      const bool wasStarted = entry->Room.IsStarted();
      // The other half hears of the match before any player does, and reports it.
      if (!wasStarted && Get(request.Properties, RoomProperty::Started, false)) {
        // This room hasn't started yet, so leaveMatches passes it over and takes the members out
        // of their other matches.
        for (const std::string& user : entry->Room.Users()) leaveMatches(user);
        questions.Started({entry->Room.Name(), entry->Room.Users()});
      }
      return entry->Room.ChangeRoom(request);
    }
    case RoomRequestKind::SetMember:
      if (entry) entry->Room.ChangeMember(id, request.Properties);
      return;
  }
  throw base::Error("there is no such request");
}

void Rooms::leave(int id, Connection& connection) {
  // The room is looked up by the name, so the name is cleared last.
  if (Entry* entry = roomOf(connection)) entry->Room.Leave(id);
  connection.Room.clear();
}

// An account plays one match at a time.
void Rooms::leaveMatches(const std::string& user) {
  // Leaving erases no room, as that is left to Update, so nothing this loop or its callers point
  // to goes away. The call at the end reaches the matches in which the account has no line.
  for (auto& [id, connection] : connections) {
    const Entry* entry = connection.User == user ? roomOf(connection) : nullptr;
    if (!entry || !entry->Room.IsStarted()) continue;
    leave(id, connection);
    tell(connection, {.Kind = RoomEventKind::Left});
  }
  GiveUpAbsent(user);
}

// In the order of their making. Nobody plays against themselves.
std::vector<Room*> Rooms::openTo(const std::string& user, const std::string& appVersion) {
  std::vector<Room*> open;
  if (meetings.IsAlone(user, now)) return open;
  for (Entry* entry : order) {
    Room& room = entry->Room;
    // CanBeFound comes first: Host reads the first member, and an empty room has none.
    if (room.CanBeFound() && room.Host() != user && room.AppVersion() == appVersion)
      open.push_back(&room);
  }
  return open;
}

// The oldest room that fits, or a new one.
void Rooms::join(int id, Connection& connection, const RoomRequest& request) {
  // Its match would take another course than the one that is judged here, also against a bot.
  if (request.MatchVersion != matchVersion)
    return tell(connection, {.Kind = RoomEventKind::JoinFailed,
                             .Code = RoomError::OtherMatchVersion,
                             .Message = OtherVersionText});
  // All that can throw on a bad request stands before leave, so that whoever is refused stays in
  // their room.
  const LobbyFilter filter(request.Filter);
  const RoomOptions options = request.Options.value_or(RoomOptions());
  Room::RequireSpace({}, request.Properties);
  Room::RequireSpace({}, options.CustomRoomProperties);
  if (options.CustomRoomPropertiesForLobby.size() > Room::MostListed)
    throw base::Error("the room lists too many properties");
  leave(id, connection);
  const Room::Visitor visitor{connection.User, request.UserId, request.Properties};
  // Whoever wants a bot makes a closed room. In another's there may be somebody who never begins.
  const std::vector<Room*> open =
      options.IsOpen ? openTo(connection.User, request.AppVersion) : std::vector<Room*>();
  // Statements go before age: with rooms listing C0 = 1000 and then 950, the filter "C0 BETWEEN
  // 900 AND 999.5 ...;C0 BETWEEN 850 AND 1150 ...;" picks the younger one by its first statement.
  // An empty filter has no statements and leads to a new room.
  for (size_t statement = 0; statement < filter.Count(); ++statement)
    for (Room* room : open) {
      if (!filter.Fits(statement, room->Listed()) || meetings.IsAlone(room->Host(), now)) continue;
      connection.Room = room->Name();
      // Noted before Enter, while both are known apart. Update forgets it again if they really
      // play.
      for (const std::string& user : {room->Host(), connection.User}) meetings.Note(user, now);
      return room->Enter(visitor, lineTo(id, connection), false);
    }
  const std::string name = RandomText(chance, RoomNameBytes);
  Room room(house, name, request.AppVersion, options);
  connection.Room = name;
  // A std::map doesn't move its elements, so the pointer stays good while other rooms come and go.
  order.push_back(&rooms.emplace(name, Entry{std::move(room)}).first->second);
  order.back()->Room.Enter(visitor, lineTo(id, connection), true);
}

void Rooms::rejoin(int id, Connection& connection, const RoomRequest& request) {
  // Nobody is in two rooms: the one left behind would wait for its member forever.
  if (connection.Room != request.RoomName) leave(id, connection);
  const auto found = rooms.find(request.RoomName);
  const RoomError error =
      found == rooms.end()
          ? RoomError::NoSuchRoom
          : found->second.Room.Return(connection.User, request.UserId, lineTo(id, connection));
  if (error == RoomError::None) {
    connection.Room = request.RoomName;
  } else {
    tell(connection,
         {.Kind = RoomEventKind::JoinFailed, .Code = error, .Message = "The room is gone"});
  }
}

// ---- matches

void Rooms::Settle(const std::string& name) {
  if (const auto found = rooms.find(name); found != rooms.end()) found->second.Room.Settle();
}

void Rooms::GiveUpAbsent(const std::string& user) {
  for (auto& [name, entry] : rooms) entry.Room.GiveUpAbsent(user);
}

void Rooms::Update(lockstep::RealTime elapsed) {
  closeStrangers(elapsed);
  // The index moves on only past a room that stays, since erasing one brings the next to the same
  // place. The two flags in the entry let each report go out once, although its condition holds
  // for many updates.
  for (size_t i = 0; i < order.size();) {
    Entry& entry = *order[i];
    Room& room = entry.Room;
    room.Update(elapsed);
    if (!entry.HasBegun && room.HasBegun()) {
      entry.HasBegun = true;
      questions.Begun(room.Name(), room.Players());
    }
    if (!entry.WasReallyPlayed && room.IsReallyPlayed()) {
      entry.WasReallyPlayed = true;
      for (const std::string& user : room.Players()) meetings.Forget(user);
    }
    if (!room.IsClosed()) {
      ++i;
      continue;
    }
    // A copy, as Name refers into the room that is about to be erased. After that, entry and room
    // refer to nothing, and order is cleaned by position.
    const std::string name = room.Name();
    rooms.erase(name);
    order.erase(order.begin() + static_cast<std::ptrdiff_t>(i));
  }
}

}  // namespace server
