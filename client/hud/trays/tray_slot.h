// One slot of a tray: a bubble, how many there are of it, and the player's tap on it.
#pragma once

#include <functional>

#include "client/match/views/bubble_prefab.h"
#include "engine/scene/scene_object.h"
#include "engine/text/label.h"
#include "engine/tween/tween.h"
#include "lockstep/frame/handles.h"

namespace simulation {
class Frame;
}

namespace client {

class TraySlot : public Component {
 public:
  Ref<BubblePrefab> Bubble;
  BubbleType Type = BubbleType::Normal;  // Normal: the colour of its place in the row
  Ref<engine::Label> Label;
  Ref<SceneObject> LabelContainer;
  Ref<SceneObject> Pivot;  // shrinks while it is pressed

  int PlayerIndex = 0;        // the seat
  bool Interactable = false;  // may be tapped, when nothing else is in the way
  std::function<void(int trayIndex)> OnClickListener;

  void Init(int player);
  void SelectSlot();
  void UpdateActiveState(bool active);
  // A small punch, one slot after the other.
  void PlayStartAnimation();
  int Count() const { return count; }

  void OnCreated() override;

 private:
  void OnGameStarted(const simulation::Frame& frame);
  void Subscribe();
  bool TakesPart(const simulation::Frame& frame) const;
  bool IsFor(lockstep::PlayerHandle player) const { return player.Seat() == PlayerIndex; }
  bool Holds(BubbleType type, uint8_t subType) const;
  // The offset is for a bubble that is only on its way out of the tray.
  void UpdateState(const simulation::Frame& frame, bool animate, int offset = 0);
  void AnimateVisibility(bool visible, bool instant);
  void UpdateLabel(bool animate);
  bool IsInteractable() const;
  void Press(float scale, float seconds);

  float punchScaleTarget = 0.15f;
  float punchScaleDuration = 0.3f;
  float punchScaleDelay = 0.05f;
  Ease punchScaleEase = Ease::Unset;
  float punchScaleElasticity = 1;
  int punchScaleVibrato = 10;

  int count = -1;
  int trayIndex = -1;  // its place in the row
  Vector3 labelScale = One;

  friend FIELDS_OF(TraySlot, Component, Bubble, Type, Label, LabelContainer, Pivot,
                   punchScaleTarget, punchScaleDuration, punchScaleDelay, punchScaleEase,
                   punchScaleElasticity, punchScaleVibrato)
};

}  // namespace client
