/*
 * Fills the marker views from their markers: icon, quantity or league. Init of the base runs first
 * and may already call an overridden HandleClaimedState, so that one must not rely on what Init of
 * the derived class sets.
 */
#include "client/meta/markers/marker_views.h"

#include "client/core/util/formatting_utils.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(MarkerRewardView)
REGISTER_TYPE(UnlockMarkerView)
REGISTER_TYPE(LeagueStartMarkerView)
REGISTER_TYPE(StartMarkerView)
REGISTER_TYPE(TitleMarkerView)

namespace {

std::string QuantityOf(const Reward& reward) {
  return FormattingUtils::FormatRewardQuantity(MarkerView::GetFormatRewardType(reward),
                                               reward.Quantity);
}

}  // namespace

void MarkerRewardView::Init(const Marker& marker) {
  MarkerView::Init(marker);
  // Throws for a marker of another class. MarkersFactory makes a RewardMarker for boosters and
  // currencies.
  const auto& rewardMarker = dynamic_cast<const RewardMarker&>(marker);
  Icon->SetSprite(RewardUtils::GetIcon(*marker.Reward, rewardMarker.RewardIconType));
  quantity->SetText(QuantityOf(*marker.Reward));
}

void MarkerRewardView::FinishAnticipationAnimation() {
  MarkerView::FinishAnticipationAnimation();
  ColorTo(*quantity, FadeColor, FadeDuration);
}

void UnlockMarkerView::Init(const Marker& marker) {
  MarkerView::Init(marker);
  title->SetText(QuantityOf(*marker.Reward));
  // The icon kind is fixed here because such a marker is a plain Marker that carries none.
  Icon->SetSprite(RewardUtils::GetIcon(*marker.Reward, RewardIconType::Unlock));
}

void UnlockMarkerView::HandleClaimedState() {
  MarkerView::HandleClaimedState();
  title->Object().SetActive(false);
}

void UnlockMarkerView::FinishAnticipationAnimation() {
  MarkerView::FinishAnticipationAnimation();
  // Ends invisible, as HandleClaimedState shows a marker that was claimed earlier.
  FadeTo(*title, 0, FadeDuration);
}

void LeagueStartMarkerView::Init(const Marker& marker) {
  MarkerView::Init(marker);
  // The league comes from the marker itself, as its Reward is not read here.
  leagueView->Set(dynamic_cast<const LeagueUnlockMarker&>(marker).LeagueData.Id, false);
}

}  // namespace client
