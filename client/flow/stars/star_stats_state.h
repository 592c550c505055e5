/*
 * Declares the state behind a single star's page, which is made for one star and never switches to
 * another. The view raises requests, the private handlers carry them out, and an upgrade comes
 * back through OnUpgradeResponseReceived.
 */
#pragma once

#include "client/core/fsm/async_state.h"
#include "client/flow/stars/star_stats_view.h"

namespace client {

class IDynamicGameData;

// The page of one star, from where it is chosen, bought and upgraded.
class StarStatsState : public AsyncState {
 public:
  // Tells the single-item store screen which store the purchase belongs to.
  static constexpr const char* BoosterSelectionStoreName = "BoosterStore";

  explicit StarStatsState(BoosterType star) : boosterType(star) {}

  Task<> PreTransitionIn(CancelToken token) override;
  void Enter() override;
  Task<> DuringTransitionOut(CancelToken token) override;
  void Dispose() override { RemoveView(); }

 private:
  void InitView();
  void RemoveView();
  void GoBack();
  void SelectStar();
  void PurchaseBooster();
  void UpgradeBooster();
  // Takes the old state by value, so it doesn't depend on the inventory entry it was copied from.
  void OnUpgradeResponseReceived(IDynamicGameData& data, BoosterInventoryState oldState);
  void ShowUpgradePopUp(const BoosterInventoryState& oldState,
                        const BoosterInventoryState& newState);
  void UpdateViewAfterUpgrade(IDynamicGameData& data, const BoosterInventoryState& newState);

  const BoosterType boosterType;
  Asset<StarStatsView> viewPrefab;
  // Null outside the time between Enter and RemoveView.
  Ref<StarStatsView> view;
};

}  // namespace client
