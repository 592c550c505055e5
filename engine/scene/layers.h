// Names of layers. Each object stands on one of 32 layers, and a camera draws the layers of its
// mask. Things on one camera are drawn in the order of their sorting layers. Both lists come from
// the program's settings.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Which layers a camera draws, a bit for each. Data names them: ["Default", "UI"].
struct LayerMask {
  uint32_t Bits = ~uint32_t{0};

  constexpr LayerMask() = default;
  constexpr LayerMask(uint32_t bits) : Bits(bits) {}
  constexpr operator uint32_t() const { return Bits; }
};

class Layers {
 public:
  static void SetNames(std::vector<std::string> layers, std::vector<std::string> sortingLayers);

  // -1 if there is none of that name.
  static int Find(std::string_view name);
  static int FindSorting(std::string_view name);
  // A camera's mask with only this layer; nothing at all for -1.
  static uint32_t Mask(int layer) { return layer < 0 ? 0 : uint32_t{1} << layer; }
};

}  // namespace engine
