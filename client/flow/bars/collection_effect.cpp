/*
 * Starts a burst of particles at a place and lets each arrival raise the counter. Init has to run
 * before the attractor's OnStarted, which reads its particle count from the burst set here.
 */
#include "client/flow/bars/collection_effect.h"

namespace client {

REGISTER_TYPE(CollectionEffect)
REGISTER_TYPE(ParticleSystemPreviewer)

void CollectionEffect::Init(int count, Vector3 startingPositions,
                            InventoryDisplay& inventoryDisplay, int coinValue, int finalValue) {
  Object().SetWorldPosition(startingPositions);
  Attractor->Target = inventoryDisplay.EffectGoal;
  Particles->Bursts = {{.Time = 0, .Count = {static_cast<float>(count)}}};
  Particles->Play();
  Attractor->OnArrivalEffect.Add(this, [display = Ref<InventoryDisplay>(inventoryDisplay),
                                        coinValue, finalValue](bool isLast) {
    // The counter may be destroyed while particles are still flying.
    if (!display) return;
    display->Quantity->SetValue(isLast ? finalValue : display->Quantity->Value() + coinValue);
    display->Sequence->Play();
  });
}

}  // namespace client
