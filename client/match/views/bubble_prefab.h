// Shows a bubble of any type, on the board or anywhere else: trays, pods, animations.
//
//   preview->Set(BubbleType::Normal, 2);
//   preview->Highlight(true);
#pragma once

#include <vector>

#include "client/match/bubble_set.h"
#include "client/names.h"
#include "engine/draw/renderer.h"
#include "engine/scene/component.h"
#include "lockstep/frame/handles.h"

namespace client {

class Booster;
namespace Bubbles {
class Bubble;
}

class BubblePrefab : public Component {
 public:
  static constexpr const char* ShaderHighlightKeyName = "_HIGHLIGHT_ON";

  // The template's own behaviour and character; none when it has none.
  Ref<Bubbles::Bubble> Bubble;
  Ref<client::Booster> Booster;
  uint8_t Subtype = 0;

  // Puts the catalogue's template of that type in the place of the old one.
  void Set(BubbleType type, uint8_t subType);
  void Highlight(bool highlight);
  void SetRef(lockstep::EntityHandle entity);
  // What moves it within its place.
  SceneObject& AnimationTransform() const { return *animationTransform; }

  void OnDestroyed() override;

 private:
  Asset<BubbleSet> bubbleSet;
  Ref<SceneObject> animationTransform;
  Vector3 scale = One;

  struct HighlightMaterial {
    Ref<Renderer> MeshRenderer;
    size_t MaterialIndex;
  };
  std::vector<HighlightMaterial> meshRenderers;  // those that can be highlighted

  friend FIELDS_OF(BubblePrefab, Component, bubbleSet, animationTransform, scale)
};

// Shows one type in a scene.
class StaticBubblePrefab : public Component {
 public:
  BubbleType Type = BubbleType::Normal;
  uint8_t SubType = 0;

  void DoUpdate();
  void OnStarted() override { DoUpdate(); }
  static void Describe(client::Type<StaticBubblePrefab>& type);

 private:
  friend FIELDS_OF(StaticBubblePrefab, Component, Type, SubType)
};

}  // namespace client
