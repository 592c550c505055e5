/*
 * Plays a match between two bots for as long as the page exists. Starting the component launches a
 * coroutine that loads the bubbles' config, sets up both seats, subscribes to the start of the
 * game and starts the runner. It then raises the event that the scene is ready. Destroying the
 * component shuts the runners down.
 */
#include "apps/game/match_page.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/match/match_views.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/type.h"
#include "lockstep/session/match_runner.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/bubble_shooter.h"

namespace game {

using namespace client;

REGISTER_TYPE(MatchPage)

void MatchPage::OnStarted() {
  world->SetWorldPosition({});
  play();
}

Task<> MatchPage::play() {
  co_await ServiceLocator::BubbleSetService().BubbleSet().LoadBubblesConfig();
  // A text that doesn't parse as a booster falls back to Exploder, and both seats get the same
  // one.
  const auto booster = base::Parse<BoosterType>(boosters).value_or(BoosterType::Exploder);
  const auto assets = MatchAssets();
  // Shared with the callback below, which may still need the records after this coroutine has
  // ended.
  const auto setup = std::make_shared<simulation::MatchSetup>(simulation::SetUpMatch(
      *assets, mode, seed, {{{.Booster = booster, .Bot = "strong"}, {.Booster = booster, .Bot = "strong"}}}));
  // Subscribed before the start, so that the callback can't be missed. Seats are used as indexes
  // into the two records.
  SubscribeToMatch<lockstep::CallbackGameStarted>(*this, [setup](const auto& started) {
    for (const int seat : started.Game->GetLocalPlayers())
      started.Game->SendPlayerData(seat, setup->Players[static_cast<size_t>(seat)]);
  });
  lockstep::MatchRunner::StartGame("gallery", {.Game = &simulation::BubbleShooter::Instance(),
                                               .Config = setup->Config,
                                               .Assets = assets,
                                               .LocalPlayerCount = 2});
  EventBus::OnGameSceneReady.Raise();
}

void MatchPage::OnDestroyed() { lockstep::MatchRunner::ShutdownAll(true); }

}  // namespace game
