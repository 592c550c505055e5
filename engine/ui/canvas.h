// A surface for the user interface. What is on it is drawn together, in the order of the tree.
//
//   UiObject& menu = UiObject::New("Menu");
//   menu.Add<Canvas>().SetCamera(uiCamera);
//
// - The topmost canvas of a tree is 1080 units wide on every screen, and as high as the screen's
//   shape makes it. It stands before its camera, filling the view, and follows it. Its size is
//   right as soon as it is created, also while it has no camera yet: then it isn't drawn, but takes
//   the pointer, and a unit of the world is a pixel. Tests need no more than that.
// - In the world it stands where it is put, as large as it is made, and each camera draws it. Code
//   that adds one says so first, and then places it.
// - A canvas further down only matters with a sorting of its own: it takes that part of the tree
//   out and puts it before or behind other things. It may be added, switched and taken away again.
// - Switched off, a canvas shows nothing of what is on it.
#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/scene/ui_object.h"
#include "engine/ui/canvas_content.h"

namespace engine {

enum class CanvasSpace { Camera, World };
ENUM_NAMES(CanvasSpace, Camera, World)

class Canvas : public Renderer {
 public:
  static constexpr float ReferenceWidth = 1080;

  // These are asked of the topmost canvas, and belong there.
  CanvasSpace Space = CanvasSpace::Camera;
  engine::Camera* Camera() const { return Topmost().camera; }
  void SetCamera(engine::Camera* newCamera);
  float PlaneDistance() const { return Topmost().planeDistance; }
  void SetPlaneDistance(float distance);
  // Screen pixels for each unit.
  float PixelsPerUnit() const;

  const Canvas& Topmost() const;

  // Whether SortingLayer and SortingOrder count. Those of the topmost canvas always do.
  bool HasOwnSorting = false;
  int Rank() const override { return rank; }  // its place in the tree, among all canvases

  // What it shows as data: for draw/ and the pointer.
  Bounds WorldBounds() const override;
  void Draw(const engine::Camera& drawing, DrawList& list) override;
  const std::vector<CanvasItem>& Content() const { return content; }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class CanvasCollector;
  Vector2 pictureSize() const;
  void stand();

  Ref<engine::Camera> camera;
  float planeDistance = 100;
  int rank = 0;
  std::vector<CanvasItem> content;

  friend FIELDS_OF(Canvas, Renderer, Space, camera, planeDistance, HasOwnSorting)
};

// Brings everything up to date at once: sizes of canvases, layout of what is marked, shapes. It
// happens by itself before each frame is drawn.
void UpdateCanvases();

}  // namespace engine
