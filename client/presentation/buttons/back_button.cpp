/*
 * Keeps a list of the enabled back buttons and, after each update, presses the one in reach that
 * was enabled last. The press is sent as a click on its object, so whatever makes it a button
 * reacts as to a tap.
 */
#include "client/presentation/buttons/back_button.h"

#include <algorithm>
#include <vector>

#include "client/presentation/buttons/single_selection_button.h"
#include "engine/device/platform.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer_events.h"

namespace client {
namespace {

std::vector<BackButton*> buttons;  // that are there, as they appeared

// While a text is edited, the key only ends that.
const FrameHook back(Phase::AfterUpdate, [] {
  static bool wasTyping = false;
  // Takes the answer of the frame before and stores the present one. A key press that ends the
  // editing may have ended it by now, and would otherwise count as going back.
  const bool isForText = std::exchange(wasTyping, Input::IsTextWanted());
  if (isForText || !Input::WentDown(Key::Escape)) return;
  if (BackButton* next = BackButton::Next()) next->Press();
});

}  // namespace

REGISTER_TYPE(BackButton)

void BackButton::OnEnabled() { buttons.push_back(this); }
// A disabled button must leave the list, as it holds plain pointers.
void BackButton::OnDisabled() { std::erase(buttons, this); }

BackButton* BackButton::Next() {
  if (!PointerEvents::AreOn()) return nullptr;
  // Searched from the end for the latest; those out of reach are passed over.
  const auto next = std::find_if(buttons.rbegin(), buttons.rend(),
                                 [](const BackButton* button) { return button->IsInReach(); });
  return next == buttons.rend() ? nullptr : *next;
}

bool BackButton::IsInReach() const { return PlaceInReach(Object()).has_value(); }

bool BackButton::LeadsOut() const {
  const auto* tab = Object().Find<SingleSelectionButton>();
  return tab && tab->IsSelected();
}

void BackButton::Press() {
  if (LeadsOut()) return LeaveProgram();
  PointerEvents::Click(Object(), PlaceOnScreen(Object()).value_or(Vector2()));
}

}  // namespace client
