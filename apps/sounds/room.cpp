#include "apps/sounds/room.h"

#include <cmath>

#include "apps/sounds/instrument.h"

namespace sounds {
namespace {

// In samples, without common factors, so that the echoes don't fall together.
constexpr std::array<size_t, 3> CornerPaths = {113, 337, 541};
constexpr std::array<size_t, 8> WallPaths = {887, 1051, 1223, 1409, 1583, 1777, 1949, 2141};

constexpr float Diffusion = 0.6f;
constexpr float Dullness = 0.35f;
constexpr float RumbleCut = 0.03f;  // takes away what is below some 200 Hz

}  // namespace

Room::Room(double seconds) {
  for (size_t i = 0; i < corners.size(); ++i) corners[i].Samples.resize(CornerPaths[i]);
  for (size_t i = 0; i < walls.size(); ++i) {
    walls[i].Path.Samples.resize(WallPaths[i]);
    const double way = static_cast<double>(WallPaths[i]) / SampleRate;
    walls[i].Echo = static_cast<float>(std::exp2(-10 * way / seconds));
  }
}

Room::Ears Room::Next(float in) {
  rumble += RumbleCut * (in - rumble);
  float sound = in - rumble;
  for (Delay& corner : corners) {
    const float old = corner.Now();
    const float mixed = sound - Diffusion * old;
    corner.Now() = mixed;
    corner.Step();
    sound = old + Diffusion * mixed;
  }

  float sum = 0;
  for (Wall& wall : walls) {
    wall.Dull += (1 - Dullness) * (wall.Path.Now() - wall.Dull);
    sum += wall.Dull;
  }
  Ears ears{0, 0};
  float sign = 1;
  for (size_t i = 0; i < walls.size(); ++i) {
    Wall& wall = walls[i];
    (i % 2 == 0 ? ears.Left : ears.Right) += sign * wall.Dull;
    if (i % 2 == 1) sign = -sign;
    // Each wall gives to all others; nothing is added or lost on the way.
    constexpr float Quiet = 1e-18f;  // numbers near zero would make the processor slow
    wall.Path.Now() = sound + Quiet + wall.Echo * (wall.Dull - 0.25f * sum);
    wall.Path.Step();
  }
  return {0.5f * ears.Left, 0.5f * ears.Right};
}

}  // namespace sounds
