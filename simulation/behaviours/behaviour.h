// What a bubble of one type does: when it is made, shot, hit, matched, touched, dropped, when turns
// and moves pass, when its countdowns end, and when it dies. One object serves all bubbles of a
// type in all matches, so it keeps nothing; what a bubble remembers is in its components.
//
// A new bubble derives from this, overrides the hooks that it needs, gets a line in registry.cpp
// and an entry in the catalogue of bubbles.
#pragma once

#include <functional>
#include <vector>

#include "lockstep/physics/physics_callbacks.h"
#include "simulation/rules/builder.h"
#include "simulation/rules/chains.h"
#include "simulation/schema/frame.h"

namespace simulation::behaviours {

using lockstep::CollisionContact2D;
using lockstep::ContactExit2D;
using lockstep::TriggerContact2D;

// The id under which the points that a bubble causes are reported.
inline int32_t ScoreSourceOf(const Bubble& bubble) {
  return static_cast<int32_t>(HashOf(bubble.entity));
}

class BaseBubbleBehaviour {
 public:
  virtual ~BaseBubbleBehaviour() = default;

  // Whether a launch takes the launcher's controls away.
  virtual bool HideControllerOnLaunch() const { return true; }

  // ---- its life. `bubble` is always the one whose behaviour this is.
  virtual void OnCreated(Frame& f, Bubble& bubble) const;
  virtual void OnInjected(
      Frame& f, Bubble& bubble) const;  // after OnCreated, for one that came onto a filled board
  virtual void OnSelected(Frame& f) const;  // loaded into the launcher
  virtual void OnDeselected(Frame& f) const;
  virtual void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                          int delayTicks, FixedVector2 originPosition, FixedVector2 destination,
                          FixedPoint launchSpeed) const;
  virtual void OnUpdate(Frame& f, Bubble& bubble) const;  // each tick, with an UpdatableBubble

  // ---- what others do to it
  virtual void OnAttachedTo(Frame& f, Bubble& bubble,
                            Bubble& other) const;  // `other` has landed beside it
  virtual bool OnHit(Frame& f, Bubble& bubble, Bubble& other,
                     bool groupHit) const;  // true when it took effect
  virtual void OnMatched(Frame& f, Bubble& bubble, Bubble& other, int score, int scoreSource,
                         int depth) const;
  virtual void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const;
  virtual void OnCollected(Frame& f, Bubble& bubble, Bubble& other) const;

  // ---- the course of the match, for every bubble on the board
  virtual void OnTurnStart(Frame& f, Bubble& bubble) const;
  virtual void OnTurnEnd(Frame& f, Bubble& bubble) const;
  virtual void OnMoveStart(Frame& f, Bubble& bubble, int index) const;
  virtual void OnMoveEnd(Frame& f, Bubble& bubble, int index) const;

  // ---- countdowns
  virtual void TriggerAction(
      Frame& f, Bubble& bubble) const;  // its BubbleDelayedTrigger has run out, and stays
  virtual void OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                         TimedComponentType type) const;

  // ---- its end
  virtual bool IsActingAsAnchor(Frame& f, EntityHandle entity) const;  // holds what hangs on it
  virtual void PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const;
  virtual void Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
                   FixedVector2 rotation3D,
                   bool groupDeath) const;  // a second time does nothing
  virtual void OnDetached(Frame& f, Bubble& bubble) const;
  virtual BubbleBuilder::CreationResult CreateDetachedBubble(Frame& f, Bubble& bubble,
                                                             bool isWithoutScore) const;
  virtual void OnDetachedBubbleAddComponent(Frame& f, EntityHandle entity, Bubble& bubble) const;
  virtual uint16_t FloorDeathTimer(Frame& f) const;

  // ---- contacts of those that fly or fall by physics
  virtual void OnCollisionEnter2D(Frame& f, const CollisionContact2D& info,
                                  DynamicBubble* dynamicBubble, Bubble& bubble) const;
  virtual void OnCollision2D(Frame& f, const CollisionContact2D& info,
                             DynamicBubble* dynamicBubble) const;
  virtual void OnCollisionExit2D(Frame& f, const ContactExit2D& info,
                                 DynamicBubble* dynamicBubble) const;
  virtual void OnTriggerEnter2D(Frame& f, const TriggerContact2D& info,
                                DynamicBubble* dynamicBubble) const;
  virtual void OnPhysicsSleep(Frame& f, EntityHandle entity) const;

  // ---- shared operations

  // Makes the falling copy of a board bubble. The board removes the bubble itself.
  void DetachBubble(Frame& f, Bubble& bubble, bool isWithoutScore) const;
  // Tells the neighbours of one that has just taken its cell, those of the highest priority first.
  static void PreAttach(Frame& f, Bubble& bubble);
  void SetDeathTrigger(Frame& f, EntityHandle entity) const;  // it has come down
  static void SetDeathTrigger(Frame& f, EntityHandle entity, uint16_t ticks);
  void CheckFloor(Frame& f, const CollisionContact2D& info) const;
  static void SetOrAddDelayedTrigger(Frame& f, Bubble& bubble, uint16_t delay, uint16_t actionType);
  static void ClearDelayedTrigger(Frame& f, Bubble& bubble);
  // For one that another bubble throws. It stands over its goal from the start, and the client
  // shows it flying there from its LaunchAnimation; its TriggerAction comes when it lands.
  static void LaunchThrownBubble(Frame& f, Bubble& bubble);
  using BubbleAction = std::function<void(Bubble&)>;
  static void ActOnBubblesInRadius(Frame& f, int boardIndex, int boardRadius,
                                   const BubbleAction& action);
  // Cells, occupied or not, with the depth of their ring. With the centre, ring k has depth k;
  // without it k - 1, and from a radius of 2 on the centre comes back at depth 1.
  static std::vector<ChainLink> GetBubblesInRadius(const Frame& f, int centerBoardIndex, int radius,
                                                   bool includeSelf);
  static void AlertNeighborOfMatch(Frame& f, int boardIndex, int source);
  static void OnExplosionHit(Frame& f, Bubble& attacker,
                             Bubble& target);  // its view is flung away from the blast
  static void PopOther(Frame& f, Bubble& bubble, Bubble& other);  // hits it once
};

}  // namespace simulation::behaviours
