/*
 * Takes the joker's colour from a random place on its gradient.
 */
#include "client/match/per_bubble_config.h"

#include "engine/math/random.h"

namespace client {

Color ColorPerBubbleConfig::Joker() const { return joker.At(Random::Value()); }

}  // namespace client
