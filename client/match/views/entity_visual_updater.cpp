/*
 * Each view update brings the visuals in line with the bubbles of the predicted frame: visuals
 * whose bubble has gone are removed first, then a visual is made, told anew or just moved for each
 * bubble found. Both passes and FindView share one vector, indexed by entity index. What a visual
 * does itself runs through attempt, so one that throws is logged once and the others go on.
 */
#include "client/match/views/entity_visual_updater.h"

#include "base/log.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(EntityVisualUpdater)

void EntityVisualUpdater::OnCreated() {
  SubscribeToMatch(*this, &EntityVisualUpdater::handleGameStarted);
  SubscribeToMatch(*this, &EntityVisualUpdater::handleUpdateView);
}

EntityVisual* EntityVisualUpdater::FindView(lockstep::EntityHandle entity) const {
  const auto index = static_cast<size_t>(entity.Index);
  // The slot must still hold the very handle asked for: by index alone, another entity's view
  // could be found.
  return entity && index < views.size() && views[index].Entity == entity ? views[index].View.Get()
                                                                         : nullptr;
}

template <class Call>
void EntityVisualUpdater::attempt(Shown& shown, Call&& call) {
  try {
    call();
  } catch (const std::exception& error) {
    if (!std::exchange(shown.HasFailed, true))
      base::Log::Write(base::LogKind::Exception,
                       "The view of entity " + ToString(shown.Entity) + ": " + error.what());
  }
}

// What is left of the match before isn't this one's.
void EntityVisualUpdater::handleGameStarted(const lockstep::CallbackGameStarted&) {
  for (Shown& shown : views)
    if (shown.View) shown.View->Object().Destroy();
  views.clear();
}

void EntityVisualUpdater::handleUpdateView(const lockstep::CallbackUpdateView& callback) {
  lockstep::MatchSimulation& game = *callback.Game;
  const simulation::Frame& f = PredictedFrame(game);
  // Must come before the scan: a new bubble may take the index of one that has gone, and would
  // otherwise inherit its view.
  for (Shown& shown : views)
    if (shown.Entity && !f.Has<simulation::Bubble>(shown.Entity)) remove(game, shown);

  f.Scan<simulation::Bubble>([&](lockstep::EntityHandle entity, const simulation::Bubble&) {
    const auto index = static_cast<size_t>(entity.Index);
    if (index >= views.size()) views.resize(index + 1);
    views[index].Entity = entity;
    show(game, views[index]);
  });
}

void EntityVisualUpdater::show(lockstep::MatchSimulation& game, Shown& shown) {
  attempt(shown, [&] {
    // View is set before the event is raised, so if a handler throws, the next update goes on with
    // this view and makes no second one.
    if (!shown.View) {
      shown.View = Instantiate(bubble, viewsParent);
      shown.View->EntityHandle = shown.Entity;
      shown.View->OnEntityInstantiated.Raise(game);
    } else if (!shown.View->ShowsItsEntity(game)) {
      shown.View->OnEntityInstantiated.Raise(game);
    }
    shown.View->ApplyTransform(PoseOf(PredictedFrame(game), shown.Entity));
  });
}

void EntityVisualUpdater::remove(lockstep::MatchSimulation& game, Shown& shown) {
  if (shown.View) {
    attempt(shown, [&] { shown.View->OnEntityDestroyed.Raise(game); });
    // Tested again, as a handler of OnEntityDestroyed may have destroyed the view.
    if (shown.View && !shown.View->ManualDisposal) shown.View->Object().Destroy();
  }
  // This also clears HasFailed, so the next entity in the slot gets its own log entry.
  shown = {};
}

}  // namespace client
