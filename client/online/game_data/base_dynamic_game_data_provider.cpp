/*
 * Answers questions about the player and the game from the data that a provider has stored,
 * without changing any of it. Lookups go through FindBy and give a null pointer when there is no
 * match; the level and power questions build on them, from inventory entry to level to power
 * values. Overloads that take a BoosterType turn it into its name and use the text version.
 * Returned pointers lead into the stored lists, account or config, so they last only as long as
 * that data is neither replaced nor changed.
 */
#include "client/online/game_data/base_dynamic_game_data_provider.h"

#include "engine/math/random.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

// The first entry with that text; none for an empty one.
template <class List>
auto FindBy(const List& entries, std::string List::value_type::*field, const std::string& text)
    -> const typename List::value_type* {
  // Empty text is ruled out first, so an unset id can't match an entry whose own field is empty.
  if (!text.empty())
    for (const auto& entry : entries)
      if (entry.*field == text) return &entry;
  return nullptr;
}

// Picks an entry by a random index. The upper bound is the size less one, so five entries ask for
// 0 to 4; an empty list has to leave before that, as its bound would be -1.
template <class List>
auto AnyOf(const List& entries) -> const typename List::value_type* {
  if (entries.empty()) return nullptr;
  return &entries[static_cast<size_t>(Random::Int(0, static_cast<int>(entries.size()) - 1))];
}

// Ends the switch in UseStarLevels for a value outside the enumeration. Being marked as never
// returning, it lets that function close without a return value.
[[noreturn]] void FailUnknownRun(AppRunType runType) {
  const std::string value = std::to_string(static_cast<int>(runType));
  throw base::Error::OutOfRange("AppRunType", value, "There is no kind of run " + value);
}

}  // namespace

using Base = BaseDynamicGameDataProvider;

// --- The account

// Records are asked for by their operations, which tests put others behind.

bool Base::GetTutorialComplete() const {
  // The local pointer keeps the account alive while it is read. Without an account the tutorial
  // counts as not completed.
  const auto user = UserData();
  return user && user->IsTutorialComplete;
}

const BoosterInventoryState* Base::GetBoosterInventoryState(const std::string& type) const {
  const auto user = UserData();
  // The entry belongs to the account, not to the local pointer, so it is valid only while someone
  // else still holds that account.
  return user ? FindBy(user->inventory.boosters, &BoosterInventoryState::Type, type) : nullptr;
}
const BoosterInventoryState* Base::GetBoosterInventoryState(BoosterType type) const {
  return GetBoosterInventoryState(base::NameOf(type));
}

// A booster missing from the inventory counts as locked, and so does any booster while there is no
// account.
bool Base::IsBoosterLocked(const std::string& type) const {
  const BoosterInventoryState* owned = GetBoosterInventoryState(type);
  return !owned || owned->IsLocked;
}
bool Base::IsBoosterLocked(BoosterType type) const { return IsBoosterLocked(base::NameOf(type)); }

std::string Base::GetCurrentArena() const {
  const auto modules = ModulesData();
  return modules ? modules->GetCurrentArena() : "";
}

// --- What there is to choose from

const UserAvatar* Base::GetAvatarByID(const std::string& id) const {
  return FindBy(avatars, &UserAvatar::Id, id);
}
// Null has three causes: no account, an empty AvatarId, or an id that is not in the list.
const UserAvatar* Base::GetCurrentAvatar() const {
  const auto user = UserData();
  return user ? GetAvatarByID(user->AvatarId) : nullptr;
}
const UserAvatar* Base::GetRandomUserAvatar() const { return AnyOf(avatars); }

const UserTitle* Base::GetTitleByID(const std::string& id) const {
  return FindBy(titles, &UserTitle::Id, id);
}
const UserTitle* Base::GetCurrentTitle() const {
  const auto user = UserData();
  return user ? GetTitleByID(user->TitleId) : nullptr;
}
const UserTitle* Base::GetRandomUserTitle() const { return AnyOf(titles); }

const UserBadge* Base::GetBadgeByID(const std::string& id) const {
  return FindBy(badges, &UserBadge::Id, id);
}

// --- Boosters

std::span<const BoosterConfig> Base::GetBoosterConfigs() const {
  const auto config = GameConfig();
  return config ? std::span<const BoosterConfig>(config->Boosters)
                : std::span<const BoosterConfig>();
}
const BoosterConfig* Base::GetBoosterConfig(const std::string& type) const {
  return FindBy(GetBoosterConfigs(), &BoosterConfig::Type, type);
}
const BoosterConfig* Base::GetBoosterConfig(BoosterType type) const {
  return GetBoosterConfig(base::NameOf(type));
}

// Null if there is no booster shop, if the booster names no shop item, or if the shop doesn't hold
// it.
const StoreItem* Base::GetBoosterStoreItem(const BoosterConfig& boosterConfig) const {
  return boosterShop ? FindBy(boosterShop->Items, &StoreItem::Id, boosterConfig.ShopItemId)
                     : nullptr;
}

// --- Star levels

const StarLevels* Base::starLevels() const {
  const auto config = GameConfig();
  return config && config->StarLevels ? &*config->StarLevels : nullptr;
}

// Only a normal run looks at the config. A forced run overrides it, so ForceStarLevels gives true
// even where starLevels() is null, and callers still have to check that pointer.
bool Base::UseStarLevels() const {
  switch (appRunType) {
    case AppRunType::Normal:
      return starLevels() && starLevels()->Enabled;
    case AppRunType::ForceStarLevels:
      return true;
    case AppRunType::ForceLegacy:
      return false;
  }
  FailUnknownRun(appRunType);
}

// With star levels each booster has its own level, otherwise all share LegacyLevel. Say a booster
// is owned at level 3 and LegacyLevel is 5: the answer is 3 with star levels and 5 without. For a
// booster not owned it is 0 and 5.
int32_t Base::GetBoosterCurrentLevel(const std::string& type) const {
  if (UseStarLevels()) {
    const BoosterInventoryState* owned = GetBoosterInventoryState(type);
    return owned ? owned->Level : 0;
  }
  return starLevels() ? starLevels()->LegacyLevel : 0;
}
int32_t Base::GetBoosterCurrentLevel(BoosterType type) const {
  return GetBoosterCurrentLevel(base::NameOf(type));
}

int32_t Base::GetMaxBoosterLevel() const { return starLevels() ? starLevels()->MaximumLevel : 0; }

// The id is a level written as text, such as "3" for level 3.
const BoosterLevelProgression* Base::GetBoosterLevelProgression(const std::string& id) const {
  return starLevels() ? starLevels()->Levels.Find(id) : nullptr;
}

// Needs an unlocked entry, a progression for the level it has now, experience equal to that
// level's target, and a level below the maximum. With a maximum of 5, a booster at level 5 can't
// go further whatever its experience.
bool Base::CanUpgradeBooster(const std::string& type) const {
  const BoosterInventoryState* owned = GetBoosterInventoryState(type);
  if (!owned || owned->IsLocked) return false;
  const BoosterLevelProgression* level = GetBoosterLevelProgression(std::to_string(owned->Level));
  return level && owned->Experience == level->ExpTarget && owned->Level < GetMaxBoosterLevel();
}

// PowerPerLevel is keyed by text, so the number is converted first. Null if the booster has no
// config or the config has no such level.
const Models::BoosterPowerConfig* Base::powerOf(const std::string& type, int32_t level) const {
  const BoosterConfig* config = GetBoosterConfig(type);
  return config ? config->PowerPerLevel.Find(std::to_string(level)) : nullptr;
}
// Returns a copy, since the fallback is made here and a pointer to it would not outlive the call.
Models::BoosterPowerConfig Base::powerOf(const std::string& type) const {
  const Models::BoosterPowerConfig* power = powerOf(type, GetBoosterCurrentLevel(type));
  return power ? *power : Models::BoosterPowerConfig();
}

const Models::BoosterPowerConfig* Base::GetBoosterPowerConfigByLevel(BoosterType boosterType,
                                                                     int32_t level) const {
  return powerOf(base::NameOf(boosterType), level);
}

int32_t Base::GetBoosterHealth(const std::string& type) const { return powerOf(type).Health; }
int32_t Base::GetBoosterHealth(BoosterType type) const {
  return GetBoosterHealth(base::NameOf(type));
}
int32_t Base::GetBoosterAttack(const std::string& type) const { return powerOf(type).Attack; }
int32_t Base::GetBoosterAttack(BoosterType type) const {
  return GetBoosterAttack(base::NameOf(type));
}
int32_t Base::GetBoosterUltimateLevel(const std::string& type) const {
  return powerOf(type).UltimateLevel;
}
int32_t Base::GetBoosterUltimateLevel(BoosterType type) const {
  return GetBoosterUltimateLevel(base::NameOf(type));
}

}  // namespace client
