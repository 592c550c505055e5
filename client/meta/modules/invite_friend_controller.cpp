/*
 * Connects the invitation popups with the game data. The menu event leads to the claim popup,
 * whose button sends the claim and then shows what was granted. The share event leads to the share
 * popup, whose button passes the player's code to the link generator. A code that was acquired
 * goes straight to the backend, without a popup.
 */
#include "client/meta/modules/invite_friend_controller.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/meta/modules/invite_popup_screens.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"

namespace client {
namespace {

IScreenManager& Screens() { return ServiceLocator::ScreenManagerService(); }

}  // namespace

// Each handler added here has its counterpart in Dispose; a new one needs a line in both.
InviteFriendController::InviteFriendController() {
  EventBus::LegacyEvents::LegacyMenuViewShown.Add(this,
                                                  &InviteFriendController::HandleScreenOpened);
  EventBus::OnShareInviteLinkRequested.Add(this, &InviteFriendController::ShowSharePopup);
  EventBus::OnRedeemableInviteCodeAcquired.Add(
      this, &InviteFriendController::OnRedeemableInviteCodeAcquired);
}

void InviteFriendController::Dispose() {
  EventBus::LegacyEvents::LegacyMenuViewShown.Remove(this,
                                                     &InviteFriendController::HandleScreenOpened);
  EventBus::OnShareInviteLinkRequested.Remove(this, &InviteFriendController::ShowSharePopup);
  EventBus::OnRedeemableInviteCodeAcquired.Remove(
      this, &InviteFriendController::OnRedeemableInviteCodeAcquired);
}

// --- What invitations have brought

void InviteFriendController::HandleScreenOpened() {
  // Runs each time the menu is shown, so the offer returns for as long as State holds claimables.
  if (State && !State->Claimables.empty()) ShowInviteClaimRewardsScreen();
}

void InviteFriendController::ShowInviteClaimRewardsScreen() {
  auto* popup = dynamic_cast<ClaimInviteRewardPopupScreen*>(
      Screens().ShowScreen(ScreenType::ClaimInviteRewardPopup));
  // The cast gives null when there is no screen or one of another class; then there is nothing to
  // connect.
  if (!popup) return;
  popup->OnInviteRewardClaimRequested.Add(this, &InviteFriendController::ClaimRewards);
  // State is there: HandleScreenOpened has checked it just before.
  popup->SetRewardsDisplay(RewardUtils::RewardsOf(State->Claimables));
}

// The popup gives way to the spinner before the request is sent, so its button can't be tapped
// again while the answer is pending. Both callbacks hide the spinner.
void InviteFriendController::ClaimRewards() {
  Screens().HideScreen(ScreenType::ClaimInviteRewardPopup);
  Screens().ShowScreen(ScreenType::Spinner);
  // Reached from the claim popup, which opens only with a state, and SetProtocol replaces State
  // without ever clearing it.
  ServiceLocator::DynamicGameData().ClaimRewards(State->Claimables, ShowClaimedRewards,
                                                 [] { Screens().HideScreen(ScreenType::Spinner); });
}

// Static, so the pending answer needs no controller. The spinner goes first to make room for the
// rewards.
void InviteFriendController::ShowClaimedRewards(const ClaimableList& claimables) {
  Screens().HideScreen(ScreenType::Spinner);
  // The rewards of all claimables become one list with one origin, the first that isn't empty.
  // Nothing is left to do afterwards, hence the empty completion.
  RewardUtils::DoShowClaimedRewards(RewardUtils::RewardsOf(claimables),
                                    RewardUtils::DivineOrigin(claimables), {});
}

// --- Inviting

void InviteFriendController::ShowSharePopup() {
  auto* popup = dynamic_cast<ShareInviteLinkPopupScreen*>(
      Screens().ShowScreen(ScreenType::ShareInviteLinkPopup));
  if (!popup) return;
  popup->OnShareRequested.Add(this, &InviteFriendController::OnShareRequested);
  // Without a config the popup still opens and can share; it just isn't given any rewards.
  if (Config) popup->SetRewardsDisplay(Config->ReferrerReward.Rewards);
  // The generator is added to the popup's own object, so each opening gets a new one and this Ref
  // moves on to it.
  shareInviteLinkGenerator = popup->Object().Add<ShareInviteLinkGenerator>();
}

void InviteFriendController::OnShareRequested() {
  // The popup can be open before the backend has sent a state, and without one there is no code to
  // share.
  if (State && shareInviteLinkGenerator)
    shareInviteLinkGenerator->ShareUserInviteLink(State->ReferrerCode);
}

// Needs neither Config nor State, so a code can be redeemed before the backend has sent them.
void InviteFriendController::OnRedeemableInviteCodeAcquired(std::string referrerID,
                                                            std::string linkType) {
  ServiceLocator::DynamicGameData().RedeemCode(referrerID, linkType);
}

}  // namespace client
