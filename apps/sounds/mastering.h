// The last step: how loud a sound is, and that it neither clips nor clicks.
#pragma once

#include <vector>

namespace sounds {

struct Stereo {
  std::vector<float> Left, Right;
};

// In decibels, 0 being a full-scale tone of 1 kHz on both sides; weighted as the ear hears. Of a
// loop its average; of anything else its loudest fifth of a second.
double Loudness(const Stereo& sound, bool loop);

// Brings the sound to that loudness. Peaks that would clip are rounded off.
void Master(Stereo& sound, bool loop, double loudness);

}  // namespace sounds
