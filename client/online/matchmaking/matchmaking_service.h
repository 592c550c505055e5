#pragma once

#include "base/fields.h"
#include "client/core/services/not_built.h"
#include "client/online/matchmaking/i_matchmaking_service.h"

namespace client {

class IDynamicGameData;

struct MatchmakingServiceConfig {};
FIELDS(MatchmakingServiceConfig)

class MatchmakingService : public IMatchmakingService,
                           public IUpdateListener,
                           public IAppFocusListener,
                           public IAppPauseListener {
 public:
  using IListener = IMatchmakingListener;

  MatchmakingService(const MatchmakingServiceConfig&, Component& /*host*/, IDynamicGameData&) {}

  void Activate() override {}
  bool IsMatched() const override { return false; }
  void FindMatch(IListener&, bool) override { NotBuiltYet("MatchmakingService.FindMatch"); }
  bool CancelMatchmaking() override { return false; }
  void Update() override {}
  void OnApplicationFocus(bool) override {}
  void OnApplicationPause(bool) override {}
};

}  // namespace client
