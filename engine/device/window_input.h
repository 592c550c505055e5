// Hands what SDL tells of fingers, mouse and keyboard on to ui/input.h. The machinery under
// window.h; nobody else needs it.
#pragma once

#include <SDL.h>

#include "engine/math/vector.h"

namespace engine {

// The factor leads from SDL's measure to pixels.
void FeedInput(const SDL_Event& event, float pixelsPerPoint);

}  // namespace engine
