/*
 * Hands the graphic a copy of its material with another stencil comparison, so that others who
 * draw with the base material keep theirs.
 */
#include "client/presentation/background/ui_mask_inverter.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(UIMaskInverter)

Asset<Material> UIMaskInverter::GetModifiedMaterial(const Asset<Material>& baseMaterial) {
  constexpr float NotEqual = 6;
  auto inverted = MakeAsset<Material>(*baseMaterial);
  inverted->Set(_stencilComp, NotEqual);
  return inverted;
}

}  // namespace client
