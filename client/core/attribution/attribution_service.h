// Which link brought a player here. It only listens; nobody calls it.
#pragma once

#include "client/core/services/service.h"

namespace client {

struct AttributionConfig {};
FIELDS(AttributionConfig)

class IAttributionService : public IService {};

class AttributionService : public IAttributionService {
 public:
  explicit AttributionService(const AttributionConfig&) {}
  void Activate() override {}

  // Once, before the services are built.
  static void InitializeAttribution(const AttributionConfig&) {}
};

}  // namespace client
