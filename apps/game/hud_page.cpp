/*
 * Builds a two-seat match from the page's fields and runs it locally. The setup is made at
 * creation because the start data for the host service is copied from it; the same setup later
 * gives the running match its config and its player records. Starting the component launches a
 * coroutine that loads the bubbles' config, subscribes to the match's callbacks and then starts
 * the runner. Destroying the component shuts the runners down.
 */
#include "apps/game/hud_page.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/match/game_start_data.h"
#include "client/match/match_views.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/scene/type.h"
#include "lockstep/session/match_runner.h"
#include "simulation/play/restless_person.h"
#include "simulation/schema/bubble_shooter.h"

namespace game {

using namespace client;

REGISTER_TYPE(HudPage)

// The display asks for the record as soon as it starts.
void HudPage::OnCreated() {
  // Seat 0 is the player and seat 1 the bot. The title, the league and the polled input below rely
  // on this order.
  setup = simulation::SetUpMatch(*MatchAssets(), mode, seed,
                                 {{{.Name = name, .Booster = booster},
                                   {.Name = opponent, .Booster = booster, .Bot = "strong"}}});
  setup.Players[1].PlayerTitle = title;
  setup.Players[1].LeagueID = static_cast<int32_t>(league);
  // Has to come before the players are copied into the start data, or the display and the match
  // would disagree about the charge.
  if (isCharged)
    for (simulation::RuntimePlayer& player : setup.Players) player.BubblesToFullyCharge = 0;
  const auto start = std::make_shared<GameStartData>();
  start->Players = {setup.Players.begin(), setup.Players.end()};
  start->Config = setup.Config;
  start->GameConfigurationType = GameConfigurationType::LocalDev;
  if (const auto view = start->GetObjectiveTrackerConfig())
    start->ScoreboardType = view->ScoreboardType;
  ServiceLocator::GameHostService().PrepareToInitializeGame(start);
}

void HudPage::OnStarted() {
  world->SetWorldPosition({});
  play();
}

Task<> HudPage::play() {
  co_await ServiceLocator::BubbleSetService().BubbleSet().LoadBubblesConfig();
  if (pressesAll)
    SubscribeToMatch<lockstep::CallbackPollInput>(
        *this, [this, tick = 0](const auto& poll) mutable {
          // The count moves only when player 0 is polled, so his first input gets tick 1, however
          // often the other seat is asked.
          if (poll.Player == 0) poll.SetInput(simulation::RestlessInput(seed, 0, ++tick), true);
        });
  SubscribeToMatch<lockstep::CallbackGameStarted>(*this, [this](const auto& begun) {
    ServiceLocator::BubbleSetService().OnSimGameStarted(*begun.Game);
    for (const int seat : begun.Game->GetLocalPlayers())
      begun.Game->SendPlayerData(seat, setup.Players[static_cast<size_t>(seat)]);
  });
  lockstep::MatchRunner::StartGame("gallery", {.Game = &simulation::BubbleShooter::Instance(),
                                               .Config = setup.Config,
                                               .Assets = MatchAssets(),
                                               .LocalPlayerCount = 2});
  // Rounds up to whole steps of 0.1: with skipped at 0.25 the loop runs at 0, 0.1 and 0.2, so
  // three steps pass before anybody looks.
  for (float time = 0; time < skipped; time += 0.1f) lockstep::MatchRunner::UpdateAll(0.1);
}

void HudPage::OnDestroyed() { lockstep::MatchRunner::ShutdownAll(true); }

}  // namespace game
