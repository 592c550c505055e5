/*
 * Switches a pointer receiver off when the two-step confirmation shows and on when it hides. The
 * handlers are added in OnStarted, once the receiver is found, and taken off in OnDestroyed.
 */
#include "client/match/special/knick_knack_two_step_existence_listener.h"

#include "client/core/events/event_bus.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(KnickKnackTwoStepExistenceListener)

using Listener = KnickKnackTwoStepExistenceListener;

void Listener::DisableRaycaster() { raycaster->SetEnabled(false); }
void Listener::EnableRaycaster() { raycaster->SetEnabled(true); }

void Listener::OnStarted() {
  raycaster = Object().FindInChildren<PointerReceiver>(Include::All);
  EventBus::TwoStepConfirmation::OnShow.Add(this, &Listener::DisableRaycaster);
  EventBus::TwoStepConfirmation::OnHide.Add(this, &Listener::EnableRaycaster);
  // The end of a turn switches it on as well, so the receiver doesn't stay off into the next turn
  // even if no OnHide came.
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto&) { EnableRaycaster(); });
}

void Listener::OnDestroyed() {
  EventBus::TwoStepConfirmation::OnShow.Remove(this, &Listener::DisableRaycaster);
  EventBus::TwoStepConfirmation::OnHide.Remove(this, &Listener::EnableRaycaster);
  UnsubscribeFromMatch(*this);
}

}  // namespace client
