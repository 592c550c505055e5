// Lets the tutorial's speakers talk, one at a time.
//
//   co_await presenter.Show(config.WelcomeMessagePresenterConfig);
//   co_await presenter.Hide();
#pragma once

#include "client/tutorial/presenter_view.h"
#include "engine/data/asset.h"

namespace client {

struct TutorialConfig;

class PresenterController : public Tracked {
 public:
  // The speech bubbles stand under the context, and end with it.
  void Init(SceneObject& context, const TutorialConfig& config);

  Task<> Show(PresenterConfig config);  // whoever talks ends first
  Task<> Hide();

 private:
  Ref<PresenterView> playerPresenterView, enemyPresenterView;
  Ref<PresenterView> activeView;
};

}  // namespace client
