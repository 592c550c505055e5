// A column beside the board that runs empty while its player's turn lasts. Near the end of the turn
// it warns: it blinks, and a sound and an effect start.
//
// There are two, and both start the sound.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/draw/renderer.h"
#include "engine/effects/particle_system.h"
#include "engine/sound/source.h"
#include "engine/tween/tween.h"

namespace lockstep {
class MatchSimulation;
}
namespace simulation {
class Frame;
}

namespace client {

class BaseTurnTimerColumnView : public Component {
 public:
  void Initialize(bool ownedByLocalPlayer);

  // How much of the turn is left, from 1 to 0. A turn without a time is full.
  float GetProgress01(const simulation::Frame& frame) const;
  int TicksLeftInTurn(const simulation::Frame& frame) const;
  bool IsActivePlayerColumn(const simulation::Frame& frame) const;
  int GetColorIndex() const { return isOwnedByLocalPlayer ? 1 : 0; }

  void OnCreated() override;
  void Update() override;
  void OnDestroyed() override;

 protected:
  virtual float GetProgressToDisplay(const simulation::Frame& frame) const = 0;
  int RoundTurnNumber = -1;  // 0 in a round's first turn, 1 in its second

 private:
  void TakeTurnTime(const simulation::Frame& frame);
  void UpdateColumnHeight(float progress, bool immediate);
  void UpdateWarning(const simulation::Frame& frame);
  float AlphaYoYo(const simulation::Frame& frame) const;
  void SetColors();
  void ResetWarning();

  float tweenSpeed = 0.2f;  // seconds
  float height = 17;
  Ref<SceneObject> fillScaleParent;
  Ref<Renderer> renderer;
  Ref<SoundSource> audioSource;            // may be none
  std::vector<Asset<Material>> materials;  // of the opponent's column, and of the local player's
  float warningThreshold = 0.25f;          // of the turn
  Vector2 fadeRange{0.3f, 0.1f};
  float fadeSpeed = 7;  // radians in a second
  Ref<ParticleSystem> warningParticles;
  Ref<SceneObject> warningEffect;    // on top of the column
  std::vector<Color> warningColors;  // in the same order

  bool isInitialized = false;
  bool isDuringTurn = false;
  bool isOwnedByLocalPlayer = false;
  int totalTimerTicks = 0;
  double blinkStartTime = 0;
  bool warningTriggered = false;

  friend FIELDS_OF(BaseTurnTimerColumnView, Component, tweenSpeed, height, fillScaleParent,
                   renderer, audioSource, materials, warningThreshold, fadeRange, fadeSpeed,
                   warningParticles, warningEffect, warningColors)
};

// Who waits in a round's first turn still has the whole turn; after it, nothing.
class ScoreTurnTimerColumnView : public BaseTurnTimerColumnView {
 protected:
  float GetProgressToDisplay(const simulation::Frame& frame) const override;

 private:
  friend FIELDS_OF(ScoreTurnTimerColumnView, BaseTurnTimerColumnView)
};

// The same, but a round is begun by whoever the match says.
class BattleTurnTimerColumnView : public BaseTurnTimerColumnView {
 protected:
  float GetProgressToDisplay(const simulation::Frame& frame) const override;

 private:
  friend FIELDS_OF(BattleTurnTimerColumnView, BaseTurnTimerColumnView)
};

}  // namespace client
