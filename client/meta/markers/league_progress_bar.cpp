/*
 * Draws a league's progress as a row of evenly spaced milestone markers and a fill that can run up
 * to a new value. Init comes a frame after the start; milestones and progress set before it are
 * only stored, and Init then applies them. Later calls work at once. Markers and views are kept in
 * two parallel lists, whose values and spacing turn a progress into a place on the bar and back.
 * The bar slides to suit the target, not the current value.
 */
#include "client/meta/markers/league_progress_bar.h"

#include <algorithm>
#include <cmath>

#include "client/core/util/generic_extensions.h"
#include "client/meta/markers/markers_factory.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(PreviewProgressIndicator)
REGISTER_TYPE(LeagueProgressBar)

void LeagueProgressBar::OnStarted() {
  GenericExtensions::ToggleAllParticleEmitters(barFillEffect->Object(), false);
  GenericExtensions::NextFrame(*this, [this] { Init(); });
}

void LeagueProgressBar::Init() {
  if (isInitialized) return;
  isInitialized = true;
  // ScrollToTargetImmediate counts from this place, so it must be read before the bar first moves.
  initialLeftPosition = progressBarView->AnchoredPosition().X;
  offsetIndicator = previewProgressIndicator->Rect().AnchoredPosition().X + indicatorExtraOffset;
  // isInitialized is set already, so milestones that come later are laid out by PopulateMarkers
  // itself.
  if (milestones.empty()) return;
  HandlePopulateMarkers(milestones);
  // A target of -1 counts as none: the markers stand, but no progress is drawn.
  if (targetProgress == -1) return;
  // A waiting animation goes before a mere preparation, and that before the plain value.
  if (animateFromLowestVisibleProgressOnInit) {
    PrepareProgressAnimation();
    AnimateProgress(GetLowestVisibleProgressValue(), targetProgress, onFillAnimationComplete);
  } else if (prepareProgressAnimationOnInit) {
    PrepareProgressAnimation();
  } else if (targetProgress == currentProgress) {
    HandleProgressDisplay();
  } else {
    HandleAnimateProgress(onFillAnimationComplete);
  }
}

// --- Markers

void LeagueProgressBar::PopulateMarkers(std::vector<MilestoneModel> newMilestones,
                                        int lastClaimedMilestoneIndex) {
  milestones = std::move(newMilestones);
  // CalculateFillAmount uses this as an index into markers. With claimedMilestonesToShow at 2, an
  // index of 5 becomes 2 and 1 stays 1.
  lastClaimedMarkerIndex = std::min(lastClaimedMilestoneIndex, claimedMilestonesToShow);
  if (isInitialized) HandlePopulateMarkers(milestones);
}

void LeagueProgressBar::HandlePopulateMarkers(const std::vector<MilestoneModel>& newMilestones) {
  // Both lists are emptied and filled together, as GetMarkerView takes an index from one into the
  // other.
  markers.clear();
  markerViews.clear();
  GenericExtensions::DestroyAllChildren(*previewMarkerContainer);
  progressBarWidth = progressBarView->Size().X;
  // A width of 900 with 3 to show puts markers 300 apart; longer lists run on past the width. A
  // count of 0 is taken as 1 to avoid dividing by it.
  spaceBetweenMarkers =
      progressBarWidth / static_cast<float>(std::max(1, numberOfMilestonesToShow));
  for (const MilestoneModel& milestone : newMilestones) {
    const auto marker = markers.emplace_back(MarkersFactory::CreateMarker(milestone));
    TryRegisterClaimable(marker->ClaimableId, marker->MilestoneId);
    MarkerView& view =
        Instantiate(markerViewMap->GetMarkerViewByType(marker->markerType), previewMarkerContainer);
    view.Init(*marker);
    // The view isn't in the list yet, so the size is its index: the third marker stands at twice
    // the distance.
    view.Rect().SetAnchoredPosition(
        {spaceBetweenMarkers * static_cast<float>(markerViews.size()), 0});
    markerViews.push_back(view);
  }
  previewMarkerContainer->SetAnchoredPosition(
      {offsetIndicator, previewMarkerContainer->AnchoredPosition().Y});
}

void LeagueProgressBar::TryRegisterClaimable(const std::string& claimableId,
                                             const std::string& milestoneId) {
  if (!claimableId.empty()) claimableIdToMilestoneId[claimableId] = milestoneId;
}

// Goes from the claimable to its milestone and from there to the marker's index. The map keeps
// entries of earlier milestones, so a known claimable can still give null.
MarkerView* LeagueProgressBar::GetMarkerView(const std::string& claimableId) const {
  const auto milestone = claimableIdToMilestoneId.find(claimableId);
  if (milestone == claimableIdToMilestoneId.end()) return nullptr;
  for (size_t i = 0; i < markers.size(); ++i)
    if (markers[i]->MilestoneId == milestone->second) return markerViews[i];
  return nullptr;
}

void LeagueProgressBar::ShowRewardClaimAnticipation(const std::string& claimId) {
  if (!isInitialized) return;
  if (MarkerView* view = GetMarkerView(claimId)) view->StartAnticipationAnimation();
}

void LeagueProgressBar::ShowRewardClaim(const std::string& claimId) {
  MarkerView* view = GetMarkerView(claimId);
  if (!view) return;
  view->FinishAnticipationAnimation();
  view->SetState(MarkerState::Claimed);
}

// --- Progress

void LeagueProgressBar::SetProgress(int progress) {
  // With both equal, Init draws the value without a fill, unless an animation or a preparation is
  // waiting.
  targetProgress = currentProgress = progress;
  if (isInitialized) HandleProgressDisplay();
}

// Gets the bar ready for a later AnimateProgress: scrolled to the target, but filled only up to
// the lowest visible value.
void LeagueProgressBar::SetPreAnimationProgress(int finalProgress) {
  targetProgress = std::max(0, finalProgress);
  if (isInitialized) return PrepareProgressAnimation();
  prepareProgressAnimationOnInit = true;
}

void LeagueProgressBar::AnimateProgress(int to, Action onComplete) {
  if (isInitialized)
    return AnimateProgress(GetLowestVisibleProgressValue(), to, std::move(onComplete));
  onFillAnimationComplete = std::move(onComplete);
  targetProgress = to;
  animateFromLowestVisibleProgressOnInit = true;
}

void LeagueProgressBar::AnimateProgress(int from, int to, Action onComplete) {
  onFillAnimationComplete = std::move(onComplete);
  targetProgress = to;
  currentProgress = std::max(0, from);
  // Before Init the values just wait; if they differ, Init's last branch starts the fill.
  if (isInitialized) startFill(onFillAnimationComplete);
}

void LeagueProgressBar::HandleAnimateProgress(Action onComplete) {
  startFill(std::move(onComplete));
}

void LeagueProgressBar::startFill(Action onComplete) {
  // Two routines must not both move currentProgress. The callback of a fill stopped midway isn't
  // called.
  StopFillAnimation();
  animateStateCoroutine =
      StartRoutine(*this, AnimateFillProgress(barFillDuration, std::move(onComplete)));
}

void LeagueProgressBar::StopFillAnimation() {
  animateStateCoroutine.Stop();
  isAnimating = false;
}

void LeagueProgressBar::HandleProgressDisplay() {
  targetProgress = std::max(0, targetProgress);
  StopFillAnimation();
  UpdateBarDisplay();
  GenericExtensions::ToggleAllParticleEmitters(barFillEffect->Object(), false);
}

void LeagueProgressBar::PrepareProgressAnimation() {
  // Scrolling comes first, because the lowest visible value is measured from where the bar stands.
  ScrollToTargetImmediate();
  currentProgress = GetLowestVisibleProgressValue();
  HandleProgressDisplay();
}

Task<> LeagueProgressBar::AnimateFillProgress(float duration, Action onComplete) {
  const int from = currentProgress;
  float timer = 0;
  GenericExtensions::ToggleAllParticleEmitters(barFillEffect->Object(), true);
  isAnimating = true;
  // If the start is at or past the target, the loop is skipped and the callback comes at once; the
  // fill never runs backwards.
  while (currentProgress < targetProgress) {
    const float way = static_cast<float>(targetProgress - from);
    const float part = duration > 0 ? timer / duration : 1;
    // From 100 to 200 in 2 seconds, half a second gives a part of 0.25 and a progress of 125. The
    // min keeps a long frame from passing the target.
    currentProgress = std::min(targetProgress,
                               static_cast<int>(std::ceil(static_cast<float>(from) + way * part)));
    UpdateBarDisplay();
    timer += Time::Delta();
    co_await NextFrame();
  }
  isAnimating = false;
  if (onComplete) onComplete();
}

// --- Places

void LeagueProgressBar::UpdateBarDisplay() {
  progressBarWidth = progressBarView->Size().X;
  const float fill = CalculateFillAmount(currentProgress);
  progressBarFillView->SetFillAmount(fill);
  progressBarOverlayView->SetFillAmount(fill);
  // The effect sits at the tip of the fill: a fill of 0.75 on a width of 800 gives 200, and 0.5
  // gives 0.
  fillEffectRect->SetAnchoredPosition(
      {(fill - 0.5f) * progressBarWidth,
       progressBarView->AnchoredPosition().Y - progressBarViewVerticalOffset});
  ScrollToTargetImmediate();
  previewProgressIndicator->Init(currentProgress);
}

void LeagueProgressBar::ScrollToTargetImmediate() {
  // A target at half the width leaves the bar at its first place; at 0.75 of 800 it moves 200 to
  // the left.
  progressBarView->SetAnchoredPosition(
      {(0.5f - CalculateFillAmount(targetProgress)) * progressBarWidth + initialLeftPosition,
       progressBarView->AnchoredPosition().Y});
}

float LeagueProgressBar::CalculateFillAmount(int progress) const {
  const float width = progressBarView->Size().X;
  if (markers.size() < 2 || width <= 0) return 0;
  // The segment behind the last claimed marker counts, as far as there are markers.
  const size_t last = markers.size() - 2;
  // The max comes before the cast, since a negative index would become a huge size_t. With 4
  // markers the last segment is 2.
  const size_t segment = std::min(last, static_cast<size_t>(std::max(0, lastClaimedMarkerIndex)));
  const auto from = static_cast<float>(markers[segment]->value);
  const float length = static_cast<float>(markers[segment + 1]->value) - from;
  const float part = length > 0 ? (static_cast<float>(progress) - from) / length : 0;
  // Progress may leave its segment but not the row: in segment 1, from 100 to 200, 150 gives 1.5,
  // while 350 gives 3.5, held at 3 with 4 markers.
  const float marker =
      std::clamp(part + static_cast<float>(segment), 0.0f, static_cast<float>(markers.size() - 1));
  // Marker 1.5 at a distance of 300 is 450, half of a width of 900.
  return spaceBetweenMarkers * marker / width;
}

int LeagueProgressBar::GetLowestVisibleProgressValue() const {
  if (markers.size() < 2 || spaceBetweenMarkers <= 0) return 0;
  // How far the bar has slid to the left.
  const float left = progressBarView->AnchoredPosition().X -
                     progressBarView->Pivot().X * progressBarView->SizeDelta().X;
  const float slid = std::max(0.0f, -left) / spaceBetweenMarkers;
  // Slid by 450 at a distance of 300 is 1.5: segment 1 and part 0.5, so 150 between markers of 100
  // and 200. Beyond the last marker its value holds.
  const size_t segment = std::min(markers.size() - 2, static_cast<size_t>(slid));
  const float part = Clamp01(slid - static_cast<float>(segment));
  const float value = Lerp(static_cast<float>(markers[segment]->value),
                           static_cast<float>(markers[segment + 1]->value), part);
  return std::max(0, static_cast<int>(std::ceil(value)));
}

void LeagueProgressBar::ShowProgressChangedAnimation() {
  // An earlier flash is ended first, so that two don't pull at the same colour.
  KillTweens(progressBarOverlayView);
  Sequence flash = Sequence::New(progressBarOverlayView);
  flash.Append(
      ColorTo(*progressBarOverlayView, barClaimColor, barClaimDurationIn).SetEase(barClaimEaseIn));
  // Ends fully transparent, so the overlay can't be seen after the flash.
  flash.Append(
      ColorTo(*progressBarOverlayView, {0, 0, 0, 0}, barClaimDurationOut).SetEase(barClaimEaseOut));
}

}  // namespace client
