// Rectangles that get their size from their content or their parent.
#pragma once

#include "client/presentation/layouts/layout_controller.h"

namespace client {

// As wide as its content wants to be, up to a limit.
class ContentWidthFitter : public LayoutController {
 public:
  float MaxWidth = 0;
  void SetLayout() override;

 private:
  friend FIELDS_OF(ContentWidthFitter, LayoutController, MaxWidth)
};

// Covers its parent, and reaches beyond it in one direction.
class LayoutFillParent : public LayoutController {
 public:
  float Ratio = 0.5f;  // width by height
  void SetLayout() override;

 private:
  friend FIELDS_OF(LayoutFillParent, LayoutController, Ratio)
};

// Keeps its size, and is scaled so that it just fits into its parent.
class ScaleToFitInParent : public Component {
 public:
  void OnCreated() override;
  void Update() override;

 private:
  friend FIELDS_OF(ScaleToFitInParent, Component)
};

// On a low screen, as tablets have, it is drawn smaller, and its stretched sides have more units.
class ShrinkOnLowScreens : public Component {
 public:
  float Wanted = 0;    // so high its parent has to be for its own size; 0: as high as it is
  float Reserved = 0;  // besides what bars take, which keep their size

  void OnCreated() override;
  void Update() override;

 private:
  Vector2 size;  // its size delta, as authored

  friend FIELDS_OF(ShrinkOnLowScreens, Component, Wanted, Reserved)
};

}  // namespace client
