// How an offer's popup looks in its variants.
#pragma once

#include <vector>

#include "client/presentation/background/ui_radial_gradient_controller.h"

namespace client {

class BaseStoreItemVariantView : public Component {
 public:
  // Any number: behind the last variant comes the first.
  virtual void SetVariantIndex(int variantIndex) = 0;

 private:
  friend FIELDS_OF(BaseStoreItemVariantView, Component)
};

class VariableRadialBackgroundView : public BaseStoreItemVariantView {
 public:
  struct ColorVariant {
    Color Color1, Color2;
    friend FIELDS(ColorVariant, Color1, Color2)
  };

  void SetVariantIndex(int variantIndex) override;

 private:
  Ref<UIRadialGradientController> radialGradientController;
  std::vector<ColorVariant> colorVariants;

  friend FIELDS_OF(VariableRadialBackgroundView, BaseStoreItemVariantView, radialGradientController,
                   colorVariants)
};

}  // namespace client
