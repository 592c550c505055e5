#include "client/presentation/background/ui_radial_gradient_controller.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(UIRadialGradientController)

void UIRadialGradientController::ValidateImageCache() {
  if (!image) image = Object().Find<Image>();
}

bool UIRadialGradientController::IsValid() {
  ValidateImageCache();
  return image && image->Material && image->Material->Shader == RequiredShaderName;
}

Color UIRadialGradientController::GetColor(std::string_view property) {
  return IsValid() ? image->Material->Get(property, White) : White;
}

void UIRadialGradientController::SetColor(std::string_view property, Color color) {
  if (IsValid()) image->Material->Set(property, color);
}

float UIRadialGradientController::GetFloat(std::string_view property, float defaultValue) {
  return IsValid() ? image->Material->Get(property, defaultValue) : defaultValue;
}

void UIRadialGradientController::SetFloat(std::string_view property, float value) {
  if (IsValid()) image->Material->Set(property, value);
}

}  // namespace client
