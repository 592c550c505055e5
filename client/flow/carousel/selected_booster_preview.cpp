/*
 * Swaps the character on the stage and turns it. SetBooster either shows the new pose at once or
 * hands the swap to Play, which runs it at top speed, between speeding up and slowing down. The
 * tween, the finger and Update all work on the same speed, and Update applies it to the pivot of
 * the pose that is shown.
 */
#include "client/flow/carousel/selected_booster_preview.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"
#include "engine/ui/input.h"

namespace client {

REGISTER_TYPE(SelectedBoosterPreview)
REGISTER_TYPE(SelectedBooster)

void SelectedBoosterPreview::OnStarted() {
  isInitialized = true;
  speed = CruisingSpeed;
}

// ---- Which character

void SelectedBoosterPreview::SetBooster(BoosterType booster, bool instant) {
  const BoosterPreviewConfig& config =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(booster);
  const std::string pose = config.CatwalkCollection.GetRandom(CatwalkType::Menu);
  // The old character may still be in its punch from appear, so that ends before another one takes
  // its place.
  if (preview->RenderTarget) KillTweens(&preview->RenderTarget->Object());
  // The instant way has no whirl, sound, punch or effect.
  if (instant)
    show(pose);
  else
    Play([this, pose, &config] {
      show(pose);
      appear(config);
    });
  boosterName->SetText(config.SimpleName);
}

void SelectedBoosterPreview::show(const std::string& pose) {
  const CatwalkPrefab* shown = preview->SetCatwalkPrefab(pose);
  rotationPivot = shown ? shown->RotationSubject : nullptr;
  // The pose's own rotation counts as facing the player; Update turns it back to this.
  if (rotationPivot) front = rotationPivot->Rotation();
}

void SelectedBoosterPreview::appear(const BoosterPreviewConfig& config) {
  ServiceLocator::SfxService().PlayBubbleSlotSfx(config.BubbleType,
                                                 BubbleSet::BubbleSfxSlot::MenuSelected);
  // The sound plays even where there is no character to punch.
  if (!preview->RenderTarget) return;
  SceneObject& shown = preview->RenderTarget->Object();
  PunchScale(shown, One * AnimationScale, AnimationDuration);
  if (!effectPrefab) return;
  effect = Instantiate(effectPrefab, preview->Container);
  GenericExtensions::SetLayerRecursively(effect->Object(), shown.Layer);
  effect->Object().SetPosition(shown.Position());
}

void SelectedBoosterPreview::PlayBoosterAnimation(BoosterAnimation animation) {
  if (!preview->RenderTarget) return;
  if (auto* shown = preview->RenderTarget->Object().FindInChildren<Booster>())
    shown->PlayAnimation(animation);
}

// ---- How it turns

void SelectedBoosterPreview::Play(std::function<void()> onHalfway) {
  if (!isInitialized) return;
  // Two tweens must not write the speed at once when boosters are changed quickly.
  tween.Kill();
  const auto speedUpTo = [this](Vector3 end) {
    return Animate<Vector3>([this] { return speed; }, [this](Vector3 now) { speed = now; }, end,
                            AccelerationDuration)
        .SetTarget(this);
  };
  tween = speedUpTo(MaxSpeed)
              .SetEase(AccelerationEaseIn)
              .OnComplete([this, speedUpTo, onHalfway = std::move(onHalfway)] {
                // The helper serves the way down too, now with the cruising speed as its end.
                tween = speedUpTo(CruisingSpeed).SetEase(AccelerationEaseOut);
                onHalfway();
              });
}

void SelectedBoosterPreview::Update() {
  // Whatever a drag has added fades here, back to the cruising speed.
  speed = Lerp(speed, CruisingSpeed, Clamp01(SlowdownSpeed * Time::Delta()));
  if (rotationPivot) {
    rotationPivot->Turn(speed * Time::Delta());
    if (!touchDown)
      rotationPivot->SetRotation(
          Slerp(rotationPivot->Rotation(), front, Clamp01(ReturnSpeed * Time::Delta())));
  }

  // A release is noticed by the lack of touches, not by a phase, so an ending touch still counts
  // as a drag.
  if (Input::Touches().empty()) return OnTouchUp();
  const Touch& touch = Input::Touches()[0];
  if (touch.Phase == TouchPhase::Began)
    OnTouchDown(touch.Position);
  else
    OnTouchDrag(touch.Position);
}

void SelectedBoosterPreview::OnTouchDown(Vector2 position) {
  touchX = position.X;
  touchDown = true;
}

void SelectedBoosterPreview::OnTouchDrag(Vector2 position) {
  if (!touchDown) return;
  // Only the way since the last call counts: with a DragSpeed of 0.5, 20 units to the right add 10
  // degrees per second, and a resting finger adds nothing.
  speed.Y += (position.X - touchX) * DragSpeed;
  touchX = position.X;
}

}  // namespace client
