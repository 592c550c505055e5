/*
 * Shows a player's hit points in a battle, with a damage fill that trails the health fill. A blow
 * goes through ShowHitAnimation, which takes the bar out of its parent and calls SetHealth when
 * the punch ends; once the damage fill has drained, the bar goes back. Resyncs and healing go
 * through TakeHealth, which finishes a running blow and jumps to the frame's value. Between these,
 * currentHealth is what the bar shows and may lag behind the frame.
 */
#include "client/hud/scores/booster_health_bar.h"

#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/text/number.h"
#include "engine/tween/motions.h"

namespace client {
namespace {

using simulation::Frame;

// Fills are as long as their right anchor says.
float Fill(const UiObject& bar) { return bar.AnchorHigh().X; }
// Just the right end moves; the left end and the height stay.
void SetFill(UiObject& bar, float ratio) {
  bar.SetAnchors(bar.AnchorLow(), {ratio, bar.AnchorHigh().Y});
}

void MirrorX(SceneObject& object, float side) {
  object.SetScale(object.Scale() * Vector3(side, 1, 1));
}

// Gives 0 when the match has no battle data or its list has no entry for the seat.
int HitPoints(const Frame& frame, int seat) {
  const auto* battle = frame.TrySingleton<simulation::BattleObjectiveTrackerData>();
  if (!battle) return 0;
  const auto all = frame.ListOf(battle->PlayersHPPtr);
  return seat < all.Count() ? all[seat] : 0;
}

}  // namespace

REGISTER_TYPE(HealthBarSegment)
REGISTER_TYPE(BoosterHealthBar)

void BoosterHealthBar::Describe(Type<BoosterHealthBar>& type) {
  type.Operation("UpdateHealthTest", &BoosterHealthBar::UpdateHealthTest);
  type.Operation("UpdateDamageHealthTest", &BoosterHealthBar::UpdateDamageHealthTest);
}

bool BoosterHealthBar::TryGetUpdatedHp(const Frame& frame, int& newHp) const {
  // newHp is written even when the answer is false.
  newHp = HitPoints(frame, PlayerIndex);
  return newHp != currentHealth;
}

void BoosterHealthBar::Init(const Frame& frame, int playerIndex, bool isLocalPlayer) {
  PlayerBoundUI::Init(playerIndex);
  int hitPoints = 0;
  if (!TryGetUpdatedHp(frame, hitPoints))
    throw base::Error("HealthBar Init Failed: Start HP is not found Or Set to Zero.");
  // The order matters: SetHealth measures changes against maxHealth and sets currentHealth, from
  // which UpdateViewBySide then spaces the segments.
  maxHealth = hitPoints;
  healthAmountText->Object().SetActive(displayHealthText);
  SetHealth(hitPoints, true);
  UpdateViewBySide(isLocalPlayer);

  SubscribeToMatch<lockstep::CallbackGameResynced>(
      *this, [this](const auto& resynced) { TakeHealth(VerifiedFrame(*resynced.Game)); });
  SubscribeToMatch<simulation::EventBattleModeHPHealed>(*this, [this](const auto& e) {
    if (e.playerHealed == Handle()) TakeHealth(PredictedFrame(*e.Game));
  });
  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto&) {
    // The wish stays noted until the bar is back in its parent, so a turn that starts during a
    // blow doesn't lose it.
    mayBeRestored = true;
    TakeRestoredHealth();
  });
}

void BoosterHealthBar::OnDestroyed() {
  KillTweens(this);
  // The blow has no target, so the line above doesn't reach it. A detached root has no parent to
  // be destroyed with, so it has to be destroyed here.
  hit.Kill();
  if (isDetached && rootTransform) rootTransform->Destroy();
}

// --- How it looks

void BoosterHealthBar::UpdateViewBySide(bool isLeft) {
  // To be called once: mirroring multiplies the present scale, so a second call for the right side
  // would flip the images back, and the segments would be made twice.
  const float side = isLeft ? 1 : -1;
  MirrorX(progressFillBackgroundImage->Object(), side);
  progressFillBackgroundImage->SetSprite(isLeft ? leftSideBackground : rightSideBackground);
  const engine::Color color = isLeft ? colorLeftSideFillBackground : colorRightSideFillBackground;
  socketBackgroundImage->SetColor(color);
  CreateSegments(color);
  MirrorX(healthAmountText->Object(), side);
  // With a width of 200 the left bar has its pivot at its left edge, at -100, and the right one at
  // its right edge, at 100. Both cover the same stretch, but scale from opposite ends.
  container->SetPivot({isLeft ? 0.0f : 1.0f, container->Pivot().Y});
  container->SetPosition({-side * container->Size().X * 0.5f, container->Position().Y});
}

void BoosterHealthBar::CreateSegments(engine::Color color) {
  // With zero or less the loop below would never reach currentHealth.
  if (healthPerSegment <= 0) return;
  // With 25 points per segment, 100 hit points and a width of 400, step is 100 and lines stand at
  // 100, 200 and 300. None stands at 400, where the bar ends.
  const float step = static_cast<float>(healthPerSegment) / static_cast<float>(currentHealth) *
                     segmentsParentTransform->Size().X;
  for (int k = 1; k * healthPerSegment < currentHealth; ++k) {
    HealthBarSegment& segment = Instantiate(segmentPrefab, segmentsParentTransform);
    const Vector3 place = segment.Object().Position();
    segment.Object().SetPosition({static_cast<float>(k) * step, place.Y, place.Z});
    segment.Init(color);
  }
}

void BoosterHealthBar::UpdateBarColor(float ratio) {
  currentColor = HealthRules::ColorAt(ratio, {colorFullHealth, colorHalfHealth, colorLowHealth,
                                              barColorThresholds, mediumHealthThreshold});
  progressFillHealthImage->SetColor(currentColor);
}

void BoosterHealthBar::UpdateLowHealthEffect(float ratio) {
  lowHealthSequence.Kill();
  KillTweens(progressFillHealthImage);
  // A ratio equal to the threshold already pulses. The pulse first moves to the bar's plain
  // colour, then swings between that and the warning colour until it is killed.
  if (ratio > lowHealthThreshold) return progressFillHealthImage->SetColor(currentColor);
  Image& fill = *progressFillHealthImage;
  lowHealthSequence = Sequence::New(&fill);
  lowHealthSequence.Append(ColorTo(fill, currentColor, lowHealthLoopDuration));
  lowHealthSequence.Append(ColorTo(fill, lowHealthAnimationColor, lowHealthLoopDuration)
                               .SetEase(lowHealthEase)
                               .SetLoops(-1, Loop::Yoyo));
}

// --- How it changes

void BoosterHealthBar::KillFillTweens() {
  // Killed tweens don't run their completion. If that stops a damage fill which would have brought
  // the bar home, the new fill in SetHealth takes over the task.
  KillTweens(this);
  KillTweens(progressFillDamage);
  KillTweens(progressFillHealth);
}

void BoosterHealthBar::SetHealth(int newHp, bool isInstant) {
  KillFillTweens();
  if (displayHealthText) {
    healthAmountText->SetText(FormatNumber(newHp));
    Tween punch = PunchCharacters(*healthAmountText, 0.1f, 0.5f).SetTarget(this);
    if (isInstant) punch.Complete();
  }
  const float prevRatio = GetHealthRatio(static_cast<float>(currentHealth));
  const float newRatio = GetHealthRatio(static_cast<float>(newHp));
  // The share of all hit points that changes sets the pace: from 80 to 50 of 100 gives 0.3, so a
  // barFillDuration of 2 seconds becomes 0.6. An instant change, or a maximum of 0, takes no time.
  const float change =
      isInstant || maxHealth == 0
          ? 0
          : static_cast<float>(std::abs(currentHealth - newHp)) / static_cast<float>(maxHealth);
  currentHealth = newHp;

  // Without a target, the next change leaves it alone; it still ends with the bar. When it is over,
  // a later change may already have said more.
  Tween color =
      Change<float>(
          this, [prevRatio] { return prevRatio; }, [this](float ratio) { UpdateBarColor(ratio); },
          newRatio, change * barFillDuration)
          .SetTarget({})
          .OnComplete([this] {
            const float ratio = GetHealthRatio(static_cast<float>(currentHealth));
            UpdateBarColor(ratio);
            UpdateLowHealthEffect(ratio);
          });
  // The health fill jumps at once; the damage fill follows after its delay, and the gap between
  // them is what was lost.
  SetFill(*progressFillHealth, newRatio);
  UiObject& damage = *progressFillDamage;
  Tween fill = Change<float>(
                   &damage, [&damage] { return Fill(damage); },
                   [&damage](float ratio) { SetFill(damage, ratio); }, newRatio,
                   change * damageBarFillDuration)
                   .SetDelay(barFillDelay)
                   .SetEase(barFillEase)
                   .OnComplete([this] {
                     progressFillDamage->SetActive(false);
                     // Another blow has begun and needs the bar outside its parent; its own
                     // SetHealth will bring it back later.
                     if (hit.IsAlive()) return;
                     GetBackInParent();
                     TakeRestoredHealth();
                   });
  if (!isInstant) return;
  // Completing runs both handlers now, so the colour is final and the damage fill hidden before
  // this returns.
  color.Complete();
  fill.Complete();
}

void BoosterHealthBar::ShowHitAnimation(const Frame& frame, int landedScore) {
  hit.Complete();  // the blow before this one has its effect now
  const std::optional<int> left =
      HealthRules::AfterHit(currentHealth, HitPoints(frame, PlayerIndex), landedScore);
  // No result means there is no blow to show, and the bar stays in its parent.
  if (!left) return;
  LeaveParent();

  CanvasGroup& flash = *flashBarCanvasGroup;
  KillTweens(&flash);
  // The flash covers the health fill at its length before the blow.
  SetFill(*flashBar, Fill(*progressFillHealth));
  FadeTo(flash, flashInValue, hudFadeOutDuration)
      .SetEase(Ease::OutFlash)
      .OnComplete([this, &flash, left = *left] {
        progressFillDamage->SetActive(true);
        // The health fill shortens under the flash while the damage fill keeps its old length.
        SetFill(*progressFillHealth, GetHealthRatio(static_cast<float>(left)));
        FadeTo(flash, flashOutValue, hudFadeInDuration).SetEase(Ease::InOutQuad);
      });

  // Not with the bar as its target: SetHealth kills those, and the bar would never come back.
  const PunchOptions once{.Vibrato = 0, .Elasticity = 0};
  // Seat 0 gives -1 and seat 1 gives 1, so the two bars are pushed in opposite directions.
  const float away = static_cast<float>(2 * PlayerIndex - 1) * positionPunchAmplitude;
  const Vector3 size = container->Scale();
  const float squash = scalePunchAmplitude.X;
  hit = Sequence::New();
  hit.Join(PunchPosition(*rootTransform, Right * away, hitPositionDuration, once));
  hit.Join(PunchScale(*container, {size.X * squash, size.Y * squash}, hitScaleDuration, once));
  hit.OnComplete([this, left = *left] {
    // Cleared before SetHealth, so that the end of the damage fill doesn't take this blow for one
    // still running.
    hit = {};
    SetHealth(left, false);
  });
}

// A blow under way would bring its own hit points back.
void BoosterHealthBar::TakeHealth(const Frame& frame) {
  // The flash goes first: its handler writes the blow's length into the health fill, and later it
  // would overwrite the frame's value.
  CompleteTweens(flashBarCanvasGroup);
  hit.Complete();
  if (int newHp; TryGetUpdatedHp(frame, newHp)) SetHealth(newHp, true);
}

void BoosterHealthBar::LeaveParent() {
  if (isDetached) return;
  isDetached = true;
  parent = rootTransform->Parent();
  // Place and scale are noted before the root leaves, as they are what GetBackInParent sets again
  // under the parent.
  rootPosition = rootTransform->Position();
  rootScale = rootTransform->Scale();
  rootTransform->SetParent(nullptr, Keep::WorldPlace);
}

void BoosterHealthBar::GetBackInParent() {
  if (!isDetached) return;
  isDetached = false;
  rootTransform->SetParent(parent);
  rootTransform->SetPosition(rootPosition);
  rootTransform->SetScale(rootScale);
  // The rotation isn't remembered but cleared, so the root is expected to have none within its
  // parent.
  rootTransform->SetRotation({});
}

// A new round of the battle begins with all hit points.
void BoosterHealthBar::TakeRestoredHealth() {
  // While the bar is detached the wish is kept, and the end of the damage fill calls this again.
  if (!mayBeRestored || isDetached) return;
  // Lowered before SetHealth, whose instant completion comes back into this method.
  mayBeRestored = false;
  const Frame* frame = PredictedFrame();
  // Just a gain is taken here; a loss is left to the blow that shows it.
  if (int newHp; frame && TryGetUpdatedHp(*frame, newHp) && newHp > currentHealth)
    SetHealth(newHp, true);
}

}  // namespace client
