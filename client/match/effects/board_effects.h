// Turns the match's events into what is seen and heard on the board, and reports the player's running
// score to the match. There is one in the match's scene.
#pragma once

#include "client/match/effects/bubble_effect.h"
#include "client/match/effects/extra_move_effect.h"
#include "client/match/effects/gunner_bubble_created_effect.h"
#include "client/match/effects/row_effects.h"
#include "client/match/game_config_asset.h"
#include "client/match/views/entity_visual_updater.h"
#include "simulation/schema/events.h"

namespace client {

// These names serve only as template arguments and pointer targets here, so declaring them is
// enough. Code that uses their members must include their headers.
class BoosterFillEffect;
class BubbleView;
class OpponentsTurnNotification;

// The event handlers are private and return nothing, so other classes can neither call them nor
// learn a result from them. What a handler needs has to come with the event or from the fields
// below.
class BoardEffects : public Component {
 public:
  static constexpr const char* Tag = "BoardEffects";

  void OnStarted() override;

 private:
  void BubbleMatched(const simulation::EventBubbleMatched& e);
  void BubbleExpired(const simulation::EventBubbleExpired& e);
  void Score(const simulation::EventScore& e);
  void ExtraMove(const simulation::EventExtraMove& e);
  // One body for events that differ in type but are shown in the same way; the caller picks the
  // slots for effect and sound. It has no body in this header, so it can be instantiated only
  // where its definition is visible.
  template <class Event>
  void BubbleAction(const Event& e, EffectSlot effectSlot, BubbleSfxSlot sfxSlot);
  void RequestBubbleShake(const simulation::EventRequestBubbleShake& e);
  void BubbleShuffled(const simulation::EventBubbleShuffled& e);
  void BubbleHit(const simulation::EventBubbleHit& e);
  void BoosterCharged(const simulation::EventBoosterCharged& e);
  void BubbleLaunched(const simulation::EventBubbleLaunched& e);
  void BubbleLaunchStage(const simulation::EventBubbleLaunchStage& e);
  void BubbleCollided(const simulation::EventBubbleCollided& e);
  void BubbleDied(const simulation::EventBubbleDied& e);
  void BubbleRipple(const simulation::EventBubbleRipple& e);
  void TurnStarted(const simulation::EventTurnStarted& e);
  void TurnEnded(const simulation::EventTurnEnded& e);
  void IllegalRowHit(const simulation::EventBubbleHitIllegalRow& e);
  void ExcessRowsDetached(const simulation::EventExcessRowDetached& e);
  void OnGunnerBubbleCreated(const simulation::EventGunnerBubbleCreated& e);
  void OnEngineerBubbleAdded(const simulation::EventOnEngineerBubbleAdded& e);
  void OnGameStateChanged(const simulation::EventGameStateChanged& e);
  void OnMoveCompleted(const simulation::EventMoveCompleted& e);

  // None where there is no view, or it is none of a bubble.
  BubbleView* FindBubbleView(lockstep::EntityHandle entity) const;
  // An index names nothing by itself, so the frame to which it belongs goes with it. The result
  // can be null here too.
  BubbleView* FindBubbleView(const simulation::Frame& f, int index) const;
  // What the catalogue has for that type.
  void ShowAndPlay(BubbleType type, uint8_t subType, Vector3 position, Quaternion rotation,
                   EffectSlot effectSlot, BubbleSfxSlot sfxSlot);
  // The same pair that CelebrationEffectConfig::GetRandomCelebrationEffect returns, where an empty
  // asset means that the move earned no row or that the row has no prefabs.
  std::pair<Asset<SceneObject>, Vector3> FetchCelebrationEffect(
      const simulation::MoveStatisticsState& stats) const;
  // Static, so it works from its arguments alone. The effect comes by reference: a caller that
  // puts the call off must keep its own copy of the asset alive until then.
  static void CelebrateMove(const Asset<SceneObject>& effect, Vector3 offset);

  // A copy of this does nothing until its Init is called with type and subtype, which colours the
  // particles and starts the spin.
  Asset<MatchEffect> matchEffectPrefab;
  Asset<ExtraMoveEffect> extraMoveEffectPrefab;
  Asset<BoosterFillEffect> boosterFillEffectPrefab;
  Asset<BubbleHitIllegalRowEffect> bubbleHitIllegalRowEffect;
  Asset<ExcessRowsDetachedEffect> excessRowsDetachedEffect;
  Asset<SceneObject> bubbleShuffleEffect;
  Asset<GunnerBubbleCreatedEffect> gunnerBubbleCreatedEffect;
  Asset<SceneObject> engineerAppearReplaceEffect;
  bool playTurnStartSfxForEnemy = false;
  Ref<OpponentsTurnNotification> opponentsTurnNotification;

  // This and gameConfig are absent from the field list below, so code has to set them before a
  // handler uses them.
  Ref<EntityVisualUpdater> views;
  Asset<GameConfigAsset> gameConfig;

  friend FIELDS_OF(BoardEffects, Component, matchEffectPrefab, extraMoveEffectPrefab,
                   boosterFillEffectPrefab, bubbleHitIllegalRowEffect, excessRowsDetachedEffect,
                   bubbleShuffleEffect, gunnerBubbleCreatedEffect, engineerAppearReplaceEffect,
                   playTurnStartSfxForEnemy, opponentsTurnNotification)
};

}  // namespace client
