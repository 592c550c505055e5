/*
 * Listens to the match's events and adds them up in Stats. Launches, extra moves, matches and
 * knickknacks count only during the local person's turn in the predicted frame. Healing and rounds
 * are counted for both sides and use the verified frame instead.
 */
#include "client/match/game_statistics_collector.h"

#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "simulation/rules/bubble_helper.h"

namespace client {
namespace {

// What is shown, while the person at this device is the one to play; else none.
const simulation::Frame* OwnTurn() {
  // The events counted through this aren't asked whose they are; the active player of the frame
  // decides.
  const simulation::Frame* f = PredictedFrame();
  return f && PlayerUtils::IsActivePlayerLocalHuman(*f) ? f : nullptr;
}

}  // namespace

void GameStatisticsCollector::Start() {
  // Starting afresh means zeroing the counts and dropping old subscriptions; with two
  // subscriptions left, each event would count twice.
  Stats = {};
  eventListener.ClearListeners();  // a match that was quit has left them
  const auto subscribe =
      [this]<class Message>(void (GameStatisticsCollector::*method)(const Message&)) {
        // The lambda keeps a pointer to this collector, so it must stay in place until its
        // listeners are cleared.
        eventListener.Subscribe<Message>([this, method](const Message& e) { (this->*method)(e); });
      };
  subscribe(&GameStatisticsCollector::OnBubbleLaunched);
  subscribe(&GameStatisticsCollector::OnExtraMoveCollected);
  subscribe(&GameStatisticsCollector::OnBubbleMatched);
  subscribe(&GameStatisticsCollector::OnKnickknackStateChanged);
  subscribe(&GameStatisticsCollector::OnPlayerHealed);
  subscribe(&GameStatisticsCollector::OnTurnStarted);
}

void GameStatisticsCollector::OnBubbleLaunched(const simulation::EventBubbleLaunched& e) {
  const simulation::Frame* f = OwnTurn();
  if (!f) return;
  // The entity may have no Bubble in this frame; such a launch isn't counted.
  const auto* bubble = f->TryGet<simulation::Bubble>(e.Entity);
  if (bubble && simulation::BubbleHelper::IsBoosterBubble(*f, bubble->Type))
    ++Stats.LocalBoosterActivationCount;
}

void GameStatisticsCollector::OnExtraMoveCollected(const simulation::EventExtraMove&) {
  if (OwnTurn()) ++Stats.ExtraMovesCollected;
}

void GameStatisticsCollector::OnBubbleMatched(const simulation::EventMatch& e) {
  if (!OwnTurn()) return;
  ++Stats.MatchesCount;
  // ChainLengthAvg divides this sum by MatchesCount: chains of 3 and 5 give 8 / 2 = 4. So both
  // have to grow together.
  Stats.TotalChainsSum += e.ChainLength;
}

void GameStatisticsCollector::OnKnickknackStateChanged(const simulation::EventKnickKnack& e) {
  if (e.Type == simulation::KnickKnackEventType::Activated && OwnTurn()) ++Stats.KnickknackUseCount;
}

void GameStatisticsCollector::OnPlayerHealed(const simulation::EventBattleModeHPHealed& e) {
  const simulation::Frame* f = VerifiedFrame();
  if (!f) return;
  // A reference to the chosen counter, so that the addition below lands in Stats.
  int32_t& amount = PlayerUtils::IsPlayerLocalHuman(*f, e.playerHealed)
                        ? Stats.UserHealingAmount
                        : Stats.OpponentHealingAmount;
  amount += e.amount;
}

void GameStatisticsCollector::OnTurnStarted(const simulation::EventTurnStarted& e) {
  const simulation::Frame* f = VerifiedFrame();
  // A round begins whenever the starting player's turn does. With two players taking turns, four
  // turns make two rounds.
  if (f && e.PlayerRef == f->Global().StartingPlayer) ++Stats.TotalGameRounds;
}

}  // namespace client
