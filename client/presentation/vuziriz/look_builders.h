// The steps that change how things look, or whether they are there.
#pragma once

#include "client/presentation/vuziriz/vuziriz_builder.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Of a UI object its canvas group, of any other one its sprite.
class FadeVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = FadeProperties;
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  // These three forward without a test, so Initialize has to come first: it makes the builder.
  void Measure() override { typeSpecificBuilder->Measure(); }
  Tween Build() override { return typeSpecificBuilder->Build(); }
  void Reset() override { typeSpecificBuilder->Reset(); }

 private:
  std::shared_ptr<VuzirizBuilder> typeSpecificBuilder;
};

// An object without a canvas group has one for as long as the step does.
class CanvasFadeBuilder : public VuzirizBuilder {
 public:
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Reset() override;

 private:
  // Points into Definition, which has to outlive it; null until Initialize.
  FadeProperties* properties = nullptr;
  Ref<CanvasGroup> canvasGroup;
  // Decides what Reset does: true restores initialAlpha, false destroys the group.
  bool hadCanvasGroup = false;
  float initialAlpha = 1;
};

// Fades by the alpha of a sprite's colour and leaves red, green and blue as they are.
class ColorFadeBuilder : public VuzirizBuilder {
 public:
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  // Reads the colour again, so Reset goes back to the latest measure and not to Initialize.
  void Measure() override;
  Tween Build() override;
  void Reset() override;

 private:
  FadeProperties* properties = nullptr;
  Ref<SpriteRenderer> targetSprite;
  Color initialColor;
};

// Animates how much of an image is filled, using From and To of the fade properties as fill
// amounts. Initialize throws if the object has no image.
class ImageFillVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = FadeProperties;
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Reset() override;

 private:
  FadeProperties* properties = nullptr;
  Ref<Image> image;
  float initialFill = 1;
};

// Reveals the authored text in a label over the duration, with no ease set. Measure empties the
// label until then.
class TextVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = TextVuzirizProperties;
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Reset() override;

 private:
  TextVuzirizProperties* vuzirizProperties = nullptr;
  Ref<Label> text;
  std::string initialText;
};

// Switches a component on or off. It has no duration besides the delay, and Reset gives back the
// state last measured.
class ToggleComponentVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = ToggleComponentVuzirizProperties;
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Reset() override;

 private:
  ToggleComponentVuzirizProperties* properties = nullptr;
  Ref<Component> targetComponent;
  bool isInitialOn = false;
};

// Switches a whole object active or inactive, the sequence's own one if no target is authored.
class ToggleGameObjectVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = ToggleGameObjectVuzirizProperties;
  using VuzirizBuilder::VuzirizBuilder;
  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Reset() override;

 private:
  ToggleGameObjectVuzirizProperties* properties = nullptr;
  Ref<SceneObject> target;
  bool isInitialOn = false;
};

}  // namespace client
