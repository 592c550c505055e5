/*
 * Keeps a button for each booster the player may see and moves the chosen one to the middle. Set
 * turns the game data and the trophy road into a sorted list, fills the buttons from it and, the
 * first time, selects a starting booster once the layout stands. A button reports its choice
 * through its callback to OnSelected, which stores it, tells the preview, the play button and the
 * event bus, and names a scroll target. AfterUpdate then moves the content toward that target
 * frame by frame until it arrives or a drag clears it.
 */
#include "client/flow/carousel/boosters_selection.h"

#include <algorithm>

#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/generic_extensions.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/time/clock.h"

namespace client {

REGISTER_TYPE(BoostersSelection)

// ---- Its buttons

void BoostersSelection::Set(const TrophyRoadStateProtocol& state) {
  // Read before Init, which sets isInitialized. Later calls refresh the buttons but select
  // nothing.
  const bool isFirst = !isInitialized;
  if (isFirst) Init(0);
  SetBoosterButtons(state);
  if (!isFirst) return;
  // Snapping reads the positions of the buttons, so the first selection has to wait for the layout
  // of the new ones.
  GenericExtensions::WaitForComplexLayoutEngineSucksHack(*this, [this] {
    BoosterSelectionButton* initial = initialButton();
    if (!initial) return;
    initial->Select(true);
    SnapImmediate(initial->Rect());
  });
}

void BoostersSelection::Init(size_t buttonsToCreate) {
  GenericExtensions::DestroyAllChildren(*container);
  addButtons(buttonsToCreate);
  Instantiate(comingSoonButtonPrefab, container);
  EventBus::Rewards::BoosterUnlockSequenceComplete.Add(this, &BoostersSelection::ForceSelect);
  isInitialized = nextSelectIsInstant = true;
}

void BoostersSelection::OnDestroyed() {
  EventBus::Rewards::BoosterUnlockSequenceComplete.Remove(this, &BoostersSelection::ForceSelect);
}

// Before the item that says that more are coming.
void BoostersSelection::addButtons(size_t count) {
  for (; count > 0; --count) {
    BoosterSelectionButton& button = Instantiate(boosterSelectionButtonPrefab, container);
    // The buttons fill the first places: with two there, the third takes index 2 and pushes the
    // closing item to 3.
    button.Object().SetIndex(static_cast<int>(buttons.size()));
    buttons.push_back(button);
  }
}

void BoostersSelection::SetBoosterButtons(const TrophyRoadStateProtocol& state) {
  const IDynamicGameData& game = ServiceLocator::DynamicGameData();
  const auto user = game.UserData();
  const std::map<BoosterType, int> thresholds = unlockThresholds(state);
  std::vector<BoosterButtonData> all;
  for (const BoosterConfig& config : game.GetBoosterConfigs()) {
    // While there is no user data, boosters for developers stay out as well.
    if (config.IsDevOnly && !(user && user->isDev)) continue;
    const auto booster = base::Parse<BoosterType>(config.Type);
    if (!booster) {
      Brackwenlog::LogWarning("Can't create booster selection button for " + config.Type +
                              " - BoosterType missing");
      continue;
    }
    const auto threshold = thresholds.find(*booster);
    all.push_back({*booster, threshold == thresholds.end() ? 0 : threshold->second});
  }
  // A booster that boostersOrder doesn't list gets -1 and so stands before the first listed one.
  // Several of them keep the order of the configs, because the sort is stable.
  const auto place = [this](BoosterType booster) {
    const auto found = std::find(boostersOrder.begin(), boostersOrder.end(), booster);
    return found == boostersOrder.end() ? -1 : static_cast<int>(found - boostersOrder.begin());
  };
  std::stable_sort(all.begin(), all.end(),
                   [&](const auto& a, const auto& b) { return place(a.Type) < place(b.Type); });

  // Buttons are added but not removed: with five buttons and four boosters, the fifth is switched
  // off and can serve again later.
  if (all.size() > buttons.size()) addButtons(all.size() - buttons.size());
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->Object().SetActive(i < all.size());
    if (i < all.size())
      buttons[i]->Set(
          all[i].Type, [this](BoosterType booster) { OnSelected(booster); },
          all[i].TrophiesToUnlock);
  }
}

// At how many trophies the road unlocks each booster first.
std::map<BoosterType, int> BoostersSelection::unlockThresholds(
    const TrophyRoadStateProtocol& state) {
  std::map<BoosterType, int> thresholds;
  if (!state.RewardTrack) return thresholds;
  // With a CycleIndex of 3 and a pattern of 10 entries, the indices 0 to 12 are looked at.
  const int count = state.RewardTrack->CycleIndex + static_cast<int>(state.RewardPattern.size());
  for (int index = 0; index < count; ++index) {
    const auto milestone = state.GetMilestone(index);
    if (!milestone || !milestone->Claimable) continue;
    const auto& rewards = milestone->Claimable->Rewards;
    const auto found = std::find_if(rewards.begin(), rewards.end(), [](const auto& reward) {
      return reward->Type == RewardType::UnlockBooster;
    });
    if (found == rewards.end()) continue;
    // emplace leaves an existing entry alone: if indices 2 and 7 both unlock a booster, the
    // threshold of 2 stays.
    if (const auto* unlock = dynamic_cast<const protocol::BoosterUnlockReward*>(found->get()))
      thresholds.emplace(static_cast<BoosterType>(unlock->BoosterType), milestone->Threshold);
  }
  return thresholds;
}

BoosterSelectionButton* BoostersSelection::buttonOf(BoosterType booster) const {
  // A button that was never set has the enum's zero value as its type, so HasBooster must rule it
  // out.
  for (const auto& button : buttons)
    if (button->HasBooster() && button->Type() == booster) return button.Get();
  return nullptr;
}

// The last one played with, if it can still be.
BoosterSelectionButton* BoostersSelection::initialButton() const {
  BoosterSelectionButton* last = buttonOf(LocalStorage::LastSelectedBooster());
  if (last && !last->IsLocked()) return last;
  // The first button serves even if its booster is locked.
  return buttons.empty() || !buttons[0]->HasBooster() ? nullptr : buttons[0].Get();
}

// ---- The choice

void BoostersSelection::ForceSelect(BoosterType booster) {
  if (BoosterSelectionButton* button = buttonOf(booster)) button->Select(false);
}

void BoostersSelection::OnSelected(BoosterType booster) {
  // Choosing the same booster again causes no new preview, event or scroll.
  if (selected == booster) return;
  selected = booster;
  LocalStorage::SetLastSelectedBooster(booster);
  // Init sets the flag, so the first selection appears at once; the exchange clears it for those
  // that follow.
  selectedBooster->SetBooster(booster, std::exchange(nextSelectIsInstant, false));
  PlayButton->UpdateVisualState();
  EventBus::BoosterSelection::BoosterSelected.Raise(booster);
  scrollTarget = buttonOf(booster)->Rect();
}

// ---- Snapping

// Where the content has to stand for the target to be in the middle.
Vector2 BoostersSelection::snapGoal(const UiObject& target) const {
  // Both points move together, so their difference doesn't depend on how far the content has
  // scrolled. With the content at x 50 and the target at 350, the goal is -300: the content moves
  // by -350, which brings the target to 0.
  const UiObject& view = scrollRect->Rect();
  return (view.FromWorld(contentPanel->WorldPosition()) - view.FromWorld(target.WorldPosition()))
      .XY();
}

void BoostersSelection::SnapImmediate(UiObject& target) {
  contentPanel->SetAnchoredPosition(snapGoal(target));
}

void BoostersSelection::AfterUpdate() {
  if (!scrollTarget) return;
  const Vector2 goal = snapGoal(*scrollTarget);
  const Vector2 current = contentPanel->AnchoredPosition();
  // At the default speed of 10, a frame of 0.02 seconds covers a fifth of the remaining way. From
  // 0.1 seconds on, the clamp makes it the whole way and no more.
  const Vector2 next = Lerp(current, goal, Clamp01(snapScrollSpeed * Time::Delta()));
  // Each step covers only a share of the rest, so the last bit below 0.1 is jumped to let the
  // snapping end.
  const bool isThere = (goal - next).Length() < 0.1f;
  contentPanel->SetAnchoredPosition(isThere ? goal : next);
  if (isThere) scrollTarget = nullptr;
}

}  // namespace client
