/*
 * Switches a mark between three objects, one active at a time; asking for the state already shown
 * leaves them untouched.
 */
#include "client/hud/pods/booster_fill_marker.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BoosterFillMarker)

void BoosterFillMarker::ChangeState(State newState) {
  if (newState == state || !IsRunning()) return;
  state = newState;
  show();
}

void BoosterFillMarker::show() {
  stateOff->SetActive(state == State::Off);
  stateOn->SetActive(state == State::On);
  stateFlashing->SetActive(state == State::Flashing);
}

}  // namespace client
