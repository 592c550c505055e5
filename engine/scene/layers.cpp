/*
 * Holds the two lists of layer names for the whole program and turns a name into its place in the
 * list.
 */
#include "engine/scene/layers.h"

#include <algorithm>

#include "base/error.h"

namespace engine {
namespace {

std::vector<std::string> layers{"Default"};
std::vector<std::string> sortingLayers{"Default"};

// Of equal names the first counts.
int PlaceOf(std::string_view name, const std::vector<std::string>& names) {
  const auto found = std::find(names.begin(), names.end(), name);
  return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

}  // namespace

void Layers::SetNames(std::vector<std::string> newLayers,
                      std::vector<std::string> newSortingLayers) {
  // Layers::Mask shifts a 32-bit one by the index, so 31 is the highest. The check comes before
  // either list changes.
  if (newLayers.size() > 32)
    throw base::Error(base::ErrorKind::Argument, "There can be no more than 32 layers");
  layers = std::move(newLayers);
  sortingLayers = std::move(newSortingLayers);
}

int Layers::Find(std::string_view name) { return PlaceOf(name, layers); }
int Layers::FindSorting(std::string_view name) { return PlaceOf(name, sortingLayers); }

}  // namespace engine
