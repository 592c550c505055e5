/*
 * Turns the collected content of a canvas into draw commands, and fits a topmost canvas to its
 * view. A frame has a fixed order: canvases take their size, marked layouts are rebuilt, then the
 * content is collected and the graphics build their shapes. Draw reads those lists without
 * collecting, so they must be fresh, and the mask indices in them belong to that same collection.
 */
#include "engine/ui/canvas.h"

#include <algorithm>

#include "engine/device/screen.h"
#include "engine/scene/type.h"
#include "engine/scene/world.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_collector.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"
#include "engine/ui/mask.h"
#include "engine/ui/quick_cast.h"

namespace engine {
namespace {

void BuildShapes() {
  static bool isBuilding = false;  // who moves a label's characters may ask for an update
  // A second run would collect again and so clear the lists that the loop below is walking.
  if (isBuilding) return;
  isBuilding = true;
  for (Canvas* canvas : CollectCanvases())
    for (const CanvasItem& item : canvas->Content())
      World::Call(*item.What, "Build", [&] { item.What->Shape(); });
  isBuilding = false;
}

// Goes from one mask to another: ends those that only the first one lies in, and begins the others.
class MaskSwitch {
 public:
  explicit MaskSwitch(DrawList& drawList) : list(drawList) {}

  void To(int wanted) {
    // An outer mask has the lower index.
    int common = now;
    // Replaces the higher index by its outer one until both meet, at -1 if nothing is shared. With
    // masks 1 and 2 both in 0, going from 1 to 2 meets at 0: 1 is ended, 2 is begun, and 0 stays
    // open.
    for (int other = wanted; common != other;)
      common > other ? common = MaskAt(common).Outer : other = MaskAt(other).Outer;
    for (; now != common; now = MaskAt(now).Outer)
      add(MaskAt(now).Window ? DrawCommand::Kind::EndClip : DrawCommand::Kind::EndMask);
    begin(wanted);
    now = wanted;
  }

 private:
  DrawCommand& add(DrawCommand::Kind kind) {
    list.Commands.emplace_back().What = kind;
    return list.Commands.back();
  }

  // Begins the outer masks first, inwards from the one still open. It relies on now being index
  // itself, one of its outer masks, or -1.
  void begin(int index) {
    if (index == now) return;
    const CanvasMask& mask = MaskAt(index);
    begin(mask.Outer);
    if (mask.Window) {
      DrawCommand& clip = add(DrawCommand::Kind::BeginClip);
      clip.World = mask.Window->Object().WorldMatrix();
      clip.Clip = Inset(mask.Window->Rect().Rect(), mask.Window->Padding);
    } else {
      DrawCommand& shape = add(mask.IsInverted ? DrawCommand::Kind::BeginInvertedMask
                                               : DrawCommand::Kind::BeginMask);
      shape.World = mask.Shape->Object().WorldMatrix();
      shape.Mesh = &mask.Shape->Shape();
      shape.Texture = mask.Shape->Picture();
    }
  }

  DrawList& list;
  int now = -1;
};

const FrameHook layout(Phase::Layout, [] {
  CanvasCollector::Stand();
  RebuildWhatIsMarked();
});
const FrameHook canvases(Phase::Canvases, BuildShapes);

}  // namespace

REGISTER_TYPE(Canvas)

const Canvas& Canvas::Topmost() const {
  // The walk goes on to the root, so the highest canvas wins, not the nearest.
  const Canvas* top = this;
  for (const SceneObject* above = Object().Parent(); above; above = above->Parent())
    if (const auto* canvas = QuickFind<Canvas>(*above)) top = canvas;
  return *top;
}

void Canvas::SetCamera(engine::Camera* newCamera) {
  camera = newCamera;
  stand();
}

void Canvas::SetPlaneDistance(float distance) {
  planeDistance = distance;
  stand();
}

Vector2 Canvas::pictureSize() const { return camera ? camera->Size() : Screen::Size(); }

float Canvas::PixelsPerUnit() const { return Topmost().pictureSize().X / ReferenceWidth; }

void Canvas::OnCreated() { stand(); }

void Canvas::OnEnabled() {
  CanvasCollector::Running.push_back(this);
  stand();
}

void Canvas::OnDisabled() { std::erase(CanvasCollector::Running, this); }

void Canvas::stand() {
  if (Space != CanvasSpace::Camera || &Topmost() != this) return;
  const Vector2 picture = pictureSize();
  UiObject& rect = Rect();
  const Vector2 middle{0.5f, 0.5f};
  if (rect.AnchorLow() != middle || rect.AnchorHigh() != middle) rect.SetAnchors(middle, middle);
  rect.SetPivot(middle);
  // A picture of 1536 by 2048 gives a height of 2048 / 1536 * 1080 = 1440. With both anchors in
  // one point, the size delta is the size itself.
  const Vector2 size{ReferenceWidth, picture.Y / picture.X * ReferenceWidth};
  if (rect.SizeDelta() != size) rect.SetSizeDelta(size);

  // Without a camera, a unit of the world is a pixel of the screen.
  Vector3 center(picture * 0.5f);
  float scale = picture.X / ReferenceWidth;
  if (camera) {
    center = camera->ViewToWorld({0.5f, 0.5f, planeDistance});
    // From the middle to the right edge is half the view's width. If that is 5.4, the scale is 5.4
    // * 2 / 1080 = 0.01.
    scale = (camera->ViewToWorld({1, 0.5f, planeDistance}) - center).Length() * 2 / ReferenceWidth;
  }
  rect.SetWorldPosition(center);
  rect.SetWorldRotation(camera ? camera->Object().WorldRotation() : Quaternion());
  // Takes the parent's scale out, so that the scale in the world comes to the one worked out
  // above.
  const Vector3 outer = rect.Parent() ? rect.Parent()->WorldScale() : One;
  rect.SetScale({scale / outer.X, scale / outer.Y, scale / outer.Z});
}

Bounds Canvas::WorldBounds() const {
  // Those with a sorting of their own are as far away as the topmost one.
  const Canvas& top = Topmost();
  // Starts from a corner of the canvas; a box begun at the origin would stretch to there.
  const Vector3 corner = top.Object().ToWorld(top.Rect().Rect().Min);
  Bounds bounds{corner, corner};
  const auto enclose = [&bounds](const UiObject& what) {
    const engine::Rect rect = what.Rect();
    for (const Vector2 part : {Vector2{0, 0}, {1, 0}, {0, 1}, {1, 1}})
      bounds.Enclose(what.ToWorld(rect.Min + rect.Size * part));
  };
  enclose(top.Rect());
  // In the world, things may reach beyond the canvas's own rectangle.
  if (top.Space == CanvasSpace::World)
    for (const CanvasItem& item : content) enclose(item.What->Rect());
  return bounds;
}

void Canvas::Draw(const engine::Camera& drawing, DrawList& list) {
  const Canvas& top = Topmost();
  // A missing camera equals none that draws, so such a canvas stops here.
  if (top.Space == CanvasSpace::Camera && top.camera != &drawing) return;
  MaskSwitch masks(list);
  for (const CanvasItem& item : content) {
    Graphic& graphic = *item.What;
    const engine::Color tint = graphic.Tint().WithAlpha(graphic.Tint().A * item.Alpha);
    // Skipped before the masks are switched, so a mask with nothing to show in it isn't begun.
    if (!item.IsSeen || tint.A <= 0 || graphic.Shape().Triangles.empty()) continue;
    masks.To(item.Mask);
    list.Draw(graphic.Shape(), graphic.Object().WorldMatrix(), graphic.DrawnMaterial(),
              graphic.Picture(), tint);
  }
  // Ends what the last item left open.
  masks.To(-1);
}

void UpdateCanvases() {
  CanvasCollector::Stand();
  RebuildWhatIsMarked();
  BuildShapes();
}

}  // namespace engine
