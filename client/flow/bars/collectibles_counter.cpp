/*
 * Shows the badge while the player has chest charges, and hides it otherwise. UpdateState runs on
 * new user data and once a second from watch, and plays an effect only when the answer changes.
 */
#include "client/flow/bars/collectibles_counter.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

REGISTER_TYPE(CollectiblesCounter)

void CollectiblesCounter::OnCreated() {
  EventBus::UserDataUpdated.Add(this, &CollectiblesCounter::HandleUserDataUpdated);
}
void CollectiblesCounter::OnDestroyed() {
  EventBus::UserDataUpdated.Remove(this, &CollectiblesCounter::HandleUserDataUpdated);
}

void CollectiblesCounter::OnStarted() {
  // Finished at once, so that the badge starts out hidden, as isShowing says.
  HideEffect->Play().Complete();
  StartRoutine(*this, watch());
}

// Charges also come with time.
Task<> CollectiblesCounter::watch() {
  for (;;) {
    UpdateState();
    co_await Delay(1);
  }
}

void CollectiblesCounter::UpdateState() {
  const auto user = ServiceLocator::DynamicGameData().UserData();
  // Without user data the badge counts as hidden. Charges going from 0 to 2 play ShowEffect once;
  // later checks that still find 2 play nothing.
  const bool shouldShow = user && user->ChestCharges > 0;
  if (shouldShow && !isShowing) Show();
  if (!shouldShow && isShowing) Hide();
}

void CollectiblesCounter::Show() {
  isShowing = true;
  ShowEffect->Play();
}

void CollectiblesCounter::Hide() {
  isShowing = false;
  HideEffect->Play();
}

}  // namespace client
