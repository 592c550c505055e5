// A player's knick-knacks: a button for each, in a row that slides in and out.
#pragma once

#include <vector>

#include "client/hud/player_bound_ui.h"
#include "client/match/special/base_knick_knack_controller.h"
#include "client/match/special/knick_knack_buttons_layout_group.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

struct GameUIConfig;

class PlayerKnickKnacks : public PlayerBoundUI {
 public:
  void Init(int playerIndex) override;
  // Who has brought none has nothing to show.
  void SetVisible(bool visible, bool animate);
  bool IsVisible() const { return isVisible; }

  void OnDestroyed() override;

 private:
  void OnSetUiConfig(const GameUIConfig& config);
  void CreateControllers(const simulation::Frame& frame);
  BaseKnickKnackController& CreateController(const simulation::Frame& frame,
                                             const simulation::KnickKnackSlot& slot, int index);

  Ref<KnickKnackButtonsLayoutGroup> buttonSlotsGroup;
  Ref<VuzirizSequence> animationHide, animationShow;

  std::vector<Ref<BaseKnickKnackController>> knickKnackControllers;  // by slot
  bool isVisible = true;

  friend FIELDS_OF(PlayerKnickKnacks, PlayerBoundUI, buttonSlotsGroup, animationHide, animationShow)
};

}  // namespace client
