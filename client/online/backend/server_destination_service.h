#pragma once

#include "base/fields.h"
#include "client/online/backend/i_server_destination_service.h"
#include "engine/scene/event.h"

namespace client {

struct ServerDestinationServiceConfig {};
FIELDS(ServerDestinationServiceConfig)

class ServerDestinationService : public IServerDestinationService {
 public:
  using ServerAddress = client::ServerAddress;
  static inline engine::Event<const ServerAddress&> OnServerChanged;

  explicit ServerDestinationService(const ServerDestinationServiceConfig&) {}

  void Activate() override {}
  const ServerAddress& GetServerDestination(int index) const override {
    return serverDestinations.at(static_cast<size_t>(index));
  }
  int GetIndexByUrl(const std::string&) const override { return 0; }
  const std::vector<ServerAddress>& GetServerDestinations() const override {
    return serverDestinations;
  }
  void SetServerURL(const ServerAddress&) override {}
  const ServerAddress& GetCurrentServerDestination() const override {
    return serverDestinations[0];
  }

 private:
  std::vector<ServerAddress> serverDestinations{{"Choose Your Destiny", ""}};
};

}  // namespace client
