/*
 * Holds the backends to choose from and announces a change to whoever listens. The list is empty
 * until Activate fills it from the built-in entries and the configuration.
 */
#pragma once

#include "client/online/backend/i_server_destination_service.h"
#include "engine/scene/event.h"

namespace client {

struct ServerDestinationServiceConfig {
  std::vector<ServerAddress> serverDestinations;  // behind those that there always are
};
FIELDS(ServerDestinationServiceConfig, serverDestinations)

class ServerDestinationService : public IServerDestinationService {
 public:
  using ServerAddress = client::ServerAddress;
  // Static, so that listeners can add themselves without having an instance of the service.
  static inline engine::Event<const ServerAddress&> OnServerChanged;

  static std::vector<ServerAddress> DefaultServerDestinations();

  explicit ServerDestinationService(const ServerDestinationServiceConfig& settings)
      : config(settings) {}

  void Activate() override;
  void Deactivate() override;

  const ServerAddress& GetServerDestination(int index) const override;
  int GetIndexByUrl(const std::string& url) const override;
  const std::vector<ServerAddress>& GetServerDestinations() const override {
    return serverDestinations;
  }
  void SetServerURL(const ServerAddress& serverData) override;
  const ServerAddress& GetCurrentServerDestination() const override;

 private:
  void loadRememberedChoice();
  // The text is unused; it is there to fit the event.
  void forgetChoice(std::string error);

  const ServerDestinationServiceConfig config;
  // The getters return references into this list, which hold only until Activate fills it again.
  std::vector<ServerAddress> serverDestinations;
};

}  // namespace client
