/*
 * Registers the component and offers Flip as an operation under that name.
 */
#include "client/presentation/previews/flip_transform.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(FlipTransform)

void FlipTransform::Describe(Type<FlipTransform>& type) {
  type.Operation("Flip", &FlipTransform::Flip);
}

}  // namespace client
