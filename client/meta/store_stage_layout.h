// Lays out the things of an offer in rows, on a stage of the store.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

class StoreStageLayout : public Component {
 private:
  friend FIELDS_OF(StoreStageLayout, Component)
};

}  // namespace client
