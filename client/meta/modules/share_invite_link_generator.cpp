/*
 * Turns a referrer's ID into an invite link and opens the system's share sheet with it. The link
 * is made in one call, and the result goes either to the handler that shares it or to the one that
 * only logs the failure. What follows the sheet depends on the target that it reports.
 */
#include "client/meta/modules/share_invite_link_generator.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/player_analytics_events.h"
#include "client/core/attribution/attribution_service.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/device/share_sheet.h"
#include "engine/scene/type.h"
#include "protocol/account_calls.h"

namespace client {

REGISTER_TYPE(ShareInviteLinkGenerator)

void ShareInviteLinkGenerator::ShareUserInviteLink(const std::string& referrerID) {
  // There may be no such component in the loaded scenes. That ends as a failure, just like a link
  // that could not be made.
  const auto* links = FindInScenes<AttributionLinks>();
  const std::optional<std::string> link =
      links
          ? links->GenerateInviteLink(
                {{AttributionService::DeepLinkReferrerIDParamKey, referrerID},
                 {AttributionService::DeepLinkTypeParamKey, base::NameOf(RedeemCodeType::Invite)}})
          : std::nullopt;
  link ? onInviteLinkGenerated(*link) : onInviteLinkGeneratedFailure("No link can be made");
}

void ShareInviteLinkGenerator::onInviteLinkGenerated(const std::string& link) {
  AttributionLinks::Log("onInviteLinkGenerated", link);
  // Logged before the sheet opens, so it counts the links that were made and not those that were
  // sent.
  AnalyticsManager::LogEvent(InviteLinkGeneratedEvent());
  ShareSheet::Share(
      ShareSheetSubject, ShareSheetText, link,
      [](const std::string& result, const std::string& target) {
        Brackwenlog::LogDebug("Share result: " + result + ", selected app: " + target);
        // Copying gets a notice of its own, and the popup closes first. For other targets the
        // popup stays as it is.
        if (target != ShareSheet::ClipboardTarget) return;  // the sheet was seen
        ServiceLocator::ScreenManagerService().HideScreen(ScreenType::ShareInviteLinkPopup);
        ConfirmationPopup::ShowNotice("Play with friends", "The link has been copied.");
      });
}

void ShareInviteLinkGenerator::onInviteLinkGeneratedFailure(const std::string& error) {
  AttributionLinks::Log("onInviteLinkGeneratedFailure", error);
}

void ShareInviteLinkGenerator::onOpenStoreLinkGenerated(const std::string& link) {
  AttributionLinks::Log("onOpenStoreLinkGenerated", link);
}

}  // namespace client
