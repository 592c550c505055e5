// The plain coloured bubble, the one that players shoot: it lands, looks for its colour, and three
// or more of it pop.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class Normal : public BaseBubbleBehaviour {
 public:
  enum ActionType : uint16_t { AfterLaunchAnim = 0 };  // in its BubbleDelayedTrigger

  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
  void TriggerAction(Frame& f, Bubble& bubble) const override;
  void OnMatched(Frame& f, Bubble& bubble, Bubble& other, int score, int scoreSource,
                 int depth) const override;
  void OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                 TimedComponentType type) const override;
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;
  bool IsActingAsAnchor(Frame& f, EntityHandle entity) const override;

  static void OnAfterLaunchAnim(Frame& f, Bubble& bubble);
  static bool ApplyMatch(Frame& f, Bubble& bubble);  // true when there were three or more
  static void OnAfterMatchAnim(Frame& f, EntityHandle entity);
  static void StartRippleAnimation(Frame& f, Bubble& bubble);

 private:
  static int ChargeBoosterFromMatch(Frame& f, const Bubble& bubble, int chainLength);
};

// Takes another colour of its pattern after each move.
class ColorChanger : public Normal {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnMoveEnd(Frame& f, Bubble& bubble, int index) const override;

 private:
  static void ChangeColor(Frame& f, Bubble& bubble, int index);
};

}  // namespace simulation::behaviours
