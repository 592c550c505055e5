// The scissors score without a move: what they cut loose still falls for a while.
#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace client {

// Calls this each time when the board is quiet again after them, as long as the listener lives.
void AfterScissors(engine::Component& listener, std::function<void()> call);

}  // namespace client
