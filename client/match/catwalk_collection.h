// The templates in which a character is shown off, by occasion.
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"
#include "client/names.h"

namespace client {

enum class CatwalkType { Versus, Menu, UnlockPopup, InfoPopup, Win, Lose, WinSolo, LoseSolo };
ENUM_NAMES(CatwalkType, Versus, Menu, UnlockPopup, InfoPopup, Win, Lose, WinSolo, LoseSolo)

struct CatwalkCollection {
  OrderedMap<CatwalkType, std::vector<std::string>> Catwalks;

  // Any one of that occasion. An Error where there is none.
  std::string GetRandom(CatwalkType type) const;
  std::vector<std::string> ListAll() const;
};
FIELDS(CatwalkCollection, Catwalks)

}  // namespace client
