#pragma once

#include "client/names.h"
#include "client/online/backend/i_server_destination_service.h"
#include "engine/text/label.h"

namespace client {

// Says which backend is in use: "Server: Prod". It stays from scene to scene.
class ServerDestinationDisplay : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void show(const ServerAddress& address);

  Ref<Label> tmp;

  friend FIELDS_OF(ServerDestinationDisplay, Component, tmp)
};

}  // namespace client
