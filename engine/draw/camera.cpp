/*
 * Keeps the list of all cameras and does the mathematics between world, view and screen. The
 * screen functions only scale by Size and leave the rest to the view functions, and RayThrough
 * builds on those.
 */
#include "engine/draw/camera.h"

#include "engine/device/screen.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace engine {
namespace {

std::vector<Camera*> all;
// Grows with each camera, so that cameras of equal depth have a fixed order.
uint32_t lastSerial = 0;

}  // namespace

REGISTER_TYPE(Camera)

Camera::Camera() : serial(++lastSerial) { all.push_back(this); }
Camera::~Camera() { std::erase(all, this); }
const std::vector<Camera*>& Camera::All() { return all; }

Vector2 Camera::Size() const {
  if (!Settings.Target) return Screen::Size();
  return {static_cast<float>(Settings.Target->Width), static_cast<float>(Settings.Target->Height)};
}

Matrix Camera::View() const {
  // Undoing the camera's turn and place: a point p ends up as back * (p - position).
  const Quaternion back = Object().WorldRotation().Inverse();
  return Matrix::Place(back * -Object().WorldPosition(), back, One);
}

Matrix Camera::Projection() const {
  const float aspect = Size().X / Size().Y;
  return Settings.IsOrthographic
             ? Matrix::Orthographic(Settings.OrthographicSize, aspect, Settings.Near, Settings.Far)
             : Matrix::Perspective(Settings.FieldOfView, aspect, Settings.Near, Settings.Far);
}

Vector3 Camera::WorldToView(Vector3 point) const {
  const Vector3 own = View().Point(point);
  const Vector3 clip = Projection().Project(own);
  // Clip coordinates from -1 to 1 become 0 to 1, while Z stays the distance in the camera's space.
  return {(clip.X + 1) / 2, (clip.Y + 1) / 2, own.Z};
}

Vector3 Camera::ViewToWorld(Vector3 point) const {
  // Half of what is visible at that distance; with perspective it grows with Z, at 90 degrees it
  // equals Z.
  const float halfHeight = Settings.IsOrthographic
                               ? Settings.OrthographicSize
                               : std::tan(Settings.FieldOfView * ToRadians / 2) * point.Z;
  const Vector3 own((point.X * 2 - 1) * halfHeight * Size().X / Size().Y,
                    (point.Y * 2 - 1) * halfHeight, point.Z);
  return Object().WorldPosition() + Object().WorldRotation() * own;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
  const Vector3 view = WorldToView(point);
  return {view.XY() * Size(), view.Z};
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
  return ViewToWorld({point.XY() / Size(), point.Z});
}

Ray Camera::RayThrough(Vector2 screenPoint) const {
  const Vector3 near = ScreenToWorld({screenPoint, Settings.Near});
  // Two points under the same pixel give the direction, which works for both projections.
  return {near, Normalized(ScreenToWorld({screenPoint, Settings.Near + 1}) - near)};
}

}  // namespace engine
