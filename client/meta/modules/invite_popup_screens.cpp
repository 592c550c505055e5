/*
 * Shows reward lists in the two invitation popups through one shared helper, and registers their
 * button handlers by name.
 */
#include "client/meta/modules/invite_popup_screens.h"

#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(ShareInviteLinkPopupScreen)
REGISTER_TYPE(ClaimInviteRewardPopupScreen)

namespace {

// Both popups use this, since they have no common base that holds the container and the list.
void Display(ManagedScreen& popup, SceneObject& container, RewardListView& list,
             const RewardList& rewards) {
  container.SetActive(true);
  list.Bind(rewards);
  // Comes last, so that the layout takes in the container just switched on and its new entries.
  RebuildNow(popup.Rect());
}

}  // namespace

void ShareInviteLinkPopupScreen::Describe(engine::Type<ShareInviteLinkPopupScreen>& type) {
  // The handler is registered under this string, which renaming the method wouldn't change.
  type.Operation("OnShareButtonClicked", &ShareInviteLinkPopupScreen::OnShareButtonClicked);
}
void ShareInviteLinkPopupScreen::SetRewardsDisplay(const RewardList& rewards) {
  Display(*this, *rewardListContainer, *rewardListView, rewards);
}

void ClaimInviteRewardPopupScreen::Describe(engine::Type<ClaimInviteRewardPopupScreen>& type) {
  type.Operation("OnClaimButtonClicked", &ClaimInviteRewardPopupScreen::OnClaimButtonClicked);
}
void ClaimInviteRewardPopupScreen::SetRewardsDisplay(const RewardList& rewards) {
  Display(*this, *rewardListContainer, *rewardListView, rewards);
}

}  // namespace client
