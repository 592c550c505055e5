// Pointer events as a list of handlers that code or data adds to any object, also in the world
// (there with a HitArea). It handles only the kinds that are in the list.
//
//   auto& trigger = zone.Add<EventTrigger>();
//   trigger.On(PointerKind::PointerUp).Add(this, &Launcher::OnReleased);
//
//   {"class": "EventTrigger",
//    "Entries": [{"Kind": "PointerDown", "Call": [{"object": "..", "call": "Aim"}]}]}
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/event.h"
#include "engine/ui/pointer_events.h"

namespace engine {

class EventTrigger : public Component,
                     public IPointerPressHandler,
                     public IPointerClickHandler,
                     public IPointerDragHandler,
                     public IPointerHoverHandler {
 public:
  struct Entry {
    PointerKind Kind = PointerKind::PointerClick;
    Event<const PointerEvent&> Call;
    friend FIELDS(Entry, Kind, Call)
  };
  std::vector<Entry> Entries;  // called in this order

  // A new entry, to add a handler to at once.
  Event<const PointerEvent&>& On(PointerKind kind);
  bool Handles(PointerKind kind) const;

  void OnPointerDown(const PointerEvent& event) override { call(PointerKind::PointerDown, event); }
  void OnPointerUp(const PointerEvent& event) override { call(PointerKind::PointerUp, event); }
  void OnPointerClick(const PointerEvent& event) override {
    call(PointerKind::PointerClick, event);
  }
  void OnBeginDrag(const PointerEvent& event) override { call(PointerKind::BeginDrag, event); }
  void OnDrag(const PointerEvent& event) override { call(PointerKind::Drag, event); }
  void OnEndDrag(const PointerEvent& event) override { call(PointerKind::EndDrag, event); }
  void OnPointerEnter(const PointerEvent& event) override {
    call(PointerKind::PointerEnter, event);
  }
  void OnPointerExit(const PointerEvent& event) override { call(PointerKind::PointerExit, event); }

 private:
  void call(PointerKind kind, const PointerEvent& event);

  friend FIELDS_OF(EventTrigger, Component, Entries)
};

}  // namespace engine
