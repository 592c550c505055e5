// The slots of a player's tray, side by side.
#pragma once

#include <functional>
#include <vector>

#include "client/core/behaviours/texture_scroller.h"
#include "client/hud/player_bound_ui.h"
#include "engine/math/vector.h"

namespace client {

class TraySlot;

class TrayRow : public PlayerBoundUI {
 public:
  std::vector<Ref<TraySlot>> Slots;              // the colours first
  Ref<client::TextureScroller> TextureScroller;  // runs during its player's turn

  void Init(int playerIndex) override;
  void SetClickListener(const std::function<void(int slot)>& listener);
  // Whether slots may be tapped: one, or all of them.
  void SetInteractable(bool active, int slot = -1);
  // The place of the slot with such a bubble, in the world.
  Vector3 Find(BubbleType type, uint8_t subType) const;

 private:
  friend FIELDS_OF(TrayRow, PlayerBoundUI, Slots, TextureScroller)
};

// A player's side of a display that has a tray and nothing else.
class PlayerTrayUI : public PlayerBoundUI {
 public:
  Ref<TrayRow> Tray;

 private:
  friend FIELDS_OF(PlayerTrayUI, PlayerBoundUI, Tray)
};

}  // namespace client
