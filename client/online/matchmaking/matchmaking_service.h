#pragma once

#include "client/match/sim_event_listener.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/online/matchmaking/relay_matchmaking.h"

namespace client {

class IDynamicGameData;

struct MatchmakingServiceConfig {
  std::string Map;  // of all matches, as its physics: names of the match's data
  std::string SimulationConfig;
  RoomServiceSettings Rooms;
};
FIELDS(MatchmakingServiceConfig, Map, SimulationConfig, Rooms)

class MatchmakingService : public IMatchmakingService,
                           public IUpdateListener,
                           public IAppFocusListener,
                           public IAppPauseListener {
 public:
  using IListener = IMatchmakingListener;

  // Searches in a row that failed on their opponent. The next one is for a bot, so that nobody can
  // keep others from playing; after the first one two friends still find each other.
  static constexpr int MostFailures = 2;
  // Seconds for an opponent whose game stands still, as a page in the background does while its
  // browser keeps the connection up.
  static constexpr float LongestWait = 20;

  MatchmakingService(const MatchmakingServiceConfig& settings, Component& host,
                     IDynamicGameData& gameData);
  ~MatchmakingService() override { KillServices(); }

  void Activate() override {}
  void Deactivate() override { KillServices(); }
  void Update() override;
  void OnApplicationFocus(bool hasFocus) override;
  void OnApplicationPause(bool isPaused) override;

  // Asked anew each time, so that whoever looks right after a change sees it.
  bool IsMatched() const override { return matchmaking && matchmaking->IsMatched(); }
  void FindMatch(IListener& listener, bool isVsBot) override;
  bool CancelMatchmaking() override;

 private:
  void Setup();
  void KillServices();
  bool waitsForOpponent() const;
  void ReportGameStart();
  void OnGameCanceled(const std::string& userId);
  Task<> quitOnceItListens();

  const MatchmakingServiceConfig config;
  IDynamicGameData& dynamicGameData;
  std::shared_ptr<simulation::RuntimeConfig> runtimeConfig;  // one for all matches
  Owned<RelayMatchmaking> matchmaking;
  std::shared_ptr<RoomInfo> roomInfo;
  bool startedGame = false;  // the players of the match are ready
  int failures = 0;          // in a row: there was an opponent, and no match began
  float waited = 0;          // seconds for the opponent, once this game has loaded the match
  SimEventListener simEventListener;
};

}  // namespace client
