/*
 * Keeps module controllers in step with the backend's answers and with local overrides. Each
 * accepted module is merged into the stored table, then its controller is made or ended to match,
 * then a living controller gets the merged data. That order matters, since the enabled check reads
 * the stored entry and the sending needs the controller. A module that is switched off locally
 * still has its data recorded for later.
 */
#include "client/meta/modules/modules_service.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/string_extensions.h"
#include "client/meta/modules/modules_factory.h"
#include "engine/data/preferences.h"

namespace client {

void ModulesService::Dispose() {
  for (const auto& [type, controller] : moduleControllersByModuleType) controller->Dispose();
}

void ModulesService::Update() {
  // Works on a copy, since a controller's Update may switch modules on or off and so change the
  // list. One added meanwhile waits for the next call.
  const std::vector<Ref<IUpdatable>> now = updatableModuleControllers;
  for (const Ref<IUpdatable>& controller : now)
    if (controller) controller->Update();
}

void ModulesService::UpdateFromProtocol(const std::optional<ModulesProtocol>& newModules) {
  if (!newModules) return;
  std::vector<const ModuleProtocol*> ordered;
  for (const auto& [type, module] : *newModules) ordered.push_back(&module);
  const auto news = std::ranges::find(ordered, ModuleType::WhatIsNew, &ModuleProtocol::Type);
  // A swap, not a sort: Inbox, RateUs, WhatIsNew becomes WhatIsNew, RateUs, Inbox.
  if (news != ordered.end()) std::iter_swap(news, ordered.begin());

  std::exception_ptr firstError;
  for (const ModuleProtocol* module : ordered) {
    // Only a missing value is tested, so an explicit false for an unknown module is stored, though
    // without an override no controller is made for it.
    if (!module->IsEnabled && !IsModuleExists(module->Type)) {
      Brackwenlog::LogWarning(
          StringExtensions::Format("Protocol Warning: Received module data of type {0} but this "
                                   "module was never enabled. Ignoring.",
                                   base::NameOf(module->Type)),
          {LogTag});
      continue;
    }
    try {
      TakeIn(*module);
    } catch (...) {
      // One failing module must not keep the rest from their data. Only the first error is thrown
      // again after the loop.
      if (!firstError) firstError = std::current_exception();
    }
  }
  if (firstError) std::rethrow_exception(firstError);
}

void ModulesService::TakeIn(const ModuleProtocol& module) {
  StoreModuleProtocol(module);
  HandleModuleEnabledValueChanged(module.Type);
  SendProtocolToController(module.Type);
}

// Absent fields keep their earlier value: config 1 and state 2, followed by state 3 alone, gives
// config 1 and state 3.
void ModulesService::StoreModuleProtocol(const ModuleProtocol& module) {
  ModuleProtocol& stored = modules[module.Type];
  stored.Type = module.Type;
  if (module.IsEnabled) stored.IsEnabled = module.IsEnabled;
  if (module.ConfigToken) stored.ConfigToken = module.ConfigToken;
  if (module.StateToken) stored.StateToken = module.StateToken;
  // Tells of this message only, so it turns false when the stored state is an older one.
  stored.HasNewState = module.StateToken.has_value();
}

bool ModulesService::IsModuleEnabled(ModuleType type) {
  const ModuleProtocol* module = modules.Find(type);
  // An override wins over the backend's value, but a type with no stored entry stays off even when
  // overridden to on.
  return module && GetModuleEnabledOverride(type).value_or(module->IsEnabled.value_or(true));
}

void ModulesService::HandleModuleEnabledValueChanged(ModuleType type) {
  const bool isEnabled = IsModuleEnabled(type);
  if (isEnabled == IsModuleActive(type)) return;
  isEnabled ? ActivateModule(type) : DeactivateModule(type);
}

Owned<BaseModuleController<>> ModulesService::CreateController(ModuleType type) {
  return ModulesFactory::Create(type);
}

void ModulesService::ActivateModule(ModuleType type) {
  Owned<BaseModuleController<>> controller = CreateController(type);
  // Must come before the move below, which leaves controller empty.
  if (auto* updatable = dynamic_cast<IUpdatable*>(controller.get()))
    updatableModuleControllers.push_back(updatable);
  moduleControllersByModuleType.Add(type, std::move(controller));
}

void ModulesService::DeactivateModule(ModuleType type) {
  // The caller has checked that the type is active, so the lookup finds it. The reference is good
  // only until Remove, hence the erasing and disposing come first.
  BaseModuleController<>& controller = **moduleControllersByModuleType.Find(type);
  std::erase_if(updatableModuleControllers, [&](const Ref<IUpdatable>& updatable) {
    return updatable.Target() == &controller;
  });
  controller.Dispose();
  moduleControllersByModuleType.Remove(type);
}

void ModulesService::SendProtocolToController(ModuleType type) {
  // The module may answer with a call that changes the table.
  const ModuleProtocol module = *modules.Find(type);
  if (const auto* controller = moduleControllersByModuleType.Find(type))
    (*controller)->SetProtocol(module);
}

Task<> ModulesService::PreloadModulesAssets(std::function<void(float)> progress) {
  std::vector<ModuleType> types;
  // The types are copied and looked up again one by one, because a module may go while another one
  // loads.
  for (const auto& [type, controller] : moduleControllersByModuleType) types.push_back(type);
  float done = 0;
  for (const ModuleType type : types) {
    const auto* controller = moduleControllersByModuleType.Find(type);
    if (controller && IsModuleEnabled(type)) {
      try {
        co_await (*controller)->PreloadAssets();
      } catch (const std::exception& error) {
        Brackwenlog::LogError(base::NameOf(type) + " can't load its assets: " + error.what(),
                              {LogTag});
      }
    }
    // Skipped and failed modules count too, so four types report 0.25, 0.5, 0.75 and 1. With no
    // types it isn't called.
    progress(++done / static_cast<float>(types.size()));
  }
}

void ModulesService::SetModuleEnabledOverride(ModuleType type, std::optional<bool> isEnabled) {
  Preferences::SetInt(GetModulePlayerPrefKey(type), isEnabled ? *isEnabled : -1);
  Preferences::Save();
  const bool wasActive = IsModuleActive(type);
  HandleModuleEnabledValueChanged(type);
  // Goes on only if this call has made the controller, which also means that the entry in modules
  // exists.
  if (wasActive || !IsModuleActive(type)) return;
  modules.Find(type)->HasNewState = true;  // to a controller that has just been made
  SendProtocolToController(type);
}

std::optional<bool> ModulesService::GetModuleEnabledOverride(ModuleType type) {
  const int32_t stored = Preferences::Int(GetModulePlayerPrefKey(type), -1);
  if (stored == -1) return std::nullopt;
  return stored == 1;
}

std::vector<ModuleType> ModulesService::GetModules() {
  std::vector<ModuleType> types;
  for (const auto& [type, module] : modules) types.push_back(type);
  return types;
}

}  // namespace client
