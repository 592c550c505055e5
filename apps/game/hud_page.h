// The gallery's pages of the display of a match: somebody plays against a bot. He presses everything,
// or it is whoever looks at the page.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "engine/time/task.h"
#include "protocol/league.h"
#include "simulation/play/match_setup.h"

namespace game {

class HudPage : public engine::Component {
 public:
  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  engine::Task<> play();

  engine::Ref<engine::SceneObject> world;  // stands where a match has it; pages don't
  std::string mode = "score";
  int32_t seed = 1;
  float skipped = 0;  // seconds of the match that nobody sees
  std::string name = "You", opponent = "Rival";
  std::string title;  // of the opponent, as is the league
  protocol::LeagueID league = protocol::LeagueID::None;
  simulation::BoosterType booster = simulation::BoosterType::Exploder;
  bool isCharged = false;  // both boosters, from the start and ever after
  bool pressesAll = true;

  simulation::MatchSetup setup;

  friend FIELDS_OF(HudPage, Component, world, mode, seed, skipped, name, opponent, booster,
                   isCharged, pressesAll, title, league)
};

}  // namespace game
