#pragma once

#include "client/core/services/service.h"

namespace client {

class BubbleSet;

// Holds the one catalogue of bubbles.
class IBubbleSetService : public IService {
 public:
  virtual client::BubbleSet& BubbleSet() const = 0;
};

}  // namespace client
