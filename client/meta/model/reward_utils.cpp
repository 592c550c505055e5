/*
 * Does sums on lists of rewards, finds their pictures and models in the bubble set, and opens the
 * views and screens that show them. It keeps no state: the catalogue, booster configs and screens
 * are fetched from the ServiceLocator when needed, so these services must be registered first.
 * Lookups mostly fall back to a substitute, while a reward of the wrong class for a requested icon
 * throws from its cast.
 */
#include "client/meta/model/reward_utils.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/flow/popups/unlock_screen.h"
#include "client/match/bubble_set.h"
#include "client/meta/rewards/reward_view_base.h"
#include "client/meta/rewards/rewards_display_line.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/layouts/size_fitters.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

BubbleSet& Catalogue() { return ServiceLocator::BubbleSetService().BubbleSet(); }

BoosterType BoosterOf(const BoosterReward& reward) {
  return static_cast<BoosterType>(reward.BoosterType);
}

}  // namespace

// --- Arithmetic

std::string RewardUtils::DivineOrigin(const ClaimableList& claimables) {
  // The first origin that isn't empty stands for the whole list, even if later ones differ.
  for (const Claimable& claimable : claimables)
    if (!claimable.Origin.empty()) return claimable.Origin;
  return "";
}

// The list is new but the rewards in it are shared with the claimables, so changing one changes
// both.
RewardList RewardUtils::RewardsOf(const ClaimableList& claimables) {
  RewardList rewards;
  for (const Claimable& claimable : claimables)
    rewards.insert(rewards.end(), claimable.Rewards.begin(), claimable.Rewards.end());
  return rewards;
}

RewardList RewardUtils::MergeCoinRewards(const RewardList& rewards) {
  int32_t sum = 0;
  for (const auto& reward : rewards)
    if (reward->Type == RewardType::Coins) sum += reward->Quantity;
  // Without coins the list comes back as it was, with no empty coin reward put in front.
  if (sum == 0) return rewards;
  // The sum goes first and the rest keep their order: 50 coins, a booster and 30 coins become 80
  // coins and the booster.
  RewardList merged = {std::make_shared<CoinsReward>(sum)};
  for (const auto& reward : rewards)
    if (reward->Type != RewardType::Coins) merged.push_back(reward);
  return merged;
}

// The worth in coins: 100 coins and 2 boosters that cost 30 each make 160. Boosters without a
// config and other kinds of rewards add nothing.
int32_t RewardUtils::GetRewardsTotalValue(const RewardList& rewards) {
  int32_t value = 0;
  for (const auto& reward : rewards) {
    if (reward->Type == RewardType::Coins) value += reward->Quantity;
    const auto* booster = dynamic_cast<const BoosterReward*>(reward.get());
    if (!booster) continue;
    if (const auto* config =
            ServiceLocator::DynamicGameData().GetBoosterConfig(BoosterOf(*booster)))
      value += reward->Quantity * config->CostCoins;
  }
  return value;
}

// One reward for each key, in the order in which the keys first appear. The first of a key is
// cloned and later ones are added to the clone, so the rewards passed in keep their amounts.
RewardList RewardUtils::GetMergedRewardsClone(const RewardList& rewards) {
  RewardList merged;
  for (const auto& reward : rewards) {
    const auto same = std::ranges::find(merged, reward->GetKey(),
                                        [](const auto& other) { return other->GetKey(); });
    if (same == merged.end())
      merged.push_back(reward->Clone());
    else
      (*same)->AddAmount(*reward);
  }
  return merged;
}

// What B has beyond A. With 100 coins in A and 150 in B, 50 remain; with 150 or more in A the
// coins drop out. What is in B alone stays whole, and what is in A alone is ignored. If either
// list is null the result is empty.
RewardList RewardUtils::GetRewardDifference(const RewardList* rewardsA,
                                            const RewardList* rewardsB) {
  if (!rewardsA || !rewardsB) return {};
  // Merging first leaves at most one entry for a key on each side, so the loop below may stop at
  // its first match.
  const RewardList less = GetMergedRewardsClone(*rewardsA);
  RewardList difference = GetMergedRewardsClone(*rewardsB);
  // The test also does the subtraction, and relies on SubtractAmount changing the clone in the
  // list.
  std::erase_if(difference, [&](const std::shared_ptr<Reward>& reward) {
    for (const auto& other : less)
      if (other->GetKey() == reward->GetKey()) return reward->SubtractAmount(*other).Quantity < 1;
    return false;
  });
  return difference;
}

// 0 is for rewards that aren't boosters, and the 1 added keeps a booster of tier 0 apart from
// them. A booster without a config counts as tier 1 and so gives 2.
int32_t RewardUtils::GetRewardTier(const Reward& reward) {
  const auto* booster = dynamic_cast<const BoosterReward*>(&reward);
  return booster ? GetBoosterTier(BoosterOf(*booster)) + 1 : 0;
}

int32_t RewardUtils::GetBoosterTier(BoosterType boosterType) {
  const auto* config = ServiceLocator::DynamicGameData().GetBoosterConfig(boosterType);
  return config ? config->Tier : 1;
}

// --- Pictures

const IconProperties& RewardUtils::GetIconPropertiesByType(IconType type) {
  const auto& icons = Catalogue().Icons;
  const IconProperties* found = icons.Find(type);
  // Warning is the last resort and has to be in the catalogue.
  return found ? *found : icons.At(IconType::Warning);
}

Asset<Sprite> RewardUtils::GetIcon(const Reward& reward, RewardIconType rewardIconType) {
  // The four special kinds look beyond the icon type of the reward, and three of them need a
  // reward of the matching class. Booster, Currency and Default all use the icon type the reward
  // carries.
  switch (rewardIconType) {
    case RewardIconType::League:
      return GetLeagueRewardIcon(reward);
    case RewardIconType::Unlock:
      return GetUnlockIcon(reward);
    case RewardIconType::Title:
      return GetTitleIcon(reward);
    case RewardIconType::BoosterUnlock:
      return GetBoosterUnlockRewardIcon(reward);
    default:
      return GetIconPropertiesByType(reward.IconType).Sprite;
  }
}

Asset<Sprite> RewardUtils::GetLeagueRewardIcon(const Reward& reward) {
  const std::string league = base::NameOf(dynamic_cast<const LeagueReward&>(reward).LeagueId);
  // The sprite is found by the name of the league, so a new league needs a sprite of that name.
  // Until then the error is logged and the trophies are shown.
  if (auto icon = Resources::Load<Sprite>(LeagueRewardIconsPath + league)) return icon;
  Brackwenlog::LogError(
      StringExtensions::Format(LeagueIconLogFormat, league, LeagueRewardIconsPath, league),
      {RewardsLogTag});
  return GetIconPropertiesByType(IconType::Trophies).Sprite;
}

Asset<Sprite> RewardUtils::GetUnlockIcon(const Reward& reward) {
  const std::string& element = dynamic_cast<const UnlockGameElement&>(reward).elementName;
  if (const auto* data = Catalogue().UnlockGameElementsDataMap.Find(element))
    return data->MarkerIcon;
  Brackwenlog::LogError("No unlock game element data found for " + element + ".");
  // There is no substitute here: the caller gets an empty asset.
  return {};
}

Asset<Sprite> RewardUtils::GetTitleIcon(const Reward&) {
  return GetIconPropertiesByType(IconType::Title).Sprite;
}

Asset<Sprite> RewardUtils::GetBoosterUnlockRewardIcon(const Reward& reward) {
  return GetBoosterIconProperties(BoosterOf(dynamic_cast<const BoosterReward&>(reward))).UnlockIcon;
}

Asset<Sprite> RewardUtils::GetBoosterSprite(BoosterType boosterType) {
  return GetBoosterIconProperties(boosterType).Sprite;
}

// All booster pictures pass through here, so a booster whose icon isn't in the catalogue gets the
// properties of Warning.
const IconProperties& RewardUtils::GetBoosterIconProperties(BoosterType boosterType) {
  return GetIconPropertiesByType(GetBoosterIcon(boosterType));
}

// --- Models for the stages of the store

bool RewardUtils::IsRewardAStoreStageItem(const Reward& reward) {
  return reward.Type == RewardType::Coins || reward.Type == RewardType::Booster ||
         reward.Type == RewardType::UnlockBooster;
}

Asset<SceneObject> RewardUtils::GetStorePrefab(const Reward& reward) {
  // The smallest index is used whatever the quantity. Callers that want another pack ask
  // GetCoinPackStorePrefab themselves.
  if (reward.Type == RewardType::Coins) return GetCoinPackStorePrefab(0);
  const auto* booster = dynamic_cast<const BoosterReward*>(&reward);
  return booster ? GetBoosterStorePrefab(BoosterOf(*booster)) : nullptr;
}

Asset<SceneObject> RewardUtils::GetBoosterStorePrefab(BoosterType boosterType) {
  const auto* prefab = Catalogue().BoosterStorePrefabs.Find(boosterType);
  return prefab ? *prefab : nullptr;
}

Asset<SceneObject> RewardUtils::GetCoinPackStorePrefab(size_t tier) {
  // A tier that isn't there throws, whereas a missing booster prefab gives null.
  return Catalogue().CoinPackStorePrefabs.at(tier);
}

// --- Showing them

RewardViewBase& RewardUtils::CreateRewardView(const Reward& reward, SceneObject* parent,
                                              bool worldPositionStays, bool scaleToFitInParent) {
  const auto& views = Catalogue().RewardViews;
  const Asset<RewardViewBase>* prefab = views.Find(reward.Type);
  // The type may be missing from the map, or be there with an empty prefab; both lead to the view
  // for coins.
  if (!prefab || !*prefab) {
    Brackwenlog::LogError(
        StringExtensions::Format("Could not create reward view, reward view prefab for reward type "
                                 "{0} not found, using default type {1}",
                                 base::NameOf(reward.Type), base::NameOf(RewardType::Coins)),
        {RewardsLogTag});
    prefab = views.Find(RewardType::Coins);
  }
  // Reached with no prefab when the coins have none either. Nothing has been created by then.
  if (!prefab || !*prefab)
    throw base::Error(StringExtensions::Format(
        "Could not create reward view, reward view prefab for reward type {0} not found",
        base::NameOf(reward.Type)));
  // To keep its world place the view is made without a parent and attached afterwards; otherwise
  // it is placed relative to the parent from the start.
  RewardViewBase& view = Instantiate(*prefab, worldPositionStays ? nullptr : parent);
  if (worldPositionStays) view.Object().SetParent(parent, Keep::WorldPlace);
  // Removed before Init, so the view keeps its own size in the parent.
  if (!scaleToFitInParent)
    if (auto* fitter = view.Object().Find<ScaleToFitInParent>()) fitter->DestroyNow();
  view.Init(reward);
  return view;
}

ManagedScreen* RewardUtils::ShowUnlockScreen(const std::string& id, UnlockType type,
                                             Action onComplete, SpecialAction specialAction,
                                             const std::string& specialButtonTitle) {
  return ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Unlock,
      UnlockScreen::Properties{.UnlockType = type,
                               .UnlockId = id,
                               .OnComplete =
                                   [onComplete = std::move(onComplete)] {
                                     // Hiding the screen may destroy it together with this lambda
                                     // and its captures, so the callback is copied to the stack
                                     // first.
                                     const Action call = onComplete;
                                     // Hidden before the callback runs. HideScreen goes by type,
                                     // so if the callback opens the next unlock screen, the other
                                     // order would close that one.
                                     ServiceLocator::ScreenManagerService().HideScreen(
                                         ScreenType::Unlock);
                                     if (call) call();
                                   },
                               .OnSpecialActionClicked = std::move(specialAction),
                               .SpacialButtonTitle = specialButtonTitle});
}

ManagedScreen* RewardUtils::ShowUnlockScreen(const UnlockGameElement& reward, Action onComplete) {
  return ShowUnlockScreen(reward.elementName, UnlockType::GameElement, std::move(onComplete));
}

ManagedScreen* RewardUtils::ShowUnlockScreen(const BoosterReward& reward, Action onComplete) {
  // The id of a booster is the name of its enum value, so renaming a value changes what the screen
  // is asked for.
  return ShowUnlockScreen(base::NameOf(BoosterOf(reward)), UnlockType::Booster,
                          std::move(onComplete));
}

ManagedScreen* RewardUtils::ShowUnlockScreen(const TitleReward& reward, Action onComplete,
                                             SpecialAction onSpecialActionComplete) {
  // Of these overloads for rewards, this one alone passes a special action and a title for its
  // button.
  return ShowUnlockScreen(reward.TitleID, UnlockType::Title, std::move(onComplete),
                          std::move(onSpecialActionComplete), EquipButtonTitle);
}

void RewardUtils::DoShowClaimedRewards(const RewardList& rewards, const std::string& origin,
                                       Action onComplete) {
  // Logged when the display begins, not when it ends, with the total worth in coins. The callback
  // is left to the display line.
  AnalyticsManager::LogEvent(RewardsClaimedAnalyticsEvent(origin, GetRewardsTotalValue(rewards)));
  RewardsDisplayLine::Show(rewards, std::move(onComplete));
}

}  // namespace client
