/*
 * Keeps one web socket to the backend's rooms and turns what arrives there into a local copy of
 * the room and calls to listeners. Line owns the socket and sorts its messages: texts are events
 * for RoomClient, which Service reads, and bytes belong to the match, which fetches them through
 * the Link. Whichever side reads first also fetches for the other, so the two queues are shared
 * state between them. Requests go out as text and change nothing in the room here; the answering
 * event does that in take(). Connect must come first, and requests are refused until the server's
 * Ready event has been taken. An end of any kind is noticed by Service, which passes it to lose().
 */
#include "client/online/rooms/room_client.h"

#include <algorithm>
#include <deque>

#include "client/core/logging/brackwenlog.h"
#include "client/online/identity/hosted_authentication.h"
#include "engine/device/web_socket.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"
#include "protocol/protocol_deserializer.h"

namespace client {
namespace {

constexpr double secondsToSendAgain = 0.2;  // what a lost packet costs

// "https://api.example.com/v1" has its rooms at "wss://api.example.com/v1/rooms".
std::string AddressOfRooms(const std::string& backend) {
  const std::string web = backend.starts_with("http") ? "ws" + backend.substr(4) : backend;
  return web + "/" + RoomsPath;
}

// Asked by Line::End once the socket is closed. An end without a reason of its own counts as
// Exception.
DisconnectCause CauseOf(WebSocketEnd end) {
  switch (end) {
    case WebSocketEnd::ThisSide:
      return DisconnectCause::DisconnectByClientLogic;
    case WebSocketEnd::OtherSide:
      return DisconnectCause::DisconnectByServerReasonUnknown;
    case WebSocketEnd::Silence:
      return DisconnectCause::ClientTimeout;
    case WebSocketEnd::None:
    case WebSocketEnd::Fault:
      break;
  }
  return DisconnectCause::Exception;
}

}  // namespace

// --- The connection

class RoomClient::Line : public lockstep::RelayLink, public Tracked {
 public:
  // Read anew at each Send. Messages that are already waiting keep the time they were given.
  NetworkSimulation Simulation;

  // The first message says who the player is.
  void Open(std::string address) {
    Close();
    isOpening = true;
    failure = DisconnectCause::None;
    // The number tells this attempt from later ones: open() waits for a token, and meanwhile Close
    // or another Open may have counted on.
    open(std::move(address), ++attempts);
  }
  void Close() {
    // Makes an open() that still waits for its token outdated, so that it ends without making a
    // socket.
    ++attempts;
    isOpening = false;
    failure = DisconnectCause::None;
    socket = nullptr;
    forRoom.clear();
    forMatch.clear();
    delayed.clear();
    IsInRoom = false;
  }
  // Whoever services the client hears of it as of every other end.
  void Fail(DisconnectCause cause) {
    // With nothing open or opening there is no end to report, so a second Disconnect tells nobody
    // twice, and a failure that is already noted keeps its cause.
    if (!isOpening && !socket) return;
    Close();
    // Has to follow Close, which clears the failure. It stays until lose() closes the line again.
    failure = cause;
  }
  // Why the connection has ended; none while it lasts, and where there never was one.
  DisconnectCause End() const {
    if (failure != DisconnectCause::None) return failure;
    const bool hasEnded = socket && socket->State() == WebSocketState::Closed;
    return hasEnded ? CauseOf(socket->End()) : DisconnectCause::None;
  }

  void Send(std::string data, bool isText) {
    if (!socket) return;
    // The direct way is open only while nothing waits, or this message would overtake those that
    // were delayed before.
    if (delayed.empty() && Simulation.OutgoingLag <= 0 && Simulation.OutgoingLossPercentage <= 0)
      return socket->Send({std::move(data), isText});
    double due = Time::Now(Clock::Real) + Simulation.OutgoingLag / 1000.0;
    if (Random::Int(1, 100) <= Simulation.OutgoingLossPercentage) due += secondsToSendAgain;
    // Keeps the order. With a lag of 100 ms, a lost message sent at 0 s is due at 0.3 s; one sent
    // at 0.05 s would be due at 0.15 s, and is moved to 0.3 s too. Delayed messages leave when
    // either side next receives, as sort() flushes them.
    if (!delayed.empty()) due = std::max(due, delayed.back().Due);
    delayed.push_back({due, {std::move(data), isText}});
  }
  bool ReceiveText(std::string& text) {
    sort();
    if (forRoom.empty()) return false;
    text = std::move(forRoom.front());
    forRoom.pop_front();
    return true;
  }

  // --- The match's side. It doesn't wait for the client's service: after the search has ended
  // nobody calls that any more, while the match still plays.

  bool IsInRoom = false;   // from here on messages reach the match
  bool IsAttended = true;  // somebody still listens to the client

  // Enter counts up before the number is first given out, so rooms start at 1 and 0 is free to
  // mean that there is none. A changed number tells the match that a room was entered anew.
  int Connection() const override {
    return IsInRoom && End() == DisconnectCause::None ? connection : 0;
  }
  void Enter() {
    IsInRoom = true;
    ++connection;
  }
  void Send(std::span<const std::byte> message) override {
    Send({reinterpret_cast<const char*>(message.data()), message.size()}, false);
  }
  bool Receive(std::vector<std::byte>& message) override {
    sort();
    if (forMatch.empty()) return false;
    const std::string& data = forMatch.front();
    const auto* bytes = reinterpret_cast<const std::byte*>(data.data());
    // Copied before the pop, which destroys the string that these bytes lie in.
    message.assign(bytes, bytes + data.size());
    forMatch.pop_front();
    return true;
  }
  // Forgotten where the connection is broken: the member may come back and go on.
  void Leave() override {
    // Past this line there is a socket that hasn't ended, which the flush and the Close below rely
    // on.
    if (Connection() == 0) return;
    IsInRoom = false;
    Send(ProtocolDeserializer::Serialize(RoomRequest{.Kind = RoomRequestKind::Leave}), true);
    // While somebody listens, the connection stays open for further rooms. Otherwise nobody would
    // service or close it, so the match does that here.
    if (IsAttended) return;
    // Sends even what isn't due yet, the request to leave included, since closing comes next and
    // nothing would flush it later.
    flush(true);
    socket->Close();
  }

 private:
  struct Delayed {
    double Due;
    WebSocketMessage Message;
  };

  Task<> open(std::string address, int attempt) {
    std::string token;
    try {
      if (!HostedAuthentication::CurrentUser()) {  // whose game data come from elsewhere
        const Task<AuthenticatedUserPtr> signingIn = HostedAuthentication::SignInAnonymously();
        co_await signingIn;
      }
      const Task<std::string> asking = HostedAuthentication::GetToken();
      token = co_await asking;
    } catch (const base::Error& error) {
      Brackwenlog::LogError(std::string("No token for the rooms: ") + error.what());
    }
    // An outdated attempt must not touch isOpening, failure or socket, which belong to its
    // successor by now.
    if (attempt != attempts) co_return;
    isOpening = false;
    // Also reached after an error above, which leaves the token empty. The failure is told by the
    // next Service, through End().
    if (token.empty()) {
      failure = HostedAuthentication::CurrentUser() ? DisconnectCause::Exception
                                                    : DisconnectCause::InvalidAuthentication;
      co_return;
    }
    // Kept so that, if the server refuses it, exactly this token can be forgotten.
    Token = token;
    socket = WebSocket::Open(address);
    socket->Send({token});
  }

  void flush(bool all) {
    // Looking at the front is enough, because Send never lets a due time fall below the one before
    // it. The caller makes sure that there is a socket.
    while (!delayed.empty() && (all || delayed.front().Due <= Time::Now(Clock::Real))) {
      socket->Send(std::move(delayed.front().Message));
      delayed.pop_front();
    }
  }
  // Called from both receiving methods. So the match gets its bytes without Service, and texts
  // that it fetches on the way wait in forRoom.
  void sort() {
    if (!socket) return;
    if (!delayed.empty()) flush(false);
    for (WebSocketMessage message; socket->Receive(message);)
      (message.IsText ? forRoom : forMatch).push_back(std::move(message.Data));
  }

 public:
  std::string Token;

 private:
  std::unique_ptr<WebSocket> socket;
  int attempts = 0;
  bool isOpening = false;
  DisconnectCause failure = DisconnectCause::None;
  int connection = 0;  // a new number each time that a room is entered
  std::deque<std::string> forRoom, forMatch;
  std::deque<Delayed> delayed;
};

// --- The client

RoomClient::RoomClient(Identity identity)
    : appVersion(std::move(identity.AppVersion)),
      matchVersion(identity.MatchVersion),
      line(std::make_shared<Line>()) {
  localPlayer.UserId = std::move(identity.UserId);
  localPlayer.Properties = std::move(identity.Properties);
}

// The match may still hold the line. From now on its Leave also closes the connection.
RoomClient::~RoomClient() { line->IsAttended = false; }

void RoomClient::AddListener(IRoomListener& listener) { listeners.push_back(listener); }
void RoomClient::RemoveListener(IRoomListener& listener) {
  // Clears out listeners that have ended along with the one asked for.
  std::erase_if(listeners, [&](const auto& one) { return !one || one.Get() == &listener; });
  line->IsAttended = !listeners.empty();
}

void RoomClient::SetConnectionListener(IRoomConnectionListener* listener) {
  connectionListener = listener;
}

template <class... Parameters, class... Arguments>
void RoomClient::tell(void (IRoomListener::*what)(Parameters...), const Arguments&... arguments) {
  const auto all = listeners;  // they may come and go meanwhile
  // Runs over the copy but looks each one up in the present list: who was removed by an earlier
  // listener isn't called any more, and who was added first hears the next event.
  for (const auto& listener : all)
    if (listener &&
        std::ranges::find(listeners, listener.Get(), &Ref<IRoomListener>::Get) != listeners.end())
      (listener.Get()->*what)(arguments...);
}

// True means only that the attempt has begun. Its outcome comes through the connection listener.
bool RoomClient::Connect(const std::string& backendAddress) {
  if (backendAddress.empty()) return false;
  address = backendAddress;
  rejoins = false;
  isReady = false;
  line->Open(AddressOfRooms(address));
  return true;
}

// False if there was no Connect before, as the address is still empty then.
bool RoomClient::Reconnect() { return Connect(address); }

bool RoomClient::ReconnectAndRejoin() {
  if (lastRoom.empty() || !Connect(address)) return false;
  // Set after Connect, which clears it. Ready can't come in between, because events are taken only
  // in Service.
  rejoins = true;
  return true;
}

// Only notes the cause. The listeners hear of it from Service.
void RoomClient::Disconnect() { line->Fail(DisconnectCause::DisconnectByClientLogic); }

bool RoomClient::IsConnected() const { return isReady && line->End() == DisconnectCause::None; }

void RoomClient::Service() {
  const auto alive = shared_from_this();  // a listener may drop its client
  // Texts come before the end, so events that arrived ahead of a broken connection are still told.
  // After Fail there are none left, as it empties the queues.
  for (std::string text; line->ReceiveText(text);) {
    RoomEvent event;
    try {
      event = ProtocolDeserializer::Deserialize<RoomEvent>(text);
    } catch (const base::Error& error) {
      Brackwenlog::LogError(std::string("The rooms sent what can't be read: ") + error.what());
      continue;
    }
    take(event);
  }
  // Told once for each end: lose() closes the line, after which End() is None.
  if (const DisconnectCause cause = line->End(); cause != DisconnectCause::None) lose(cause);
}

// The first switch handles events that make sense without a room; the second changes the present
// room and is reached only if there is one.
void RoomClient::take(const RoomEvent& event) {
  switch (event.Kind) {
    case RoomEventKind::Ready:
      // Must be set before RejoinRoom, whose request send() refuses until the client is ready.
      isReady = true;
      if (std::exchange(rejoins, false)) {
        RejoinRoom(lastRoom);
        return;
      }
      if (connectionListener) connectionListener->OnConnectedToMaster();
      return;
    case RoomEventKind::Refused:
      Brackwenlog::LogError("The rooms refuse this player: " + event.Message);
      HostedAuthentication::ForgetToken(line->Token);
      // Also empties the queue of texts, so the loop in Service stops and the loss is told in the
      // same call.
      line->Fail(DisconnectCause::InvalidAuthentication);
      return;
    case RoomEventKind::Joined:
      if (!event.Room) return;
      room = *event.Room;
      lastRoom = room->Name;
      localPlayer.ActorNumber = event.ActorNumber;
      // Comes before the listeners, so that the Link already has its connection number when
      // OnJoinedRoom is called.
      line->Enter();
      tell(&IRoomListener::OnJoinedRoom);
      if (event.HasCreated && room) tell(&IRoomListener::OnCreatedRoom);
      return;
    case RoomEventKind::JoinFailed:
      return tell(&IRoomListener::OnJoinRoomFailed, event.Code, event.Message);
    case RoomEventKind::Left:
      // Emptied before the listeners are told, so CurrentRoom is none for them. A Left without a
      // room is ignored.
      if (!std::exchange(room, std::nullopt)) return;
      line->IsInRoom = false;
      tell(&IRoomListener::OnLeftRoom);
      // The connection itself lasts, and another room can be joined from here.
      if (connectionListener) connectionListener->OnConnectedToMaster();
      return;
    default:
      break;
  }

  if (!room) return;
  const auto member = [&](int32_t actor) {
    return std::ranges::find(room->Members, actor, &RoomMember::ActorNumber);
  };
  switch (event.Kind) {
    case RoomEventKind::MemberJoined: {
      if (!event.Member) return;
      // A member who comes back is known by the actor number and replaced, not listed twice.
      const auto known = member(event.Member->ActorNumber);
      if (known == room->Members.end())
        room->Members.push_back(*event.Member);
      else
        *known = *event.Member;
      return tell(&IRoomListener::OnPlayerEnteredRoom, *event.Member);
    }
    case RoomEventKind::MemberLeft: {
      // Set before the leaver is looked up, so listeners already see the new master, and it counts
      // even if the leaver is unknown.
      room->MasterActor = event.MasterActor;
      const auto leaver = member(event.ActorNumber);
      if (leaver == room->Members.end()) return;
      leaver->IsAway = event.IsAway;
      // Listeners get a copy, as the list of members may change while they run. For the same
      // reason the removal below searches by number again and checks the room.
      const RoomPlayer copy = *leaver;
      tell(&IRoomListener::OnPlayerLeftRoom, copy);
      if (room && !event.IsAway)
        std::erase_if(room->Members,
                      [&](const RoomMember& one) { return one.ActorNumber == event.ActorNumber; });
      return;
    }
    case RoomEventKind::RoomChanged:
      Merge(room->Properties, event.Properties);
      // Without a value in the event the flag stays as it was.
      if (event.IsOpen) room->IsOpen = *event.IsOpen;
      if (event.IsVisible) room->IsVisible = *event.IsVisible;
      return;
    case RoomEventKind::MemberChanged:
      if (const auto changed = member(event.ActorNumber); changed != room->Members.end())
        Merge(changed->Properties, event.Properties);
      // localPlayer is a copy apart from the room's member, so both need the change.
      if (event.ActorNumber == localPlayer.ActorNumber)
        Merge(localPlayer.Properties, event.Properties);
      return;
    default:
      return;
  }
}

void RoomClient::lose(DisconnectCause cause) {
  // Closed before anybody is told, so a listener can call Connect from OnDisconnected without its
  // new attempt being ended here.
  line->Close();
  isReady = false;
  if (std::exchange(room, std::nullopt)) tell(&IRoomListener::OnLeftRoom);
  if (connectionListener) connectionListener->OnDisconnected(cause);
}

// --- Rooms

bool RoomClient::send(const RoomRequest& request) {
  if (!IsConnected()) return false;
  line->Send(ProtocolDeserializer::Serialize(request), true);
  return true;
}

bool RoomClient::JoinRandomOrCreateRoom(const std::string& lobby, const std::string& filter,
                                        const RoomOptions& options) {
  return send({.Kind = RoomRequestKind::Join,
               .UserId = UserId(),
               .AppVersion = appVersion,
               .MatchVersion = matchVersion,
               .Lobby = lobby,
               .Filter = filter,
               .Options = options,
               .Properties = localPlayer.Properties});
}

bool RoomClient::RejoinRoom(const std::string& name) {
  return send({.Kind = RoomRequestKind::Rejoin, .UserId = UserId(), .RoomName = name});
}

bool RoomClient::LeaveRoom() {
  // Stops the match's messages at once, without waiting for the server. The Link's own Leave then
  // does nothing, so the request isn't sent twice. The room itself stays until the Left event.
  line->IsInRoom = false;
  return InRoom() && send({.Kind = RoomRequestKind::Leave});
}

// Points into this object. Don't keep it across Service, which may replace or empty the room.
const MatchRoom* RoomClient::CurrentRoom() const { return room ? &*room : nullptr; }

bool RoomClient::IsMasterClient() const {
  return room && room->MasterActor == localPlayer.ActorNumber;
}

bool RoomClient::SetRoomProperties(const PropertyTable& properties) {
  return InRoom() && send({.Kind = RoomRequestKind::SetRoom, .Properties = properties});
}

bool RoomClient::CloseRoom() {
  return InRoom() && send({.Kind = RoomRequestKind::SetRoom, .IsOpen = false});
}

void RoomClient::SetLocalProperties(const PropertyTable& properties) {
  // Inside a room the local copy waits for the server's MemberChanged event, like everybody
  // else's.
  if (InRoom())
    send({.Kind = RoomRequestKind::SetMember, .Properties = properties});
  else
    Merge(localPlayer.Properties, properties);  // goes along when it joins
}

const RoomPlayer* RoomClient::OtherPlayer() const {
  if (room)
    for (const RoomPlayer& member : room->Members)
      if (member.ActorNumber != localPlayer.ActorNumber) return &member;
  return nullptr;
}

// --- The match

std::shared_ptr<lockstep::RelayLink> RoomClient::Link() const { return line; }
NetworkSimulation& RoomClient::Simulation() const { return line->Simulation; }

}  // namespace client
