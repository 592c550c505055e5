// A small room with soft walls: what is played into it comes back a little later from all sides.
#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace sounds {

class Room {
 public:
  // Seconds until a sound in it has fallen silent.
  explicit Room(double seconds);

  struct Ears {
    float Left, Right;
  };
  Ears Next(float in);

 private:
  struct Delay {
    std::vector<float> Samples;
    size_t At = 0;
    float& Now() { return Samples[At]; }
    void Step() { At = At + 1 == Samples.size() ? 0 : At + 1; }
  };
  struct Wall {
    Delay Path;
    float Echo;      // what of a sound is left after its way
    float Dull = 0;  // the last sample after the wall has taken its highs
  };
  std::array<Delay, 3> corners;
  std::array<Wall, 8> walls;
  float rumble = 0;
};

}  // namespace sounds
