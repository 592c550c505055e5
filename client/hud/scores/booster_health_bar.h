// The hit points of a player's character in a battle. They fall when a score lands on the
// character, not when the match counts it: whoever lets a score land calls ShowHitAnimation.
//
// During a hit the bar has no parent, so that the pod's own shaking doesn't move it; it therefore
// has a canvas of its own.
#pragma once

#include <vector>

#include "client/hud/player_bound_ui.h"
#include "client/hud/scores/health_bar_segment.h"
#include "client/hud/scores/health_rules.h"
#include "engine/data/asset.h"
#include "engine/text/label.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas_group.h"

namespace client {

class BoosterHealthBar : public PlayerBoundUI {
 public:
  using PlayerBoundUI::Init;
  // An Error when the match has no hit points for that seat.
  void Init(const simulation::Frame& frame, int playerIndex, bool isLocalPlayer);
  // A score has landed on the character.
  void ShowHitAnimation(const simulation::Frame& frame, int landedScore);
  void SetHealth(int newHp, bool isInstant);

  float GetHealthRatio(float hp) const {
    return HealthRules::Ratio(hp, static_cast<float>(maxHealth), oneHpVisualAmount);
  }
  int CurrentHealth() const { return currentHealth; }
  bool IsDetached() const { return isDetached; }

  // For tools.
  void UpdateHealthTest() { SetHealth(testHealth, true); }
  void UpdateDamageHealthTest() { SetHealth(testHealth, false); }
  static void Describe(Type<BoosterHealthBar>& type);

  void OnDestroyed() override;

 private:
  bool TryGetUpdatedHp(const simulation::Frame& frame, int& newHp) const;
  void UpdateViewBySide(bool isLeft);
  void CreateSegments(engine::Color color);
  void UpdateBarColor(float ratio);
  void UpdateLowHealthEffect(float ratio);
  void KillFillTweens();
  void TakeHealth(const simulation::Frame& frame);
  void LeaveParent();
  void GetBackInParent();
  void TakeRestoredHealth();

  Ref<UiObject> rootTransform, container;
  Ref<CanvasGroup> flashBarCanvasGroup;
  Ref<UiObject> flashBar;
  Ref<UiObject> progressFillHealth, progressFillDamage;
  Ref<Image> progressFillHealthImage;
  Ref<Image> progressFillBackgroundImage, progressFillMaskImage, socketBackgroundImage;
  Ref<Label> healthAmountText;
  Asset<Sprite> leftSideBackground, rightSideBackground;
  Ref<UiObject> segmentsParentTransform;
  Asset<HealthBarSegment> segmentPrefab;

  engine::Color colorLeftSideFillBackground{0, 0, 1, 1};
  engine::Color colorRightSideFillBackground{1, 0, 0, 1};
  int healthPerSegment = 200;
  float hudFadeInDuration = 0.2f;
  float hudFadeOutDuration = 0.1f;
  float offsetMinHealthFill = 20;
  float damageBarFillDuration = 1.5f;
  float barFillDuration = 1.5f;
  float barFillDelay = 0.1f;
  Ease barFillEase = Ease::InOutQuad;
  bool displayHealthText = false;
  float oneHpVisualAmount = 0.1f;
  float lowHealthThreshold = 0.3f;
  engine::Color lowHealthAnimationColor{1, 0, 0, 1};
  float lowHealthLoopDuration = 0.2f;
  Ease lowHealthEase = Ease::InOutCubic;
  engine::Color colorFullHealth{0, 1, 0, 1};
  engine::Color colorHalfHealth{1, 0.92156863f, 0.015686275f, 1};
  engine::Color colorLowHealth{1, 0, 0, 1};
  Vector2 barColorThresholds{0.2f, 0.9f};
  float mediumHealthThreshold = 0.6f;
  float positionPunchAmplitude = 0.2f;
  Vector2 scalePunchAmplitude{-0.2f, 0.2f};
  float hitPositionDuration = 0.3f;
  float hitScaleDuration = 0.15f;
  float flashInValue = 1;
  float flashOutValue = 0;
  int testHealth = 100;

  int maxHealth = 0;
  int currentHealth = 0;
  engine::Color currentColor;
  Sequence lowHealthSequence;
  Sequence hit;  // the blow, until the fill begins to fall
  bool isDetached = false;
  bool mayBeRestored = false;  // a turn has begun since it was last up to date
  Ref<SceneObject> parent;     // and where it belongs in there
  Vector3 rootPosition, rootScale = One;

  friend FIELDS_OF(BoosterHealthBar, PlayerBoundUI, rootTransform, container, flashBarCanvasGroup,
                   flashBar, progressFillHealth, progressFillDamage, progressFillHealthImage,
                   progressFillBackgroundImage, progressFillMaskImage, socketBackgroundImage,
                   healthAmountText, leftSideBackground, rightSideBackground,
                   segmentsParentTransform, segmentPrefab, colorLeftSideFillBackground,
                   colorRightSideFillBackground, healthPerSegment, hudFadeInDuration,
                   hudFadeOutDuration, offsetMinHealthFill, damageBarFillDuration, barFillDuration,
                   barFillDelay, barFillEase, displayHealthText, oneHpVisualAmount,
                   lowHealthThreshold, lowHealthAnimationColor, lowHealthLoopDuration,
                   lowHealthEase, colorFullHealth, colorHalfHealth, colorLowHealth,
                   barColorThresholds, mediumHealthThreshold, positionPunchAmplitude,
                   scalePunchAmplitude, hitPositionDuration, hitScaleDuration, flashInValue,
                   flashOutValue, testHealth)
};

}  // namespace client
