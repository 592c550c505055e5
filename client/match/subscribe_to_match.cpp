/*
 * Logs what a match handler threw, and ends the subscriptions of an object.
 */
#include "client/match/subscribe_to_match.h"

#include "base/class_name.h"
#include "base/log.h"

namespace client {

void internal::LogHandlerError(const Tracked* subscriber, const std::exception& error) {
  // May be null, as the Ref in Guarded is empty by default; then only the message is logged.
  const std::string who = subscriber ? base::ClassName(*subscriber) + ": " : "";
  base::Log::Write(base::LogKind::Exception, who + error.what());
}

void UnsubscribeFromMatch(const Tracked& subscriber) {
  // SubscribeToMatch picks one of these two by the message's type, so both must be cleared.
  lockstep::SimulationEvents::Default().RemoveListener(&subscriber);
  lockstep::SimulationCallbacks::Default().RemoveListener(&subscriber);
}

}  // namespace client
