/*
 * Turns two match events into flying effects. A charged booster sends off a series of delayed
 * stars towards the active booster's fill target, and a collected multiplier creates one labelled
 * effect at once. Both handlers read the predicted frame of the event's game, and both give up
 * quietly when what they need from it isn't there.
 */
#include "client/match/effects/special_bubbles_effect_manager.h"

#include "client/core/util/generic_extensions.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/match/effects/booster_pods.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/entity_pose.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/rules/game_helper.h"

namespace client {

REGISTER_TYPE(SpecialBubblesEffectManager)

void SpecialBubblesEffectManager::OnCreated() {
  SubscribeToMatch(*this, &SpecialBubblesEffectManager::HandleBoosterChargedFromMatch);
  SubscribeToMatch(*this, &SpecialBubblesEffectManager::HandleMultiplierCollected);
}

void SpecialBubblesEffectManager::HandleBoosterChargedFromMatch(
    const simulation::EventBoosterChargedFromMatch& e) {
  const simulation::Frame& f = PredictedFrame(*e.Game);
  const Ref<SceneObject> target = ActiveBoosterFillTarget(f);
  // No target, no stars: this is settled once, before anything is scheduled.
  if (!target) return;
  // The event counts its delay in ticks, while the timer below wants seconds.
  const float delay = lockstep::ToFloat(simulation::TimeExtensions::TicksToSeconds(e.Delay, f));
  // The event is gone by the time that the stars leave.
  const auto leave = [this, target, position = ToWorld(e.Position), seat = e.PlayerRef.Seat()] {
    BoosterFillEffect& star = Instantiate(boosterFillEffectPrefab);
    star.Object().SetScale(One * boosterFillEffectBaseScale);
    star.Init(position, target, true, seat);
  };
  // Each star waits one item delay longer than the last. With an Amount of 3, a delay of 1 s and
  // 0.05 s between stars, they leave after 1, 1.05 and 1.1 s. An Amount of 0 schedules none.
  for (int i = 0; i < e.Amount; ++i)
    GenericExtensions::Delay(*this, delay + boosterFillItemDelay * static_cast<float>(i), leave);
}

void SpecialBubblesEffectManager::HandleMultiplierCollected(
    const simulation::EventMultiplierCollected& e) {
  const simulation::Frame& f = PredictedFrame(*e.Game);
  const auto* trackers = f.TrySingleton<simulation::MultiplierObjectiveTrackerData>();
  if (!trackers) return;  // the mode knows no multipliers
  MultiplierEffect& effect = Instantiate(multiplierEffect, &Object());
  // The number shown is the player's total from the tracker, looked up by seat, as the event is
  // asked only for player and position.
  effect.Init(
      e.PlayerRef, trackers->PlayersMultiplier[e.PlayerRef.Seat()],
      PlayerUtils::IsPlayerLocalHuman(f, e.PlayerRef) ? localPlayerColor : remotePlayerColor,
      ToWorld(e.Position));
}

}  // namespace client
