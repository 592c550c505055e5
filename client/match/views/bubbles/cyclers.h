/*
 * Bubbles that show another bubble as a child of theirs, chosen by the state of their entity. Both
 * refresh it from a frame of the match, and replace the child instead of changing it.
 */
#pragma once

#include "client/match/bubble_set.h"
#include "client/match/views/bubble.h"
#include "simulation/schema/events.h"

namespace simulation {
class Frame;
}

namespace client::Bubbles {

// Shows the bubble that it will make next.
class Emitter : public Bubble {
 public:
  void SetEntityHandle(lockstep::EntityHandle newEntity) override;
  void OnCreated() override;

 private:
  void refresh(const simulation::Frame& f);

  // Scale of the preview, relative to the emitter.
  float previewSize = 0.5f;
  Ref<SceneObject> currentBubbleView;

  friend FIELDS_OF(Emitter, Bubble, previewSize)
};

// Shows what it is worth now.
class CollectableCycler : public Bubble {
 public:
  void SetEntityHandle(lockstep::EntityHandle newEntity) override;
  void OnCreated() override;

 private:
  void refresh(const simulation::Frame& f);
  // Replaces the preview at once; refresh shrinks an old one first.
  void create(const simulation::Frame& f, int index);
  void handleGameOver(const simulation::EventGameOver& e);

  // Its own set, where the emitter asks the service for one.
  Asset<BubbleSet> bubbleSet;
  Ref<SceneObject> currentBubbleView;

  friend FIELDS_OF(CollectableCycler, Bubble, bubbleSet)
};

}  // namespace client::Bubbles
