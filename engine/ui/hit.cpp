/*
 * Finds what a screen point touches by casting rays at canvases and at boxes in the world, and
 * answers the reverse question of where an object is seen. HitTest collects the canvases first,
 * then tries those without a camera, then those of each camera from front to back, and last the
 * HitAreas. Switched-on areas keep themselves in a shared list. The working lists are static and
 * reused from call to call, so none of this is for several threads at once.
 */
#include "engine/ui/hit.h"

#include <algorithm>
#include <limits>

#include "engine/device/screen.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/mask.h"

namespace engine {
namespace {

// Plain pointers: OnDisabled has to take each one out before its component goes away.
std::vector<HitArea*> areas;  // those that are switched on

// --- Cameras

// Those that draw on the screen, in order of drawing.
const std::vector<Camera*>& CamerasOnScreen() {
  // The result is a reference to a static list, which the next call fills anew.
  static std::vector<Camera*> bases;
  static std::vector<Camera*> inOrder;
  // An overlay counts as one only while its base runs. It is then left out of the bases, as it
  // follows its own base below.
  const auto isOverlay = [](const Camera* camera) {
    for (const Camera* base : Camera::All())
      for (const Ref<Camera>& overlay : base->Overlays)
        if (base->IsRunning() && overlay == camera) return true;
    return false;
  };
  const auto isBehind = [](const Camera* a, const Camera* b) {
    return a->Settings.Depth < b->Settings.Depth;
  };
  bases.clear();
  // upper_bound puts a camera behind those of equal depth, so equals keep the order of
  // Camera::All().
  for (Camera* camera : Camera::All())
    if (camera->IsRunning() && !camera->Settings.Target && !isOverlay(camera))
      bases.insert(std::upper_bound(bases.begin(), bases.end(), camera, isBehind), camera);
  inOrder.clear();
  for (Camera* camera : bases) {
    inOrder.push_back(camera);
    for (const Ref<Camera>& overlay : camera->Overlays)
      if (overlay && overlay->IsRunning()) inOrder.push_back(overlay);
  }
  return inOrder;
}

bool Sees(const Camera& camera, const SceneObject& object) {
  // A layer in either of the two masks is enough.
  return (camera.Settings.LayerMask | camera.Settings.PointerMask) & Layers::Mask(object.Layer);
}

Vector3 MiddleOf(const SceneObject& object) {
  const auto* rectangle = dynamic_cast<const UiObject*>(&object);
  return object.ToWorld(rectangle ? Vector3(rectangle->Rect().Center()) : Vector3());
}

// --- Rays

// Without a camera, a unit of the world is a pixel of the screen (canvas.h).
Ray RayAt(const Camera* camera, Vector2 screenPoint) {
  return camera ? camera->RayThrough(screenPoint) : Ray{{screenPoint, -1}, Forward};
}

Ray InSpaceOf(const SceneObject& object, const Ray& ray) {
  const Matrix inverse = object.WorldMatrix().Inverse();
  return {inverse.Point(ray.Origin), inverse.Direction(ray.Direction)};
}

std::optional<Vector2> PointOn(const UiObject& rectangle, const Ray& ray) {
  const Ray own = InSpaceOf(rectangle, ray);
  // The rectangle lies in the plane Z = 0 of its own space. A ray parallel to it has no single
  // crossing, and one with a negative way would cross behind its start.
  if (own.Direction.Z == 0) return std::nullopt;
  const float way = -own.Origin.Z / own.Direction.Z;
  if (way < 0) return std::nullopt;
  return (own.Origin + own.Direction * way).XY();
}

// How far along the ray the box begins; none if the ray misses it.
std::optional<float> WayTo(const HitArea& area, const Ray& ray) {
  // In the object's own space the box is aligned with the axes. Each axis gives a stretch of the
  // ray between two faces, and the ray hits where all three stretches overlap.
  const Ray own = InSpaceOf(area.Object(), ray);
  if (own.Direction == Vector3()) return std::nullopt;
  // Starting at 0 leaves out what lies behind the ray, and gives a way of 0 when it starts inside
  // the box.
  float in = 0;
  float out = std::numeric_limits<float>::infinity();
  for (const int axis : {0, 1, 2}) {
    const float half = std::abs(area.Size[axis]) / 2;
    const float start = own.Origin[axis] - area.Center[axis];
    const float step = own.Direction[axis];
    // Parallel to these two faces: the ray is between them for its whole length or never, and
    // dividing by step would be meaningless.
    if (step == 0) {
      if (std::abs(start) > half) return std::nullopt;
      continue;
    }
    // With half = 0.5, start = -3 and step = 1 the faces are at 2.5 and 3.5. A negative step swaps
    // them, hence the min and max below.
    const float ways[] = {(-half - start) / step, (half - start) / step};
    in = std::max(in, std::min(ways[0], ways[1]));
    out = std::min(out, std::max(ways[0], ways[1]));
  }
  if (in > out) return std::nullopt;
  return in;
}

// --- Canvases

bool Contains(const UiObject& rectangle, const Insets& insets, const Ray& ray) {
  const std::optional<Vector2> point = PointOn(rectangle, ray);
  return point && Inset(rectangle.Rect(), insets).Contains(*point);
}

bool IsHit(const CanvasItem& item, const Ray& ray) {
  if (!item.TakesPointer || !Contains(item.What->Rect(), item.What->PointerPadding, ray))
    return false;
  // Masks are nested: the point has to be within each one from the innermost outwards, until a
  // negative index ends the chain.
  for (int index = item.Mask; index >= 0; index = MaskAt(index).Outer) {
    const CanvasMask& mask = MaskAt(index);
    if (mask.Window && !Contains(mask.Window->Rect(), mask.Window->Padding, ray)) return false;
    // A shape counts with its whole rectangle, whatever it draws there. An inverted one doesn't
    // limit the pointer.
    if (mask.Shape && !mask.IsInverted && !Contains(mask.Shape->Rect(), {}, ray)) return false;
  }
  return true;
}

bool IsDrawnBy(const Canvas& canvas, const Camera* camera) {
  // A null camera stands for drawing straight to the screen. It matches only canvases in camera
  // space that have no camera; other canvases need a camera that sees their layer.
  if (canvas.Topmost().Space == CanvasSpace::Camera && canvas.Camera() != camera) return false;
  return camera ? Sees(*camera, canvas.Object()) : canvas.Topmost().Space == CanvasSpace::Camera;
}

SceneObject* HitCanvases(const Camera* camera, Vector2 screenPoint) {
  static std::vector<const Canvas*> inFront;
  inFront.clear();
  for (const Canvas* canvas : CollectedCanvases())
    if (IsDrawnBy(*canvas, camera)) inFront.push_back(canvas);
  // Frontmost first: layer decides, then order, then rank. Content is then read from its end, as
  // later items lie on top.
  std::sort(inFront.begin(), inFront.end(), [](const Canvas* a, const Canvas* b) {
    return std::tuple(a->SortingLayer, a->SortingOrder, a->Rank()) >
           std::tuple(b->SortingLayer, b->SortingOrder, b->Rank());
  });
  const Ray ray = RayAt(camera, screenPoint);
  for (const Canvas* canvas : inFront)
    for (size_t i = canvas->Content().size(); i-- > 0;)
      if (IsHit(canvas->Content()[i], ray)) return &canvas->Content()[i].What->Object();
  return nullptr;
}

SceneObject* HitAreas(const Camera& camera, Vector2 screenPoint) {
  const Ray ray = camera.RayThrough(screenPoint);
  SceneObject* nearest = nullptr;
  float shortest = std::numeric_limits<float>::infinity();
  for (const HitArea* area : areas) {
    if (!Sees(camera, area->Object())) continue;
    const std::optional<float> way = WayTo(*area, ray);
    // Of two areas equally far away, the one switched on earlier wins.
    if (!way || *way >= shortest) continue;
    shortest = *way;
    nearest = &area->Object();
  }
  return nearest;
}

}  // namespace

REGISTER_TYPE(HitArea)

void HitArea::OnEnabled() { areas.push_back(this); }
void HitArea::OnDisabled() { std::erase(areas, this); }

SceneObject* HitTest(Vector2 screenPoint) {
  // HitCanvases reads the collected content, so this has to come first.
  CollectCanvases();
  if (SceneObject* hit = HitCanvases(nullptr, screenPoint)) return hit;
  const std::vector<Camera*>& cameras = CamerasOnScreen();
  for (size_t i = cameras.size(); i-- > 0;)
    if (SceneObject* hit = HitCanvases(cameras[i], screenPoint)) return hit;
  // Areas wait until no camera has a canvas hit, so even a canvas of the rearmost camera goes
  // before an area of the front one.
  if (!areas.empty())
    for (size_t i = cameras.size(); i-- > 0;)
      if (SceneObject* hit = HitAreas(*cameras[i], screenPoint)) return hit;
  return nullptr;
}

std::optional<Vector2> PlaceOnScreen(const SceneObject& object) {
  Vector3 place = MiddleOf(object);
  const auto* canvas = object.FindInParents<Canvas>();
  const bool isOnScreen = canvas && canvas->Topmost().Space == CanvasSpace::Camera;
  // A canvas in camera space without a camera already has its places in pixels, so the middle is
  // used as it is.
  const Camera* camera = isOnScreen ? canvas->Camera() : CameraShowing(object);
  if (camera)
    place = camera->WorldToScreen(place);
  else if (!isOnScreen)
    return std::nullopt;
  // A negative Z is behind the camera, where the projected X and Y could still fall on the screen.
  if (place.Z < 0 || !Rect{{}, Screen::Size()}.Contains(place.XY())) return std::nullopt;
  return place.XY();
}

std::optional<Vector2> PlaceInReach(const SceneObject& object) {
  const std::optional<Vector2> place = PlaceOnScreen(object);
  const SceneObject* hit = place ? HitTest(*place) : nullptr;
  while (hit && hit != &object) hit = hit->Parent();
  // A hit on a descendant counts as reaching the object, since the climb through the parents ends
  // at it.
  return hit ? place : std::nullopt;
}

Camera* CameraShowing(const SceneObject& object) {
  const Vector3 middle = MiddleOf(object);
  const std::vector<Camera*>& cameras = CamerasOnScreen();
  Camera* other = nullptr;
  // From front to back, so the first camera with the middle in view wins. The fallback is the
  // frontmost one that sees the layer.
  for (size_t i = cameras.size(); i-- > 0;) {
    if (!Sees(*cameras[i], object)) continue;
    const Vector3 seen = cameras[i]->WorldToView(middle);
    if (seen.Z > 0 && Rect{{}, {1, 1}}.Contains(seen.XY())) return cameras[i];
    if (!other) other = cameras[i];
  }
  return other;
}

std::optional<Vector2> PointOn(const UiObject& rectangle, Vector2 screenPoint) {
  const auto* canvas = rectangle.FindInParents<Canvas>();
  if (canvas && canvas->Topmost().Space == CanvasSpace::Camera)
    return PointOn(rectangle, RayAt(canvas->Camera(), screenPoint));
  // The canvas's layer decides which camera draws it, as in IsDrawnBy, so the canvas is asked
  // about and not the rectangle.
  const SceneObject* seen = canvas ? &canvas->Object() : &rectangle;
  const Camera* camera = CameraShowing(*seen);
  if (!camera) return std::nullopt;
  return PointOn(rectangle, RayAt(camera, screenPoint));
}

}  // namespace engine
