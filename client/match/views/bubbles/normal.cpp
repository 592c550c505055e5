/*
 * Turns marbles over when a turn starts, if their subtype is the colour of the active player, and
 * swaps their material as they become active or not. OnStarted finds the pivot, the renderer and
 * the subtype that the later calls work with.
 */
#include "client/match/views/bubbles/normal.h"

#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble_prefab.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "simulation/rules/board.h"

namespace client::Bubbles {

REGISTER_TYPE(Normal)

void Normal::OnStarted() {
  SubscribeToMatch(*this, &Normal::handleTurnStarted);
  const auto children = Object().Children();
  if (children.begin() != children.end()) pivot = *children.begin();
  // Without a holder it stays 0, which is compared like any other colour.
  if (const auto* holder = Object().FindInParents<BubblePrefab>()) subType = holder->Subtype;
  meshRenderer = Object().FindInChildren<MeshRenderer>();
}

void Normal::handleTurnStarted(const simulation::EventTurnStarted& e) {
  // One without an entity has no place on the board, so it stays still.
  if (!entity || !pivot) return;
  CompleteTweens(pivot);  // one that still turns over would stay at an angle
  const simulation::Frame& f = PredictedFrame(*e.Game);
  const auto* bubble = f.TryGet<simulation::Bubble>(entity);
  if (!bubble || !f.HasActivePlayer() || f.ActivePlayer().BoosterColor != subType) return;
  // The row sets the delay: at 0.01 seconds per row, row 10 starts 0.1 seconds after row 0.
  const int row = f.Board().GetCoord(bubble->BoardIndex).y;
  TurnBy(*pivot, {0, 180, 0}, RevolutionDuration)
      .SetEase(RotationEase)
      .SetDelay(RotationDelayPerRow * static_cast<float>(row));
}

void Normal::OnLaunched() {
  if (LaunchEffect) Instantiate(LaunchEffect, &Object());
}

void Normal::SetActiveState(bool active) {
  const Asset<Material>& material = active ? activeMaterial : inactiveMaterial;
  // Without a material for the state, the marble keeps the one it has.
  if (meshRenderer && material) meshRenderer->Materials = {material};
}

}  // namespace client::Bubbles
