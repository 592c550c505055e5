/*
 * Shows a stone or anchor as whole or damaged by comparing its hit points with those it starts
 * with. This is worked out anew at each update, so no event is needed for it.
 */
#include "client/match/views/bubbles/stone.h"

#include "client/match/match_frames.h"
#include "engine/scene/type.h"

namespace client::Bubbles {

REGISTER_TYPE(Stone)
REGISTER_TYPE(Anchor)

void Stone::Update() {
  const simulation::Frame* f = entity ? PredictedFrame() : nullptr;
  const auto* bubble = f ? f->TryGet<simulation::Bubble>(entity) : nullptr;
  const auto* hitPoints = f ? f->TryGet<simulation::HitPoints>(entity) : nullptr;
  if (!bubble || !hitPoints) return;
  // With 2 to start with, 2 or more is whole and 1 is damaged.
  const bool isWhole = hitPoints->Value >= GetHealth(*f, *bubble);
  if (States[0]) States[0]->SetActive(isWhole);
  if (States[1]) States[1]->SetActive(!isWhole);
}

void Stone::OnHit() {
  if (!HitAnim) return;
  // Drops what is left of an earlier hit before playing again.
  HitAnim->Clear();
  HitAnim->Play();
}

int Stone::GetHealth(const simulation::Frame& f, const simulation::Bubble& bubble) const {
  const auto* config = f.BasicGameConfig().FindConfig<simulation::StoneConfig>(f, bubble);
  // Without a config, 0 makes any count that isn't negative pass for whole.
  return config ? config->StartingHitPoints : 0;
}

int Anchor::GetHealth(const simulation::Frame& f, const simulation::Bubble& bubble) const {
  const auto* config = f.BasicGameConfig().FindConfig<simulation::AnchorConfig>(f, bubble);
  return config ? config->HitPoints : 0;
}

}  // namespace client::Bubbles
