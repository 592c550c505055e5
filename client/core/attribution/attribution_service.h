// Which link brought a player here. Invitations wait until the player is signed in, and then go over
// the event bus to whoever redeems them.
#pragma once

#include <deque>

#include "client/core/outside/attribution_links.h"
#include "client/core/services/service.h"

namespace client {

enum class LoginState : int32_t;

struct AttributionConfig {
  std::string DevKey;
  std::string IOSAppID;
  std::string InviteLinkTemplateID;
};
FIELDS(AttributionConfig, DevKey, IOSAppID, InviteLinkTemplateID)

class IAttributionService : public IService {};

class AttributionService : public IAttributionService {
 public:
  // What an invite link carries: the code of who invites, and "Invite".
  static constexpr const char* DeepLinkReferrerIDParamKey = "deep_link_sub1";
  static constexpr const char* DeepLinkTypeParamKey = "deep_link_sub2";

  explicit AttributionService(const AttributionConfig&) {}
  void Activate() override;
  void Deactivate() override;

  // Once, before the services are built.
  static void InitializeAttribution(const AttributionConfig& config);

 private:
  static void onDeepLink(const DeepLinkEvent& link);
  void onUserLoggedIn(LoginState state);

  static inline std::deque<DeepLinkEvent> deepLinkQueue;  // stays over a restart of the app
};

}  // namespace client
