#pragma once

#include <string>

#include "client/match/catwalk_collection.h"
#include "client/names.h"

namespace client {

// How a booster's character is shown in the menus.
struct BoosterPreviewConfig {
  client::CatwalkCollection CatwalkCollection;
  client::BubbleType BubbleType{};  // whose sounds it makes
  std::string SimpleName;
  std::string Description;
};
FIELDS(BoosterPreviewConfig, CatwalkCollection, BubbleType, SimpleName, Description)

}  // namespace client
