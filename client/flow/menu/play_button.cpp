#include "client/flow/menu/play_button.h"

#include "client/core/services/not_built.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(PlayButton)

void PlayButton::UpdateVisualState() { NotBuiltYet("PlayButton.UpdateVisualState"); }

}  // namespace client
