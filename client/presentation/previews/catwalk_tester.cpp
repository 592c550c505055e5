/*
 * Offers Load and ClearExisting as operations. Load puts the named catwalk into the scene after
 * removing those already there.
 */
#include "client/presentation/previews/catwalk_tester.h"

#include "client/presentation/previews/catwalk_prefab.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CatwalkTester)

void CatwalkTester::Describe(Type<CatwalkTester>& type) {
  type.Operation("Load", &CatwalkTester::Load);
  type.Operation("ClearExisting", &CatwalkTester::ClearExisting);
}

// Each round searches anew, so the object must be gone at once: a deferred destruction could find
// the same catwalk forever.
void CatwalkTester::ClearExisting() {
  while (auto* catwalk = FindInScenes<CatwalkPrefab>()) catwalk->Object().DestroyNow();
}

void CatwalkTester::Load() {
  ClearExisting();
  Instantiate(Resources::Load<CatwalkPrefab>("Catwalk/" + Catwalk));
}

std::vector<std::string> CatwalkTester::CatwalkNames() const {
  const BubbleConfig* bubble = bubbleSet->BubbleDef(bubbleSet->BoosterTypeMap.At(boosterType));
  return bubble ? bubble->Catwalk.ListAll() : std::vector<std::string>();
}

}  // namespace client
