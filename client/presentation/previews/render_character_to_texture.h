// Puts a live figure onto a model in the scene, like a picture on a screen: one camera films the
// figure into a canvas, another films the canvas into a material of the model.
//
//   display->Init(figure, {0, 1, -4}, positioner, monitor);
//
// The canvas is authored as one in the world, with a RawImage for the figure.
#pragma once

#include "client/names.h"
#include "client/presentation/previews/offscreen_positioner.h"
#include "engine/draw/renderer.h"
#include "engine/ui/canvas.h"

namespace client {

class RenderCharacterToTexture : public Component {
 public:
  static constexpr float CanvasCameraOrthographicSize = 66;

  // The offset is that of the camera from the figure.
  void Init(Asset<SceneObject> newCharacterPrefab, Vector3 offset,
            OffscreenPositioner& offscreenPositioner, Renderer* newModelRenderer);

 private:
  void Populate(OffscreenPositioner& offscreenPositioner, Vector3 offset);
  void filmCharacter(Vector3 offset);
  void filmCanvas();
  void showOnModel();

  Asset<engine::Camera> canvasCameraPrefab;
  int materialIndex = 0;       // of the model
  int characterLayerMask = 0;  // the number of the figure's layer
  Ref<Canvas> canvasToRender;
  Ref<engine::Camera> canvasCamera;
  Ref<SceneObject> canvasContainer;
  Ref<engine::Camera> characterCamera;
  Ref<SceneObject> characterContainer;
  Ref<SceneObject> characterInstance;
  Asset<SceneObject> characterPrefab;
  Asset<Texture> characterRenderTexture;
  Asset<Texture> finalRenderTexture;
  Ref<Renderer> modelRenderer;

  friend FIELDS_OF(RenderCharacterToTexture, Component, canvasCameraPrefab, materialIndex,
                   characterLayerMask, canvasToRender)
};

}  // namespace client
