/*
 * Takes a picture at each of the page's moments and saves them as one strip. Save waits for a
 * moment, raises its call, and takes the picture at the end of that frame. PutHalf then shrinks it
 * into its column of the strip, whose size comes from the first picture, so all the pictures need
 * the same size.
 */
#include "apps/game/page_moments.h"

#include <algorithm>

#include "engine/device/picture.h"
#include "engine/device/window.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(PageMoments)

namespace {

constexpr int Gap = 8;

// Half as large: five whole ones are more than one can look at.
void PutHalf(const Texture& picture, Texture& strip, int left) {
  // Bytes in a row, at four for a pixel. Each target pixel is the mean of a block of two by two,
  // and the 2 added below rounds it: 10, 11, 11 and 11 give 45 / 4 = 11, not 10.
  const auto row = static_cast<size_t>(picture.Width) * 4;
  for (int y = 0; y < strip.Height; ++y)
    for (int x = 0; x < picture.Width / 2; ++x) {
      const uint8_t* from =
          &picture.Pixels[static_cast<size_t>(2 * y) * row + static_cast<size_t>(8 * x)];
      uint8_t* to = &strip.Pixels[static_cast<size_t>((y * strip.Width + left + x) * 4)];
      for (size_t part = 0; part < 4; ++part)
        to[part] = static_cast<uint8_t>(
            (from[part] + from[part + 4] + from[part + row] + from[part + row + 4] + 2) / 4);
    }
}

}  // namespace

Task<> PageMoments::Save(std::string file) {
  Texture strip;
  float now = 0;
  for (size_t i = 0; i < Moments.size(); ++i) {
    if (Moments[i].At > now) co_await Delay(Moments[i].At - now, Clock::Real);
    // The planned time, not a measured one. Moments should ascend: one that lies before its
    // predecessor follows without a delay.
    now = std::max(now, Moments[i].At);
    Moments[i].Call.Raise();
    Window::SetWatched(true);
    co_await EndOfFrame();
    const Texture picture = Window::Picture();
    Window::SetWatched(false);
    const int width = picture.Width / 2 + Gap;
    if (i == 0) {
      // No gap follows the last picture: at a width of 1080, five columns of 548 less 8 make 2732.
      strip.Width = width * static_cast<int>(Moments.size()) - Gap;
      strip.Height = picture.Height / 2;
      strip.Pixels.resize(static_cast<size_t>(strip.Width * strip.Height * 4));
    }
    PutHalf(picture, strip, width * static_cast<int>(i));
  }
  SavePicture(strip, file);
}

}  // namespace game
