// A player's platform with the booster's character: it shows how far the booster is charged, and a
// tap on it loads the booster's shot into the launcher.
#pragma once

#include <optional>
#include <vector>

#include "client/hud/player_bound_ui.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"

namespace client {

class BoosterFillDisplay;
class BoosterHealthBar;
class BubblePrefab;
enum class ScoreboardType : int32_t;
struct GameUIConfig;

class PlayerBoosterUI : public PlayerBoundUI {
 public:
  Ref<SceneObject> BoosterPivot;  // the character's; its place is the pod's for all effects
  Ref<SceneObject> HighlightRoot;
  Ref<SceneObject> BoosterFullEffect;  // lit when fully charged
  Ref<client::BoosterFillDisplay> BoosterFillDisplay;
  Ref<SceneObject> BoosterFillEffect;  // a burst when a charge arrives; switches itself off
  std::vector<Ref<SceneObject>> ActiveEffects;  // during the player's turn
  bool EnableAnimationMirror = false;
  Ref<VuzirizSequence> AnimIn, AnimOut;  // of the pod as a whole
  Ref<VuzirizSequence> IdleAnimation, ReturnToBaseAnim;
  Ref<BubblePrefab> BoosterBubble;  // the character

  void Init(int playerIndex) override;
  // Whether the booster of that seat is charged, if it is this one's.
  void UpdateBoosterView(const simulation::Frame& frame, int seat);
  void ShowActive(const simulation::Frame& frame);
  void Deactivate();
  void Animate(bool newVisible);
  void DisableFillEffect();

  BoosterHealthBar* HealthBar() const { return boosterHealthBar; }  // in battles
  SceneObject* BoosterFillAnimTarget() const { return boosterFillEffectTarget; }

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Subscribe();
  void InitHealthBar(const simulation::Frame& frame, ScoreboardType type);
  void OnSetUiConfig(const GameUIConfig& config);
  void OnBoosterChargeEffect(int seat);
  void ResetBoosterVisualState();
  void PointerUp();
  Task<> PlayGameOverAnimation(bool hasWon);

  Ref<SceneObject> boosterHealthBarContainer;
  Asset<BoosterHealthBar> boosterHealthBarPrefab;
  float gameOverAnimationDelay = 0.5f;

  Ref<BoosterHealthBar> boosterHealthBar;
  Ref<SceneObject> boosterFillEffectTarget;
  Vector3 boosterOriginalScale = One;
  Tween idleAnimationTween;
  Tween growing;  // of the character, back to its own size
  std::optional<bool> visible;

  friend FIELDS_OF(PlayerBoosterUI, PlayerBoundUI, BoosterPivot, HighlightRoot, BoosterFullEffect,
                   BoosterFillDisplay, BoosterFillEffect, ActiveEffects, EnableAnimationMirror,
                   AnimIn, AnimOut, IdleAnimation, ReturnToBaseAnim, BoosterBubble,
                   boosterHealthBarContainer, boosterHealthBarPrefab, gameOverAnimationDelay)
};

}  // namespace client
