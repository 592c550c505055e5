// The popups around invitations: one offers to invite friends, the other what that has brought.
#pragma once

#include "client/meta/rewards/reward_list_view.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/scene/event.h"

namespace client {

// Knows nothing of links or codes: it reports the tap, and InviteFriendController does the
// sharing.
class ShareInviteLinkPopupScreen : public ManagedScreen {
 public:
  engine::Event<> OnShareRequested;

  // Also switches the container on. Nothing in this class switches it off, so without this call it
  // stays as it was.
  void SetRewardsDisplay(const RewardList& rewards);
  void OnShareButtonClicked() { OnShareRequested.Raise(); }
  static void Describe(engine::Type<ShareInviteLinkPopupScreen>& type);

 private:
  Ref<RewardListView> rewardListView;
  Ref<SceneObject> rewardListContainer;

  friend FIELDS_OF(ShareInviteLinkPopupScreen, ManagedScreen, rewardListView, rewardListContainer)
};

// Built like the share popup, but its rewards are those waiting to be claimed.
class ClaimInviteRewardPopupScreen : public ManagedScreen {
 public:
  // The popup doesn't close itself after the tap; the handler in InviteFriendController hides it.
  engine::Event<> OnInviteRewardClaimRequested;

  // The controller calls this after it has subscribed to the event above, with the rewards of all
  // claimables in one list.
  void SetRewardsDisplay(const RewardList& rewards);
  void OnClaimButtonClicked() { OnInviteRewardClaimRequested.Raise(); }
  static void Describe(engine::Type<ClaimInviteRewardPopupScreen>& type);

 private:
  Ref<RewardListView> rewardListView;
  Ref<SceneObject> rewardListContainer;

  friend FIELDS_OF(ClaimInviteRewardPopupScreen, ManagedScreen, rewardListView, rewardListContainer)
};

}  // namespace client
