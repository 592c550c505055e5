#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {
namespace {

template <class Entry>
const Entry* FindType(std::span<const Entry> entries, const std::string& type) {
  for (const Entry& entry : entries)
    if (entry.Type == type) return &entry;
  return nullptr;
}

}  // namespace

using Base = BaseDynamicGameDataProvider;

bool Base::GetTutorialComplete() const {
  const auto user = UserData();
  return user && user->IsTutorialComplete;
}

const BoosterInventoryState* Base::GetBoosterInventoryState(const std::string& type) const {
  const auto user = UserData();
  return user ? FindType<BoosterInventoryState>(user->inventory.boosters, type) : nullptr;
}
const BoosterInventoryState* Base::GetBoosterInventoryState(BoosterType type) const {
  return GetBoosterInventoryState(base::NameOf(type));
}

std::span<const BoosterConfig> Base::GetBoosterConfigs() const {
  const auto config = GameConfig();
  return config ? std::span<const BoosterConfig>(config->Boosters) : std::span<const BoosterConfig>();
}
const BoosterConfig* Base::GetBoosterConfig(const std::string& type) const {
  return FindType(GetBoosterConfigs(), type);
}
const BoosterConfig* Base::GetBoosterConfig(BoosterType type) const {
  return GetBoosterConfig(base::NameOf(type));
}

bool Base::IsBoosterLocked(const std::string& type) const {
  const BoosterInventoryState* owned = GetBoosterInventoryState(type);
  return !owned || owned->IsLocked;
}
bool Base::IsBoosterLocked(BoosterType type) const { return IsBoosterLocked(base::NameOf(type)); }

// Without the records of the backend these have no answer yet.
const StoreItem* Base::GetBoosterStoreItem(const BoosterConfig&) const { return nullptr; }
const UserAvatar* Base::GetCurrentAvatar() const { return nullptr; }
const UserAvatar* Base::GetRandomUserAvatar() const { return nullptr; }
const UserAvatar* Base::GetAvatarByID(const std::string&) const { return nullptr; }
const UserTitle* Base::GetRandomUserTitle() const { return nullptr; }
const UserTitle* Base::GetTitleByID(const std::string&) const { return nullptr; }
std::span<const UserTitle> Base::GetAllTitles() const {
  throw base::Error("There are no titles yet");
}
const UserTitle* Base::GetCurrentTitle() const { return nullptr; }
const UserBadge* Base::GetBadgeByID(const std::string&) const { return nullptr; }
std::string Base::GetCurrentArena() const { return {}; }
int32_t Base::GetMaxBoosterLevel() const { return 0; }
bool Base::CanUpgradeBooster(const std::string&) const { return false; }
const BoosterLevelProgression* Base::GetBoosterLevelProgression(const std::string&) const {
  return nullptr;
}
const protocol::Models::BoosterPowerConfig* Base::GetBoosterPowerConfigByLevel(BoosterType,
                                                                               int32_t) const {
  return nullptr;
}
int32_t Base::GetBoosterCurrentLevel(const std::string&) const { return 1; }
int32_t Base::GetBoosterCurrentLevel(BoosterType) const { return 1; }
int32_t Base::GetBoosterHealth(const std::string&) const { return 0; }
int32_t Base::GetBoosterHealth(BoosterType) const { return 0; }
int32_t Base::GetBoosterAttack(const std::string&) const { return 0; }
int32_t Base::GetBoosterAttack(BoosterType) const { return 0; }
int32_t Base::GetBoosterUltimateLevel(const std::string&) const { return 1; }
int32_t Base::GetBoosterUltimateLevel(BoosterType) const { return 1; }
bool Base::UseStarLevels() const { return false; }

}  // namespace client
