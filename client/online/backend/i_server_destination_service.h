#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "client/core/services/service.h"

namespace client {

// A backend that there is to choose from.
struct ServerAddress {
  std::string Name;
  std::string Url;  // as Comm::Uri takes it; empty for the scene where one is chosen
};
FIELDS(ServerAddress, Name, Url)

// Remembers which backend developers want to talk to.
class IServerDestinationService : public IService {
 public:
  virtual const ServerAddress& GetServerDestination(int index) const = 0;
  // 0 for one that isn't in the list.
  virtual int GetIndexByUrl(const std::string& url) const = 0;
  virtual const std::vector<ServerAddress>& GetServerDestinations() const = 0;
  virtual void SetServerURL(const ServerAddress& serverData) = 0;
  virtual const ServerAddress& GetCurrentServerDestination() const = 0;
};

}  // namespace client
