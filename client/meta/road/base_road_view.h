// A road on its screen. Where rewards wait, it first shows the way that the player has come since, then
// claims them, and shows what there was.
#pragma once

#include <memory>
#include <optional>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/meta/model/reward_utils.h"
#include "client/meta/road/base_scroller_controller.h"
#include "client/meta/road/milestones_animator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// Control runs from OnStarted to Init, which picks the progress to start from, and on to
// ApplyState, which animates up to the target where the two differ. Then waiting rewards are
// claimed and shown, and UpdateContainerPostAnimation reads the road afresh. The screens are
// locked during the animation and the claim, so a new way out of either has to call
// setInteractable(true).
template <class T, class TC>
class BaseRoadView : public Component {
 public:
  std::shared_ptr<T> Container;

  // None where there is no such road; then the list is empty.
  virtual std::shared_ptr<T> GetContainer(const LegacyModulesData& data) = 0;
  // Receives the container that was current when the rewards were granted, for an override that
  // needs the old state; this version only refreshes the view.
  virtual void OnClaimRewardsComplete(std::shared_ptr<T> /*previousContainer*/) {
    UpdateContainerPostAnimation();
  }

  void Init();
  // Without a target, or with one equal to progress, nothing is animated, and waiting rewards are
  // claimed at once.
  void ApplyState(std::shared_ptr<T> container, int progress, std::optional<int> target);
  void UpdateContainerPostAnimation();
  void ClaimRewards();
  void ShowClaimedRewards(const ClaimableList& claimables, std::function<void()> onComplete);

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void OnTestDataUpdated(std::shared_ptr<LegacyModulesData> modulesData);
  bool takeContainer();
  void setInteractable(bool interactable);
  void logUnlocked() const;

  Ref<ProgressIndicator> progressIndicator;
  Ref<TC> scrollerController;
  Ref<RecyclingList> list;
  const Owned<MilestonesAnimator> milestonesAnimator = Make<MilestonesAnimator>();
  bool isLocking = false;  // the screens, while something is under way

  friend FIELDS_OF(BaseRoadView, Component, progressIndicator)
};

// --- Behind these

template <class T, class TC>
void BaseRoadView<T, TC>::OnCreated() {
  scrollerController = Object().template FindInChildren<TC>(Include::All);
  list = Object().template FindInChildren<RecyclingList>(Include::All);
  EventBus::CheatsAndTests::ModulesUpdated.Add(this, &BaseRoadView::OnTestDataUpdated);
}

template <class T, class TC>
void BaseRoadView<T, TC>::OnStarted() {
  // The player's place comes into the middle of the view, which has no height before.
  if (auto* screen = Object().template FindInParents<ManagedScreen>()) RebuildNow(screen->Rect());
  Init();
}

template <class T, class TC>
void BaseRoadView<T, TC>::OnDestroyed() {
  // Has to match the Add in OnCreated, or the event would go on calling a destroyed view.
  EventBus::CheatsAndTests::ModulesUpdated.Remove(this, &BaseRoadView::OnTestDataUpdated);
  // If the view goes in the middle of an animation, the callback finds it gone and returns without
  // unlocking, so the lock is released here.
  if (isLocking) setInteractable(true);
}

template <class T, class TC>
void BaseRoadView<T, TC>::OnTestDataUpdated(std::shared_ptr<LegacyModulesData> modulesData) {
  // Stored first, because Init reads the modules back from the service.
  ServiceLocator::DynamicGameData().SetModulesData(std::move(modulesData));
  Init();
}

// Fetches the container anew and prepares it. False means that there are no modules or no such
// road, and Container is then null.
template <class T, class TC>
bool BaseRoadView<T, TC>::takeContainer() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  Container = modules ? GetContainer(*modules) : nullptr;
  if (Container) Container->Init();
  return Container != nullptr;
}

template <class T, class TC>
void BaseRoadView<T, TC>::setInteractable(bool interactable) {
  isLocking = !interactable;
  ServiceLocator::ScreenManagerService().SetInteractable(interactable);
}

template <class T, class TC>
void BaseRoadView<T, TC>::Init() {
  if (!takeContainer()) return;
  scrollerController->Init(*list);
  int start = Container->Progress();
  // With rewards waiting, the way starts at the lower end of the first collectable milestone: a
  // Threshold of 300 and a Size of 100 give 200. If no milestone is collectable, it starts at 0.
  if (!Container->Claimables().empty()) {
    start = 0;
    for (int i = 0; i < Container->TrackSize(); ++i)
      if (const auto milestone = Container->GetMilestone(i); milestone->IsCollectable()) {
        start = milestone->Threshold - milestone->Size;
        break;
      }
  }
  ApplyState(Container, start, Container->Progress());
}

template <class T, class TC>
void BaseRoadView<T, TC>::ApplyState(std::shared_ptr<T> container, int progress,
                                     std::optional<int> target) {
  const int targetProgress = target.value_or(progress);
  scrollerController->SetData(container, progress, targetProgress, ScrollerFocus::ShowActive);
  progressIndicator->SetValue(progress);
  if (progress == targetProgress) {
    // The container passed in may be another than the one takeContainer prepared, so it is stored
    // and prepared here before its claimables are read.
    Container = std::move(container);
    Container->Init();
    progressIndicator->UpdateIndicator();
    if (Container->Claimables().empty()) return;
    // Released by ShowClaimedRewards, or by the second callback in ClaimRewards.
    setInteractable(false);
    return ClaimRewards();
  }
  setInteractable(false);
  milestonesAnimator->StartMilestoneAnimation(Container, list->Content(), progress, targetProgress,
                                              *progressIndicator, [self = Ref(this)] {
                                                if (!self) return;
                                                if (self->Container->Claimables().empty()) {
                                                  // No claim follows on this path, so nothing later
                                                  // would unlock the screens.
                                                  self->setInteractable(true);
                                                  return self->UpdateContainerPostAnimation();
                                                }
                                                self->logUnlocked();
                                                self->ClaimRewards();
                                              });
}

template <class T, class TC>
void BaseRoadView<T, TC>::logUnlocked() const {
  std::string season;
  // Compiled only for containers that have an ActiveSeason; for other roads, and between seasons,
  // the name stays empty.
  if constexpr (requires { Container->ActiveSeason; })
    if (Container->ActiveSeason) season = Container->ActiveSeason->Name;
  AnalyticsManager::LogEvent(MilestonesUnlockedAnalyticsEvent(
      Container->Name(),
      MilestonesUnlockedAnalyticsEvent::IndicesFrom(
          Container->GetMilestoneIndex(Container->Progress()),
          [this](int32_t index) { return Container->GetMilestone(index)->IsCollectable(); }),
      season));
}

template <class T, class TC>
void BaseRoadView<T, TC>::UpdateContainerPostAnimation() {
  // When the road is gone, the indicator and the list keep their last state while Container is
  // null.
  if (!takeContainer()) return;
  progressIndicator->SetValue(Container->Progress());
  // Start and target are the same here, so the list gets the new data without a stretch to
  // animate.
  scrollerController->SetData(Container, Container->Progress(), Container->Progress(),
                              ScrollerFocus::RemainInPlace);
}

template <class T, class TC>
void BaseRoadView<T, TC>::ClaimRewards() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Spinner);
  ServiceLocator::DynamicGameData().ClaimRewards(
      Container->Claimables(),
      [self = Ref(this)](const ClaimableList& granted) {
        if (!self) return;
        // `previous` keeps the present container alive until the rewards have been shown; by then
        // Container may have been replaced, for example by OnTestDataUpdated.
        self->ShowClaimedRewards(granted, [self, previous = self->Container] {
          // Checked again, since the view may be destroyed while the rewards are on screen.
          if (self) self->OnClaimRewardsComplete(previous);
        });
      },
      [self = Ref(this)] {
        // Comes before the check on self, because the spinner is a screen of its own and would
        // outlast the view.
        ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Spinner);
        if (!self) return;
        self->setInteractable(true);
        // No rewards are shown on this path; the view just takes up the current state of the road.
        self->UpdateContainerPostAnimation();
      });
}

template <class T, class TC>
void BaseRoadView<T, TC>::ShowClaimedRewards(const ClaimableList& claimables,
                                             std::function<void()> onComplete) {
  // Spinner and lock go before the rewards are shown, as their screens need the player's input to
  // go on.
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Spinner);
  setInteractable(true);
  RewardUtils::DoShowClaimedRewards(RewardUtils::RewardsOf(claimables),
                                    RewardUtils::DivineOrigin(claimables), std::move(onComplete));
}

}  // namespace client
