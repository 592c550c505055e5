/*
 * Holds one offer and the parts of the popup that show it. SetUserObject stores the offer and
 * fills the parts; the base class reads it back through GetProperties when the popup is shown, to
 * report that it was seen.
 */
#pragma once

#include "client/match/catwalk_collection.h"
#include "client/meta/rewards/base_rewards_view.h"
#include "client/meta/store/single_item_store_screen.h"
#include "client/meta/store/store_item_variant_view.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/display/countdown.h"
#include "client/presentation/display/styled_text_group.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "simulation/schema/enums.h"

namespace client {

// An offer with a portrait, for special occasions. Any of its parts may be missing from the template.
class SingleItemStorePopup : public SingleItemStoreScreen {
 public:
  void SetUserObject(const std::any& userObject) override;
  // Empty until SetUserObject has received an offer. A Show before that reports nothing.
  const std::optional<Properties>& GetProperties() const override { return properties; }

 private:
  void showPortrait();

  Ref<Label> priceLabel;
  Ref<DefaultButton> buyButton;
  Ref<SceneObject> oldPriceContainer;
  Ref<Label> oldPriceLabel;
  Ref<CountdownController> countdownController;
  Ref<BaseRewardsView> rewardsView;
  // Held by its base type, so that each template can bring its own way of showing a variant.
  Ref<BaseStoreItemVariantView> variantView;
  Ref<StyledTextGroup> headerLabel;
  Ref<Label> textLabel;
  Ref<Render3DAs2D> catwalkPortrait;
  // Together with catwalkType it selects the portrait. Both are fields of the component, and these
  // are the defaults.
  BoosterType catwalkBoosterType = BoosterType::Exploder;
  CatwalkType catwalkType = CatwalkType::Menu;
  // A copy, so it doesn't depend on the user object after the call. It isn't among the fields
  // below, as it comes with each opening.
  std::optional<Properties> properties;

  friend FIELDS_OF(SingleItemStorePopup, SingleItemStoreScreen, priceLabel, buyButton,
                   oldPriceContainer, oldPriceLabel, countdownController, rewardsView, variantView,
                   headerLabel, textLabel, catwalkPortrait, catwalkBoosterType, catwalkType)
};

}  // namespace client
