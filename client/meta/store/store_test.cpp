/*
 * Tests the store screen against answers that the tests hand in themselves, and the chest's
 * recharging by plain calls. The screen's requests pile up in data.Stores, where a test answers or
 * fails them at the moment it chooses. Shown turns the views under the screen back into text, so
 * that an expectation reads like the store.
 */
#include "client/core/util/time_utils.h"
#include "client/meta/meta_test.h"
#include "client/meta/store/chest_inventory_reward_handler.h"
#include "client/meta/store/offer_item_views.h"
#include "client/meta/store/store_screen.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

class StoreTest : public MetaTest {
 protected:
  static StoreItem Item(std::string id, int row, int order) {
    StoreItem item;
    item.Id = std::move(id);
    item.Row = row;
    item.Order = order;
    item.AspectRatio = 1;
    // The id doubles as the price, so Shown can tell the items apart by their price labels.
    item.Price = item.Id;
    item.Reward.Rewards = {Coins(5)};
    return item;
  }
  // Prices, by section and row: "coins: a b / c".
  std::vector<std::string> Shown() const {
    std::vector<std::string> sections;
    for (const auto* section : store->Object().FindAllInChildren<StoreSectionView>()) {
      std::string& text = sections.emplace_back(section->Title->Text() + ":");
      for (const auto* row : section->Object().FindAllInChildren<StoreRowView>()) {
        // Text that still ends in a colon has no item yet, so no slash comes before the first row.
        if (!text.ends_with(":")) text += " /";
        for (const auto* item : row->Object().FindAllInChildren<CoinsStoreItemView>())
          text += " " + item->Object().FindByPath("Price/Text")->Find<Label>()->Text();
      }
    }
    return sections;
  }
  using Texts = std::vector<std::string>;

  Ref<StoreScreen> store;
};

// Also with items of the same row apart in the answer; and only the latest visit's answer counts.
TEST_F(StoreTest, ShowsSectionsAndRowsInTheirOrder) {
  store = Instantiate(Resources::Load<StoreScreen>("ui/store/page"), &canvas);
  Frames(1);
  // Hiding and showing the screen makes a second request, which puts the first one out of date.
  store->Object().SetActive(false);
  store->Object().SetActive(true);
  ASSERT_EQ(data.Stores.size(), 2u);
  const StoreData offers{{{"Late", {}, {Item("x", 0, 0)}, 2},
                          {"Early", {}, {Item("c", 1, 0), Item("b", 0, 2), Item("a", 0, 1)}, 1}}};
  data.Stores[0].OnResult(offers);
  EXPECT_EQ(Shown(), Texts{});
  data.Stores[1].OnResult(offers);
  EXPECT_EQ(Shown(), (Texts{"Early: a b / c", "Late: x"}));
  store->Object().SetActive(false);
  Frames(1);
  EXPECT_EQ(Shown(), Texts{});
}

TEST_F(StoreTest, AsksAgainWhileItIsOpen) {
  store = Instantiate(Resources::Load<StoreScreen>("ui/store/page"), &canvas);
  Frames(1);
  const auto* loading = store->Object().FindByPath("Loading")->Find<CanvasGroup>();
  for (const size_t asked : {1, 2, 3}) {
    ASSERT_EQ(data.Stores.size(), asked);
    data.Stores.back().OnFailure();
    // 450 frames after a failure there is no new request yet; 100 frames later there is one, for
    // the next round to fail.
    Frames(9 * 50);
    EXPECT_EQ(data.Stores.size(), asked);
    EXPECT_EQ(loading->Alpha(), 1);
    Frames(2 * 50);
  }
  // The third round has led to a fourth request. Its failure on a hidden screen must not bring a
  // fifth.
  store->Object().SetActive(false);
  data.Stores.back().OnFailure();
  Frames(11 * 50);
  EXPECT_EQ(data.Stores.size(), 4u);
}

TEST_F(StoreTest, TheChestFillsUp) {
  const int64_t now = TimeUtils::EpochMilliseconds();
  struct Case {
    int Charges;
    int64_t Next;
    int After;
    int64_t Left;  // until the next one
  };
  // With room for 3: a charge that isn't due changes nothing; one 100 ms overdue is added and
  // leaves 10000 - 100 = 9900; a full chest stays at -100.
  for (const Case& c : {Case{1, 5000, 1, 5000}, {1, -100, 2, 9900}, {3, -100, 3, -100}}) {
    ChestInventoryRewardHandler chest(c.Charges, 3, now + c.Next, 10000);
    EXPECT_NEAR(static_cast<double>(chest.Recharge()), static_cast<double>(c.Left), 500);
    EXPECT_EQ(chest.Charges, c.After);
  }
}

}  // namespace
}  // namespace client
