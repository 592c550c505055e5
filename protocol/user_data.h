// The player's account, as the backend shows it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/fields.h"

namespace protocol {

struct BoosterInventoryState {
  std::string Type;  // the name of a BoosterType
  int32_t Quantity = 0;
  bool IsLocked = false;
  int32_t Level = 0;  // in stars
  int32_t Experience = 0;
};
FIELDS(BoosterInventoryState, Type, Quantity, IsLocked, Level, Experience)

struct PlayerInventory {
  std::vector<BoosterInventoryState> boosters;
  std::vector<std::string> titles, avatars, badges;  // their ids
};
FIELDS(PlayerInventory, boosters, titles, avatars, badges)

struct UserData {
  std::string user_id;
  std::string displayName;
  bool isDev = false;
  float elo = 0;
  int32_t coins = 0;
  int32_t GamesPlayed = 0;
  int32_t wins = 0;
  int64_t NextCollectCoinsTime = 0;  // times are in milliseconds since 1970, UTC
  float MatchMakingRating = 0;
  std::string ProfileImage;
  PlayerInventory inventory;
  std::string ForcedUpdateLink;  // where to get the version without which nothing goes on, or empty
  int64_t NextChestCharge = 0;
  int32_t ChestCharges = 0;
  std::string AvatarId, TitleId, BadgeId;
  bool IsNew = false;
  bool IsTutorialComplete = false;

  std::string ToString() const;  // for the log
};
FIELDS(UserData, user_id, displayName, isDev, elo, coins, GamesPlayed, wins, NextCollectCoinsTime,
       MatchMakingRating, ProfileImage, inventory, ForcedUpdateLink, NextChestCharge, ChestCharges,
       AvatarId, TitleId, BadgeId, IsNew, IsTutorialComplete)

// What there is to choose from for a member's card.
struct UserAvatar {
  std::string Id;
  std::string Asset;
};
FIELDS(UserAvatar, Id, Asset)

struct UserTitle {
  std::string Id;
  std::string Text;
};
FIELDS(UserTitle, Id, Text)

struct UserBadge {
  std::string Id;
  std::string Asset;
};
FIELDS(UserBadge, Id, Asset)

}  // namespace protocol
