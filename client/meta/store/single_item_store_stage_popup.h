/*
 * Shows one offer with its rewards as models. SetUserObject stores the offer and fills the parts,
 * and the base class reads it through GetProperties to report the impression.
 */
#pragma once

#include "client/meta/store/single_item_store_screen.h"
#include "client/meta/store/store_stage_item_setter.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/display/countdown.h"
#include "client/presentation/popups/popup_container.h"

namespace client {

// An offer whose rewards stand on a stage.
class SingleItemStoreStagePopup : public SingleItemStoreScreen {
 public:
  void SetUserObject(const std::any& userObject) override;
  const std::optional<Properties>& GetProperties() const override { return properties; }

 private:
  Ref<Label> priceLabel;
  Ref<DefaultButton> buyButton;
  Ref<CountdownController> countdownController;
  // Separate from the controller, so that everything around the countdown disappears with it.
  Ref<SceneObject> countdownContainer;
  Ref<PopupContainer> popupContainer;
  Ref<StoreStageItemSetter> stageItemSetter;
  // Empty until the first offer arrives; the base class then has nothing to report.
  std::optional<Properties> properties;

  friend FIELDS_OF(SingleItemStoreStagePopup, SingleItemStoreScreen, priceLabel, buyButton,
                   countdownController, countdownContainer, popupContainer, stageItemSetter)
};

}  // namespace client
