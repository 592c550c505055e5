/*
 * Receives deep links and holds them back until somebody is signed in. Initialization puts the
 * link receiver on an object that outlives scenes; found links then go into a static queue, which
 * needs no service instance. While the service is active, a change to LoggedIn empties the queue
 * in order of arrival and raises an invite event for each link that carries both parameters.
 */
#include "client/core/attribution/attribution_service.h"

#include "base/json.h"
#include "client/core/events/event_bus.h"
#include "client/core/outside/attribution_events.h"
#include "client/online/identity/login_state.h"
#include "engine/scene/scene_object.h"

namespace client {

namespace {

constexpr const char* LogTag = "OnDeepLink";

}  // namespace

void AttributionService::InitializeAttribution(const AttributionConfig& config) {
  SceneObject& object = SceneObject::New("Attribution");
  object.OutliveScenes();
  AttributionLinks& links = object.Add<AttributionLinks>();
  links.Initialize(config.DevKey);
  // The handler is added before Start, so that a link reported from then on finds it.
  links.DeepLinkReceived.Add(&AttributionService::onDeepLink);
  links.SetInviteLinkTemplate(config.InviteLinkTemplateID);
  links.Start();
  AttributionEvents::Start(config.DevKey);
}

void AttributionService::Activate() {
  EventBus::LoginStateChange.Add(this, &AttributionService::onUserLoggedIn);
}

void AttributionService::Deactivate() {
  EventBus::LoginStateChange.Remove(this, &AttributionService::onUserLoggedIn);
}

void AttributionService::onDeepLink(const DeepLinkEvent& link) {
  const auto log = [](const char* text) { AttributionLinks::Log(LogTag, text); };
  // Only links with the status Found get as far as the queue; the other outcomes are just logged.
  if (link.Status == DeepLinkStatus::NotFound) return log("Deep link not found");
  if (link.Status != DeepLinkStatus::Found) return log("Deep link error");
  log(link.IsDeferred ? "This is a deferred deep link" : "This is a direct deep link");
  log("Enqueuing deep link event args for later processing");
  deepLinkQueue.push_back(link);
}

void AttributionService::onUserLoggedIn(LoginState state) {
  if (state != LoginState::LoggedIn) return;
  while (!deepLinkQueue.empty()) {
    const DeepLinkEvent link = std::move(deepLinkQueue.front());
    // The link leaves the queue before the event is raised, so a handler that leads back here
    // doesn't meet it again.
    deepLinkQueue.pop_front();
    AttributionLinks::Log(LogTag, "Dequeuing deep link event args for processing");
    std::vector<base::Json::Member> parameters;
    for (const auto& [name, value] : link.Parameters) parameters.push_back({name, value});
    AttributionLinks::Log(LogTag, "Attribution deepLinkParamsDictionary: " +
                                      base::Json::Object(std::move(parameters)).ToText());
    const auto referrer = link.Parameters.find(DeepLinkReferrerIDParamKey);
    const auto type = link.Parameters.find(DeepLinkTypeParamKey);
    // A link that lacks one of the two is dropped after logging. What the type says isn't checked
    // here but passed on.
    if (referrer != link.Parameters.end() && type != link.Parameters.end())
      EventBus::OnRedeemableInviteCodeAcquired.Raise(referrer->second, type->second);
  }
}

}  // namespace client
