#pragma once

#include "client/core/services/not_built.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

struct ScreenManagerConfig {};
FIELDS(ScreenManagerConfig)

class ScreenManager : public IScreenManager {
 public:
  explicit ScreenManager(const ScreenManagerConfig&) {}

  void Activate() override {}
  ScreenType CurrentScreen() const override { return ScreenType::None; }
  ManagedScreen* ShowScreen(ScreenType, const std::any&, bool,
                            const Asset<ManagedScreen>&) override {
    NotBuiltYet("ScreenManager.ShowScreen");
    return nullptr;
  }
  void HideScreen(ScreenType, const std::any&, bool, const Asset<ManagedScreen>&) override {
    NotBuiltYet("ScreenManager.HideScreen");
  }
  void DestroyAllScreens() override { NotBuiltYet("ScreenManager.DestroyAllScreens"); }
  Task<> ShowSceneTransitionAwaitable(SceneTransitionType, std::shared_ptr<ScreenTransitionData>,
                                      CancelToken cancellationToken) override {
    NotBuiltYet("ScreenManager.ShowSceneTransitionAwaitable");
    return WaitUntil([] { return false; }).CancelledBy(cancellationToken);
  }
  void SetInteractable(bool) override { NotBuiltYet("ScreenManager.SetInteractable"); }
};

}  // namespace client
