#pragma once

#include "client/presentation/i_indicator_service.h"
#include "engine/scene/component.h"

namespace client {

// Marks where on a screen the badges of one kind stand: each becomes a child of the marker.
class IndicatorPlacement : public Component {
 public:
  PlacementType Type() const { return type; }

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  PlacementType type{};

  friend FIELDS_OF(IndicatorPlacement, Component, type)
};

}  // namespace client
