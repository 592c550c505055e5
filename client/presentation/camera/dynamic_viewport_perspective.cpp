/*
 * Places the camera so that Target fits below the top band, then gives the band the height that is
 * left above. A ready scene or a changed screen leads to OnGameSceneReady and, a frame later, to
 * Adjust. That works out bounds, distance, camera position and band height in this order, as each
 * builds on the one before. Band heights are in canvas units until PixelsPerUnit turns them into
 * pixels.
 */
#include "client/presentation/camera/dynamic_viewport_perspective.h"

#include <cstdio>

#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/presentation/camera/device_utils.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/device/screen.h"
#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {
namespace {

// Where the lower edge of a camera's view meets the plane of the board, z = 0.
float ViewBottom(const Camera& camera) {
  // Follows the ray through the lower edge to z = 0: from (0, 0, -10) in the direction (0, -1, 1)
  // it arrives at y = 0 - (-1 * -10 / 1) = -10.
  const Ray edge = camera.RayThrough({camera.Size().X / 2, 0});
  return edge.Origin.Y - edge.Direction.Y * edge.Origin.Z / edge.Direction.Z;
}

}  // namespace

REGISTER_TYPE(DynamicViewportPerspective)

void DynamicViewportPerspective::OnStarted() {
  EventBus::OnGameSceneReady.Add(this, &DynamicViewportPerspective::OnGameSceneReady);
  Screen::Changed.Add(this, &DynamicViewportPerspective::OnGameSceneReady);
}

void DynamicViewportPerspective::OnDestroyed() {
  EventBus::OnGameSceneReady.Remove(this, &DynamicViewportPerspective::OnGameSceneReady);
  Screen::Changed.Remove(this, &DynamicViewportPerspective::OnGameSceneReady);
}

void DynamicViewportPerspective::Update() {
  if (ContinuousUpdate) Adjust();
}

// By then the scene's board and display are there, or have followed the window.
void DynamicViewportPerspective::OnGameSceneReady() {
  GenericExtensions::NextFrame(*this, [this] { Adjust(); });
}

Bounds DynamicViewportPerspective::GetBound(const SceneObject& target) {
  // Starts as a point at the target's own position, which therefore counts as part of it. With no
  // renderer the size stays zero, and Adjust stops.
  Bounds bounds{target.WorldPosition(), target.WorldPosition()};
  for (const Renderer* renderer : target.FindAllInChildren<Renderer>())
    bounds.Enclose(renderer->WorldBounds());
  return bounds;
}

// The side that needs more room decides. With a field of view of 90 degrees on 1000 by 2000
// pixels, 1600 of them free in height, the half sizes are 0.5 and 0.8: bounds of 10 by 12 need
// max(10, 7.5) = 10.
float DynamicViewportPerspective::ZoomFitDistance(const Camera& camera, const Bounds& bounds,
                                                  Vector2 screenSize) {
  const Vector2 screen = DeviceUtils::ScreenSize();
  const float halfWidth =  // of the view, at a distance of 1
      std::tan(camera.Settings.FieldOfView * ToRadians / 2) * screen.X / screen.Y;
  const float halfHeight = halfWidth * screenSize.Y / screenSize.X;
  return std::max(bounds.Size().X / (2 * halfWidth), bounds.Size().Y / (2 * halfHeight));
}

float DynamicViewportPerspective::minBandHeight() const {
  return MinUIHeight + DeviceUtils::NotchHeight(*Canvas);
}

// At this height both distances in ZoomFitDistance are equal: a width of 10, with 1000 by 1600
// pixels free, gives 16.
float DynamicViewportPerspective::HeightFor(float width) const {
  const Vector2 screen = DeviceUtils::ScreenSize();
  return width * (screen.Y - minBandHeight() * Canvas->PixelsPerUnit()) / screen.X;
}

void DynamicViewportPerspective::Adjust() {
  Camera* rigged =
      ServiceLocator::ServicesController ? ServiceLocator::CameraRig().Game() : nullptr;
  Camera& camera = rigged ? *rigged : *TestCamera;
  const Vector2 screen = DeviceUtils::ScreenSize();
  const Bounds bounds = GetBound(*Target);
  const float minReservedUIHeight = minBandHeight();
  const float reserved = minReservedUIHeight * Canvas->PixelsPerUnit();
  const float distance = ZoomFitDistance(camera, bounds, {screen.X, screen.Y - reserved});
  if (distance <= 0) return;  // nothing is there to be seen

  // The camera takes its distance first, at y = 0, because ViewBottom depends on it. Moving it by
  // -shift then puts the view's lower edge on bounds.Min.Y.
  camera.Object().SetWorldPosition({0, 0, -distance});
  const float shift = ViewBottom(camera) - bounds.Min.Y;
  camera.Object().SetWorldPosition({0, -shift, -distance});

  // Measured only now, since it depends on where the camera ended up.
  const float gap = screen.Y - camera.WorldToScreen(bounds.Max).Y;
  const float gapInUISpace = gap / Canvas->PixelsPerUnit();
  TopUI->SetSizeDelta({TopUI->SizeDelta().X, std::max(minReservedUIHeight, gapInUISpace)});
  RebuildNow(*TopUI);
  UpdateCanvases();

  char text[160];
  std::snprintf(text, sizeof text,
                "ScreenSize (%.2f, %.2f), gap: %g, gapInUISpace: %g, minReservedUIHeight: %g",
                static_cast<double>(screen.X), static_cast<double>(screen.Y),
                static_cast<double>(gap), static_cast<double>(gapInUISpace),
                static_cast<double>(minReservedUIHeight));
  Brackwenlog::LogDebug(text);
}

}  // namespace client
