/*
 * Fulfils the destination service's interface without doing anything: its config has no fields,
 * and activating it has no effect.
 */
#pragma once

#include "base/fields.h"
#include "client/online/i_server_destination_service.h"

namespace client {

struct ServerDestinationServiceConfig {};
FIELDS(ServerDestinationServiceConfig)

class ServerDestinationService : public IServerDestinationService {
 public:
  explicit ServerDestinationService(const ServerDestinationServiceConfig&) {}

  void Activate() override {}
};

}  // namespace client
