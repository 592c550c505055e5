// Tells a player who taps the board that it is the opponent's turn. Its button is there whenever it
// isn't the player's own.
#pragma once

#include "client/names.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/ui/canvas_group.h"

namespace simulation {
class Frame;
}

namespace client {

class OpponentsTurnNotification : public Component {
 public:
  // Once the match has started.
  void Init(const simulation::Frame& frame);
  static bool ShouldBeActive(const simulation::Frame& frame);
  void SetState(bool active);
  void OnClick() { DisplayNotification(false); }
  void DisplayNotification(bool isInstant);
  // Where the message is at a part of its shake.
  Vector3 AnimateShake(Vector3 initialPosition, float t);

  void OnStarted() override;
  void OnDestroyed() override;
  static void Describe(Type<OpponentsTurnNotification>& type);

 private:
  Ref<CanvasGroup> canvasGroup;
  Ref<UiObject> transformRoot;
  Ref<SceneObject> button;
  float shakeAmplitude = 0.1f;
  float shakeFrequency = 1.5f;
  float shakeDecayRate = 0.1f;
  int shakeDecayIntensity = 4;
  float overScale = 1.2f;
  float shakeDuration = 0.3f;
  float shakePreStartDuration = 0.05f;
  float idleDuration = 1;
  float preFadeDuration = 0.1f;
  float fadeDuration = 0.2f;
  float fadeInValue = 1;
  float fadeOutValue = 0;
  float scaleHiddenValue = 0;

  float scaleShownValue = 1;
  bool isActive = false;
  bool isAnimating = false;
  bool isSubscribed = false;

  friend FIELDS_OF(OpponentsTurnNotification, Component, canvasGroup, transformRoot, button,
                   shakeAmplitude, shakeFrequency, shakeDecayRate, shakeDecayIntensity, overScale,
                   shakeDuration, shakePreStartDuration, idleDuration, preFadeDuration,
                   fadeDuration, fadeInValue, fadeOutValue, scaleHiddenValue)
};

}  // namespace client
