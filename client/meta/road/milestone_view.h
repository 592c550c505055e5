// A milestone on the road: its rewards, its trophies, and how full it is. It stands on the first child
// of its cell: those that look for it look nowhere else.
#pragma once

#include <vector>

#include "client/meta/rewards/reward_list_view.h"
#include "client/meta/road/completion_indicator.h"
#include "client/meta/road/i_indicator_target.h"
#include "client/meta/road/milestone_progress_animation.h"
#include "client/presentation/vuziriz/vuziriz_composer.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

class MilestoneView : public Component, public IIndicatorTarget {
 public:
  MilestoneModel Model;

  void Bind(const MilestoneModel& model, int progress, int targetProgress);
  void PlayProgressAnimation(int progress, int targetProgress, ProgressIndicator& progressIndicator,
                             std::function<void()> onComplete);
  void DisplayRewards(const MilestoneModel& model);

  Vector3 GetProgressEdgePosition() const override {
    return ProgressAnimation->GetProgressEdgePosition();
  }
  int Threshold() const override { return Model.Threshold; }
  int Size() const override { return Model.Size; }

 private:
  std::string quantityText() const;

  Ref<MilestoneProgressAnimation> ProgressAnimation;
  Ref<RewardListView> RewardList;
  Ref<CompletionIndicator> completionIndicator;
  Ref<Label> chapterText;           // these four may be missing
  Ref<VuzirizComposer> unlockAnim;  // when the milestone has just been filled
  Ref<VuzirizSequence> incompleteState, completeState;
  std::vector<MilestoneStatus> checkmarkStatuses = {MilestoneStatus::Collectable,
                                                    MilestoneStatus::Collected};

  friend FIELDS_OF(MilestoneView, Component, ProgressAnimation, RewardList, completionIndicator,
                   chapterText, unlockAnim, incompleteState, completeState, checkmarkStatuses)
};

}  // namespace client
