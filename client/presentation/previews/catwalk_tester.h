// For who makes figures: shows a booster's catwalks in a scene, without a menu around them.
#pragma once

#include <string>
#include <vector>

#include "client/match/bubble_set.h"
#include "engine/scene/component.h"

namespace client {

class CatwalkTester : public Component {
 public:
  std::string Catwalk;  // one of CatwalkNames

  void Load();  // in place of what is there
  void ClearExisting();
  std::vector<std::string> CatwalkNames() const;

  static void Describe(Type<CatwalkTester>& type);

 private:
  client::BoosterType boosterType{};
  Asset<BubbleSet> bubbleSet;

  friend FIELDS_OF(CatwalkTester, Component, boosterType, Catwalk, bubbleSet)
};

}  // namespace client
