// The events of matchmaking and of matches.
#pragma once

#include <array>
#include <span>

#include "client/core/analytics/analytics_event.h"
#include "client/names.h"
#include "simulation/schema/enums.h"

namespace client {

// Forward declarations are enough here, as the constructors below take these two by reference;
// whoever defines those constructors needs the full types.
struct GameStartData;
struct GameStats;

// The booster is sent as its name, not as a number, so the numbering of BoosterType doesn't show
// in the data.
struct MatchMakingStartedAnalyticsEvent : AnalyticsEvent {
  MatchMakingStartedAnalyticsEvent(bool paidCoins, BoosterType boosterType)  // else with a token
      : AnalyticsEvent{"MATCH_MAKING_STARTED",
                       {{"PaidCoins", paidCoins}, {"BoosterType", base::NameOf(boosterType)}}} {}
};
struct TriedToPlayWithoutCurrencyAnalyticsEvent : AnalyticsEvent {
  TriedToPlayWithoutCurrencyAnalyticsEvent()
      : AnalyticsEvent{"TRIED_TO_PLAY_WITHOUT_CURRENCY", {}} {}
};
struct MatchMakingCancelledAnalyticsEvent : AnalyticsEvent {
  MatchMakingCancelledAnalyticsEvent() : AnalyticsEvent{"MATCH_MAKING_CANCELLED", {}} {}
};

// A match without a bracket or a season passes nullopt for that id. Both ids have the same type
// and stand side by side, so a swap would still compile.
struct GameStartAnalyticsEvent : AnalyticsEvent {
  GameStartAnalyticsEvent(const GameStartData& data, const std::string& userMaxLeagueId,
                          BoosterType boosterType, BoosterType opponentBoosterType,
                          const std::string& gameMode, const std::optional<std::string>& bracketId,
                          const std::optional<std::string>& seasonId, double msToFindMatch);
};

// The start data and the stats are references and must exist. Mind the order of the last four
// numbers, which the compiler can't check: both initial values come first, the user's before the
// opponent's, then both final ones in the same order.
struct GameEndAnalyticsEvent : AnalyticsEvent {
  // Report and streak may be none.
  GameEndAnalyticsEvent(const GameStartData& data, const GameOverReportData* report,
                        const GameStats& stats, const OnFire* onFire, float matchMakingRating,
                        bool didPlayerStart, const std::string& gameMode,
                        const std::optional<std::string>& bracketId,
                        const std::optional<std::string>& seasonId, float rating,
                        float ratingChange, int32_t userInitialHp, int32_t opponentInitialHp,
                        int32_t userHp, int32_t opponentHp);
};

// Right after the end of the user's fifth, tenth... game.
struct GameEndedConversionAnalyticsEvent : ParameterlessEvent {
  // The array's size is written out: a ninth number needs the 8 raised too, and one taken out
  // without lowering it would leave a 0 at the end.
  static constexpr std::array<int32_t, 8> GameNumbersToFireOn = {5, 10, 20, 30, 40, 50, 75, 100};
  // The number becomes part of the event's name, so 20 gives GAME_20_ENDED. It isn't compared with
  // GameNumbersToFireOn here: 7 would give GAME_7_ENDED, so the caller has to look at the list
  // first.
  explicit GameEndedConversionAnalyticsEvent(int32_t gamesPlayed)
      : ParameterlessEvent("GAME_" + std::to_string(gamesPlayed) + "_ENDED") {
    // Set in the body because the field belongs to a base, which an initializer list can't reach.
    IsConversionEvent = true;
  }
};

struct DadorovArarezezMiniGameEndedAnalyticsEvent : AnalyticsEvent {
  explicit DadorovArarezezMiniGameEndedAnalyticsEvent(const std::vector<bool>& targetsHit);
};

// This event and the three after it share the key GameID, by which the steps of one lost
// connection can be put together.
struct MatchConnectionLostAnalyticsEvent : AnalyticsEvent {
  explicit MatchConnectionLostAnalyticsEvent(const std::string& gameId)
      : AnalyticsEvent{"MATCH_CONNECTION_LOST", {{"GameID", gameId}}} {}
};
struct MatchDisconnectAnalyticsEvent : AnalyticsEvent {
  MatchDisconnectAnalyticsEvent(const std::string& gameId, const std::string& reason)
      : AnalyticsEvent{"MATCH_DISCONNECT", {{"GameID", gameId}, {"Reason", reason}}} {}
};
struct MatchReconnectSuccessAnalyticsEvent : AnalyticsEvent {
  MatchReconnectSuccessAnalyticsEvent(const std::string& gameId, int32_t retries, float duration)
      : AnalyticsEvent{"MATCH_RECONNECT_SUCCESS",
                       {{"GameID", gameId}, {"Retries", retries}, {"Duration", duration}}} {}
};
// Retries and Duration have the same keys as in the success event, so both outcomes can be
// compared. The reason comes between them in the parameters.
struct MatchReconnectFailAnalyticsEvent : AnalyticsEvent {
  MatchReconnectFailAnalyticsEvent(const std::string& gameId, int32_t retries,
                                   const std::string& reason, float duration)
      : AnalyticsEvent{"MATCH_RECONNECT_FAIL",
                       {{"GameID", gameId},
                        {"Retries", retries},
                        {"Reason", reason},
                        {"Duration", duration}}} {}
};

}  // namespace client
