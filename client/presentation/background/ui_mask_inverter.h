#pragma once

#include <string_view>

#include "client/names.h"
#include "engine/ui/graphic.h"

namespace client {

// Beside a graphic below a mask: it is drawn only where the mask isn't.
class UIMaskInverter : public Component, public IMaterialModifier {
 public:
  static constexpr std::string_view _stencilComp = "_StencilComp";

  Asset<Material> GetModifiedMaterial(const Asset<Material>& baseMaterial) override;

 private:
  friend FIELDS_OF(UIMaskInverter, Component)
};

}  // namespace client
