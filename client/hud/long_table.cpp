/*
 * Lowers its object on long screens, always measured from where it first stood.
 */
#include "client/hud/long_table.h"

#include <algorithm>

#include "engine/device/screen.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LongTable)

void LongTable::OnCreated() {
  home = Object().Position();
  fit();
  Screen::Changed.Add(this, &LongTable::fit);
}

void LongTable::OnDestroyed() { Screen::Changed.Remove(this, &LongTable::fit); }

void LongTable::fit() {
  const Vector2 screen = Screen::Size();
  // 1080 by 1920 gives (1.78 - 1.55) * 5.5, about 1.25; 1080 by 2520 gives 4.3, cut to 3.
  const float drop = (screen.Y / screen.X - ShortScreen) * Drop;
  Object().SetPosition(home - Up * std::clamp(drop, 0.0f, MaxDrop));
}

}  // namespace client
