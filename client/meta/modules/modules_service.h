/*
 * Declares the service that holds what is known of each module and the controllers of those that
 * are switched on. The two tables differ on purpose: a module can be known without being active,
 * and its data then waits until it is activated.
 */
#pragma once

#include "base/ordered_map.h"
#include "client/meta/modules/base_module_controller.h"
#include "client/meta/modules/i_modules_service.h"
#include "client/names.h"

namespace client {

class ModulesService : public IModulesService, public IUpdateListener {
 public:
  static constexpr const char* LogTag = "Modules";
  // Joined with the type's name to make the preference key, as in Module_Inbox.
  static constexpr const char* PlayerPrefModulePrefix = "Module_";

  void Activate() override {}
  void Dispose() override;
  void Update() override;

  void UpdateFromProtocol(const std::optional<ModulesProtocol>& newModules) override;
  Task<> PreloadModulesAssets(std::function<void(float)> progress) override;
  void SetModuleEnabledOverride(ModuleType type, std::optional<bool> isEnabled) override;
  std::optional<bool> GetModuleEnabledOverride(ModuleType type) override;
  std::vector<ModuleType> GetModules() override;

 protected:
  // Virtual so that a subclass can supply other controllers, as the tests do.
  virtual Owned<BaseModuleController<>> CreateController(ModuleType type);

 private:
  bool IsModuleEnabled(ModuleType type);
  // True once an entry is stored, whether the module is on or off.
  bool IsModuleExists(ModuleType type) const { return modules.Contains(type); }
  bool IsModuleActive(ModuleType type) const {
    return moduleControllersByModuleType.Contains(type);
  }
  static std::string GetModulePlayerPrefKey(ModuleType type) {
    return PlayerPrefModulePrefix + base::NameOf(type);
  }

  void TakeIn(const ModuleProtocol& module);
  void StoreModuleProtocol(const ModuleProtocol& module);
  void HandleModuleEnabledValueChanged(ModuleType type);
  void ActivateModule(ModuleType type);
  void DeactivateModule(ModuleType type);
  void SendProtocolToController(ModuleType type);

  OrderedMap<ModuleType, ModuleProtocol> modules;  // the latest that is known of each
  // Holds just the active modules, and owns their controllers.
  OrderedMap<ModuleType, Owned<BaseModuleController<>>> moduleControllersByModuleType;
  // Those of the controllers above that want Update. They aren't owned here, so an entry has to go
  // before its controller does.
  std::vector<Ref<IUpdatable>> updatableModuleControllers;
};

}  // namespace client
