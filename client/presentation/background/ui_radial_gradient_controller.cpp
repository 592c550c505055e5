/*
 * Reads and writes shader values directly in the image's material. Each access first finds the
 * image if need be and checks the shader; a write also makes sure that the material is the
 * controller's own.
 */
#include "client/presentation/background/ui_radial_gradient_controller.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(UIRadialGradientController)

void UIRadialGradientController::ValidateImageCache() {
  // Looked up at first use, and again as long as none was found.
  if (!image) image = Object().Find<Image>();
}

bool UIRadialGradientController::IsValid() {
  ValidateImageCache();
  return image && image->Material && image->Material->Shader == RequiredShaderName;
}

// Images of one template share their material.
template <class Value>
void UIRadialGradientController::set(std::string_view property, const Value& value) {
  if (!IsValid()) return;
  // Copies at the first write, and again if somebody has given the image another material since.
  // The copy starts with the current values, so only the written property changes.
  if (image->Material != own) image->Material = own = MakeAsset<Material>(*image->Material);
  own->Set(property, value);
}

Color UIRadialGradientController::GetColor(std::string_view property) {
  return IsValid() ? image->Material->Get(property, White) : White;
}

void UIRadialGradientController::SetColor(std::string_view property, Color color) {
  set(property, color);
}

float UIRadialGradientController::GetFloat(std::string_view property, float defaultValue) {
  return IsValid() ? image->Material->Get(property, defaultValue) : defaultValue;
}

void UIRadialGradientController::SetFloat(std::string_view property, float value) {
  set(property, value);
}

}  // namespace client
