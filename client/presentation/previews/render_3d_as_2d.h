// Shows a live figure in the user interface: films a template of assets/Catwalk/ (catwalk_prefab.h)
// into a picture, which the image beside this component shows.
//
//   preview->SetCatwalkPrefab("Sample");                        // by name; the former one goes
//   preview->SetCatwalkPrefab("Sample", nullptr, true);         // mirrored
//   auto* stage = preview->SetCatwalkPrefab(stageTemplate);     // by template; what is shown comes back
//
// Each preview films at a place of its own, far away from the scene. 50 have room there.
#pragma once

#include <string>

#include "client/names.h"
#include "client/presentation/previews/catwalk_prefab.h"
#include "client/presentation/previews/preview_properties.h"
#include "engine/data/resources.h"
#include "engine/draw/image.h"
#include "engine/scene/instantiate.h"
#include "engine/time/task.h"

namespace client {

class Render3DAs2D : public Component {
 public:
  static constexpr const char* RootName = "Render3DAs2D_Root_";
  static constexpr int PlacementWindow = 50;
  static constexpr float PlacementOffsetX = 6;
  static constexpr float SceneRootBaseYOffset = 100;

  Ref<CatwalkPrefab> RenderTarget;  // what is shown, or none
  Ref<SceneObject> Container;       // of all that is filmed; made for the first figure

  ~Render3DAs2D() override;

  // The size of the picture stays what it was for the first figure.
  template <std::derived_from<CatwalkPrefab> T>
  T* SetCatwalkPrefab(const Asset<T>& prefab, const PreviewProperties* newProperties = nullptr,
                      bool flip = false) {
    return dynamic_cast<T*>(showCatwalk(prefab, newProperties, flip));
  }
  // None, and an error in the log, where there is no such template.
  template <std::derived_from<CatwalkPrefab> T = CatwalkPrefab>
  T* SetCatwalkPrefab(const std::string& name, const PreviewProperties* newProperties = nullptr,
                      bool flip = false) {
    ClearCatwalk();
    const Asset<T> prefab = Resources::Load<T>("Catwalk/" + name);
    return prefab ? SetCatwalkPrefab(prefab, newProperties, flip) : failNoCatwalk(name);
  }
  // A plain model, on the default catwalk.
  void SetPrefab(const Asset<SceneObject>& prefab, const PreviewProperties& newProperties);

  void ClearCatwalk();
  // Mirrors each FlipTransform of what is shown.
  void FlipByFlags();

  // With a camera of its own, for templates that have none, or whose camera isn't wanted; then
  // comes SetPrefabInternal, which puts the figure before it.
  void Initialize(const PreviewProperties& newProperties, bool camera);
  Task<> SetPrefabInternal(Asset<CatwalkPrefab> prefab, PreviewProperties newProperties);

  void OnCreated() override;
  void OnEnabled() override { film(); }
  void OnDisabled() override { film(); }
  void AfterUpdate() override { film(); }

 private:
  void takePlace();
  CatwalkPrefab* showCatwalk(const Asset<CatwalkPrefab>& prefab,
                             const PreviewProperties* newProperties, bool flip);
  static std::nullptr_t failNoCatwalk(const std::string& name);
  void CreateTexture(const PreviewProperties& from);
  void SetupUIImage();
  void CreateSceneAndContainer();
  void CreateCamera(const PreviewProperties& from);
  void SetCatwalkPrefabInternal(const Asset<CatwalkPrefab>& prefab, bool flip);
  void putUnderContainer(const Asset<CatwalkPrefab>& prefab);
  void film();  // only while somebody looks

  static inline int creationIndex = 0;
  static inline int placesTaken = 0;

  PreviewProperties properties;
  Asset<SceneObject> targetPrefab;  // shown from the beginning
  Asset<CatwalkPrefab> defaultCatwalkPrefab;
  Insets imageRaycastPadding;  // of the image, where the component has to add it
  bool imageRaycastTarget = false;
  Ref<SceneObject> floorShadow;  // goes under the feet
  Ref<Image> image;
  int index = -1;  // its place in the row
  bool isInitialized = false;
  int layer = 0;
  Ref<engine::Camera> targetCamera;
  Asset<Texture> texture;

  friend FIELDS_OF(Render3DAs2D, Component, properties, targetPrefab, defaultCatwalkPrefab,
                   imageRaycastPadding, imageRaycastTarget, floorShadow)
};

}  // namespace client
