// A view of the scene. It stands where its object stands and looks along that object's forward.
#pragma once

#include <vector>

#include "engine/draw/texture.h"
#include "engine/math/color.h"
#include "engine/math/matrix.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace engine {

struct Ray {
  Vector3 Origin;
  Vector3 Direction;  // of length 1
};

// What a camera is set to. Assign these to copy a camera's settings.
struct CameraSettings {
  bool IsOrthographic = false;
  float FieldOfView = 60;      // the whole vertical angle
  float OrthographicSize = 5;  // half the height that it shows
  float Near = 0.3f;
  float Far = 1000;
  engine::LayerMask LayerMask;  // all, unless told
  // Layers that another camera films for the same view: this one doesn't draw them, but the pointer
  // reaches what stands on them.
  engine::LayerMask PointerMask = 0;
  int Depth = 0;            // the lowest camera draws first
  bool ClearsColor = true;  // the first one on a target does it in any case
  Color ClearColor = Black;
  Asset<Texture> Target;  // draws into this picture, or on the screen if there is none
};
FIELDS(CameraSettings, IsOrthographic, FieldOfView, OrthographicSize, Near, Far, LayerMask,
       PointerMask, Depth, ClearsColor, ClearColor, Target)

class Camera : public Component {
 public:
  Camera();
  ~Camera() override;

  CameraSettings Settings;
  // Drawn over this one's picture, in this order, instead of by themselves.
  std::vector<Ref<Camera>> Overlays;

  // Of what it draws into, in pixels.
  Vector2 Size() const;
  Matrix View() const;        // from the world into its own space, without its object's scale
  Matrix Projection() const;  // from there to clip coordinates

  // View points go from (0, 0) in the lower left corner to (1, 1); screen points are in pixels. Z
  // is the distance from the camera, along its forward.
  Vector3 WorldToView(Vector3 point) const;
  Vector3 ViewToWorld(Vector3 point) const;
  Vector3 WorldToScreen(Vector3 point) const;
  Vector3 ScreenToWorld(Vector3 point) const;
  Ray RayThrough(Vector2 screenPoint) const;

  // All that there are, also those that don't run, in no order.
  static const std::vector<Camera*>& All();

 private:
  friend class CameraPass;
  uint32_t serial;  // of equal depth, the older one draws first

  friend FIELDS_OF(Camera, Component, Settings, Overlays)
};

}  // namespace engine
