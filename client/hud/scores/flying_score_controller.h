// The rules of flying scores: each mode has its own, as data. Points of one source add up in one
// number; when a move is over, all numbers fly together, and become a single one.
//
//   {"flyingScorePrefab": "ui/hud/scores/score", "maxY": 4.5, ...}
#pragma once

#include <vector>

#include "base/json_fields.h"
#include "client/hud/scores/flying_score_container.h"

namespace simulation {
struct EventScore;
}

namespace client {

class FlyingScoreManager;

class FlyingScoreController {
 public:
  Color scoreDefaultColor = White;  // of what has no colour, and of merged scores
  bool separateMergePrefab = false;
  Asset<FlyingScore> mergedFlyingScorePrefab, flyingScorePrefab;
  float maxY = 10;                      // no score is higher in the world
  float underTheBoardScoreYOffset = 3;  // for points without a source
  float mergeScale = 0.5f;
  float mergeAnimSpeed = 0.5f;  // seconds that they take to meet
  float flyingScoreBaseScale = 1;

  // It has a copy for each match.
  void Init(FlyingScoreManager& manager);

  void HandleScore(const simulation::EventScore& e);
  void MergeAll(lockstep::PlayerHandle scoreOwner);
  void CreateMergedItem(lockstep::PlayerHandle scoreOwner, int score, Vector3 center);
  void Hide();
  void Clear();

  const std::vector<FlyingScoreContainer>& Items() const { return items; }
  const FlyingScoreContainer& Merged() const { return mergedScoreContainer; }

 private:
  void CreateItem(const simulation::EventScore& e, Vector3 position);

  std::vector<FlyingScoreContainer> items;  // in order of creation
  FlyingScoreContainer mergedScoreContainer;
  Ref<FlyingScoreManager> flyingScoreManager;

  friend FIELDS(FlyingScoreController, scoreDefaultColor, separateMergePrefab,
                mergedFlyingScorePrefab, flyingScorePrefab, maxY, underTheBoardScoreYOffset,
                mergeScale, mergeAnimSpeed, flyingScoreBaseScale)
};
void ReadJson(base::JsonReader& reader, const base::Json& json, FlyingScoreController& controller);

}  // namespace client
