/*
 * Finds the mode's view by the id in Config and answers questions about the mode from its
 * settings. Nothing is cached, so a changed Config counts from the next call on.
 */
#include "client/match/game_start_data.h"

#include "engine/math/random.h"

namespace client {

Asset<GameConfigAsset> GameStartData::GameConfig() const {
  return Config ? FindMatchView<GameConfigAsset>(Config->GameConfig.Id) : nullptr;
}

ObjectiveTrackerType GameStartData::GetObjectiveTrackerType() const {
  return settings().ObjectiveTrackerType;
}

bool GameStartData::GetIsSoloGame() const {
  return GetObjectiveTrackerType() == ObjectiveTrackerType::SoloScore;
}

// Needs a Config, unlike GameConfig, which copes without one.
void GameStartData::RandomizeSeed() { Config->Seed = Random::Int(0, 32766); }

const simulation::GameConfig& GameStartData::settings() const {
  const Asset<GameConfigAsset> mode = GameConfig();
  // Covers both a missing Config, which leaves the name in the message empty, and an id without a
  // view.
  if (!mode)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      "There is no mode " + (Config ? ToString(Config->GameConfig.Id) : ""));
  return *mode->Settings;
}

}  // namespace client
