/*
 * Keeps one view for each entity that has a SyncedAnimation in the predicted frame of the observed
 * match. Each update creates what is missing, replaces a view whose asset id has changed, poses it
 * by the timer, and then destroys those whose entity has lost the component. `activeAnimations` is
 * the shared list behind all of this. One match is observed at a time, from its start or a
 * finished scene load until it is destroyed or a new load begins.
 */
#include "client/match/synced/simulation_animations_syncer.h"

#include "base/log.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

using lockstep::EntityHandle;
using lockstep::MatchSimulation;
using simulation::Frame;
using simulation::SyncedAnimation;

REGISTER_TYPE(SimulationAnimationsSyncer)

void SimulationAnimationsSyncer::OnCreated() {
  // Before the subscriptions, so that no update meets an empty router. A bad id throws here, with
  // nothing subscribed yet.
  providersRouter = AssetProvidersRouter(*ProvidersConfig);
  const auto observe = [this](const auto& e) { OnGameStarted(*e.Game); };
  // None has ended before it began.
  const auto isObserved = [this](const auto& e) { return e.Game && e.Game == observedGame; };
  // Either event may be the first to bring the match; OnGameStarted ignores the second.
  SubscribeToMatch<lockstep::CallbackGameStarted>(*this, observe);
  SubscribeToMatch<lockstep::CallbackSceneLoadDone>(*this, observe);
  SubscribeToMatch<lockstep::CallbackUpdateView>(
      *this, [this](const auto& e) { OnObservedGameUpdated(*e.Game); }, {.Filter = isObserved});
  SubscribeToMatch<lockstep::CallbackGameDestroyed>(
      *this, [this](const auto& e) { OnObservedGameDestroyed(*e.Game, true); },
      {.Filter = isObserved});
  // A scene load only lets go of the match. The views stay, and the first update after the load
  // sorts out which still belong.
  SubscribeToMatch<lockstep::CallbackSceneLoadBegin>(
      *this, [this](const auto& e) { OnObservedGameDestroyed(*e.Game, false); },
      {.Filter = isObserved});
}

// The handlers hold `this`, so they must not outlive it.
void SimulationAnimationsSyncer::OnDestroyed() { UnsubscribeFromMatch(*this); }

void SimulationAnimationsSyncer::OnGameStarted(MatchSimulation& game) {
  // The first match stays until it is let go; another that starts meanwhile is ignored.
  if (!observedGame) observedGame = &game;
}

void SimulationAnimationsSyncer::OnObservedGameUpdated(MatchSimulation& game) {
  const Frame& f = PredictedFrame(game);
  f.Scan<SyncedAnimation>([&](EntityHandle entity, SyncedAnimation& animation) {
    // One that fails must not keep the others, and all events of this update, from the player.
    try {
      Show(f, entity, animation);
    } catch (const std::exception& error) {
      // Also removes a view that failed halfway, so the next update tries again from the start.
      DestroyAsset(entity);
      const std::string what = ToString(entity) + " " + animation.AssetGUID.ToString();
      // As a failing animation is tried again with each update, the set keeps the log to one entry
      // for each pair of entity and asset.
      if (reportedFaults.insert(what).second)
        base::Log::Write(base::LogKind::Error, "Animation " + what + ": " + error.what());
    }
  });
  // Backwards, because DestroyAsset erases from this list: what moves down into the gap has been
  // checked already.
  for (size_t i = activeAnimations.size(); i-- > 0;)
    if (const EntityHandle entity = activeAnimations[i].Entity; !f.Has<SyncedAnimation>(entity))
      DestroyAsset(entity);
}

void SimulationAnimationsSyncer::Show(const Frame& f, EntityHandle entity,
                                      const SyncedAnimation& animation) {
  ActiveAnimation* active = Find(entity);
  if (active && active->AssetGuid != animation.AssetGUID.ToString()) {
    DestroyAsset(entity);
    // The erased entry left this pointer dangling; null leads to a new view below.
    active = nullptr;
  }
  if (!active) active = &CreateAsset(f, entity, animation);
  // A view made just above is posed in this same update.
  active->SyncedAnimation->Set(f, entity, animation.AnimationName.ToString(), animation.Time);
}

// The pointer holds only until the list next grows or shrinks.
SimulationAnimationsSyncer::ActiveAnimation* SimulationAnimationsSyncer::Find(EntityHandle entity) {
  for (ActiveAnimation& active : activeAnimations)
    if (active.Entity == entity) return &active;
  return nullptr;
}

SimulationAnimationsSyncer::ActiveAnimation& SimulationAnimationsSyncer::CreateAsset(
    const Frame& f, EntityHandle entity, const SyncedAnimation& animation) {
  const std::string guid = animation.AssetGUID.ToString();
  // If this throws, nothing has been added to the list yet.
  BaseSyncedAnimation& view =
      providersRouter.Build(f, entity, guid, animation.AnimationName.ToString());
  activeAnimations.push_back({entity, guid, view});  // first: what fails below is taken away again
  view.SetUp(f, entity);
  // After SetUp, which places things in world coordinates; keeping the world place means the
  // parent does not shift them.
  view.Object().SetParent(AnimationsParent, Keep::WorldPlace);
  return activeAnimations.back();
}

// Takes the handle by value, as callers may pass one from the very list that is erased here. An
// entity without a view is no error.
void SimulationAnimationsSyncer::DestroyAsset(EntityHandle contextEntity) {
  std::erase_if(activeAnimations, [&](const ActiveAnimation& active) {
    if (active.Entity != contextEntity) return false;
    // The view may be gone already; its entry is erased all the same.
    if (active.SyncedAnimation) active.SyncedAnimation->Object().Destroy();
    return true;
  });
}

void SimulationAnimationsSyncer::OnObservedGameDestroyed(MatchSimulation&, bool destroyed) {
  // Frees the place for the next match, or for the same one after its scene has loaded.
  observedGame = nullptr;
  if (!destroyed) return;
  while (!activeAnimations.empty()) DestroyAsset(activeAnimations.back().Entity);
}

}  // namespace client
