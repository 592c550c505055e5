// Connects a room client, and brings a connection back that broke: three tries, right away and then
// one and four seconds later.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/online/matchmaking/room_service_settings.h"
#include "client/online/rooms/room_client.h"
#include "engine/time/task.h"

namespace client {

class IRelayConnectionListener {
 public:
  virtual ~IRelayConnectionListener() = default;
  virtual void OnConnectedToMaster() = 0;
  virtual void OnDisconnected(DisconnectCause cause) = 0;
  // How many tries had failed before, and the seconds since the connection was lost.
  virtual void ReconnectSuccess(int retries, float duration) = 0;
  virtual void ReconnectFail(const std::string& reason, int retries, float duration) = 0;
  virtual void MaxRetriesReached() = 0;
};

class RelayConnection : public Tracked, public IRoomConnectionListener, public IRoomListener {
 public:
  static constexpr int MaxRetries = 3;

  // The player has given up, or this device has ended the connection itself.
  bool DontReconnect = false;

  void Initialize(std::shared_ptr<RoomClient> roomClient, std::string backendAddress,
                  const RoomServiceSettings& roomSettings, IRelayConnectionListener& itsListener);
  void Destroy();
  void Disconnect();
  // Begins a run of tries unless one is under way.
  void Reconnect();

  static bool CanRecoverFromDisconnect(DisconnectCause cause);

 private:
  // A try is over once the server answers, or once the connection has ended again.
  void OnConnectedToMaster() override;
  void OnJoinedRoom() override { endTry(true); }
  void OnJoinRoomFailed(RoomError, const std::string&) override { endTry(true); }
  void OnDisconnected(DisconnectCause cause) override;

  void endTry(bool isGood) {
    if (isTrying) tryResult = isGood;
  }
  Task<> retry();
  Task<std::string> tryOnce();  // why it failed; empty if it didn't
  bool sendRequest();

  std::shared_ptr<RoomClient> client;
  std::string address;
  RoomServiceSettings settings;
  Ref<IRelayConnectionListener> listener;
  int retryCount = 0;
  bool isRunning = false;
  bool isTrying = false;
  std::optional<bool> tryResult;
};

}  // namespace client
