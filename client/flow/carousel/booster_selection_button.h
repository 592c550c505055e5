#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "client/flow/carousel/booster_data_view.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/buttons/single_selection_button.h"
#include "engine/draw/image.h"

namespace client {

// A booster in the carousel: its portrait in a frame that tells its tier.
class BoosterSelectionButton : public SingleSelectionButton {
 public:
  Ref<DefaultButton> Button;

  // `trophies`: where the trophy road unlocks it; 0 for nowhere.
  void Set(BoosterType booster, std::function<void(BoosterType)> callback, int trophies);
  void UpdateBoosterData() { UpdateDataAndDisplay(); }
  void UpdateDataAndDisplay();
  void Select(bool instant) override;
  void Unselect();
  bool IsLocked() const;
  BoosterType Type() const { return boosterType; }
  // None while no booster stands behind it.
  bool HasBooster() const { return onSelected != nullptr; }

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void onBoosterDataUpdated(const BoosterInventoryState&) { UpdateBoosterData(); }
  void onUserDataUpdated(std::shared_ptr<UserData>) { UpdateBoosterData(); }

  std::vector<Asset<Sprite>> ButtonBackgroundSprites;  // of a locked one, then by tier
  Ref<BoosterDataView> boosterDataView;
  Ref<Image> Frame;
  Asset<Material> lockedBoosterMaterial;
  Ref<Image> Booster;

  BoosterType boosterType{};
  std::function<void(BoosterType)> onSelected;
  int trophiesToUnlock = 0;

  friend FIELDS_OF(BoosterSelectionButton, SingleSelectionButton, ButtonBackgroundSprites,
                   boosterDataView, Button, Frame, lockedBoosterMaterial, Booster)
};

}  // namespace client
