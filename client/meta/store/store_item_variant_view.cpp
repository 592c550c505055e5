/*
 * Colours the radial background of an offer by its variant.
 */
#include "client/meta/store/store_item_variant_view.h"

#include "client/meta/store/wrapped_index.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(VariableRadialBackgroundView)

void VariableRadialBackgroundView::SetVariantIndex(int variantIndex) {
  // Without colours there is no index to wrap to. With 3 of them, variant 3 takes the first again.
  if (!radialGradientController || colorVariants.empty()) return;
  const ColorVariant& variant = colorVariants[WrappedIndex(variantIndex, colorVariants.size())];
  radialGradientController->SetColor1(variant.Color1);
  radialGradientController->SetColor2(variant.Color2);
}

}  // namespace client
