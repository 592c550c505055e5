// The views of the single kinds of rewards. Most kinds are shown by the card.
#pragma once

#include "client/meta/rewards/reward_view_base.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

class RewardCardView : public RewardViewBase {
 public:
  void Init(const Reward& model) override;

 private:
  Ref<Image> Icon;
  Ref<Label> Quantity;

  friend FIELDS_OF(RewardCardView, RewardViewBase, Icon, Quantity)
};

class RewardLeagueView : public RewardViewBase {
 public:
  void Init(const Reward& model) override;

 private:
  Ref<Image> icon;

  friend FIELDS_OF(RewardLeagueView, RewardViewBase, icon)
};

class RewardBoosterUnlockView : public RewardViewBase {
 public:
  void Init(const Reward& model) override;

 private:
  Ref<Image> icon;

  friend FIELDS_OF(RewardBoosterUnlockView, RewardViewBase, icon)
};

// The templates of these two say it all.
class RewardSeasonUnlockView : public RewardViewBase {
 public:
  void Init(const Reward&) override {}

 private:
  friend FIELDS_OF(RewardSeasonUnlockView, RewardViewBase)
};
class RewardTitleView : public RewardViewBase {
 public:
  void Init(const Reward&) override {}

 private:
  friend FIELDS_OF(RewardTitleView, RewardViewBase)
};

}  // namespace client
