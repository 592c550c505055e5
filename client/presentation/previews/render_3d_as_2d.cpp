/*
 * Gives each preview a place in a row far from the scene, a texture, and a camera that films into
 * it while the preview runs and the window is watched. Usually the camera is the catwalk
 * template's own, and SetCatwalkPrefab sets up the rest on first use. The other way is Initialize
 * with a camera, then SetPrefabInternal. Texture and container are kept from figure to figure. The
 * places are counted in statics that all previews share.
 */
#include "client/presentation/previews/render_3d_as_2d.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/booster.h"
#include "client/presentation/previews/flip_transform.h"
#include "engine/device/window.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"

namespace client {
namespace {

constexpr int Samples = 4;  // for smooth edges; all pictures of one size share what they take

}  // namespace

REGISTER_TYPE(Render3DAs2D)

// Not OnDestroyed: one that was never switched on may hold a figure, too.
Render3DAs2D::~Render3DAs2D() {
  if (Container) Container->Destroy();
  // An index of -1 means that no place was taken, so there is none to give back.
  if (index >= 0) --placesTaken;
}

void Render3DAs2D::OnCreated() {
  takePlace();
  if (targetPrefab) SetPrefab(targetPrefab, properties);
}

void Render3DAs2D::takePlace() {
  // Initialize may come before OnCreated, as on an inactive page. The image marks that the place
  // is taken, so it is counted once.
  if (image) return;
  image = Object().Find<Image>();
  if (!image) {
    image = Object().Add<Image>();
    image->PointerPadding = imageRaycastPadding;
    image->TakesPointer = imageRaycastTarget;
  }
  image->SetEnabled(false);                   // until there is a picture
  if (placesTaken++ == 0) creationIndex = 0;  // else a figure's picture depends on earlier ones
  index = creationIndex;
  // After place 49 comes place 0 again.
  creationIndex = (creationIndex + 1) % PlacementWindow;
  // A negative result from Find becomes layer 0.
  layer = std::max(0, Layers::Find("Offscreen"));
}

void Render3DAs2D::Initialize(const PreviewProperties& newProperties, bool camera) {
  takePlace();
  CreateTexture(newProperties);
  SetupUIImage();
  CreateSceneAndContainer();
  if (camera) CreateCamera(newProperties);
  isInitialized = true;
}

void Render3DAs2D::CreateTexture(const PreviewProperties& from) {
  const int size = from.RenderTexture.Size;
  texture = MakeTarget(size, size, Samples);
}

void Render3DAs2D::SetupUIImage() {
  image->SetSprite(nullptr);
  // The material is copied, so that setting the picture doesn't change other images that share it.
  image->Material = image->Material ? MakeAsset<Material>(*image->Material) : MakeAsset<Material>();
  image->Material->Set("_MainTex", texture);
  image->MarkChanged();
  image->SetEnabled(true);
}

void Render3DAs2D::CreateSceneAndContainer() {
  Container = SceneObject::New(RootName + std::to_string(index));
  Container->Layer = layer;
  // The container stands outside the preview's own tree, so the destructor has to remove it.
  // Number 3 stands at (18, 100).
  Container->OutliveScenes();
  Container->SetWorldPosition({static_cast<float>(index) * PlacementOffsetX, SceneRootBaseYOffset});
}

void Render3DAs2D::CreateCamera(const PreviewProperties& from) {
  SceneObject& stand = SceneObject::New("Camera", Container);
  stand.SetWorldRotation({});
  targetCamera = stand.Add<engine::Camera>();
  targetCamera->Settings.FieldOfView = from.Camera.FOV;
  // This camera sees just the preview's layer, which putUnderContainer gives to the whole figure.
  targetCamera->Settings.LayerMask = Layers::Mask(layer);
  targetCamera->Settings.ClearColor = Clear;
  targetCamera->Settings.Target = texture;
  film();
}

void Render3DAs2D::ClearCatwalk() {
  if (RenderTarget) RenderTarget->Object().Destroy();
}

CatwalkPrefab* Render3DAs2D::showCatwalk(const Asset<CatwalkPrefab>& prefab,
                                         const PreviewProperties* newProperties, bool flip) {
  ClearCatwalk();
  // Runs for the first figure only; later properties don't change the picture's size.
  if (!isInitialized) Initialize(newProperties ? *newProperties : PreviewProperties(), false);
  SetCatwalkPrefabInternal(prefab, flip);
  return RenderTarget;
}

std::nullptr_t Render3DAs2D::failNoCatwalk(const std::string& name) {
  Brackwenlog::LogError("Could not find catwalk prefab with name " + name);
  return nullptr;
}

void Render3DAs2D::putUnderContainer(const Asset<CatwalkPrefab>& prefab) {
  RenderTarget = Instantiate(prefab, Container);
  GenericExtensions::SetLayerRecursively(RenderTarget->Object(), layer);
}

void Render3DAs2D::SetCatwalkPrefabInternal(const Asset<CatwalkPrefab>& prefab, bool flip) {
  putUnderContainer(prefab);
  CameraSettings& filming = RenderTarget->Camera->Settings;
  filming.Target = texture;
  filming.ClearsColor = true;
  filming.ClearColor = Clear;
  film();
  if (flip) FlipByFlags();
}

void Render3DAs2D::film() {
  // Also asked after each update, since nothing here tells when the window's being watched
  // changes.
  const bool on = IsRunning() && Window::IsWatched();
  if (targetCamera) targetCamera->SetEnabled(on);
  if (RenderTarget && RenderTarget->Camera) RenderTarget->Camera->SetEnabled(on);
}

void Render3DAs2D::SetPrefab(const Asset<SceneObject>& prefab,
                             const PreviewProperties& newProperties) {
  CatwalkPrefab* catwalk = SetCatwalkPrefab(defaultCatwalkPrefab, &newProperties);
  catwalk->RotationSubject = Instantiate(prefab, &catwalk->Object());
  // Comes after the model is added, so that stage and model end up on one layer, the model's. It
  // replaces the layer set by putUnderContainer.
  GenericExtensions::SetLayerRecursively(catwalk->Object(), prefab->Layer);
}

void Render3DAs2D::FlipByFlags() {
  if (!RenderTarget) return;
  for (FlipTransform* part : RenderTarget->Object().FindAllInChildren<FlipTransform>(Include::All))
    part->Flip();
}

// Both arguments are taken by value: a coroutine may outlive what its caller passed by reference.
Task<> Render3DAs2D::SetPrefabInternal(Asset<CatwalkPrefab> prefab,
                                       PreviewProperties newProperties) {
  if (newProperties.AutoDeletePrevious) ClearCatwalk();
  if (!prefab) {
    co_await NextFrame();
    co_return;
  }
  putUnderContainer(prefab);

  SceneObject& subject = RenderTarget->Object();
  // The figure is placed before the camera, which needs its final position to look at.
  subject.SetPosition(newProperties.Subject.Offset);
  subject.SetScale(One * newProperties.Subject.Scale);
  subject.SetAngles(newProperties.Subject.Rotation);

  SceneObject& camera = targetCamera->Object();
  camera.SetPosition(newProperties.Camera.Offset -
                     Container->WorldRotation() * Forward * newProperties.Camera.Distance);
  if (newProperties.Camera.LookAtSubject)
    camera.SetWorldRotation(Quaternion::Looking(subject.WorldPosition() - camera.WorldPosition()));
  // Turned last, because looking at the figure would overwrite an earlier rotation.
  camera.Turn(newProperties.Camera.Rotation);

  if (!floorShadow) co_return;
  if (const Booster* booster = subject.FindInChildren<Booster>())
    floorShadow->SetWorldPosition(booster->Floor->WorldPosition());
}

}  // namespace client
