/*
 * Prepares the turn banner from a frame: name, picture by side, and either the round's number or
 * the sign of the last round. SetUp also notes whether this is the last round, because the sound
 * for it is triggered later by an animation step, which gets no frame.
 */
#include "client/hud/turns/turn_display.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/hud/game_ui_config.h"
#include "client/match/game_start_data.h"
#include "client/match/player_utils.h"
#include "client/online/host/i_game_host_service.h"
#include "simulation/schema/frame.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(TurnDisplay)

void TurnDisplay::Describe(Type<TurnDisplay>& type) {
  type.Operation("TriggerRoundSfx", &TurnDisplay::TriggerRoundSfx);
  type.Operation("TriggerBannerOutSfx", &TurnDisplay::TriggerBannerOutSfx);
}

void TurnDisplay::OnCreated() { canvas->Object().SetActive(false); }

// The frame's Rounds counts down and includes the round in play, so 1 means the last.
bool TurnDisplay::LastRound(const Frame& frame) { return frame.Global().Rounds < 2; }

// Of 5 rounds, 5 left gives 0 and 1 left gives 4.
int TurnDisplay::GetRound(const Frame& frame) {
  return frame.GameConfig().Turns.Rounds - frame.Global().Rounds;
}

void TurnDisplay::SetUp(const Frame& frame, lockstep::EntityHandle) {
  // Done before the early return, so the container's visibility is right even when no banner is
  // shown.
  UpdateDisplayRoundLabels(frame);
  if (!ServiceLocator::GameHostService().GameStartData()->UIConfig->ShowTurnBanner ||
      !frame.HasActivePlayer())
    return;
  const lockstep::PlayerHandle player = frame.ActivePlayerRef();
  const bool isLocal = PlayerUtils::IsPlayerLocalHuman(frame, player);
  canvas->Object().SetActive(true);
  if (const simulation::RuntimePlayer* record = frame.GetPlayerData(player))
    nameLabel->SetText(PlayerUtils::NameOf(player, *record));
  // Needs two sprites; at() throws if the one asked for is missing.
  image->SetSprite(sprites.at(isLocal ? 0 : 1));
  if (shouldDisplayRoundLabels) SetRoundLabels(frame);
  // The sign picks the side: the local player's banner and the opponent's slide from opposite
  // ones.
  SetOffset(isLocal ? 1 : -1, offset);
}

void TurnDisplay::UpdateDisplayRoundLabels(const Frame& frame) {
  shouldDisplayRoundLabels =
      frame.GameConfig().ObjectiveTrackerType != ObjectiveTrackerType::Battle;
  roundLabelsVisibilityContainer->SetActive(shouldDisplayRoundLabels);
}

void TurnDisplay::SetRoundLabels(const Frame& frame) {
  enableLastRoundSfx = LastRound(frame);
  finalRound->Object().SetActive(enableLastRoundSfx);
  roundLabel->Object().SetActive(!enableLastRoundSfx);
  roundNumber->Object().SetActive(!enableLastRoundSfx);
  // The last round has its own image, so no number is needed.
  if (enableLastRoundSfx || roundNumberSprites.empty()) return;
  const int last = static_cast<int>(roundNumberSprites.size()) - 1;
  // Rounds beyond the sprites use the last one: with 3 sprites, round 4 shows sprite 2.
  roundNumber->SetSprite(
      roundNumberSprites[static_cast<size_t>(std::clamp(GetRound(frame), 0, last))]);
}

void TurnDisplay::TriggerRoundSfx() {
  ISfxService& sounds = ServiceLocator::SfxService();
  if (enableLastRoundSfx) sounds.Play(sounds.SfxData().Game.LastRound);
}

void TurnDisplay::TriggerBannerOutSfx() {
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Game.TurnBannerOut);
}

}  // namespace client
