/*
 * Keeps one room: its members, its properties and the match played in it. Members come by Enter or
 * Return and go by Leave, Lose or GiveUpAbsent, and those who have a line are told. Once the room
 * is started its members are copied into a list of players; the first join message that is
 * accepted prepares the relay and the judge, and later messages go on to the relay. Update moves
 * both on and removes whoever has been away too long. Settle tells the house each player's result
 * once.
 */
#include "server/rooms/room.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "protocol/protocol_deserializer.h"
#include "protocol/trophy_road.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/bubble_shooter.h"

namespace server {

using namespace protocol;

namespace {

constexpr int64_t Millisecond = 1'000'000;
constexpr int32_t LongestAbsence = 60'000;  // milliseconds
constexpr size_t MostBytes = 16 << 10;      // of these properties: whoever joins is told them all

// TakeMatchMessage connects to the relay under this name and judge looks up the seats by it, so
// both have to build it in the same way.
std::string RelayNameOf(const std::string& user, const std::string& userId) {
  return user + " as " + userId;
}

}  // namespace

Room::Room(const House& houseIn, std::string name, std::string appVersionIn, RoomOptions optionsIn)
    : house(houseIn), appVersion(std::move(appVersionIn)), options(std::move(optionsIn)) {
  // Out of range values are moved to the nearest limit and not refused: 5 players become 2, and a
  // PlayerTtl of 90,000 becomes 60,000.
  options.MaxPlayers = std::clamp(options.MaxPlayers, 1, 2);
  options.PlayerTtl = std::clamp(options.PlayerTtl, 0, LongestAbsence);
  state.Name = std::move(name);
  state.MaxPlayers = options.MaxPlayers;
  state.IsOpen = options.IsOpen;
  state.IsVisible = options.IsVisible;
  state.Properties = options.CustomRoomProperties;
  state.Properties.Remove(RoomProperty::Started);  // nobody would hear of such a match
  updateListed();
}

// ---- members

bool Room::CanBeFound() const {
  return state.IsOpen && state.IsVisible && !IsStarted() && !members.empty() &&
         members.size() < static_cast<size_t>(state.MaxPlayers);
}

Room::Member* Room::find(int connection) {
  const auto found = std::ranges::find_if(
      members, [&](const Member& member) { return member.Line.Connection == connection; });
  return found == members.end() ? nullptr : &*found;
}

void Room::tellAll(const RoomEvent& event, int exceptConnection) {
  for (const Member& member : members)
    if (member.Line.Connection && member.Line.Connection != exceptConnection)
      member.Line.Tell(event);
}

// The one who was here first, of those who are here.
void Room::updateMaster() {
  // Stays 0 when everybody is away.
  state.MasterActor = 0;
  for (const Member& member : members)
    if (!member.Info.IsAway && !state.MasterActor) state.MasterActor = member.Info.ActorNumber;
}

void Room::Enter(const Visitor& visitor, Line line, bool hasCreated) {
  Member& member = members.emplace_back(
      Member{{++actors, visitor.UserId, visitor.Properties, false}, visitor.User, std::move(line)});
  // Comes before the events, because both of them carry the master, and the first to enter becomes
  // it.
  updateMaster();
  // The newcomer gets the whole room with all its members, themselves included; the others only
  // hear of the new member. The member list is added to the event's copy and not to the state.
  RoomEvent joined{.Kind = RoomEventKind::Joined, .Room = state, .HasCreated = hasCreated};
  for (const Member& other : members) joined.Room->Members.push_back(other.Info);
  joined.ActorNumber = member.Info.ActorNumber;
  joined.MasterActor = state.MasterActor;
  member.Line.Tell(joined);
  tellAll({.Kind = RoomEventKind::MemberJoined,
           .Member = member.Info,
           .ActorNumber = member.Info.ActorNumber,
           .MasterActor = state.MasterActor},
          member.Line.Connection);
}

RoomError Room::Return(const std::string& user, const std::string& userId, Line line) {
  // User ids are public in a room, so the account has to be the same too.
  const auto found = std::ranges::find_if(members, [&](const Member& member) {
    return member.User == user && member.Info.UserId == userId;
  });
  if (found == members.end()) return RoomError::NotAMember;
  // The old relay connection has to go before the new line takes over. With 0 in its place, the
  // next match message connects again under the same name, this time with the new line's Send.
  if (relay && found->RelayConnection) relay->Disconnect(found->RelayConnection);
  found->RelayConnection = 0;  // the old line may not have been missed yet
  found->Line = std::move(line);
  found->Info.IsAway = false;
  found->AwayFor = 0;
  updateMaster();
  RoomEvent joined{.Kind = RoomEventKind::Joined, .Room = state};
  for (const Member& other : members) joined.Room->Members.push_back(other.Info);
  joined.ActorNumber = found->Info.ActorNumber;
  joined.MasterActor = state.MasterActor;
  found->Line.Tell(joined);
  tellAll({.Kind = RoomEventKind::MemberJoined,
           .Member = found->Info,
           .ActorNumber = found->Info.ActorNumber,
           .MasterActor = state.MasterActor},
          found->Line.Connection);
  return RoomError::None;
}

void Room::remove(std::deque<Member>::iterator member) {
  if (relay && member->RelayConnection) relay->Disconnect(member->RelayConnection);
  // The judge catches up first: if the match has already ended in the log, the stage is Over, and
  // going now doesn't count as having left.
  if (matchJudge) matchJudge->Update();
  for (Player& player : players) {
    if (player.UserId != member->Info.UserId || player.User != member->User) continue;
    player.HasLeft = stage() != MatchStage::Over;
    if (stage() == MatchStage::GoesOn && relay->Log().LastTick() < FirstHalfMinute)
      wasLeftEarly = true;
  }
  // Comes after the marks above, since the outcome depends on HasLeft and wasLeftEarly. When
  // somebody leaves a running match, their defeat is told here, while the one who stays is still
  // open.
  Settle();
  // Read before the erase, which makes the iterator invalid.
  const int32_t actor = member->Info.ActorNumber;
  members.erase(member);
  updateMaster();
  tellAll(
      {.Kind = RoomEventKind::MemberLeft, .ActorNumber = actor, .MasterActor = state.MasterActor});
  if (members.empty()) isClosed = true;
}

void Room::Leave(int connection) {
  const auto found = std::ranges::find_if(
      members, [&](const Member& member) { return member.Line.Connection == connection; });
  if (found != members.end()) remove(found);
}

void Room::Lose(int connection) {
  Member* member = find(connection);
  if (!member) return;
  // A place is kept only during a match. Before the start, or with a PlayerTtl of 0, a lost line
  // is the same as leaving.
  if (!IsStarted() || options.PlayerTtl == 0) return Leave(connection);
  if (relay && member->RelayConnection) relay->Disconnect(member->RelayConnection);
  member->RelayConnection = 0;
  // The member stays in the list with an empty line until Return gives them a new one or they are
  // removed for good.
  member->Line = {};
  member->Info.IsAway = true;
  updateMaster();
  tellAll({.Kind = RoomEventKind::MemberLeft,
           .ActorNumber = member->Info.ActorNumber,
           .MasterActor = state.MasterActor,
           .IsAway = true});
}

void Room::GiveUpAbsent(const std::string& user) {
  // Erasing from a deque makes its iterators invalid, so the search starts anew after each
  // removal.
  for (;;) {
    const auto found = std::ranges::find_if(
        members, [&](const Member& member) { return member.Info.IsAway && member.User == user; });
    if (found == members.end()) return;
    remove(found);
  }
}

// ---- properties

void Room::RequireSpace(const PropertyTable& properties, const PropertyTable& changes) {
  // Tries the changes on a copy, so a refusal leaves the real table as it was. The merged table is
  // measured and not the changes alone, otherwise many small ones could add up past the limit.
  PropertyTable all = properties;
  Merge(all, changes);
  if (all.size() > MostProperties || ProtocolDeserializer::Serialize(all).size() > MostBytes)
    throw base::Error("there are too many properties");
}

void Room::updateListed() {
  // Built anew each time, so a property that is gone from the room disappears from the list too.
  listed.clear();
  for (const std::string& key : options.CustomRoomPropertiesForLobby)
    if (const PropertyValue* value = state.Properties.Find(key)) listed[key] = *value;
}

void Room::ChangeRoom(const RoomRequest& request) {
  RoomEvent event{.Kind = RoomEventKind::RoomChanged,
                  .Properties = request.Properties,
                  .IsOpen = request.IsOpen,
                  .IsVisible = request.IsVisible};
  // Both are taken out of the event itself, because it is what gets merged and also what the
  // members are told.
  if (IsStarted()) {  // by another member, a moment before
    event.Properties.Remove(RoomProperty::Started);
    event.Properties.Remove(RoomProperty::Map);
  }
  Merge(state.Properties, event.Properties);
  updateListed();
  state.IsOpen = request.IsOpen.value_or(state.IsOpen);
  state.IsVisible = request.IsVisible.value_or(state.IsVisible);
  // Looks at the merged properties, so it has to come after the merge. A Started that is missing
  // or false starts nothing.
  if (!IsStarted() && Get(state.Properties, RoomProperty::Started, false)) start();
  tellAll(event);
}

void Room::ChangeMember(int connection, const PropertyTable& changes) {
  Member* member = find(connection);
  if (!member) return;
  RequireSpace(member->Info.Properties, changes);
  Merge(member->Info.Properties, changes);
  tellAll({.Kind = RoomEventKind::MemberChanged,
           .ActorNumber = member->Info.ActorNumber,
           .Properties = changes});
}

// ---- the match

void Room::start() {
  // From here on the match goes by this list and not by the members: a player who leaves the room
  // stays in it and can still be settled.
  for (const Member& member : members) players.push_back({member.User, member.Info.UserId});
  // Whoever opened the room doesn't decide that the other one's broken line loses at once.
  if (players.size() > 1) options.PlayerTtl = LongestAbsence;
}

bool Room::IsReallyPlayed() const {
  // The stage is asked before the log, since there may be no relay until the match has begun.
  return members.size() > 1 && stage() == MatchStage::GoesOn &&
         relay->Log().LastTick() >= FirstHalfMinute &&
         std::ranges::none_of(members, [](const Member& member) { return member.Info.IsAway; });
}

std::vector<std::string> Room::Players() const {
  std::vector<std::string> users;
  for (const Player& player : players) users.push_back(player.User);
  return users;
}

std::vector<std::string> Room::Users() const {
  std::vector<std::string> users;
  for (const Member& member : members) users.push_back(member.User);
  return users;
}

// The set-up record is made here too, and nobody plays by another one.
void Room::prepareMatch(const lockstep::JoinMessage& join) {
  // A map that can't be parsed and one that names no GameConfig end in the same error below.
  const auto map = lockstep::ParseAssetUid(Get<std::string>(state.Properties, RoomProperty::Map));
  const auto* mode = map ? house.Assets->Find<simulation::GameConfig>(*map) : nullptr;
  if (!mode) throw base::Error("there is no such map");
  const bool isAlone = players.size() == 1;
  // One of the two has chosen it for both: in the tutorial's a turn lasts ten minutes. And in some a
  // bot never has a turn: among strangers that would be an easy victory.
  if ((!isAlone || house.KeepsTime) &&
      std::ranges::find(house.Modes, mode->Name) == house.Modes.end())
    throw base::Error("nobody plays " + mode->Name + " here");
  // The seed comes from the room's name, so a client can make the same record by itself. The
  // comparison of the bytes below relies on that.
  const simulation::MatchSetup setup = simulation::SetUpMatch(
      *house.Assets, mode->Name, LegacyModulesData::ComputeSeed(state.Name),
      {{{},
        {.Bot = isAlone ? "easy" : ""}}});  // any bot: whose it is stands in the players' records
  config = simulation::RuntimeConfig::ToByteArray(*setup.Config);
  if (join.Config != config) throw base::Error("its match is set up in another way");
  // There are two seats even for somebody who plays alone: the second is the bot's.
  if (join.PlayerCount != 2 || join.UpdateFPS != lockstep::LockstepSettings().UpdateFPS)
    throw base::Error("its match has other players or another pace");

  using lockstep::Relay;
  auto made = std::make_unique<Relay>(simulation::BubbleShooter::Instance(),
                                      !isAlone          ? Relay::Pace::Clock
                                      : house.KeepsTime ? Relay::Pace::AllInputsInTime
                                                        : Relay::Pace::AllInputs);
  lockstep::Recording recording{.IsNetworked = true, .Config = config};
  recording.Settings.UpdateFPS = join.UpdateFPS;
  recording.Settings.PlayerCount = join.PlayerCount;
  // The judge keeps a reference to the relay; moving the pointer afterwards leaves the relay
  // itself where it is. The member is set last, because TakeMatchMessage takes a relay that is
  // there for a match that is fully prepared.
  matchJudge = std::make_unique<MatchJudge>(house.Assets, recording, *made);
  relay = std::move(made);
}

void Room::TakeMatchMessage(int connection, std::span<const std::byte> message) {
  Member* member = find(connection);
  if (!member || !IsStarted()) return;
  // Until the relay has started, joins are checked here first. After that, messages go straight on
  // to it.
  if (!relay || !relay->HasStarted()) {
    try {
      lockstep::ReadMessage<lockstep::JoinMessage>(message, [&](const lockstep::JoinMessage& join) {
        // The first join that passes sets the config, and the other player's join then has to
        // bring the very same bytes. If preparing throws, there is still no relay, and the next
        // join tries again.
        if (!relay) prepareMatch(join);
        if (join.Config != config) throw base::Error("its match is set up in another way");
        // Who plays alone also plays the bot. Between two, nobody takes the other one's place.
        if (join.LocalPlayerCount != (players.size() == 1 ? 2 : 1))
          throw base::Error("it wants other seats than its own");
      });
    } catch (const std::exception& error) {
      // Only a member's first refusal is logged, but each one is answered.
      if (!std::exchange(member->IsRefused, true))
        base::Log::Write(base::LogKind::Warning, "room " + state.Name + ": refused from " +
                                                     member->User + ": " + error.what());
      return member->Line.Send(lockstep::WriteMessage(lockstep::RefusalMessage{error.what()}));
    }
  }
  // Also the way back in for a member who has returned, as Return sets the connection to 0.
  if (!member->RelayConnection)
    member->RelayConnection =
        relay->Connect(RelayNameOf(member->User, member->Info.UserId), member->Line.Send);
  relay->Receive(member->RelayConnection, message);
}

void Room::Update(lockstep::RealTime elapsed) {
  // The relay goes first, so that the judge can read what it has just logged, and both come before
  // anybody is removed for absence.
  if (relay) relay->Update(elapsed);
  if (matchJudge) matchJudge->Update();
  for (auto member = members.begin(); member != members.end();) {
    if (!member->Info.IsAway) {
      ++member;
      continue;
    }
    member->AwayFor += elapsed.Nanoseconds;
    // AwayFor counts nanoseconds and PlayerTtl milliseconds: 60,000 becomes 60,000,000,000, which
    // needs the 64 bits of Millisecond.
    if (member->AwayFor >= options.PlayerTtl * Millisecond) {
      remove(member);
      member = members.begin();
    } else {
      ++member;
    }
  }
}

MatchStage Room::stage() const {
  // Has to be asked first: before the match is prepared there is no judge to ask.
  if (!HasBegun()) return MatchStage::NeverBegan;
  return matchJudge->IsOver() ? MatchStage::Over : MatchStage::GoesOn;
}

PlayerResult Room::judge(const Player& player) const {
  PlayerResult result;
  // A match that never began leaves the defaults, an honest Defeat with nothing played.
  if (HasBegun()) {
    const auto seats = relay->SeatsOf(RelayNameOf(player.User, player.UserId));
    // Who plays alone holds both seats, and the front one is judged as theirs.
    if (!seats.empty()) result = matchJudge->Judge(seats.front());
  }
  if (wasLeftEarly) result.WasLeftEarly = true;  // also by this one: who leaves a cheat has won
  result.User = player.User;
  return result;
}

void Room::Settle() {
  if (matchJudge) matchJudge->Update();
  std::vector<Participant> all;
  // Everybody is judged before anything is decided, because each outcome also looks at the other
  // player.
  for (const Player& player : players) all.push_back({judge(player), player.HasLeft});
  MatchResult result{.Room = state.Name, .HasBegun = HasBegun()};
  for (size_t i = 0; i < players.size(); ++i) {
    if (players[i].IsSettled) continue;
    // With two players 1 - i turns 0 into 1 and 1 into 0. A single player gets a null, which means
    // a bot.
    const auto outcome = OutcomeFor(all[i], all.size() == 2 ? &all[1 - i] : nullptr, stage());
    if (!outcome) continue;
    // Keeps a later call from telling the same result again. Whoever is still open is tried again
    // then.
    players[i].IsSettled = true;
    result.Players.push_back(*outcome);
  }
  if (!result.Players.empty()) house.Tell(result);
}

}  // namespace server
