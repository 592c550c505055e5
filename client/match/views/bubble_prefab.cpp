/*
 * Swaps the catalogue's templates in and out below one lasting transform. Set() rebuilds
 * everything that depends on the template: its behaviour, its character and the list of materials
 * that can glow. Highlight() and SetRef() work on what the last Set() found, so a new Set() needs
 * both again.
 */
#include "client/match/views/bubble_prefab.h"

#include "client/core/util/generic_extensions.h"
#include "client/match/booster.h"
#include "client/match/views/bubble.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/shader.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/tween.h"

namespace client {

REGISTER_TYPE(BubblePrefab)
REGISTER_TYPE(StaticBubblePrefab)

void BubblePrefab::Set(BubbleType type, uint8_t subType) {
  GenericExtensions::DestroyAllChildren(*animationTransform);
  Subtype = subType;
  meshRenderers.clear();
  // Cleared before the lookup, so a type without a template leaves an empty place rather than
  // references to the old one.
  Bubble = nullptr;
  Booster = nullptr;
  const Asset<SceneObject> look = bubbleSet->Bubble(type, subType);
  if (!look) return;

  SceneObject& shown = Instantiate(look, animationTransform);
  shown.SetPosition({});
  shown.SetScale(scale);
  GenericExtensions::SetLayerRecursively(Object(), Object().Layer);
  Bubble = shown.Find<Bubbles::Bubble>();
  Booster = shown.Find<client::Booster>();
  // Keeps just the material slots whose shader knows the highlight key, so Highlight() needn't
  // search.
  for (MeshRenderer* renderer : shown.FindAllInChildren<MeshRenderer>())
    for (size_t i = 0; i < renderer->Materials.size(); ++i)
      if (const Material* material = renderer->SharedMaterial(i);
          material && Shader::Find(material->Shader).Has(ShaderHighlightKeyName))
        meshRenderers.push_back({renderer, i});
  if (Booster) Booster->SetBoosterEffectsEnabled(false);
}

void BubblePrefab::Highlight(bool highlight) {
  // A renderer may have gone since Set(). The state is compared first, so repeated calls with the
  // same value don't ask for an own material.
  for (const HighlightMaterial& one : meshRenderers)
    if (one.MeshRenderer &&
        one.MeshRenderer->SharedMaterial(one.MaterialIndex)->IsOn(ShaderHighlightKeyName) !=
            highlight)
      one.MeshRenderer->OwnMaterial(one.MaterialIndex).Switch(ShaderHighlightKeyName, highlight);
}

void BubblePrefab::SetRef(lockstep::EntityHandle entity) {
  if (Bubble) Bubble->SetEntityHandle(entity);
}

void BubblePrefab::OnDestroyed() {
  // Movements from outside, such as the overlay animations, run on this transform and must end
  // with it.
  if (animationTransform) KillTweens(animationTransform);
}

void StaticBubblePrefab::Describe(client::Type<StaticBubblePrefab>& type) {
  type.Operation("DoUpdate", &StaticBubblePrefab::DoUpdate);
}

void StaticBubblePrefab::DoUpdate() {
  if (auto* shown = Object().Find<BubblePrefab>()) shown->Set(Type, SubType);
}

}  // namespace client
