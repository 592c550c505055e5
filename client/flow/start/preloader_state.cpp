#include "client/flow/start/preloader_state.h"

#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scenes.h"

namespace client {

Task<> PreloaderState::PreTransitionIn(CancelToken token) {
  if (!viewPrefab)
    viewPrefab =
        co_await ServiceLocator::AssetManagerService().Load<AppPreloaderView>().CancelledBy(token);
}

Task<> PreloaderState::DuringTransitionIn(CancelToken token) {
  if (!Scenes::IsLoaded("Main")) co_await Scenes::Load("Main").CancelledBy(token);
  view = Instantiate(viewPrefab);
}

void PreloaderState::Enter() {
  Fsm->ClearHistory();
  ServiceLocator::DevMenuService().SetDesiredState(DevMenuState::Log);
  Brackwenlog::LogWarning("Sign-in and menus aren't built yet", {"Preloader"});
}

Task<> PreloaderState::PostTransitionOut(CancelToken) {
  ServiceLocator::AssetManagerService().UnloadAllUnused();
  return {};
}

void PreloaderState::Dispose() {
  if (view) view->Object().Destroy();
}

}  // namespace client
