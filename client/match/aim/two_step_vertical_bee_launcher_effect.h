#pragma once

#include "client/match/aim/two_step_launcher_effects.h"
#include "engine/draw/image.h"

namespace client {

// A band across the board, as high as the rows that will change, with arrows that run along it. The
// chosen row is its topmost one.
class TwoStepVerticalBeeLauncherEffect : public BaseTwoStepVerticalLauncherEffect {
 public:
  void Init() override;
  void OnActivate() override;
  void UpdateAim(const simulation::Frame& f) override;
  int GetRowsFromConfig(const simulation::Frame& f) const override;

 private:
  Ref<SceneObject> cursors;     // what moves up and down
  Ref<SceneObject> rowDisplay;  // one row high
  Ref<RawImage> scrollingTexture;
  float lerpSpeed = 20;

  engine::Rect authoredUv;  // of one row
  Vector3 cursorOffset;

  friend FIELDS_OF(TwoStepVerticalBeeLauncherEffect, BaseTwoStepVerticalLauncherEffect, cursors,
                   rowDisplay, scrollingTexture, lerpSpeed)
};

}  // namespace client
