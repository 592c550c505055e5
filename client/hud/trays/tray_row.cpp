/*
 * Treats a player's slots as one row: it hands them a shared listener, switches their taps on or
 * off and finds the slot of a bubble. The background scrolls between the turn events of its own
 * player.
 */
#include "client/hud/trays/tray_row.h"

#include "client/hud/trays/tray_slot.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {
namespace {

// An index from zero, so the fifth slot.
constexpr size_t JokerSlot = 4;  // of all special bubbles

}  // namespace

REGISTER_TYPE(TrayRow)
REGISTER_TYPE(PlayerTrayUI)

void TrayRow::Init(int playerIndex) {
  PlayerBoundUI::Init(playerIndex);
  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto& e) {
    if (e.PlayerRef == Handle()) TextureScroller->Active = true;
  });
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto& e) {
    if (e.PlayerRef == Handle()) TextureScroller->Active = false;
  });
}

void TrayRow::SetClickListener(const std::function<void(int slot)>& listener) {
  for (const Ref<TraySlot>& slot : Slots) slot->OnClickListener = listener;
}

// The default of -1 means every slot; another index outside the row changes nothing.
void TrayRow::SetInteractable(bool active, int slot) {
  for (size_t i = 0; i < Slots.size(); ++i)
    if (slot == -1 || slot == static_cast<int>(i)) Slots[i]->Interactable = active;
}

Vector3 TrayRow::Find(BubbleType type, uint8_t subType) const {
  // A normal bubble of subtype 2 is in Slots[2]. at() throws if the row is too short.
  return Slots.at(type == BubbleType::Normal ? subType : JokerSlot)->Object().WorldPosition();
}

}  // namespace client
