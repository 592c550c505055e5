/*
 * Fills the views of floating numbers with their colour, icon and points. The base Init sets up
 * the common parts and ends in UpdateScore, which also takes points that come later; the battle
 * and multiplier versions call it first and then add a player's punch image and sound, or a
 * multiplier label.
 */
#include "client/hud/scores/flying_score.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/scene/type.h"
#include "lockstep/session/match_runner.h"

namespace client {

using lockstep::PlayerHandle;

REGISTER_TYPE(FlyingScore)
REGISTER_TYPE(BattleFlyingScore)
REGISTER_TYPE(MultiplierFlyingScore)

void FlyingScore::Init(int id, PlayerHandle, int score, Color color, Asset<Sprite> newIcon,
                       bool showParticleEffect) {
  Id = id;
  label->SetColor(color);
  // A missing icon switches the whole icon object off, so the template's sprite doesn't show.
  icon->Object().SetActive(static_cast<bool>(newIcon));
  if (newIcon) icon->SetSprite(std::move(newIcon));
  particleEffect->SetActive(showParticleEffect);
  UpdateScore(score);
}

void FlyingScore::UpdateScore(int score) {
  // Adds to the total and doesn't replace it: 100 and then 50 shows 150. Init passes its score
  // through here too, so it expects a fresh view whose Score is 0.
  Score += score;
  label->SetText(StringExtensions::Format(format, Score));
}

void BattleFlyingScore::Init(int id, PlayerHandle scoreOwner, int score, Color color,
                             Asset<Sprite> newIcon, bool showParticleEffect) {
  FlyingScore::Init(id, scoreOwner, score, color, std::move(newIcon), showParticleEffect);
  if (!lockstep::MatchRunner::Default()) return;
  const simulation::Frame* frame = PredictedFrame();
  // Without a frame the owner counts as local, and the sound below is left out.
  const bool isLocal = !frame || PlayerUtils::IsPlayerLocalHuman(*frame, scoreOwner);
  punchImage->SetSprite(isLocal ? localPlayerSprite : remotePlayerSprite);
  if (!frame) return;
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Game.ScorePunch);
}

void MultiplierFlyingScore::Init(int id, PlayerHandle scoreOwner, int score, Color color,
                                 Asset<Sprite> newIcon, bool showParticleEffect) {
  FlyingScore::Init(id, scoreOwner, score, color, std::move(newIcon), showParticleEffect);
  const simulation::Frame* frame = PredictedFrame();
  const auto* data =
      frame ? frame->TrySingleton<simulation::MultiplierObjectiveTrackerData>() : nullptr;
  // The seat is used as an index, so an empty owner must not get that far; the label then keeps
  // its template's text.
  if (data && scoreOwner)
    multiplierLabel->SetText(StringExtensions::Format(multiplierLabelFormat,
                                                      data->PlayersMultiplier[scoreOwner.Seat()]));
}

}  // namespace client
