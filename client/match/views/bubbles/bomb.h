/*
 * Bubbles that tremble when their action is triggered, some of which also show state of their
 * entity, and a projectile that shows the bubble it carries. A Bomb needs SetEntityHandle before
 * OnActionTriggered, as the former fetches the duration that the latter shakes for.
 */
#pragma once

#include "client/match/per_bubble_config.h"
#include "client/match/views/bubble.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/text/label.h"
#include "simulation/schema/events.h"

namespace client::Bubbles {

// Trembles before it goes off.
class Bomb : public Bubble {
 public:
  // The reach of the trembling; at 0 it stays still.
  float Strength = 0;
  int32_t Frequency = 30;

  void SetEntityHandle(lockstep::EntityHandle newEntity) override;
  void OnActionTriggered(lockstep::FixedVector2 otherPosition) override;

 private:
  // Remains 0 until a config has been found for the entity.
  float duration = 0;

  friend FIELDS_OF(Bomb, Bubble, Strength, Frequency)
};

// Tells how strong it has become.
class ImprovingBomb : public Bomb {
 public:
  void OnCreated() override;
  void SetEntityHandle(lockstep::EntityHandle newEntity) override;

 private:
  void handleBombUpdated(const simulation::EventBombUpdated& e);

  // May be empty, so it is tested before text is written to it.
  Ref<engine::Label> Label;

  friend FIELDS_OF(ImprovingBomb, Bomb, Label)
};

// Shows the colour that it will spread.
class PainterBomb : public Bomb {
 public:
  void SetEntityHandle(lockstep::EntityHandle newEntity) override;

 private:
  Asset<SpritePerBubbleConfig> spritePerBubbleConfig;
  Ref<SpriteRenderer> bubbleRenderer;

  friend FIELDS_OF(PainterBomb, Bomb, spritePerBubbleConfig, bubbleRenderer)
};

// Carries the bubble that it will leave.
class PainterBombProjectile : public Bubble {
 public:
  void SetEntityHandle(lockstep::EntityHandle newEntity) override;

 private:
  Ref<SceneObject> bubbleContainer;

  friend FIELDS_OF(PainterBombProjectile, Bubble, bubbleContainer)
};

// Not a Bomb, so it holds neither strength nor duration of its own.
class DBomb : public Bubble {
 public:
  void OnActionTriggered(lockstep::FixedVector2 otherPosition) override;

 private:
  friend FIELDS_OF(DBomb, Bubble)
};

}  // namespace client::Bubbles
