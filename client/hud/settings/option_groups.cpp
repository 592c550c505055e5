/*
 * Both components here hide their own object when it doesn't fit the moment: one asks the running
 * match and its start data, the other compares the active scene's name with a list.
 */
#include "client/hud/settings/option_groups.h"

#include <algorithm>

#include "client/core/services/service_locator.h"
#include "client/match/game_start_data.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/scene/scenes.h"
#include "engine/scene/type.h"
#include "lockstep/session/match_runner.h"

namespace client {

REGISTER_TYPE(GameOptions)
REGISTER_TYPE(SceneSpecificOptions)

void GameOptions::OnEnabled() { Object().SetActive(ShouldShow()); }

bool GameOptions::ShouldShow() const {
  if (!lockstep::MatchRunner::Default()) return false;
  const auto start = ServiceLocator::GameHostService().GameStartData();
  // Missing start data counts as an ordinary match, so the options show.
  if (!start || start->GameConfigurationType != GameConfigurationType::Onboarding) return true;
  return ShowDuringTutorial ||
         (ShowDuringReplayTutorial && ServiceLocator::DynamicGameData().GetTutorialComplete());
}

// An empty list matches no scene, so the object is hidden everywhere.
void SceneSpecificOptions::OnCreated() {
  if (std::find(SceneNames.begin(), SceneNames.end(), Scenes::ActiveName()) == SceneNames.end())
    Object().SetActive(false);
}

}  // namespace client
