/*
 * Sets up a stage with five idler hints on it and lets two presenters speak in turn without end.
 * The stage comes first, because both the presenter controller and the hints are given it. The
 * talk is started last and isn't awaited, so starting the page doesn't wait for it.
 */
#include "apps/game/tutorial_page.h"

#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(TutorialPage)

void TutorialPage::OnStarted() {
  stage = SceneObject::New("TutorialStage");
  stage->SetPosition({0, 500, 0});  // before the interface's camera
  presenter = Make<client::PresenterController>();
  presenter->Init(*stage, *config);
  showHint(config->ANewChallengerIdlerConfig, {});
  showHint(config->FirstShotSlingSwipeIdler, {-2, -1.5f});
  showHint(config->BubbleSelectionTapIdlerConfig, {2, -1.5f});
  showHint(config->BoosterConfirmationIdler, {0, -4});
  showHint(config->TapToContinueIdlerConfig, {});
  talk();
}

void TutorialPage::OnDestroyed() {
  // The stage is an object of its own, so the page destroys it; without a start there is none.
  if (stage) stage->Destroy();
}

void TutorialPage::showHint(const client::IdlerConfig& hint, Vector2 place) {
  client::IdlerView& view = Instantiate(hint.IdlerView, stage);
  view.Object().SetPosition(place);
  view.PlayAnimation();
}

Task<> TutorialPage::talk() {
  while (true) {
    co_await presenter->Show(config->PlayerPunchPresenterConfig);
    co_await Delay(1);
    co_await presenter->Show(config->PatternChangeEnemyEnergyPresenterConfig);
    co_await Delay(1);
  }
}

}  // namespace game
