/*
 * Keeps one speech bubble for each side and passes Show and Hide on to the one that talks.
 * activeView names it, and its way out is awaited before another begins.
 */
#include "client/tutorial/presenter_controller.h"

#include "client/tutorial/tutorial_config.h"
#include "engine/scene/instantiate.h"

namespace client {

void PresenterController::Init(SceneObject& context, const TutorialConfig& config) {
  playerPresenterView = Instantiate(config.PlayerPresenterView, &context);
  enemyPresenterView = Instantiate(config.EnemyPresenterView, &context);
  playerPresenterView->Object().SetActive(false);
  enemyPresenterView->Object().SetActive(false);
}

Task<> PresenterController::Show(PresenterConfig config) {
  // The same speaker is hidden too, so its text changes out of sight.
  if (activeView) co_await activeView->Hide();
  const bool isEnemy = config.PresenterSpeechBubbleType == PresenterSpeechBubbleType::Enemy;
  // Any type but Enemy, None included, goes to the player's speaker.
  activeView = isEnemy ? enemyPresenterView : playerPresenterView;
  co_await activeView->Show(std::move(config));
}

Task<> PresenterController::Hide() {
  if (!activeView) co_return;
  co_await activeView->Hide();
  if (activeView && !activeView->IsShown()) activeView = {};  // else somebody else talks by now
}

}  // namespace client
