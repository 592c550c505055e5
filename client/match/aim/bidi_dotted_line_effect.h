// A row of dots that flow along the way of an ordinary shot.
#pragma once

#include "client/match/aim/base_bidi_launcher_effect.h"
#include "client/match/aim/guideline_dot.h"
#include "engine/data/asset.h"
#include "engine/math/curve.h"

namespace client {

class BidiDottedLineEffect : public BidiBaseLineEffect {
 public:
  static constexpr int DotCount = 50;

  Asset<GuidelineDot> Prefab;
  engine::Gradient Gradient;     // from the launcher to the end
  float enemyFlatAlpha = 0.8f;   // of the opponent's line
  float MaxY = 0;                // where the line is cut off
  float intersectionLength = 0;  // how far that reaches to both sides
  float Density = 0;             // dots for each unit of the way

  void Init() override;
  void UpdateAim(const simulation::Frame& f) override;
  void Clear() override;

 private:
  std::vector<Ref<GuidelineDot>> dots;

  friend FIELDS_OF(BidiDottedLineEffect, BidiBaseLineEffect, Prefab, Gradient, enemyFlatAlpha, MaxY,
                   intersectionLength, Density)
};

}  // namespace client
