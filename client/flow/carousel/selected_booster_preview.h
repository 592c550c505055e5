// The selected booster's character on its stage. It turns slowly, whirls around when another one
// takes its place, and follows a finger that drags.
#pragma once

#include <functional>

#include "client/flow/carousel/stage_effect.h"
#include "client/match/booster.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "engine/math/curve.h"
#include "engine/text/label.h"
#include "engine/tween/tween.h"

namespace client {

struct BoosterPreviewConfig;

class SelectedBoosterPreview : public Component {
 public:
  void SetBooster(BoosterType booster, bool instant);
  // Speeds up and slows down again; the call comes when it is fastest. Nothing before it has
  // started.
  void Play(std::function<void()> onHalfway);
  void PlayBoosterAnimation(BoosterAnimation animation);

  void OnTouchDown(Vector2 position);
  void OnTouchDrag(Vector2 position);
  void OnTouchUp() { touchDown = false; }

  void OnStarted() override;
  void Update() override;

 private:
  void show(const std::string& pose);
  void appear(const BoosterPreviewConfig& config);

  Ref<Label> boosterName;
  float AnimationScale = 0.1f;
  float AnimationDuration = 1;
  Curve AccelerationEaseIn, AccelerationEaseOut;
  Vector3 CruisingSpeed, MaxSpeed;  // degrees in a second
  float AccelerationDuration = 0.25f;
  float DragSpeed = 0;
  float SlowdownSpeed = 0;
  float ReturnSpeed = 0;  // how fast he faces the player again once no finger turns him
  Asset<StageEffect> effectPrefab;
  Ref<Render3DAs2D> preview;

  Ref<StageEffect> effect;
  bool isInitialized = false;
  Ref<SceneObject> rotationPivot;
  Quaternion front;
  Vector3 speed;
  bool touchDown = false;
  float touchX = 0;
  Tween tween;

  friend FIELDS_OF(SelectedBoosterPreview, Component, boosterName, AnimationScale,
                   AnimationDuration, AccelerationEaseIn, AccelerationEaseOut, CruisingSpeed,
                   MaxSpeed, AccelerationDuration, DragSpeed, SlowdownSpeed, ReturnSpeed,
                   effectPrefab, preview)
};

// Marks where it stands in a menu.
class SelectedBooster : public Component {
 private:
  friend FIELDS_OF(SelectedBooster, Component)
};

}  // namespace client
