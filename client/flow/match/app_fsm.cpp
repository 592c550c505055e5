/*
 * Wraps the general state machine so that a state is configured before the base class receives it,
 * both at the start and at each transition. Update compares the machine's condition with the last
 * known one and switches pointer events to match.
 */
#include "client/flow/match/app_fsm.h"

#include <utility>

#include "client/flow/match/gameplay_state.h"
#include "client/flow/menu/legacy_menu_state.h"
#include "client/flow/stars/main_menu_state.h"
#include "client/flow/start/choose_your_destiny_state.h"
#include "client/flow/start/preloader_state.h"
#include "engine/ui/pointer_events.h"

namespace client {
namespace {

// Tells whether the state was of this class, so that the caller can stop trying.
template <class State, class StateConfig>
bool Configured(AsyncState* state, const Asset<StateConfig>& config) {
  auto* ofThatClass = dynamic_cast<State*>(state);
  if (ofThatClass) ofThatClass->Configure(config);
  return ofThatClass != nullptr;
}

}  // namespace

Task<> AppFSM::Initialize(std::shared_ptr<AsyncState> initialState) {
  configure(initialState.get());
  return AsyncFSM::Initialize(std::move(initialState));
}

Task<> AppFSM::TransitionToStateAwaitable(std::shared_ptr<AsyncState> newState,
                                          bool saveCurrentToHistory) {
  configure(newState.get());
  return AsyncFSM::TransitionToStateAwaitable(std::move(newState), saveCurrentToHistory);
}

void AppFSM::Update() {
  AsyncFSM::Update();
  setTouchable(!IsChanging());
}

void AppFSM::Dispose() {
  AsyncFSM::Dispose();
  // Disposal may come in the middle of a change, and touches must not stay off after it.
  setTouchable(true);
}

void AppFSM::setTouchable(bool is) {
  // Only a real change reaches PointerEvents, though Update calls this every time.
  if (std::exchange(isTouchable, is) == is) return;
  is ? PointerEvents::SwitchOn() : PointerEvents::SwitchOff();
}

void AppFSM::configure(AsyncState* state) const {
  // The chain ends at the first class that fits. A state of another class, or null, passes through
  // without settings.
  Configured<ChooseYourDestinyState>(state, config.ChooseYourDestiny) ||
      Configured<PreloaderState>(state, config.Preloader) ||
      Configured<MainMenuState>(state, config.MainMenu) ||
      Configured<GameplayState>(state, config.Gameplay) ||
      Configured<LegacyMenuState>(state, config.LegacyMenuConfig);
}

}  // namespace client
