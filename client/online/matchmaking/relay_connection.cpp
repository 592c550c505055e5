/*
 * Connects a room client and, when the connection breaks for a cause that may pass, runs a series
 * of tries as a coroutine. The client's callbacks and the coroutine meet in `isTrying` and
 * `tryResult`: a callback notes how the try went, and tryOnce waits for that note. `isRunning`
 * keeps a second series from starting beside the first.
 */
#include "client/online/matchmaking/relay_connection.h"

#include "engine/device/device.h"

namespace client {
namespace {

constexpr double secondsForOneTry = 10;

}  // namespace

void RelayConnection::Initialize(std::shared_ptr<RoomClient> roomClient, std::string backendAddress,
                                 const RoomServiceSettings& roomSettings,
                                 IRelayConnectionListener& itsListener) {
  client = std::move(roomClient);
  address = std::move(backendAddress);
  settings = roomSettings;
  listener = itsListener;
  client->SetConnectionListener(this);
  client->AddListener(*this);
  // Comes last, so that the callbacks find the listener and settings in place.
  client->Connect(address);
}

void RelayConnection::Destroy() {
  if (client) {
    client->SetConnectionListener(nullptr);
    client->RemoveListener(*this);
  }
  client = nullptr;
  End();  // and with it the tries
}

void RelayConnection::Disconnect() {
  // Set before the client is told, so that OnDisconnected already sees it and starts no tries. It
  // stays set until Reconnect is called.
  DontReconnect = true;
  if (client) client->Disconnect();
}

bool RelayConnection::CanRecoverFromDisconnect(DisconnectCause cause) {
  switch (cause) {
    case DisconnectCause::Exception:
    case DisconnectCause::ServerTimeout:
    case DisconnectCause::ClientTimeout:
    case DisconnectCause::DisconnectByServerReasonUnknown:
      return true;
    // Other causes, such as DisconnectByClientLogic, aren't answered with new tries.
    default:
      return false;
  }
}

void RelayConnection::OnConnectedToMaster() {
  endTry(true);
  if (listener) listener->OnConnectedToMaster();
}

void RelayConnection::OnDisconnected(DisconnectCause cause) {
  // A break during a try just ends that try; the loop in retry decides about the next.
  const bool endsTry = isTrying;
  endTry(false);
  if (!isRunning) retryCount = 0;
  if (listener) listener->OnDisconnected(cause);
  if (!endsTry && !DontReconnect && CanRecoverFromDisconnect(cause)) Reconnect();
}

void RelayConnection::Reconnect() {
  DontReconnect = false;
  if (!isRunning && client) retry();
}

Task<> RelayConnection::retry() {
  isRunning = true;
  const double start = Time::Now(Clock::Real);
  for (retryCount = 0; retryCount < MaxRetries; ++retryCount) {
    // Waits 0, 1 and 4 seconds before the tries. With tries that fail at once, they fall at 0, 1
    // and 5 seconds.
    if (retryCount > 0) co_await Delay(static_cast<float>(retryCount * retryCount), Clock::Real);
    const Task<std::string> trying = tryOnce();
    const std::string reason = co_await trying;
    const auto duration = static_cast<float>(Time::Now(Clock::Real) - start);
    if (reason.empty()) {
      isRunning = false;
      if (listener) listener->ReconnectSuccess(retryCount, duration);
      co_return;
    }
    if (listener) listener->ReconnectFail(reason, retryCount, duration);
  }
  isRunning = false;
  if (listener) listener->MaxRetriesReached();
}

Task<std::string> RelayConnection::tryOnce() {
  if (!address.starts_with("inside://") && !Device::HasNetwork()) co_return "NO_INTERNET";
  // The connection may have come back during the delay, which counts as success.
  if (client->IsConnected()) co_return "";
  // After a Disconnect during the delay, the remaining tries fail here without sending anything.
  if (DontReconnect) co_return "DONT_RECONNECT_FLAG";
  tryResult = std::nullopt;
  if (!sendRequest()) co_return "DEFAULT_RECONNECT_FAIL";
  isTrying = true;
  const double end = Time::Now(Clock::Real) + secondsForOneTry;
  const Task<> waiting =
      WaitUntil([this, end] { return tryResult || Time::Now(Clock::Real) > end; });
  co_await waiting;
  isTrying = false;
  // No note within ten seconds counts as a failure.
  co_return tryResult.value_or(false) ? "" : "DEFAULT_RECONNECT_FAIL";
}

bool RelayConnection::sendRequest() {
  // Goes from the most to the least that can be regained: the room, the former connection, a new
  // one. A later way is used only if the one before returned false.
  return (settings.CanRejoin && client->ReconnectAndRejoin()) || client->Reconnect() ||
         client->Connect(address);
}

}  // namespace client
