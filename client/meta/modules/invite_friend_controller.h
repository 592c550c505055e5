#pragma once

#include "client/meta/model/reward_utils.h"
#include "client/meta/modules/base_module_controller.h"
#include "client/meta/modules/share_invite_link_generator.h"
#include "protocol/module_data.h"

namespace client {

// Invitations: the player's own link to share, the codes that came by somebody else's, and what both
// have brought.
class InviteFriendController
    : public BaseModuleController<InviteFriendConfigProtocol, InviteFriendStateProtocol> {
 public:
  InviteFriendController();

  void Dispose() override;
  Task<> PreloadAssets() override { return {}; }

  void OnRedeemableInviteCodeAcquired(std::string referrerID, std::string linkType);

 private:
  void HandleScreenOpened();
  void ShowInviteClaimRewardsScreen();
  void ClaimRewards();
  static void ShowClaimedRewards(const ClaimableList& claimables);
  void ShowSharePopup();
  void OnShareRequested();

  Ref<ShareInviteLinkGenerator> shareInviteLinkGenerator;  // of the popup that is open
};

}  // namespace client
