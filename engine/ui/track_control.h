// The base of slider and scroll bar: a handle that the pointer moves along a track. The track is
// the rectangle of the handle's parent.
#pragma once

#include "engine/scene/ui_object.h"
#include "engine/ui/selectable.h"

namespace engine {

class TrackControl : public Selectable, public IPointerDragHandler {
 public:
  Ref<UiObject> Handle;

  void OnPointerDown(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent&) override {}
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override {}

 protected:
  explicit TrackControl(int trackAxis = 0) : axis(trackAxis) {}

  void SetAxis(int newAxis) { axis = newAxis; }
  // How much of the track the handle covers, and how far along what is left it stands: 0 to 1.
  void PlaceHandle(float length, float place);
  // The pointer has moved it there.
  virtual void OnMoved(float place) = 0;

 private:
  std::optional<float> pointerOnTrack(const PointerEvent& event) const;
  void move(const PointerEvent& event);

  int axis;
  float handleLength = 0;
  float handlePlace = 0;
  float grip = 0;  // from the beginning of the handle to the pointer, as a part of the track

  friend FIELDS_OF(TrackControl, Selectable, Handle)
};

}  // namespace engine
