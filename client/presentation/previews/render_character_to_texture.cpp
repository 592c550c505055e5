/*
 * Builds two small film sets away from the scene and chains them through textures. Init stores the
 * references and calls Populate, which films the figure into characterRenderTexture, hands that to
 * the RawImage of the canvas, films the canvas into finalRenderTexture and puts this on the model.
 * Each step uses what the one before it made, so their order is fixed.
 */
#include "client/presentation/previews/render_character_to_texture.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/generic_extensions.h"
#include "engine/draw/image.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"

namespace client {
namespace {

constexpr int PictureSize = 512;

// Takes the number of a layer and turns it into a mask, so the camera sees that one layer. Without
// the clearing, earlier frames would stay behind a figure that moves.
void Film(engine::Camera& camera, const Asset<Texture>& into, int layer) {
  camera.Settings.Target = into;
  camera.Settings.LayerMask = Layers::Mask(layer);
  camera.Settings.ClearsColor = true;
  camera.Settings.ClearColor = Clear;
}

}  // namespace

REGISTER_TYPE(RenderCharacterToTexture)

void RenderCharacterToTexture::Init(Asset<SceneObject> newCharacterPrefab, Vector3 offset,
                                    OffscreenPositioner& offscreenPositioner,
                                    Renderer* newModelRenderer) {
  characterPrefab = std::move(newCharacterPrefab);
  modelRenderer = newModelRenderer;
  Populate(offscreenPositioner, offset);
}

void RenderCharacterToTexture::Populate(OffscreenPositioner& offscreenPositioner, Vector3 offset) {
  // With a reference missing, it returns before anything has been created.
  if (!characterPrefab || !modelRenderer || !canvasToRender)
    return Brackwenlog::LogError(
        "RenderCharacterToTexture: Missing references! Did you forget to initialize?");
  SceneObject& root = offscreenPositioner.GetLocalRoot();
  characterContainer = SceneObject::New("CharacterContainer", &root);
  canvasContainer = SceneObject::New("CanvasContainer", &root);
  filmCharacter(offset);
  filmCanvas();
  showOnModel();
}

void RenderCharacterToTexture::filmCharacter(Vector3 offset) {
  characterInstance = Instantiate(characterPrefab, characterContainer);
  // The camera films this layer alone, so a child left in another one would be missing from the
  // picture.
  GenericExtensions::SetLayerRecursively(*characterInstance, characterLayerMask);

  characterRenderTexture = MakeTarget(PictureSize, PictureSize, 2);
  characterCamera = SceneObject::New("CharacterCamera", characterContainer).Add<engine::Camera>();
  characterCamera->Settings.FieldOfView = 30;
  characterCamera->Object().SetPosition(offset);
  Film(*characterCamera, characterRenderTexture, characterLayerMask);
}

void RenderCharacterToTexture::filmCanvas() {
  finalRenderTexture = MakeTarget(PictureSize, PictureSize);
  canvasCamera = Instantiate(canvasCameraPrefab, canvasContainer);
  canvasCamera->Settings.IsOrthographic = true;
  canvasCamera->Settings.OrthographicSize = CanvasCameraOrthographicSize;
  // The canvas is put at the origin of the same container below, so the camera stands half a unit
  // from it. Resetting the world rotation drops the turns of the prefab and the parents.
  canvasCamera->Object().SetPosition({0, 0, -0.5f});
  canvasCamera->Object().SetWorldRotation({});
  Film(*canvasCamera, finalRenderTexture, canvasToRender->Object().Layer);

  SceneObject& canvas = canvasToRender->Object();
  canvas.SetParent(canvasContainer);
  canvas.SetPosition({});
  // Without a RawImage the canvas is still filmed and shown, just without the figure.
  if (auto* picture = canvas.FindInChildren<RawImage>())
    picture->SetTexture(characterRenderTexture);
  else
    Brackwenlog::LogError(
        "RenderCharacterToTexture: RawImage component not found in the UI canvas!");
}

void RenderCharacterToTexture::showOnModel() {
  // A negative index becomes a huge unsigned number, so the one comparison below catches it too.
  const auto index = static_cast<size_t>(materialIndex);
  if (index >= modelRenderer->Materials.size())
    return Brackwenlog::LogError("RenderCharacterToTexture: Material index out of range!");
  // Setting it once is enough: the cameras go on drawing into the same textures.
  modelRenderer->OwnMaterial(index).Set("_MainTex", finalRenderTexture);
}

}  // namespace client
