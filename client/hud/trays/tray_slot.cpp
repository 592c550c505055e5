/*
 * Shows how many bubbles of one kind a player has left, and passes taps on. The start of the match
 * gives the slot its index and its subscriptions; Init then binds it to a seat. From there tray
 * events lead to UpdateState, which reads the count from the predicted frame rather than adding up
 * events, and animates only when the number differs from the one on show. Taps go from the pointer
 * callbacks through IsInteractable to OnClickListener.
 */
#include "client/hud/trays/tray_slot.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/event_trigger_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "simulation/rules/knick_knacks.h"

namespace client {

using lockstep::PlayerHandle;
using simulation::Frame;

REGISTER_TYPE(TraySlot)

void TraySlot::OnCreated() {
  SubscribeToMatch<lockstep::CallbackGameStarted>(
      *this, [this](const auto& started) { OnGameStarted(PredictedFrame(*started.Game)); });
}

bool TraySlot::TakesPart(const Frame& frame) const {
  // With 4 colours, indices 0 to 3 take part. The index is -1 until the match starts, which fails
  // too.
  return trayIndex >= 0 && trayIndex < frame.GameConfig().Flags.NormalSubtypeColors;
}

void TraySlot::OnGameStarted(const Frame& frame) {
  if (trayIndex >= 0) return;  // the match goes on after a lost connection
  // The order among the siblings decides which tray entry is shown, so moving slots in the scene
  // changes their colours.
  trayIndex = Object().Index();
  // Leaves before Subscribe, so an unused slot stays at scale zero and no event brings it back.
  if (!TakesPart(frame)) return Object().SetScale({});
  Subscribe();
  labelScale = Label->Object().Scale();
  Label->SetText("");
  LabelContainer->SetActive(false);

  EventTrigger& pointer = *Object().Find<EventTrigger>();
  EventTriggerExtensions::AddCallback(pointer, PointerKind::PointerDown, [this] {
    if (IsInteractable()) Press(0.8f, 0.05f);
  });
  EventTriggerExtensions::AddCallback(pointer, PointerKind::PointerExit, [this] {
    Press(1, 0.2f);  // also when its turn has ended under the finger
  });
  EventTriggerExtensions::AddCallback(pointer, PointerKind::PointerUp, [this] {
    // Goes back to full size even if the tap no longer counts; only the selection depends on the
    // check.
    Press(1, 0.2f);
    if (IsInteractable()) SelectSlot();
  });
}

void TraySlot::Subscribe() {
  SubscribeToMatch<simulation::EventBubbleAddedToTray>(*this, [this](const auto& e) {
    if (!IsFor(e.Player) || !Holds(e.Type, e.SubType)) return;
    UpdateState(PredictedFrame(*e.Game), true);
    ServiceLocator::SfxService().PlayBubbleSlotSfx(e.Type, BubbleSfxSlot::AddedToTray);
  });
  SubscribeToMatch<simulation::EventBubbleRemovedFromTray>(*this, [this](const auto& e) {
    if (IsFor(e.Player) && Holds(e.Type, e.SubType)) UpdateState(PredictedFrame(*e.Game), true);
  });
  SubscribeToMatch<simulation::EventTrayUpdated>(*this, [this](const auto& e) {
    if (IsFor(e.PlayerRef)) UpdateState(PredictedFrame(*e.Game), true);
  });
  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto& e) {
    const Frame& frame = PredictedFrame(*e.Game);
    // Not limited to this seat: the look follows whether a local human has the turn, in both
    // players' trays.
    UpdateActiveState(PlayerUtils::IsPlayerLocalHuman(frame, e.PlayerRef));
    if (IsFor(e.PlayerRef)) UpdateState(frame, false);
  });
  SubscribeToMatch<simulation::EventBubbleSelectedInTray>(*this, [this](const auto& e) {
    if (!IsFor(e.Player)) return;
    const bool isThisOne = e.Type == Type && e.SubType == trayIndex;
    // The chosen bubble is still counted in the tray. With 3 left the chosen slot shows 2, while
    // the others are refreshed with no offset, which gives a slot chosen earlier its bubble back.
    UpdateState(PredictedFrame(*e.Game), true, isThisOne ? -1 : 0);
  });
  SubscribeToMatch<simulation::EventBoosterSelected>(*this, [this](const auto& e) {
    if (IsFor(e.Player)) UpdateState(PredictedFrame(*e.Game), true);
  });
  SubscribeToMatch<simulation::EventGameOver>(*this, [this](const auto&) { Interactable = false; });
}

// Does nothing before OnGameStarted has set the index, so it has to be called after that.
void TraySlot::Init(int player) {
  const Frame* frame = PredictedFrame();
  if (!frame || !TakesPart(*frame)) return;
  PlayerIndex = player;
  Interactable = PlayerUtils::IsPlayerLocalHuman(*frame, PlayerHandle::OfSeat(player));
  Bubble->Set(Type, static_cast<uint8_t>(Type == BubbleType::Normal ? trayIndex : 0));
  UpdateState(*frame, false);
}

// For a special bubble the type alone decides; the subtype matters only among the colours.
bool TraySlot::Holds(BubbleType type, uint8_t subType) const {
  return type == Type && (type != BubbleType::Normal || subType == trayIndex);
}

void TraySlot::UpdateState(const Frame& frame, bool animate, int offset) {
  const simulation::BubblesPlayer& player = frame.Global().Players[PlayerIndex];
  int newCount = 0;
  if (Type == BubbleType::Normal) {
    const auto tray = player.BubbleTray(frame);
    // A tray shorter than the row counts as zero for the slots beyond it.
    newCount = trayIndex < tray.Count() ? tray[trayIndex] + offset : 0;
  } else if (const int32_t* special = player.SpecialBubbleTray(frame).Find(Type)) {
    newCount = *special;
  }
  // The count starts at -1, so a first result of 0 still gets through and hides the slot.
  if (newCount == count) return;
  count = newCount;
  AnimateVisibility(count != 0, !animate);
  UpdateLabel(animate);
}

void TraySlot::AnimateVisibility(bool visible, bool instant) {
  // Finishes a running punch or scale first, so two tweens don't fight over the same scale.
  CompleteTweens(&Object());
  const Vector3 scale = visible ? One : Vector3();
  if (instant)
    Object().SetScale(scale);
  else
    ScaleTo(Object(), scale, 0.3f);
}

void TraySlot::UpdateLabel(bool animate) {
  // A single bubble stands without a number.
  const bool isShown = count > 1;
  Label->SetText(isShown ? std::to_string(count) : "");
  LabelContainer->SetActive(isShown);
  if (!animate) return;
  for (SceneObject* part : {&Label->Object(), LabelContainer.Get()}) {
    KillTweens(part);
    // A punch cut short leaves the scale somewhere in between; starting from the stored one keeps
    // quick changes from adding up.
    part->SetScale(labelScale);
    PunchScale(*part, labelScale * 0.5f, 0.5f, {.Vibrato = 3, .Elasticity = 0.5f});
  }
}

void TraySlot::PlayStartAnimation() {
  if (count <= 0) return;  // taken, or of no use in this match
  CompleteTweens(&Object());
  PunchScale(Object(), One * punchScaleTarget, punchScaleDuration,
             {.Vibrato = punchScaleVibrato, .Elasticity = punchScaleElasticity})
      .SetDelay(punchScaleDelay * static_cast<float>(trayIndex))
      .SetEase(punchScaleEase);
}

void TraySlot::UpdateActiveState(bool active) {
  if (Bubble->Bubble) Bubble->Bubble->SetActiveState(active);
}

void TraySlot::SelectSlot() {
  if (OnClickListener) OnClickListener(trayIndex);
}

// Asked on press and again on release, as the turn may end or a knick-knack be loaded in between.
bool TraySlot::IsInteractable() const {
  const Frame* frame = PredictedFrame();
  return Interactable && frame && !simulation::KnickKnacksHelper::IsAnyKnickKnackLoaded(*frame) &&
         PlayerUtils::IsPlayerLocalHuman(*frame, PlayerHandle::OfSeat(PlayerIndex));
}

void TraySlot::Press(float scale, float seconds) {
  // A quick release must replace the shrinking that is still under way.
  KillTweens(Pivot);
  ScaleTo(*Pivot, One * scale, seconds);
}

}  // namespace client
