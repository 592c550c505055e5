/*
 * Shows a score's blow on a character in one call to Play. The targeted player's health bar is
 * told first, then tweens still running on platform and character are brought to their end, and
 * new punches for both are joined in one sequence. The effect moves itself to the platform and
 * destroys its own object when that sequence completes, so an instance serves for a single hit.
 */
#include "client/hud/scores/booster_hp_changed_effect.h"

#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(BoosterHpChangedEffect)

void BoosterHpChangedEffect::OnCreated() {
  for (const Ref<Image>& image : fadeImages) image->SetColor(image->Color().WithAlpha(0));
}

void BoosterHpChangedEffect::Play(SceneObject& boosterTarget, SceneObject& boosterPlatform,
                                  lockstep::PlayerHandle targetPlayer, int score) {
  const simulation::Frame* frame = PredictedFrame();
  const PlayerUI* hud = PlayerUI::Instance;
  if (frame && hud)
    if (BoosterHealthBar* health = hud->GetPlayerBoosterUI(targetPlayer).HealthBar())
      health->ShowHitAnimation(*frame, score);

  // A punch swings around the pose it starts from. Completing the old ones first puts both objects
  // back at rest; otherwise a quick second hit would take a shaken pose as its base.
  CompleteTweens(&boosterPlatform);
  CompleteTweens(&boosterTarget);
  Object().SetWorldPosition(boosterPlatform.WorldPosition());
  // Mirrors the platform's punches for the local human player; without a frame the side is 1. The
  // character's own punch isn't mirrored.
  const float side = frame && PlayerUtils::IsPlayerLocalHuman(*frame, targetPlayer) ? -1 : 1;
  const auto options = [](int vibrato, float elasticity) {
    return PunchOptions{vibrato, Clamp01(elasticity)};
  };
  Sequence hit = Sequence::New(this);
  hit.Join(PunchPosition(boosterPlatform, platformPositionPunchStrength * side,
                         platformPositionPunchDuration,
                         options(platformPositionPunchVibrato, platformPositionPunchElasticity))
               .SetEase(platformPositionPunchEase));
  hit.Join(PunchAngles(boosterPlatform, platformPunchStrength * side, platformPunchDuration,
                       options(platformPunchVibrato, platformPunchElasticity))
               .SetEase(platformPunchEase));
  hit.Join(PunchAngles(boosterTarget, boosterPunchStrength, boosterPunchDuration,
                       options(boosterPunchVibrato, boosterPunchElasticity))
               .SetEase(boosterPunchEase));
  hit.OnComplete([this] { Object().Destroy(); });
}

}  // namespace client
