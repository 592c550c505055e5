/*
 * After each update, scales its object evenly by the parent's height: 300 at a base height of 200
 * gives 1.5.
 */
#include "client/presentation/background/ui_model_scaler.h"

#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"

namespace client {

REGISTER_TYPE(UIModelScaler)

void UIModelScaler::AfterUpdate() {
  if (const auto* parent = dynamic_cast<const UiObject*>(Object().Parent()))
    Object().SetScale(One * (parent->SizeDelta().Y / BaseHeight));
}

}  // namespace client
