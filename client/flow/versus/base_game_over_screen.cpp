#include "client/flow/versus/base_game_over_screen.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas_group.h"

namespace client {

void BaseGameOverScreen::SetUserObject(const std::any&) {
  timeStarted = Time::Now();
  continueButton->ClickAction.Add(this, &BaseGameOverScreen::OnContinueRequested);
  // From its first moment, or a tap on the way in would open the settings of the match below.
  if (auto* group = Object().Find<CanvasGroup>()) group->BlocksPointer = true;
}

void BaseGameOverScreen::OnContinueRequested() {
  if (Time::Now() - timeStarted < allowContinueAfter) return;
  continueButton->ClickAction.Remove(this, &BaseGameOverScreen::OnContinueRequested);
  ServiceLocator::GameHostService().QuitToMenu();
  ServiceLocator::BubbleSetService().BubbleSet().UnloadBubblesConfig();
}

}  // namespace client
