// How the Gunner is seen to aim and fire: besides the bow of dots a laser from his gun to the target,
// a reticle there, the board in the light and all else in the dark, and his sounds. It follows the
// phases of his shot.
#pragma once

#include "client/core/behaviours/gunner_laser_effect.h"
#include "client/match/aim/two_step_ballistic_dotted_launcher_effect.h"
#include "client/match/characters/gunner.h"
#include "client/match/special/gunner_launcher_cursor.h"
#include "engine/sound/source.h"
#include "simulation/schema/enums.h"

namespace client {

class EntityVisualUpdater;

class TwoStepBallisticGunnerLauncherEffect : public TwoStepBallisticDottedLauncherEffect {
 public:
  void Init() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void UpdateAim(const simulation::Frame& f) override;
  bool IsViable(const simulation::Frame& f) const override;
  bool ShouldBeDisplayed(const simulation::Frame& f) const override;
  void BallisticTargetUpdated(const simulation::Frame& f) override;
  Vector3 GetSplineStartPosition() const override;

  void OnDestroyed() override;

 private:
  void EnterState(const simulation::Frame& f, simulation::GunnerFiringState newState);
  void UpdateState(const simulation::Frame& f, simulation::GunnerFiringState sameState);
  void EnterDefaultState(const simulation::Frame& f);
  void EnterSamplingState(const simulation::Frame& f);
  void EnterFiringState(const simulation::Frame& f);
  void UpdateLaserView(const simulation::Frame& f);
  void HighlightBoardArea(const simulation::Frame& f);
  void HandleSamplingStateSounds();
  void HandleFiringStateSounds();
  void ClearSounds();
  void ResetPrevBubblePulseAnimation(const simulation::Frame& f);

  Ref<GunnerLauncherCursor> cursor;
  Ref<GunnerLaserEffect> laserEffect;
  Asset<Sprite> boardHighlightSprite;  // the shape of what stays in the light
  Vector2 boardHighlightSizeDelta;     // in bubbles
  Vector2 boardHighlightOffsetFromCenter;
  float gunnerAmbienceFadeDuration = 0.5f;  // seconds
  float gunnerLaserStartVolume = 1.5f;
  float gunnerLaserLoopVolume = 2;

  Ref<Boosters::Gunner> gunnerBoosterBubble;
  int previousAnimatedBoardIndex = -1;  // whose bubble pulses
  simulation::GunnerFiringState previousState = simulation::GunnerFiringState::Default;
  Ref<EntityVisualUpdater> viewUpdater;
  Ref<SoundSource> firingAmbientSource, firingLoopSource;

  friend FIELDS_OF(TwoStepBallisticGunnerLauncherEffect, TwoStepBallisticDottedLauncherEffect,
                   cursor, laserEffect, boardHighlightSprite, boardHighlightSizeDelta,
                   boardHighlightOffsetFromCenter, gunnerAmbienceFadeDuration,
                   gunnerLaserStartVolume, gunnerLaserLoopVolume)
};

}  // namespace client
