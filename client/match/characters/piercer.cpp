/*
 * Spins the drill once launched and scales it by its share of hits. SetEntityHandle reads the
 * limit of hits, OnLaunched sets the flag that Update waits for, and Update follows the count in
 * the predicted frame.
 */
#include "client/match/characters/piercer.h"

#include "client/match/match_frames.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "simulation/schema/config/booster_config.h"

namespace client::Boosters {

REGISTER_TYPE(Piercer)

void Piercer::OnCreated() {
  if (Rotate) Rotate->SetEnabled(false);
}

void Piercer::SetEntityHandle(lockstep::EntityHandle newEntity) {
  BoosterBubble::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  if (!f || !f->HasActivePlayer()) return;
  // At least 1, because Update divides by it. Where the config isn't found, the former value
  // stays.
  if (const auto* ultimate =
          f->ActivePlayer().GetUltimateConfig<simulation::GizmoUltimateConfig>(*f))
    maxHits = std::max(1, static_cast<int>(ultimate->MaxBounces));
}

void Piercer::OnPreLaunch() {
  Booster->RandomPrewarmIdleAnimationOnAwake = false;
  Booster->PlayAnimation(BoosterAnimation::PreLaunch);
}

void Piercer::OnLaunched() {
  if (Rotate) Rotate->SetEnabled(true);
  isLaunched = true;
  Booster->SetBoosterEffectsEnabled(true);
}

void Piercer::Update() {
  const simulation::Frame* f = isLaunched && entity ? PredictedFrame() : nullptr;
  const auto* flying = f ? f->TryGet<simulation::DynamicBubble>(entity) : nullptr;
  if (!flying || !Transform) return;
  // With a limit of 4, two hits read the curve at 0.5.
  const float hits = static_cast<float>(flying->Hits) / static_cast<float>(maxHits);
  // Covers a part of the remaining way each frame; the clamp keeps a long frame from overshooting.
  Transform->SetScale(
      Lerp(Transform->Scale(), One * Scale.At(hits), Clamp01(Time::Delta() * ScaleSpeed)));
}

}  // namespace client::Boosters
