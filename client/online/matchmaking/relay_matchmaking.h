// One search for an opponent, from the first question to the match, and the way back into that match
// when its connection breaks.
//
// It looks for a room of players of like strength, and for a wider range the longer it takes. In the
// room it waits for a second player, or for a bot. One of the two, the room's master, decides that
// the match starts and on which map, by two properties of the room (protocol/room_properties.h).
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/match/game_start_data.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/online/matchmaking/relay_connection.h"
#include "client/online/matchmaking/room_info.h"
#include "protocol/league.h"
#include "protocol/room_properties.h"

namespace client {

class RelayMatchmaking : public Tracked, public IRoomListener, public IRelayConnectionListener {
 public:
  static constexpr const char* StartedValueKey = protocol::RoomProperty::Started;
  static constexpr const char* MapKey = protocol::RoomProperty::Map;
  static constexpr float FallbackBotWaitTime = 5;  // seconds, where the road says nothing
  static constexpr float VersusScreenDelay = 2;

  enum class State {
    ConnectedToMaster,
    JoiningRoom,
    Error,
    WaitingForPlayers,
    StartingGame,
    WaitingToLeaveRoom,
    InGame,
    Disconnected,
    Finished,
    IncreasingFlexibility,
  };

  // A match that had started has lost its room. The next search clears it.
  static inline bool matchDisconnected = false;

  // `RoomInfoReady` gets the room of the match; `GameCanceled` hears of a player who leaves a full
  // room.
  struct Owner {
    std::function<void(std::shared_ptr<RoomInfo>)> RoomInfoReady;
    std::function<void(const std::string& userId)> GameCanceled;
  };
  explicit RelayMatchmaking(Owner itsOwner) : owner(std::move(itsOwner)) {}

  void Initialize(const RoomServiceSettings& roomSettings,
                  std::shared_ptr<simulation::RuntimeConfig> config);
  void FindMatch(IMatchmakingListener& listener, bool isVsBot);
  bool CancelMatchmaking();
  void Update();
  void OnApplicationPause();
  void OnApplicationFocus();
  // The match won't begin, so Destroy leaves its room too.
  void CallOff() { state = State::Finished; }
  // Doesn't leave the room of a match: that may still run there.
  void Destroy();

  bool IsMatched() const { return state == State::StartingGame || state == State::InGame; }
  // The listener has its match, so the search itself is over.
  bool IsHandedOver() const { return isHandedOver; }
  // Somebody else was there when the waiting ended.
  bool HasOpponent() const { return hasOpponent; }
  IMatchmakingListener* Listener() const { return matchmakingListener; }

 private:
  // --- The room's news
  void OnConnectedToMaster() override;
  void OnDisconnected(DisconnectCause cause) override;
  void ReconnectSuccess(int retries, float duration) override;
  void ReconnectFail(const std::string& reason, int retries, float duration) override;
  void MaxRetriesReached() override;
  void OnJoinedRoom() override;
  void OnCreatedRoom() override;
  void OnJoinRoomFailed(RoomError code, const std::string& message) override;
  void OnLeftRoom() override;
  void OnPlayerLeftRoom(const RoomPlayer& player) override;

  // --- Searching
  PropertyTable localProperties() const;
  PropertyTable roomProperties() const;
  RoomInfo::RoomConfig roomConfig() const;
  void JoinRandomRoom();
  Task<> joinLater();
  void widen();
  void LeaveRoom();

  // --- Waiting in a room
  void WaitForPlayers();
  void FallbackToBot(bool isDeveloper, float duration);
  void TryStartGameAsMaster();
  void writeStart();
  std::string GetMapID() const;

  // --- Into the match, and back into it
  void StartGame();
  void giveUp(const std::string& why, const std::string& told = IMatchmakingService::FailedText);
  std::shared_ptr<client::GameStartData> HandleMatchmakingGameStart();
  Task<> handOver(std::shared_ptr<client::GameStartData> record);
  void RestartGame();
  void OnMatchDisconnected();
  void OnError(const std::string& message);

  const Owner owner;
  RoomServiceSettings settings;
  RelayConnection connection;
  std::shared_ptr<RoomClient> client;
  Ref<IMatchmakingListener> matchmakingListener;
  std::shared_ptr<simulation::RuntimeConfig> runtimeConfig;
  std::shared_ptr<RoomInfo> roomInfo;

  State state = State::Disconnected;
  std::string gameId;             // the room's name
  bool waitForAll = true;         // no match without a second person
  float waitingForGameTimer = 0;  // seconds in all rooms of this search
  int flexibilityLevel = 0;       // how often the range was widened
  float flexibilityElapsed = -1;  // seconds since it was; negative while nobody counts
  float matchmakingBackoffDelayMS = 0;
  bool hasWrittenStart = false;  // in this room
  bool hasOpponent = false;
  bool isHandedOver = false;
  int failedJoins = 0;  // in a row
  bool matchmakingTimeLimitReached = false;
  std::string mapBracketID, opponentBracketID;
  LeagueID opponentLeagueID = LeagueID::None;
};

}  // namespace client
