/*
 * Tints an effect's particles with a bubble's colour and, for a match, spins and shrinks the
 * bubble's model. MatchEffect::Init sets colour and bubble first, then builds the sequence, which
 * runs without its handle being kept.
 */
#include "client/match/effects/bubble_effect.h"

#include "client/core/services/service_locator.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(BubbleColoredEffect)
REGISTER_TYPE(MatchEffect)

void BubbleEffect::ApplyColorToAllParticleSystems(BubbleType type, uint8_t subType) {
  const IBubbleSetService& bubbles = ServiceLocator::BubbleSetService();
  const Color color = bubbles.BubbleSet().Colors.at(bubbles.InvertSubtype(type, subType));
  for (ParticleSystem* particles : Object().FindAllInChildren<ParticleSystem>())
    particles->Colors = {color.WithAlpha(1)};
}

Tween MatchEffect::GetPreviewTween(int) {
  SceneObject& model = BubblePrefab->Object();
  Sequence sequence = Sequence::New(this);
  // Both parts are inserted at fixed times, so they overlap. With the defaults, the model shrinks
  // to nothing from 0 to 0.2 s, within a full turn that takes 0.3 s.
  sequence.Insert(ScaleDelay, ScaleTo(model, {}, ScaleDuration).SetEase(ScaleEase));
  sequence.Insert(0,
                  TurnBy(model, {0, Revolutions * 360, 0}, RotationDuration).SetEase(RotationEase));
  return sequence;
}

void MatchEffect::Init(BubbleType type, uint8_t subType) {
  ApplyColorToAllParticleSystems(type, subType);
  BubblePrefab->Set(type, subType);
  GetPreviewTween(0);
}

}  // namespace client
