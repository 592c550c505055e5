// What the menus do with rewards: add them up, find their pictures, show them.
//
//   RewardUtils::DoShowClaimedRewards(claimable.Rewards, claimable.Origin, [this] { Refresh(); });
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/names.h"
#include "engine/data/asset.h"
#include "protocol/reward.h"

namespace engine {
struct Sprite;
}

namespace client {

class ManagedScreen;
class RewardViewBase;
struct IconProperties;
enum class UnlockType;

using RewardList = std::vector<std::shared_ptr<Reward>>;
using ClaimableList = std::vector<Claimable>;

// Which picture of a reward a view asks for.
enum class RewardIconType {
  Default = 0,
  League = 2,
  Booster = 3,
  Currency = 4,
  Unlock = 5,
  Title = 6,
  BoosterUnlock = 7,
};
ENUM_NAMES(RewardIconType, Default, League, Booster, Currency, Unlock, Title, BoosterUnlock)

enum class Currency { Coins, Trophies };
ENUM_NAMES(Currency, Coins, Trophies)

class RewardUtils {
 public:
  using IconType = protocol::IconType;
  using Action = std::function<void()>;
  // Does what a screen's second button offers, and then says whether that worked.
  using SpecialAction = std::function<void(std::function<void(bool isSuccessful)>)>;

  static constexpr const char* RewardsLogTag = "Rewards";
  static constexpr const char* LeagueRewardIconsPath = "Trophy/Assets/LeagueIcons/";
  static constexpr const char* EquipButtonTitle = "Equip Now!";
  static constexpr const char* LeagueIconLogFormat =
      "You don't have an asset for {0} Leagues, please provide a sprite at {1} with the following "
      "league id {2} as its name";

  // --- Arithmetic

  // That of the first one that has any; else empty.
  static std::string DivineOrigin(const ClaimableList& claimables);
  // The rewards of all of them, in order.
  static RewardList RewardsOf(const ClaimableList& claimables);
  // All coins as one reward, which comes first.
  static RewardList MergeCoinRewards(const RewardList& rewards);
  // In coins.
  static int32_t GetRewardsTotalValue(const RewardList& rewards);
  // Copies, those of the same key as one.
  static RewardList GetMergedRewardsClone(const RewardList& rewards);
  // What B has beyond A; nothing where one of them is none.
  static RewardList GetRewardDifference(const RewardList* rewardsA, const RewardList* rewardsB);
  static int32_t GetRewardTier(const Reward& reward);
  static int32_t GetBoosterTier(BoosterType boosterType);

  // --- Pictures

  static Asset<Sprite> GetIcon(const Reward& reward, RewardIconType rewardIconType);
  // The entry of Warning for a kind that has none.
  static const IconProperties& GetIconPropertiesByType(IconType type);
  static Asset<Sprite> GetLeagueRewardIcon(const Reward& reward);
  static Asset<Sprite> GetUnlockIcon(const Reward& reward);
  static Asset<Sprite> GetTitleIcon(const Reward& reward);
  static Asset<Sprite> GetBoosterUnlockRewardIcon(const Reward& reward);
  static IconType GetBoosterIcon(BoosterType boosterType) {
    return protocol::IconOfBooster(static_cast<protocol::BoosterKind>(boosterType));
  }
  static IconType GetCurrencyIcon(Currency currency) {
    return currency == Currency::Coins ? IconType::Coins : IconType::Trophies;
  }
  static Asset<Sprite> GetBoosterSprite(BoosterType boosterType);
  static const IconProperties& GetBoosterIconProperties(BoosterType boosterType);

  // --- Models for the stages of the store

  static bool IsRewardAStoreStageItem(const Reward& reward);
  static Asset<SceneObject> GetStorePrefab(const Reward& reward);
  static Asset<SceneObject> GetBoosterStorePrefab(BoosterType boosterType);
  static Asset<SceneObject> GetCoinPackStorePrefab(size_t tier);

  // --- Showing them

  // The template of its kind, filled. Without `scaleToFitInParent` the view keeps its own size.
  static RewardViewBase& CreateRewardView(const Reward& reward, SceneObject* parent,
                                          bool worldPositionStays, bool scaleToFitInParent);

  // None where there is no template for it.
  static ManagedScreen* ShowUnlockScreen(const std::string& id, UnlockType type, Action onComplete,
                                         SpecialAction specialAction = {},
                                         const std::string& specialButtonTitle = "");
  static ManagedScreen* ShowUnlockScreen(const UnlockGameElement& reward, Action onComplete);
  static ManagedScreen* ShowUnlockScreen(const BoosterReward& reward, Action onComplete);
  static ManagedScreen* ShowUnlockScreen(const TitleReward& reward, Action onComplete,
                                         SpecialAction onSpecialActionComplete);

  // One display after the other, and then the completion. Calls stand in line.
  static void DoShowClaimedRewards(const RewardList& rewards, const std::string& origin,
                                   Action onComplete);
};

}  // namespace client
