/*
 * Keeps two copies of the last normal bubble that was loaded, the rays and a pool of impact
 * effects, and places them whenever the laser is updated. Init subscribes to tray selections and
 * builds the copies from the current one; a later normal selection replaces them. Set and Hide
 * move and toggle these parts, and Set does nothing until the first copies exist. OnDestroyed ends
 * the subscription, so that no event reaches a destroyed view.
 */
#include "client/match/aim/laser_target_bubble_view.h"

#include <algorithm>

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

using simulation::EventBubbleSelectedInTray;

REGISTER_TYPE(LaserTargetBubbleView)

void LaserTargetBubbleView::Init() {
  SubscribeToMatch(*this, &LaserTargetBubbleView::HandleBubbleSelectedInTray);
  // The event tells only of later selections, so what is already loaded has to be read from the
  // frame.
  if (const simulation::Frame* f = PredictedFrame()) {
    const auto& sling = f->Global().PlayerSelectionState.SlingState;
    CreateSelectedBubble(sling.SelectedBubbleType, sling.SelectedBubbleSubType);
  }
  ResetImpactEffects();
}

void LaserTargetBubbleView::OnDestroyed() { UnsubscribeFromMatch(*this); }

// ---- The copies

void LaserTargetBubbleView::HandleBubbleSelectedInTray(const EventBubbleSelectedInTray& e) {
  CreateSelectedBubble(e.Type, e.SubType);
}

void LaserTargetBubbleView::CreateSelectedBubble(BubbleType armed, uint8_t subtype) {
  // A booster leaves the old copies in place. Set then hides the starting one, while the ghost
  // keeps the look of the last normal bubble.
  if (armed != BubbleType::Normal) return;
  selectedBubble = ServiceLocator::BubbleSetService().BubbleSet().Bubble(armed, subtype);
  if (selectedBubble) CreateEdgesBubble();
}

void LaserTargetBubbleView::CreateEdgesBubble() {
  // The rays do not depend on the bubble, so one instance serves all selections.
  if (!laserRays) laserRays = Instantiate(laserRaysPrefab, &Object());
  // The old copies must go before their references are overwritten, or they would stay in the
  // scene as children that nothing here can reach.
  if (startingBubble) startingBubble->DestroyNow();
  if (endingBubble) endingBubble->DestroyNow();
  startingBubble = CreateBubbleCopy();
  endingBubble = CreateBubbleCopy();

  auto* look = endingBubble->FindInChildren<MeshRenderer>(Include::All);
  if (!look) return;
  // The ghost is shaded as the bubble is.
  if (const Material* material = look->SharedMaterial())
    targetBubbleMaterial->Set("_MainTex", material->Get<Asset<Texture>>("_MatCap"));
  // Replaces the whole list, so the ghost is drawn with the target material alone. The starting
  // copy keeps the bubble's own materials.
  look->Materials = {targetBubbleMaterial};
}

// Looks like the bubble, but does nothing.
SceneObject& LaserTargetBubbleView::CreateBubbleCopy() {
  SceneObject& copy = Instantiate(selectedBubble, &Object());
  if (auto* behaviour = copy.Find<Bubbles::Bubble>()) behaviour->DestroyNow();
  // Multiplies the template's own scale: 0.5 with a haloScale of 1.2 becomes 0.6.
  copy.SetScale(copy.Scale() * haloScale);
  return copy;
}

// ---- Every frame while somebody aims

void LaserTargetBubbleView::Set(Vector3 startingPoint, Vector3 endingPoint,
                                const std::vector<Vector3>& impactPoints,
                                Quaternion startingBubbleRotation) {
  // The copies are made together, so either both are there or neither is.
  if (!startingBubble && !endingBubble) return;
  const simulation::Frame* f = PredictedFrame();
  // Read anew on each call, because selecting a booster does not touch the copies. Without a frame
  // it counts as a normal bubble.
  const bool isBooster =
      f && f->Global().PlayerSelectionState.SlingState.SelectedBubbleType != BubbleType::Normal;
  startingBubble->SetActive(!isBooster);
  if (!isBooster) SetStartingBubble(startingPoint, startingBubbleRotation);
  SetEndingBubble(endingPoint);

  SetImpactEffectsPool(static_cast<int>(impactPoints.size()));
  for (size_t i = 0; i < impactEffects.size(); ++i) {
    // The pool may be larger than the number of walls, so the spare effects are switched off.
    impactEffects[i]->SetActive(i < impactPoints.size());
    if (i < impactPoints.size())
      UpdateImpactEffectPosition(*impactEffects[i], i == 0 ? startingPoint : impactPoints[i - 1],
                                 impactPoints[i]);
  }
}

void LaserTargetBubbleView::SetStartingBubble(Vector3 startingPoint,
                                              Quaternion startingPointRotation) {
  startingBubble->SetWorldRotation(startingPointRotation);
  startingBubble->SetWorldPosition(startingPoint);
}

void LaserTargetBubbleView::SetEndingBubble(Vector3 endingPoint) {
  // Switched on again each time, since Hide may have switched it off.
  endingBubble->SetActive(true);
  endingBubble->SetWorldPosition(endingPoint);
  laserRays->SetActive(true);
  laserRays->SetWorldPosition({endingPoint.X, endingPoint.Y, raysZOffset});
}

void LaserTargetBubbleView::Hide() {
  // Until a normal bubble has been loaded these references are empty.
  for (const Ref<SceneObject>& part : {startingBubble, endingBubble, laserRays})
    if (part) part->SetActive(false);
  ResetImpactEffects();
}

// ---- Sparks

void LaserTargetBubbleView::SetImpactEffectsPool(int effectCount) {
  // With a minimum of 2, five impacts fill the pool to five; one impact afterwards destroys three
  // and keeps two.
  const auto size = static_cast<size_t>(std::max(effectCount, minImpactEffects));
  // Destroyed before the resize drops the references, which are needed to reach the objects.
  for (size_t i = size; i < impactEffects.size(); ++i) impactEffects[i]->DestroyNow();
  if (impactEffects.size() > size) impactEffects.resize(size);
  while (impactEffects.size() < size)
    impactEffects.emplace_back(Instantiate(laserImpactPrefab, &Object()));
}

void LaserTargetBubbleView::UpdateImpactEffectPosition(SceneObject& effect, Vector3 from,
                                                       Vector3 impactPoint) {
  // From X 0 to a wall at 3 the turn is 90; on the next leg, from 3 to -3, it is -90. The depth is
  // fixed and does not follow the way.
  effect.SetWorldPosition({impactPoint.X, impactPoint.Y, impactZOffset});
  // Its up points away from the wall, to where the laser came from.
  effect.SetWorldRotation(Quaternion::About(Forward, from.X < impactPoint.X ? 90 : -90));
}

void LaserTargetBubbleView::ResetImpactEffects() {
  // Brings the pool to its minimum ahead of time, so that a way with no more walls than that needs
  // no new instances.
  SetImpactEffectsPool(minImpactEffects);
  for (const Ref<SceneObject>& effect : impactEffects) effect->SetActive(false);
}

}  // namespace client
