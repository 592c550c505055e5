/*
 * Shows one booster as a selectable button, with frame, portrait and numbers drawn from the game
 * data. Set stores the booster, the callback and the trophies, and draws at once through
 * UpdateDataAndDisplay. Select reports the choice through the callback, grows the button and plays
 * a sound; the Deselected event shrinks it again. Set has to come before Select, which calls the
 * callback without asking whether there is one.
 */
#include "client/flow/carousel/booster_selection_button.h"

#include <algorithm>

#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(BoosterSelectionButton)

namespace {
constexpr float SelectedScale = 1.2f;
constexpr float ScaleSeconds = 0.1f;
}  // namespace

void BoosterSelectionButton::OnCreated() {
  SingleSelectionButton::OnCreated();
  Deselected.Add(this, &BoosterSelectionButton::Unselect);
  EventBus::UserDataEvents::BoosterDataUpdated.Add(this,
                                                   &BoosterSelectionButton::onBoosterDataUpdated);
  EventBus::UserDataUpdated.Add(this, &BoosterSelectionButton::onUserDataUpdated);
}

void BoosterSelectionButton::OnDestroyed() {
  Deselected.Remove(this, &BoosterSelectionButton::Unselect);
  EventBus::UserDataEvents::BoosterDataUpdated.Remove(
      this, &BoosterSelectionButton::onBoosterDataUpdated);
  EventBus::UserDataUpdated.Remove(this, &BoosterSelectionButton::onUserDataUpdated);
}

void BoosterSelectionButton::Set(BoosterType booster, std::function<void(BoosterType)> callback,
                                 int trophies) {
  boosterType = booster;
  onSelected = std::move(callback);
  trophiesToUnlock = trophies;
  UpdateDataAndDisplay();
}

bool BoosterSelectionButton::IsLocked() const {
  return ServiceLocator::DynamicGameData().IsBoosterLocked(boosterType);
}

void BoosterSelectionButton::UpdateDataAndDisplay() {
  // Before Set has given the button a booster there is nothing to look up or draw.
  if (!HasBooster()) return;
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const BoosterConfig* config = data.GetBoosterConfig(boosterType);
  const BoosterInventoryState* owned = data.GetBoosterInventoryState(boosterType);
  const bool isLocked = IsLocked();

  // Frame 0 is for locked or unconfigured boosters, so the tiers start one further on: tier 0
  // takes sprite 1.
  const int frame = isLocked || !config ? 0 : config->Tier + 1;
  const int last = static_cast<int>(ButtonBackgroundSprites.size()) - 1;
  // A tier beyond the list takes the last sprite: with four sprites, tier 5 asks for 6 and gets 3.
  // The list needs at least one.
  Frame->SetSprite(ButtonBackgroundSprites.at(static_cast<size_t>(std::clamp(frame, 0, last))));
  Booster->SetSprite(RewardUtils::GetBoosterIconProperties(boosterType).MenuPortrait);
  Booster->Material = isLocked ? lockedBoosterMaterial : nullptr;
  Booster->MarkChanged();
  // A locked booster shows quantity 0 even if some are owned, and an unlocked one passes a cost of
  // 0.
  boosterDataView->UpdateWithData(owned && !isLocked ? owned->Quantity : 0, isLocked,
                                  isLocked ? trophiesToUnlock : 0);
}

void BoosterSelectionButton::Select(bool instant) {
  // Selecting the same button again must not repeat the callback and the sound.
  if (IsSelected()) return;
  SingleSelectionButton::Select(instant);
  onSelected(boosterType);
  ScaleTo(Object(), One * SelectedScale, ScaleSeconds).SetEase(Ease::OutQuad);
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Common.BoosterSelectedInMenu);
}

void BoosterSelectionButton::Unselect() {
  ScaleTo(Object(), One, ScaleSeconds).SetEase(Ease::OutQuad);
}

}  // namespace client
