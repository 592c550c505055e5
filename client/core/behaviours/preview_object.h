#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Marks what stands in a template only to be looked at while authoring: the game never has it.
class PreviewObject : public Component {
 public:
  void OnCreated() override;

 private:
  friend FIELDS_OF(PreviewObject, Component)
};

}  // namespace client
