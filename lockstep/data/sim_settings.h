// How the physics of a match behave.
//
//   {"class": "SimSettings", "id": "...", "Gravity": {"X": 0, "Y": -12},
//    "Layers": [{"Number": 0, "Name": "Default"}, {"Number": 6, "Name": "Walls"},
//               {"Number": 1, "Name": "Flying", "Meets": ["Default", "Walls"]}]}
#pragma once

#include <array>
#include <initializer_list>
#include <string>
#include <vector>

#include "lockstep/data/asset_directory.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {

struct PhysicsLayer {
  int32_t Number = 0;  // 0 to 31
  std::string Name;
  std::vector<std::string> Meets;  // by name; it is enough when one of the two tells
};
FIELDS(PhysicsLayer, Number, Name, Meets)

struct SimSettings : SimAsset {
  FixedVector2 Gravity{0, -10};
  std::vector<PhysicsLayer> Layers;  // without any, everything meets everything
  FixedPoint MaxSpeed = 200;         // of a body, along each axis
  FixedPoint SleepSpeed = 0.05_fp;   // a body that is slower for so many ticks in a row sleeps
  int32_t SleepTicks = 30;

  // The layers that this one meets, a bit each.
  uint32_t LayersMetBy(int layer) const { return matrix[static_cast<size_t>(layer) % 32]; }
  // For queries: a bit for each of those layers. Throws for a name that isn't there.
  int LayerMask(std::initializer_list<std::string_view> names) const;

  void OnRead();  // to be called after Layers have changed

 private:
  const PhysicsLayer& layerOf(std::string_view name) const;
  std::array<uint32_t, 32> matrix = everything();
  static constexpr std::array<uint32_t, 32> everything() {
    std::array<uint32_t, 32> all{};
    all.fill(~0u);
    return all;
  }
};
FIELDS_OF(SimSettings, SimAsset, Gravity, Layers, MaxSpeed, SleepSpeed, SleepTicks)

}  // namespace lockstep
