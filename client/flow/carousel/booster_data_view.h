/*
 * Two small views of a booster, one for its numbers and one for its name. The lock switches only
 * the quantity's object; the cost display gets a number either way, and its caller passes 0 for an
 * unlocked booster.
 */
#pragma once

#include "client/flow/carousel/booster_trophies_cost_display.h"
#include "client/presentation/display/quantity_display.h"

namespace client {

// How many matches a booster is good for, or what unlocks it.
class BoosterDataView : public Component {
 public:
  void UpdateWithData(int boosterQuantity, bool isLocked, int trophiesToUnlock);
  void SetLocked() { quantity->Object().SetActive(false); }
  void SetOpened() { quantity->Object().SetActive(true); }

 private:
  Ref<QuantityDisplay> quantity;
  Ref<BoosterTrophiesCostDisplay> trophiesCostDisplay;

  friend FIELDS_OF(BoosterDataView, Component, quantity, trophiesCostDisplay)
};

class BoosterNameDisplay : public Component {
 public:
  void SetName(std::string name) { Text->SetText(std::move(name)); }

 private:
  Ref<Label> Text;

  friend FIELDS_OF(BoosterNameDisplay, Component, Text)
};

}  // namespace client
