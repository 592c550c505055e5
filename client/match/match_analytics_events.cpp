/*
 * Builds the analytics events for the start of a match, its end, and the end of a mini game. Each
 * constructor gives the base event its name and fills a list of named parameters from the data
 * passed in. The start event takes both boosters as arguments, while the end event reads them from
 * the versus data and adds the results, the streak and the bot's name. Parameters whose source is
 * absent keep their key and carry an empty or substitute value.
 */
#include "client/match/match_analytics_events.h"

#include <algorithm>

#include "client/core/analytics/analytics_utils.h"
#include "client/core/util/time_utils.h"
#include "client/match/game_start_data.h"
#include "client/match/game_stats.h"
#include "client/match/versus_data.h"
#include "client/names.h"
#include "lockstep/data/asset_directory.h"
#include "lockstep/session/match_runner.h"
#include "protocol/game_over.h"
#include "protocol/trophy_road.h"

namespace client {
namespace {

// VersusData has to be filled in before the end event is built, as both booster helpers read
// through it unchecked.
AnalyticsEnum LocalBooster(const GameStartData& data) {
  return data.VersusData->LocalPlayer.BoosterType;
}
AnalyticsEnum RemoteBooster(const GameStartData& data) {
  return data.VersusData->RemotePlayer.BoosterType;
}

// The name of the bot's settings; empty where there are none.
std::string BotName(const GameStartData& data) {
  // The name comes from the assets of the running simulation, so the event has to be built while
  // the default runner still holds one; afterwards the name is empty.
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  if (!data.VsBot || !runner || !runner->Simulation()) return "";
  // The first player whose bot config is found among the assets gives the name. Players without a
  // config, or with one that is not found, are passed over.
  for (const simulation::RuntimePlayer& player : data.Players)
    if (player.BotConfig)
      if (const auto* config = runner->Simulation()->Context().Assets->Find(player.BotConfig.Id))
        return config->Name;
  return "";
}

}  // namespace

// "OppoentLeagueID" below is how the reports spell it.

GameStartAnalyticsEvent::GameStartAnalyticsEvent(
    const GameStartData& data, const std::string& userMaxLeagueId, BoosterType boosterType,
    BoosterType opponentBoosterType, const std::string& gameMode,
    const std::optional<std::string>& bracketId, const std::optional<std::string>& seasonId,
    double msToFindMatch)
    : AnalyticsEvent{"GAME_START",
                     {{"InventoryValue", AnalyticsUtils::GetInventoryValue(*data.UserData)},
                      {"ArenaID", data.ArenaName},
                      {"LeagueID", data.PlayingLeagueID},
                      {"UserMaxLeagueID", userMaxLeagueId},
                      {"GameID", data.GameID},
                      {"BoosterType", AnalyticsEnum(boosterType)},
                      {"OpponentBoosterType", AnalyticsEnum(opponentBoosterType)},
                      {"IsVsBot", data.VsBot},
                      {"MapName", data.PlayingMapName},
                      {"GameMode", gameMode},
                      {"PaidCoins", data.PaidWithCoins},
                      {"BracketId", OrNone(bracketId)},
                      {"MapBracketId", data.MapBracketID},
                      {"SeasonId", OrNone(seasonId)},
                      {"MSToFindMatch", msToFindMatch},
                      {"OpponentBracketID", data.OpponentBracketID},
                      {"OppoentLeagueID", data.OpponentLeagueID},
                      {"MatchmakingTimeLimitReached", data.MatchmakingTimeLimitReached},
                      {"MatchmakingFlexibilityLevel", data.MatchmakingFlexibilityLevel},
                      {"MatchmakingRatingDifference", data.MatchmakingRatingDifference}}} {}

// Both report and onFire may be null; data.VersusData may not. The base event starts with an empty
// list because several values must be worked out in the body first.
GameEndAnalyticsEvent::GameEndAnalyticsEvent(
    const GameStartData& data, const GameOverReportData* report, const GameStats& stats,
    const OnFire* onFire, float matchMakingRating, bool didPlayerStart, const std::string& gameMode,
    const std::optional<std::string>& bracketId, const std::optional<std::string>& seasonId,
    float rating, float ratingChange, int32_t userInitialHp, int32_t opponentInitialHp,
    int32_t userHp, int32_t opponentHp)
    : AnalyticsEvent{"GAME_END", {}} {
  // Wraps each read of the report in one null check: with a report the getter's result is sent,
  // without one an empty value. The list below therefore has the same keys in both cases.
  const auto ofReport = [report](auto value) {
    return report ? AnalyticsValue(value(*report)) : AnalyticsValue();
  };
  // While the streak runs only its time is told, and its victories once it is over.
  const int64_t timeLeft =
      onFire && onFire->EndsAt >= 1 ? onFire->EndsAt - TimeUtils::EpochMilliseconds() : 0;
  // If EndsAt is 60000 ms ahead, the event reports a time left of 60000 and a win streak of -1. If
  // it passed 60000 ms ago with 3 wins, timeLeft is -60000, so the streak is sent as 3 and the
  // time as -1. An EndsAt below 1 counts as no end time and takes the second path.
  const bool isOnFire = timeLeft > 0;
  // Without streak data the event reports 0 wins and a time left of -1, the same as for a finished
  // streak with no wins.
  const int32_t wins = onFire ? onFire->Wins : 0;
  // The keys are what the reports are read by, so they stay fixed even where a field is named
  // otherwise: GadgetUseCount, for example, is filled from KnickknackUseCount. Both ternaries for
  // the streak use -1 for the half that does not apply.
  CustomParameters = {
      {"GameID", ofReport([](auto& r) { return r.game_id; })},
      {"GameOutcome", ofReport([](auto& r) { return base::NameOf(r.resolution); })},
      {"UserScore", ofReport([](auto& r) { return r.score; })},
      {"OpponentScore", ofReport([](auto& r) { return r.otherScore; })},
      {"IsVsBot", data.VsBot},
      {"MatchMakingRating", matchMakingRating},
      {"ArenaID", ofReport([](auto& r) { return r.arena_id; })},
      {"MMR", rating},
      {"EloDelta", ratingChange},
      {"UserMaxLeagueID", data.PlayingLeagueID},
      {"BoosterType", LocalBooster(data)},
      {"OpponentBoosterType", RemoteBooster(data)},
      {"MapName", data.PlayingMapName},
      {"OnFireWinStreak", isOnFire ? -1 : wins},
      {"OnFireTimeLeft", isOnFire ? timeLeft : int64_t{-1}},
      {"BotName", BotName(data)},
      {"DidPlayerStart", didPlayerStart},
      {"GameMode", gameMode},
      {"BoosterUseCount", stats.LocalBoosterActivationCount},
      {"BracketId", OrNone(bracketId)},
      {"MapBracketId", data.MapBracketID},
      {"SeasonId", OrNone(seasonId)},
      {"OpponentBracketID", data.OpponentBracketID},
      {"OppoentLeagueID", data.OpponentLeagueID},
      {"BubbleMatchesCount", stats.MatchesCount},
      {"ChainLengthAvg", stats.ChainLengthAvg()},
      {"GadgetUseCount", stats.KnickknackUseCount},
      {"ExtraMovesCollected", stats.ExtraMovesCollected},
      {"UserInitialHP", userInitialHp},
      {"OpponentInitialHP", opponentInitialHp},
      {"UserHP", userHp},
      {"OpponentHP", opponentHp},
      {"TotalGameRounds", stats.TotalGameRounds},
      {"UserHealing", stats.UserHealingAmount},
      {"OpponentHealing", stats.OpponentHealingAmount},
  };
}

DadorovArarezezMiniGameEndedAnalyticsEvent::DadorovArarezezMiniGameEndedAnalyticsEvent(
    const std::vector<bool>& targetsHit)
    : AnalyticsEvent{"DADOROV_ARAREZEZ_MINI_GAME_ENDED", {}} {
  // The vector holds one flag per target, so its size is the number of targets and the true
  // entries are the hits.
  const auto count = static_cast<int32_t>(targetsHit.size());
  const auto hits = static_cast<int32_t>(std::count(targetsHit.begin(), targetsHit.end(), true));
  // Three hits on four targets give 75. The counts are cast to float before the division, because
  // as integers 3 / 4 would be 0.
  CustomParameters = {
      {"TargetCount", count},
      {"TargetsHitSuccessfully", hits},
      // No number when there was no target.
      {"TargetHitPercentage", static_cast<float>(hits) / static_cast<float>(count) * 100}};
}

}  // namespace client
