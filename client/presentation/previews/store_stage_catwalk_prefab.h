// A catwalk on which the store lays out the things of an offer.
#pragma once

#include "client/presentation/previews/catwalk_prefab.h"
#include "client/presentation/previews/store_stage_layout.h"

namespace client {

class StoreStageCatwalkPrefab : public CatwalkPrefab {
 public:
  Ref<StoreStageLayout> Layout;

 private:
  friend FIELDS_OF(StoreStageCatwalkPrefab, CatwalkPrefab, Layout)
};

}  // namespace client
