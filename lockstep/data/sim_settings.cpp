/*
 * Turns the names of layers into bits. OnRead checks numbers and names before it shifts or indexes
 * by them, then fills the table; LayerMask looks its names up in Layers directly.
 */
#include "lockstep/data/sim_settings.h"

#include <algorithm>

namespace lockstep {

ASSET_CLASS(SimSettings)

void SimSettings::OnRead() {
  if (MaxSpeed <= 0 || MaxSpeed > 10'000) throw base::Error("MaxSpeed has to be 1 to 10000");
  if (SleepTicks < 1) throw base::Error("SleepTicks has to be 1 or more");
  for (const PhysicsLayer& layer : Layers) {
    if (layer.Number < 0 || layer.Number > 31)
      throw base::Error("the layer " + layer.Name + " needs a number from 0 to 31");
    for (const PhysicsLayer& other : Layers)
      if (&other != &layer && (other.Number == layer.Number || other.Name == layer.Name))
        throw base::Error("the layers " + layer.Name + " and " + other.Name +
                          " need names and numbers of their own");
  }
  // Starts over, so a second call keeps no old pairs. Once there are layers, two meet only when
  // one names the other, and a layer meets itself only by naming itself.
  matrix.fill(Layers.empty() ? ~0u : 0u);
  for (const PhysicsLayer& layer : Layers)
    for (const std::string& name : layer.Meets) {
      const int other = layerOf(name).Number;
      // Both ways: when layer 1 names layer 6, word 1 gets bit 6 and word 6 gets bit 1.
      matrix[static_cast<size_t>(layer.Number)] |= 1u << other;
      matrix[static_cast<size_t>(other)] |= 1u << layer.Number;
    }
}

const PhysicsLayer& SimSettings::layerOf(std::string_view name) const {
  const auto found = std::ranges::find(Layers, name, &PhysicsLayer::Name);
  if (found == Layers.end())
    throw base::Error(base::ErrorKind::KeyNotFound, "there is no layer " + std::string(name));
  return *found;
}

int SimSettings::LayerMask(std::initializer_list<std::string_view> names) const {
  uint32_t mask = 0;
  for (const std::string_view name : names) mask |= 1u << layerOf(name).Number;
  return static_cast<int>(mask);
}

}  // namespace lockstep
