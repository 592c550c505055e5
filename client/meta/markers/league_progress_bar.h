// A mini bar: a few milestones at equal distances, and a fill that grows to the player's trophies. It
// slides so that they stand where its value does.
//
//   bar->PopulateMarkers(milestones, indexOfTheLastClaimed);
//   bar->AnimateProgress(150, [=] { ClaimWhatWasReached(); });
//
// It measures itself a frame after its start. Calls that come earlier are kept until then.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "client/meta/markers/marker_view_map.h"
#include "client/meta/markers/preview_progress_indicator.h"
#include "engine/effects/particle_system.h"
#include "engine/time/task.h"
#include "protocol/milestone.h"

namespace client {

class LeagueProgressBar : public Component {
 public:
  using Action = std::function<void()>;

  int NumberOfMilestonesToShow() const { return numberOfMilestonesToShow; }
  int ClaimedMilestonesToShow() const { return claimedMilestonesToShow; }
  bool IsAnimating() const { return isAnimating; }

  void Init();
  void PopulateMarkers(std::vector<MilestoneModel> newMilestones, int lastClaimedMilestoneIndex);
  void TryRegisterClaimable(const std::string& claimableId, const std::string& milestoneId);

  void SetProgress(int progress);
  // Slides to where the next animation will end.
  void SetPreAnimationProgress(int finalProgress);
  void AnimateProgress(int to, Action onComplete);  // from the left edge
  void AnimateProgress(int from, int to, Action onComplete);
  void HandleAnimateProgress(Action onComplete);
  void HandleProgressDisplay();
  void PrepareProgressAnimation();
  void StopFillAnimation();

  void UpdateBarDisplay();
  void ScrollToTargetImmediate();
  // Beyond the markers it stays at the first or the last one.
  float CalculateFillAmount(int progress) const;
  int GetLowestVisibleProgressValue() const;

  void ShowRewardClaimAnticipation(const std::string& claimId);
  void ShowRewardClaim(const std::string& claimId);
  MarkerView* GetMarkerView(const std::string& claimableId) const;
  void ShowProgressChangedAnimation();

  void OnStarted() override;

 private:
  void HandlePopulateMarkers(const std::vector<MilestoneModel>& newMilestones);
  Task<> AnimateFillProgress(float duration, Action onComplete);
  void startFill(Action onComplete);

  Asset<MarkerViewMap> markerViewMap;
  Ref<PreviewProgressIndicator> previewProgressIndicator;
  Ref<UiObject> previewMarkerContainer;
  Ref<UiObject> progressBarView;
  Ref<Image> progressBarFillView, progressBarOverlayView;
  int numberOfMilestonesToShow = 5;
  int claimedMilestonesToShow = 2;
  float barFillDuration = 1.5f;
  float indicatorExtraOffset = 20;
  float progressBarViewVerticalOffset = 50;
  float barClaimDurationIn = 0.1f;
  Color barClaimColor;
  Ease barClaimEaseIn = Ease::InFlash;
  Ease barClaimEaseOut = Ease::InCubic;
  float barClaimDurationOut = 0.25f;
  Ref<ParticleSystem> barFillEffect;
  Ref<UiObject> fillEffectRect;

  std::vector<std::shared_ptr<Marker>> markers;
  std::vector<Ref<MarkerView>> markerViews;
  std::vector<MilestoneModel> milestones;
  int targetProgress = -1;
  int currentProgress = -1;
  int lastClaimedMarkerIndex = -1;
  Task<> animateStateCoroutine;
  bool isAnimating = false;
  float offsetIndicator = 0;
  float spaceBetweenMarkers = 0;
  bool isInitialized = false;
  float initialLeftPosition = 0;
  float progressBarWidth = 0;
  std::map<std::string, std::string> claimableIdToMilestoneId;
  Action onFillAnimationComplete;
  bool prepareProgressAnimationOnInit = false;
  bool animateFromLowestVisibleProgressOnInit = false;

  friend FIELDS_OF(LeagueProgressBar, Component, markerViewMap, previewProgressIndicator,
                   previewMarkerContainer, progressBarView, progressBarFillView,
                   progressBarOverlayView, numberOfMilestonesToShow, claimedMilestonesToShow,
                   barFillDuration, indicatorExtraOffset, progressBarViewVerticalOffset,
                   barClaimDurationIn, barClaimColor, barClaimEaseIn, barClaimEaseOut,
                   barClaimDurationOut, barFillEffect, fillEffectRect)
};

}  // namespace client
