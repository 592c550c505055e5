#pragma once

#include <utility>
#include <vector>

#include "client/core/fsm/async_state.h"
#include "client/flow/stars/stars_gallery_view.h"

namespace client {

// The gallery of all stars. Each leads to its page.
class StarsGalleryState : public AsyncState {
 public:
  static constexpr const char* ViewPath = "Prefabs/NewMenuPrefabs/PB_UI_StarsGallery";

  void Enter() override;
  Task<> DuringTransitionOut(CancelToken token) override;
  void Dispose() override { RemoveView(); }

  // Those that this version knows, with their portraits: unlocked ones first, then by trophies.
  static std::pair<std::vector<BoosterConfig>, std::vector<Asset<Sprite>>> GetBoostersViewState();

 private:
  void InitView();
  void RemoveView();
  void GoToStarStats(BoosterType star);
  void GoBack();

  Ref<StarsGalleryView> view;
};

}  // namespace client
