#include "engine/ui/scroll_view.h"

#include <algorithm>

#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/ui/hit.h"

namespace engine {
namespace {

constexpr float brake = 2;          // a swipe loses its speed e times in half a second,
constexpr float brakeOutside = 20;  // much sooner beyond the ends,
constexpr float spring = 12;        // from where the content returns at this rate
constexpr float slowest = 5;        // units in a second; below that it stands
constexpr float wheelStep = 120;    // units

// Beyond its ends the content follows a finger less and less, and never further than the window is
// long. The second function gives the finger's way for the content's.
constexpr float obedience = 0.55f;
float Reluctantly(float way, float length) {
  if (length <= 0) return 0;
  const float pulled = std::abs(way) * obedience / length;
  return std::copysign(length * pulled / (1 + pulled), way);
}
float PulledFor(float way, float length) {
  const float part = std::min(std::abs(way) / std::max(length, 1.0f), 0.9f);
  return std::copysign(length * part / (1 - part) / obedience, way);
}

}  // namespace

REGISTER_TYPE(ScrollView)

void ScrollView::OnCreated() {
  if (HorizontalBar)
    HorizontalBar->Changed.Add(this, [this](float value) {
      SetNormalizedPosition({value, NormalizedPosition().Y});
    });
  if (VerticalBar)
    VerticalBar->Changed.Add(this, [this](float value) {
      SetNormalizedPosition({NormalizedPosition().X, value});
    });
}

void ScrollView::OnDisabled() {
  isDragged = false;
  Stop();
}

engine::Rect ScrollView::contentInWindow() const {
  const Vector2 scale = Content->Scale().XY();
  return {Content->Position().XY() + Content->Rect().Min * scale, Content->Size() * scale};
}

// How far the content has to move back, where it can move.
Vector2 ScrollView::wayBack() const {
  const engine::Rect window = WindowRect().Rect();
  const engine::Rect content = contentInWindow();
  const Vector2 low = window.Min - content.Min;
  const Vector2 high = window.Max() - content.Max();
  Vector2 back;
  for (const int axis : {0, 1}) {
    if (!IsLimited || !moves(axis)) continue;
    if (content.Size[axis] > window.Size[axis])
      back[axis] = std::min(low[axis], 0.0f) + std::max(high[axis], 0.0f);
    else  // what fits has one place
      back[axis] = axis == 0 ? low[axis] : high[axis];
    if (std::abs(back[axis]) < 0.01f) back[axis] = 0;
  }
  return back;
}

Vector2 ScrollView::NormalizedPosition() const {
  Vector2 position{0, 1};
  if (!Content) return position;
  const engine::Rect window = WindowRect().Rect();
  const engine::Rect content = contentInWindow();
  for (const int axis : {0, 1}) {
    const float hidden = content.Size[axis] - window.Size[axis];
    if (hidden > 0) position[axis] = (window.Min[axis] - content.Min[axis]) / hidden;
  }
  return position;
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
  if (!Content) return;
  const engine::Rect window = WindowRect().Rect();
  const engine::Rect content = contentInWindow();
  Vector2 way;
  for (const int axis : {0, 1}) {
    const float hidden = content.Size[axis] - window.Size[axis];
    if (hidden > 0) way[axis] = window.Min[axis] - position[axis] * hidden - content.Min[axis];
  }
  moveBy(way);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  const std::optional<Vector2> point = PointOn(WindowRect(), event.Position);
  if (!Content || !point) return;
  isDragged = true;
  dragStart = *point;
  contentStart = lastPlace = Content->AnchoredPosition();
  const Vector2 back = wayBack();  // it may have been caught on its way
  for (const int axis : {0, 1})
    contentStart[axis] += back[axis] + PulledFor(-back[axis], WindowRect().Size()[axis]);
}

void ScrollView::OnDrag(const PointerEvent& event) {
  const std::optional<Vector2> point = PointOn(WindowRect(), event.Position);
  if (!isDragged || !Content || !point) return;
  Vector2 place = Content->AnchoredPosition();
  for (const int axis : {0, 1})
    if (moves(axis)) place[axis] = contentStart[axis] + (*point - dragStart)[axis];
  Content->SetAnchoredPosition(place);
  Vector2 back = wayBack();
  for (const int axis : {0, 1}) back[axis] += Reluctantly(-back[axis], WindowRect().Size()[axis]);
  moveBy(back);
}

void ScrollView::OnPointerWheel(const PointerEvent& event) {
  if (!Content) return;
  Stop();
  // A wheel that only turns one way moves a view that only goes the other.
  const Vector2 steps = IsVertical ? event.Wheel : Vector2{event.Wheel.X - event.Wheel.Y, 0};
  moveBy({IsHorizontal ? -steps.X * wheelStep : 0, IsVertical ? -steps.Y * wheelStep : 0});
  moveBy(wayBack());
}

void ScrollView::AfterUpdate() {
  if (!Content) return;
  if (const float seconds = Time::Delta(Clock::Real); seconds > 0) {
    if (isDragged) {
      // The speed of the last moments, which the content keeps when it is let go.
      const Vector2 speed = (Content->AnchoredPosition() - lastPlace) / seconds;
      velocity = HasInertia ? Lerp(velocity, speed, std::min(1.0f, seconds * 15)) : Vector2();
    } else {
      glide(seconds);
    }
  }
  lastPlace = Content->AnchoredPosition();
  showBars();
  const Vector2 position = NormalizedPosition();
  if (position == lastPosition) return;
  lastPosition = position;
  Scrolled.Raise(position);
}

void ScrollView::glide(float seconds) {
  const Vector2 back = wayBack();
  if (back == Vector2() && velocity == Vector2()) return;
  Vector2 way;
  for (const int axis : {0, 1}) {
    velocity[axis] *= std::exp(-(back[axis] == 0 ? brake : brakeOutside) * seconds);
    if (std::abs(velocity[axis]) < slowest) velocity[axis] = 0;
    way[axis] = velocity[axis] * seconds;
    if (back[axis] == 0) continue;
    way[axis] += std::abs(back[axis]) < 0.5f && velocity[axis] == 0
                     ? back[axis]
                     : back[axis] * (1 - std::exp(-spring * seconds));
  }
  moveBy(way);
}

void ScrollView::showBars() {
  const Vector2 seen = WindowRect().Size() / contentInWindow().Size;
  const Vector2 position = NormalizedPosition();
  const auto show = [](ScrollBar* bar, float length, float value) {
    if (!bar) return;
    if (bar->Length() != Clamp01(length)) bar->SetLength(length);
    if (bar->Value() != Clamp01(value)) bar->SetValueWithoutEvent(value);
  };
  show(HorizontalBar, seen.X, position.X);
  show(VerticalBar, seen.Y, position.Y);
}

}  // namespace engine
