// Plays a score into a clip. The same score gives the same samples.
#pragma once

#include "apps/sounds/clip.h"
#include "apps/sounds/score.h"

namespace sounds {

Clip Render(const Score& score);

}  // namespace sounds
