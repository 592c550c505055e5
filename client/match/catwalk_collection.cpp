/*
 * Draws a random template name for an occasion, or gathers the names of all occasions into one
 * list.
 */
#include "client/match/catwalk_collection.h"

#include "base/error.h"
#include "engine/math/random.h"

namespace client {

std::string CatwalkCollection::GetRandom(CatwalkType type) const {
  const std::vector<std::string>& names = Catwalks.At(type);
  if (names.empty())
    throw base::Error(base::ErrorKind::ArgumentOutOfRange,
                      "There is no catwalk for " + base::NameOf(type));
  // Int may return either bound, hence the size less one: three names draw 0 to 2. The check above
  // rules out an empty range.
  return names[static_cast<size_t>(engine::Random::Int(0, static_cast<int>(names.size()) - 1))];
}

std::vector<std::string> CatwalkCollection::ListAll() const {
  std::vector<std::string> all;
  for (const auto& [type, names] : Catwalks) all.insert(all.end(), names.begin(), names.end());
  return all;
}

}  // namespace client
