/*
 * Checks how reward lists are added up, drawn and shown. The arithmetic test compares lists as
 * short texts made by Names. The display test plays the player by calling the completion that the
 * rewards screen was given, and counts how many calls to DoShowClaimedRewards have finished.
 */
#include "client/meta/model/reward_utils.h"

#include "client/meta/meta_test.h"
#include "client/meta/rewards/managed_rewards_screen.h"
#include "client/meta/rewards/reward_view_base.h"

namespace client {
namespace {

// Names gives the kind and the quantity but not which booster it is, so tokens for Gunner and
// Piercer both read as "Booster".
class RewardsTest : public MetaTest {
 protected:
  // "Coins 5" and the like.
  static std::vector<std::string> Names(const RewardList& rewards) {
    std::vector<std::string> names;
    for (const auto& reward : rewards)
      names.push_back(base::NameOf(reward->Type) + " " + std::to_string(reward->Quantity));
    return names;
  }
  using Texts = std::vector<std::string>;

  // Taps through the popup that is on top.
  void Collect() {
    // The cast throws std::bad_any_cast if the object last handed to a screen isn't that of a
    // rewards screen, so a wrong popup fails the test here.
    std::any_cast<const ManagedRewardsScreen::Properties&>(screens.UserObject).OnComplete();
  }
};

TEST_F(RewardsTest, AreAddedUp) {
  // The coins stand on both sides of the tokens, so merging has to join entries that aren't
  // neighbours.
  const RewardList few = {Coins(5), Tokens(BoosterType::Gunner, 2), Coins(7)};
  const RewardList many = {Coins(40), Tokens(BoosterType::Gunner, 2),
                           Tokens(BoosterType::Piercer, 1)};
  EXPECT_EQ(Names(RewardUtils::MergeCoinRewards(few)), (Texts{"Coins 12", "Booster 2"}));
  EXPECT_EQ(Names(RewardUtils::GetMergedRewardsClone(few)), (Texts{"Coins 12", "Booster 2"}));
  // The coins of `few` are summed before they are taken off: 40 - (5 + 7) = 28. Gunner has 2 - 2 =
  // 0 left and drops out, so "Booster 1" is the Piercer token that `few` lacks.
  EXPECT_EQ(Names(RewardUtils::GetRewardDifference(&few, &many)), (Texts{"Coins 28", "Booster 1"}));
  EXPECT_EQ(few[0]->Quantity, 5);  // all of that with copies
  EXPECT_TRUE(RewardUtils::GetRewardDifference(nullptr, &many).empty());
}

// Each kind finds a template and a picture in the catalogue.
TEST_F(RewardsTest, EveryKindHasAView) {
  for (const std::shared_ptr<Reward>& reward : RewardList{
           Coins(5), std::make_shared<TrophiesReward>(3), Tokens(BoosterType::Engineer, 2),
           std::make_shared<BoosterUnlockReward>(static_cast<int32_t>(BoosterType::Piercer), 5,
                                                 true),
           std::make_shared<StarsReward>(1), std::make_shared<LeagueReward>(LeagueID::Silver, 1),
           std::make_shared<UnlockGameElement>("Battle", 1),
           std::make_shared<TitleReward>("Popper", 1)})
    EXPECT_TRUE(RewardUtils::CreateRewardView(*reward, &canvas, false, true).Object().IsActive());
}

TEST_F(RewardsTest, AreShownOneAfterTheOther) {
  int finished = 0;
  const auto count = [&] { ++finished; };
  // Coins and tokens share one screen, so a single Collect finishes this call.
  RewardUtils::DoShowClaimedRewards({Coins(5), Tokens(BoosterType::Gunner, 2)}, "Road", count);
  RewardUtils::DoShowClaimedRewards({Coins(9)}, "Inbox", count);
  // The empty list completes at once, even though two earlier calls are still unfinished.
  RewardUtils::DoShowClaimedRewards({}, "Nothing", count);
  EXPECT_EQ(finished, 1);  // nothing has nothing to wait for
  EXPECT_EQ(screens.Shown, std::vector{ScreenType::Rewards});
  Collect();
  EXPECT_EQ(finished, 2);
  // Finishing the first call has opened the screen of the second, which waited until then.
  EXPECT_EQ(screens.Shown.size(), 2u);
  // A match drops the second one. What comes later doesn't wait for it.
  screens.DestroyAllScreens();
  RewardUtils::DoShowClaimedRewards({Coins(1)}, "Road", count);
  EXPECT_EQ(screens.Shown.size(), 3u);
  Collect();
  // One for the empty list, one for the first "Road" and one for the last call. The completion of
  // "Inbox" never ran, or this would be 4.
  EXPECT_EQ(finished, 3);
}

}  // namespace
}  // namespace client
