/*
 * Turns the touches and the mouse of each frame into events for scene objects. One step per frame
 * starts the input's frame, picks the touch to follow, tests what is under it and then hovers,
 * presses, drags or releases. A press settles who may get the up, click and drag events later;
 * dragging and releasing narrow that down. All of it lives in one shared state, so only one
 * pointer is followed at a time. A cancelled or lost touch, or switched-off events, end the press
 * without a click.
 */
#include "engine/ui/pointer_events.h"

#include <algorithm>

#include "engine/device/screen.h"
#include "engine/scene/world.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/early_press.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"
#include "engine/ui/quick_cast.h"
#include "engine/ui/selectable.h"

namespace engine {
namespace {

// A shorter way is only an unsteady finger. In units of a canvas: 8 points on a phone.
constexpr float dragDistance = 24;

struct State {
  int Offs = 0;  // how many more calls there were to switch off than on
  bool IsDown = false;
  bool IsEarly = false;  // and nothing has handled that yet
  int Finger = 0;
  PointerEvent Event;
  // Who gets the next event of a kind.
  Ref<SceneObject> Hovered;
  // These are found separately at the press, so a button may get the press while a list around it
  // gets the drag. Any of them may be empty, which Tell passes over.
  Ref<SceneObject> Pressed;
  Ref<SceneObject> Clicked;
  Ref<SceneObject> Dragged;
};
State state;

// --- Handlers

bool Wants(const EventTrigger& trigger, const IPointerPressHandler*) {
  return trigger.Handles(PointerKind::PointerDown) || trigger.Handles(PointerKind::PointerUp);
}
bool Wants(const EventTrigger& trigger, const IPointerClickHandler*) {
  return trigger.Handles(PointerKind::PointerClick);
}
bool Wants(const EventTrigger& trigger, const IPointerDragHandler*) {
  return trigger.Handles(PointerKind::BeginDrag) || trigger.Handles(PointerKind::Drag) ||
         trigger.Handles(PointerKind::EndDrag);
}
bool Wants(const EventTrigger& trigger, const IPointerHoverHandler*) {
  return trigger.Handles(PointerKind::PointerEnter) || trigger.Handles(PointerKind::PointerExit);
}
// A trigger has no kind for the wheel, so the search goes on to other components and to the
// parents.
bool Wants(const EventTrigger&, const IPointerWheelHandler*) { return false; }

template <class Handler>
Handler* As(Component& component) {
  auto* handler = QuickCast<Handler>(component);
  if (!handler || !component.IsRunning()) return nullptr;
  const auto* trigger = QuickCast<EventTrigger>(component);
  // A trigger counts as a handler only for kinds it has been given. Otherwise it would keep events
  // from the objects above it.
  return trigger && !Wants(*trigger, handler) ? nullptr : handler;
}

template <class Handler>
SceneObject* Nearest(SceneObject* object) {
  for (; object; object = object->Parent())
    for (Component* component : object->Components())
      if (As<Handler>(*component)) return object;
  return nullptr;
}

template <class Handler>
void Tell(const Ref<SceneObject>& object, const char* name,
          void (Handler::*call)(const PointerEvent&)) {
  if (!object) return;
  // A copy, since a handler may change the shared event while others on the object are still to be
  // told.
  const PointerEvent event = state.Event;
  for (Component* component : object->Components())
    if (Handler* handler = As<Handler>(*component))
      World::Call(*component, name, [&] { (handler->*call)(event); });
}

// --- The pointer's way

void Hover(SceneObject* hit) {
  const Ref<SceneObject> next = Nearest<IPointerHoverHandler>(hit);
  if (next.Get() == state.Hovered.Get()) return;
  // The new object is stored before anyone is told, so a handler that leads back here finds the
  // state up to date.
  Tell(std::exchange(state.Hovered, next), "OnPointerExit", &IPointerHoverHandler::OnPointerExit);
  Tell(next, "OnPointerEnter", &IPointerHoverHandler::OnPointerEnter);
}

void Press(SceneObject* hit, int finger) {
  state.IsDown = true;
  state.Finger = finger;
  state.Event.PressPosition = state.Event.Position;
  state.Pressed = Nearest<IPointerPressHandler>(hit);
  state.Clicked = Nearest<IPointerClickHandler>(hit);
  state.Dragged = Nearest<IPointerDragHandler>(hit);
  // Nobody took this press, so an object may still claim it through EarlyPress::AskFor.
  state.IsEarly = !state.Pressed && !state.Clicked && !state.Dragged;
  Selectable* control = hit ? hit->FindInParents<Selectable>() : nullptr;
  // Pressing anything but the selected control, empty space included, takes the selection away.
  if (control != Selectable::Selected()) Selectable::SelectNone();
  Tell(state.Dragged, "OnBeforeDrag", &IPointerDragHandler::OnBeforeDrag);
  Tell(state.Pressed, "OnPointerDown", &IPointerPressHandler::OnPointerDown);
}

void Drag() {
  if (!state.Dragged) return;
  if (!state.Event.IsDragging) {
    const float pixelsPerUnit = Screen::Size().X / Canvas::ReferenceWidth;
    const Vector2 way = state.Event.Position - state.Event.PressPosition;
    // On a screen with 1.5 times as many pixels as the reference width has units, the finger must
    // move more than 36 pixels.
    if (way.Length() <= dragDistance * pixelsPerUnit) return;
    state.Event.IsDragging = true;
    Tell(state.Dragged, "OnBeginDrag", &IPointerDragHandler::OnBeginDrag);
    // Once a drag begins, another object loses its click and gets its OnPointerUp now. If the
    // dragged object itself was pressed, it keeps both.
    if (state.Clicked.Get() != state.Dragged.Get()) state.Clicked = nullptr;
    if (state.Pressed.Get() != state.Dragged.Get())
      Tell(std::exchange(state.Pressed, nullptr), "OnPointerUp",
           &IPointerPressHandler::OnPointerUp);
  }
  // The frame that begins the drag sends this too, right after OnBeginDrag.
  Tell(state.Dragged, "OnDrag", &IPointerDragHandler::OnDrag);
}

// Without an object under it there is no click.
void Release(SceneObject* hit) {
  state.IsDown = false;
  const bool wasDragging = state.Event.IsDragging;
  // Looked up before OnPointerUp is told, because that handler may change what is under the
  // pointer.
  const Ref<SceneObject> clicked = Nearest<IPointerClickHandler>(hit);
  Tell(std::exchange(state.Pressed, nullptr), "OnPointerUp", &IPointerPressHandler::OnPointerUp);
  if (clicked && clicked.Get() == state.Clicked.Get())
    Tell(clicked, "OnPointerClick", &IPointerClickHandler::OnPointerClick);
  // Comes after up and click, and IsDragging is still set in the event for all three.
  if (wasDragging) Tell(state.Dragged, "OnEndDrag", &IPointerDragHandler::OnEndDrag);
  state.Clicked = state.Dragged = nullptr;
  state.Event.IsDragging = false;
}

void CallOff() {
  if (!state.IsDown) return;
  // Marks the event as dragging for those who get OnPointerUp now. If no drag had begun, the
  // dragged object is forgotten first, so that it gets no OnEndDrag without a begin.
  const bool wasDragging = std::exchange(state.Event.IsDragging, true);
  if (!wasDragging) state.Dragged = nullptr;
  Release(nullptr);
}

const Touch* FollowedTouch() {
  for (const Touch& touch : Input::Touches())
    if (state.IsDown ? touch.Finger == state.Finger : touch.Phase == TouchPhase::Began)
      return &touch;
  return nullptr;
}

void Step() {
  Input::BeginFrame();
  const Touch* touch = FollowedTouch();
  if (!PointerEvents::AreOn() || (state.IsDown && !touch) ||
      (touch && touch->Phase == TouchPhase::Cancelled)) {
    CallOff();
    Hover(nullptr);
    return;
  }
  const Vector2 before =
      std::exchange(state.Event.Position, touch ? touch->Position : Input::PointerPosition());
  // With neither a touch nor a mouse nothing is under the pointer, and Hover then leaves the last
  // object.
  const Ref<SceneObject> hit = touch || Input::HasMouse() ? HitTest(state.Event.Position) : nullptr;
  Hover(hit);
  if (Input::Wheel() != Vector2()) {
    state.Event.Wheel = Input::Wheel();
    Tell(Ref<SceneObject>(Nearest<IPointerWheelHandler>(hit)), "OnPointerWheel",
         &IPointerWheelHandler::OnPointerWheel);
    // Cleared at once, so that later events don't carry old wheel steps.
    state.Event.Wheel = {};
  }
  if (!touch) return;
  if (!state.IsDown) {
    Press(hit, touch->Finger);
    // The release comes in a later frame at the earliest, as a touch lasts at least two.
    return;
  }
  if (state.Event.Position != before) Drag();
  if (touch->Phase != TouchPhase::Ended) return;
  Release(hit);
  // A lifted finger is nowhere, while the mouse stays over what it released.
  if (!touch->IsMouse) Hover(nullptr);
}

const FrameHook pointer(Phase::Pointer, Step);
const FrameHook shutdown(Phase::Shutdown, [] { state = {}; });

}  // namespace

void PointerEvents::SwitchOff() { ++state.Offs; }
void PointerEvents::SwitchOn() { --state.Offs; }
bool PointerEvents::AreOn() { return state.Offs <= 0; }
void PointerEvents::Click(SceneObject& object, Vector2 place) {
  // The made-up event stands in for the real one during the call only, so a press that is under
  // way goes on undisturbed.
  const PointerEvent pointer =
      std::exchange(state.Event, {.Position = place, .PressPosition = place});
  Tell(Ref<SceneObject>(object), "OnPointerClick", &IPointerClickHandler::OnPointerClick);
  state.Event = pointer;
}

void EarlyPress::AskFor(SceneObject& object) {
  // Tested at the place of the press, not where the finger is now: the object must be the nearest
  // press handler there. The flag is cleared, so a press is handed over only once.
  if (!state.IsDown || !state.IsEarly ||
      Nearest<IPointerPressHandler>(HitTest(state.Event.PressPosition)) != &object)
    return;
  state.IsEarly = false;
  state.Pressed = object;
  Tell(state.Pressed, "OnPointerDown", &IPointerPressHandler::OnPointerDown);
}
void EarlyPress::Forget() { state.IsEarly = false; }
Vector2 EarlyPress::PressPosition() { return state.Event.PressPosition; }

}  // namespace engine
