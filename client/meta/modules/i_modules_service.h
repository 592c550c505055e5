// The parts of the meta game that the backend drives: it keeps what the answers say about each module
// and hands it to that module's controller. A new module is a controller and a line in
// ModulesFactory; others hear of it by events and by the game data.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/core/services/service.h"
#include "engine/time/task.h"
#include "protocol/modules.h"

namespace client {

class IModulesService : public IService {
 public:
  // The modules of one answer; none changes nothing. When a module can't take its part in, the others
  // still do, and then this throws the first error.
  virtual void UpdateFromProtocol(const std::optional<ModulesProtocol>& newModules) = 0;
  // Tells how much is done, from 0 to 1. It never fails.
  virtual Task<> PreloadModulesAssets(std::function<void(float)> progress) = 0;
  // For developers: it wins over what the backend says, until it is taken back by none.
  virtual void SetModuleEnabledOverride(ModuleType type, std::optional<bool> isEnabled) = 0;
  virtual std::optional<bool> GetModuleEnabledOverride(ModuleType type) = 0;
  // Those of which there are data, switched off ones included.
  virtual std::vector<ModuleType> GetModules() = 0;
};

}  // namespace client
