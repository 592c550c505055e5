#pragma once

#include "engine/math/vector.h"

namespace client {

// A place of the road on which the progress indicator can sit.
class IIndicatorTarget {
 public:
  virtual ~IIndicatorTarget() = default;
  virtual engine::Vector3 GetProgressEdgePosition() const = 0;  // in the world: where its fill ends
  virtual int Threshold() const = 0;                            // the trophies at its top
  virtual int Size() const = 0;                                 // and how many it spans
};

}  // namespace client
