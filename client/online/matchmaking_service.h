/*
 * Provides a matchmaking service that does nothing: the constructor ignores its arguments, and
 * activation, updates, focus and pause have no effect, so it keeps no state and needs no order of
 * calls.
 */
#pragma once

#include "base/fields.h"
#include "client/online/i_matchmaking_service.h"

namespace client {

class IDynamicGameData;

struct MatchmakingServiceConfig {};
FIELDS(MatchmakingServiceConfig)

class MatchmakingService : public IMatchmakingService,
                           public IUpdateListener,
                           public IAppFocusListener,
                           public IAppPauseListener {
 public:
  MatchmakingService(const MatchmakingServiceConfig&, Component& /*host*/, IDynamicGameData&) {}

  void Activate() override {}
  void Update() override {}
  void OnApplicationFocus(bool) override {}
  void OnApplicationPause(bool) override {}
};

}  // namespace client
