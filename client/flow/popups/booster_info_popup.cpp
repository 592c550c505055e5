/*
 * Fills the popup with the preview, name and description of one booster, looked up in the current
 * bubble set by the type passed in.
 */
#include "client/flow/popups/booster_info_popup.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BoosterInfoPopup)
REGISTER_TYPE(OnFirePopup)

void BoosterInfoPopup::SetUserObject(const std::any& userObject) {
  // Without a record of the expected kind, the popup shows the Exploder.
  const auto* record = RecordOf<BoosterInfoPopupProperties>(userObject);
  const BoosterPreviewConfig& config =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(
          record ? record->Type : BoosterType::Exploder);
  // With no catwalks to draw from, no new prefab is set on the preview.
  if (!config.CatwalkCollection.Catwalks.empty())
    Preview->SetCatwalkPrefab(config.CatwalkCollection.GetRandom(CatwalkType::Menu));
  Name->SetText(config.SimpleName);
  Description->SetText(config.Description);
}

}  // namespace client
