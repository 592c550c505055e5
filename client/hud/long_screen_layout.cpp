/*
 * Spreads and enlarges the parts by the height that the screen has to spare, again whenever the
 * screen changes.
 */
#include "client/hud/long_screen_layout.h"

#include <algorithm>

#include "client/core/events/event_bus.h"
#include "client/presentation/camera/dynamic_viewport_perspective.h"
#include "engine/device/screen.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LongScreenLayout)

void LongScreenLayout::OnCreated() {
  // Taken before the first arrange, which always starts from these places; otherwise each change
  // would add to the last.
  for (const Part& part : Parts) homes.push_back({part.Object->Position(), part.Object->Scale()});
  arrange();
  EventBus::OnGameSceneReady.Add(this, &LongScreenLayout::arrange);
  Screen::Changed.Add(this, &LongScreenLayout::arrange);
}

void LongScreenLayout::OnDestroyed() {
  EventBus::OnGameSceneReady.Remove(this, &LongScreenLayout::arrange);
  Screen::Changed.Remove(this, &LongScreenLayout::arrange);
}

void LongScreenLayout::arrange() {
  // For example, a fitted height of 21 leaves 5 to spare, and a Grow of 0.1 then gives a scale of
  // 1.5. A height of 30 would leave 14, cut to 9.
  const float room = std::clamp(Fitter->HeightFor(Width) - Height, 0.0f, MostRoom);
  for (size_t i = 0; i < Parts.size(); ++i) {
    SceneObject& part = *Parts[i].Object;
    part.SetPosition(homes[i].Position + Parts[i].Move * room);
    part.SetScale(homes[i].Scale * (1 + std::min(Parts[i].Grow * room, MostGrowth)));
  }
}

}  // namespace client
