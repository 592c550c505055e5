// The rows of the season's rewards.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/meta/rewards/reward_list_view.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/ui/recycling_list.h"
#include "protocol/leaderboard.h"

namespace client {

// ScrollerController::GetPrefab has a case for each of these and throws for anything else, so a
// new kind of row needs a case there, a model and a view.
enum class ItemType { Item, Upgrade };
ENUM_NAMES(ItemType, Item, Upgrade)

struct ItemModel {
  // Decides which prefab shows the model, and with it which type Bind casts to; the two must
  // agree.
  ItemType Type = ItemType::Item;
  // Being virtual, it also makes the type polymorphic, which the dynamic_cast in the views needs.
  virtual ~ItemModel() = default;
};

// What a place is worth.
struct TierItemModel : ItemModel {
  explicit TierItemModel(const LootTableItem& row)
      : Claimable(row.Claimable), Rank(row.Rank), Percentile(row.Percentile), IsMine(row.IsMine) {}

  std::optional<protocol::Claimable> Claimable;
  // Either may be missing. The view shows the rank if there is one, else the percentile, else its
  // fallback text.
  std::optional<int> Rank, Percentile;
  bool IsMine = false;
};

// How many trophies the next place is away.
struct UpgradeItemModel : ItemModel {
  explicit UpgradeItemModel(std::optional<int> delta) : UpgradeDelta(delta) {
    // Type belongs to the base, so it can't stand in the initializer list and is changed from its
    // default here.
    Type = ItemType::Upgrade;
  }

  std::optional<int> UpgradeDelta;
};

class BaseItemView : public ListCell {
 public:
  UiObject& RectTransform() const { return Rect(); }
  // Called from GetCellView with the model of the row the cell is to show. The model is only lent
  // for the call.
  virtual void Bind(const ItemModel& data) = 0;

 private:
  friend FIELDS_OF(BaseItemView, ListCell)
};

// A row for a place or a percentile, with its rewards. The first three ranks have a look of their
// own and the others share a fourth.
class TierItemView : public BaseItemView {
 public:
  void Bind(const ItemModel& data) override;

 private:
  std::string FormatRank(int value) const;
  std::string FormatPercentile(int percentile) const;

  int rankOrdinalSuffixFontSize = -60;
  int percentileFontSize = 50;
  // Shown when a row has neither rank nor percentile, or a percentile above 99.
  std::string rankFallback = "Vezeduzo";
  std::vector<Asset<Sprite>> backgroundSprites;  // of the first three, and of all others
  // Read with the same index as backgroundSprites, so it needs four entries in the same order.
  std::vector<Color> rankColors;
  Ref<Image> background;
  Ref<Label> rank;
  Ref<RewardListView> rewardListView;
  Ref<SceneObject> highlight;  // where the player stands

  friend FIELDS_OF(TierItemView, BaseItemView, rankOrdinalSuffixFontSize, percentileFontSize,
                   rankFallback, backgroundSprites, rankColors, background, rank, rewardListView,
                   highlight)
};

class UpgradeView : public BaseItemView {
 public:
  void Bind(const ItemModel& data) override;

 private:
  Ref<Label> trophies;
  // Formatted with the delta as its one argument; fallbackText stands in when there is no delta.
  std::string textFormat;
  std::string fallbackText;
  Ref<Image> image;

  friend FIELDS_OF(UpgradeView, BaseItemView, trophies, textFormat, fallbackText, image)
};

}  // namespace client
