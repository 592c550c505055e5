/*
 * Declares the stateless maker of module controllers, which ModulesService calls when it activates
 * a module.
 */
#pragma once

#include "client/meta/modules/base_module_controller.h"

namespace client {

struct ModulesFactory {
  static Owned<BaseModuleController<>> Create(ModuleType moduleType);
  // Made, not thrown.
  static base::Error GetLegacyModuleError(const std::string& moduleName);
};

}  // namespace client
