/*
 * Turns the simulation's match events into sounds, spawned effects and animations of the bubbles'
 * views. OnStarted subscribes the handlers and looks up the views and the game config they share.
 * Events that need just a sound are dealt with in place, while death, expiry and the three actions
 * meet in ShowAndPlay. Effects are placed by the event or the board and don't depend on a view, so
 * they show even where none is found. Score alone goes the other way and sends a command to the
 * simulation.
 */
#include "client/match/effects/board_effects.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/hud/notices/opponents_turn_notification.h"
#include "client/match/effects/booster_fill_effect.h"
#include "client/match/effects/booster_pods.h"
#include "client/match/effects/celebration_effect_config.h"
#include "client/match/game_start_data.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/views/bubble_view.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/math/random.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/rules/board.h"
#include "simulation/schema/commands.h"

namespace client {

REGISTER_TYPE(BoardEffects)

using namespace simulation;
using lockstep::ToFloat;

namespace {

void Play(const SfxClip& clip) { ServiceLocator::SfxService().Play(clip); }

// An empty list stays silent. Both bounds can be drawn, so three clips give an index from 0 to 2.
void PlayOneOf(const std::vector<SfxClip>& clips) {
  if (!clips.empty())
    Play(clips[static_cast<size_t>(Random::Int(0, static_cast<int>(clips.size()) - 1))]);
}

const SfxData& Sounds() { return ServiceLocator::SfxService().SfxData(); }

// New ones stand in the scene and end by themselves.
template <class T>
T& Spawn(const Asset<T>& effect, Vector3 position) {
  T& made = Instantiate(effect);
  // A scene object is moved itself, a component through the object that holds it. The choice is
  // made at compile time, as each branch uses members the other kind of type need not have.
  if constexpr (std::derived_from<T, SceneObject>)
    made.SetWorldPosition(position);
  else
    made.Object().SetWorldPosition(position);
  return made;
}

// The simulation's angle is in radians and FromAngles takes degrees, so half of pi becomes a turn
// of 90 about Z.
Quaternion TurnedBy(FixedPoint angle) {
  return Quaternion::FromAngles({0, 0, ToFloat(angle) * ToDegrees});
}

}  // namespace

void BoardEffects::OnStarted() {
  // A handler passed as a member gives away its event by its parameter. The generic lambdas can't,
  // so their event is named in the call.
  SubscribeToMatch(*this, &BoardEffects::BubbleMatched);
  SubscribeToMatch(*this, &BoardEffects::BubbleExpired);
  SubscribeToMatch<EventMatch>(*this, [](const auto&) { Play(Sounds().Game.Match); });
  SubscribeToMatch(*this, &BoardEffects::Score);
  SubscribeToMatch(*this, &BoardEffects::ExtraMove);
  // The three action events are types of their own with the same fields, so one template serves
  // them, and each is paired here with its effect and sound slots.
  SubscribeToMatch<EventBubbleAction1>(*this, [this](const auto& e) {
    BubbleAction(e, EffectSlot::Action1, BubbleSfxSlot::Action1);
  });
  SubscribeToMatch<EventBubbleAction2>(*this, [this](const auto& e) {
    BubbleAction(e, EffectSlot::Action2, BubbleSfxSlot::Action2);
  });
  SubscribeToMatch<EventBubbleAction3>(*this, [this](const auto& e) {
    BubbleAction(e, EffectSlot::Action3, BubbleSfxSlot::Action3);
  });
  SubscribeToMatch(*this, &BoardEffects::RequestBubbleShake);
  SubscribeToMatch(*this, &BoardEffects::BubbleShuffled);
  SubscribeToMatch(*this, &BoardEffects::BubbleHit);
  SubscribeToMatch(*this, &BoardEffects::BoosterCharged);
  SubscribeToMatch(*this, &BoardEffects::BubbleLaunched);
  SubscribeToMatch(*this, &BoardEffects::BubbleLaunchStage);
  SubscribeToMatch(*this, &BoardEffects::BubbleCollided);
  SubscribeToMatch(*this, &BoardEffects::BubbleDied);
  SubscribeToMatch(*this, &BoardEffects::BubbleRipple);
  SubscribeToMatch<EventShiftBoard>(*this, [](const auto&) { Play(Sounds().Game.BoardShift); });
  SubscribeToMatch(*this, &BoardEffects::TurnStarted);
  SubscribeToMatch(*this, &BoardEffects::TurnEnded);
  SubscribeToMatch(*this, &BoardEffects::IllegalRowHit);
  SubscribeToMatch(*this, &BoardEffects::ExcessRowsDetached);
  SubscribeToMatch(*this, &BoardEffects::OnGunnerBubbleCreated);
  SubscribeToMatch(*this, &BoardEffects::OnEngineerBubbleAdded);
  SubscribeToMatch(*this, &BoardEffects::OnGameStateChanged);
  SubscribeToMatch(*this, &BoardEffects::OnMoveCompleted);
  SubscribeToMatch<EventTimeAdded>(*this, [](const auto&) { Play(Sounds().Game.TimeAdded); });
  SubscribeToMatch<EventBubbleAttached>(*this,
                                        [](const auto&) { Play(Sounds().Game.BubbleAttached); });

  views = FindInScenes<EntityVisualUpdater>();
  // Without start data the config stays unset, which FetchCelebrationEffect reports when a move is
  // completed.
  if (const auto start = ServiceLocator::GameHostService().GameStartData())
    gameConfig = start->GameConfig();
}

// ---- Views

BubbleView* BoardEffects::FindBubbleView(EntityHandle entity) const {
  // Null when the views weren't found, when the entity has none, or when its view isn't a
  // bubble's. Callers must check.
  return views ? dynamic_cast<BubbleView*>(views->FindView(entity)) : nullptr;
}

// Goes by the cell of the board in the given frame; an empty cell has no view.
BubbleView* BoardEffects::FindBubbleView(const Frame& f, int index) const {
  const Bubble* bubble = f.Board().Get(f, index);
  return bubble ? FindBubbleView(bubble->entity) : nullptr;
}

void BoardEffects::RequestBubbleShake(const EventRequestBubbleShake& e) {
  if (BubbleView* view = FindBubbleView(PredictedFrame(*e.Game), e.Index))
    view->AnimateBubbleShake(e);
}

void BoardEffects::BubbleHit(const EventBubbleHit& e) {
  if (BubbleView* view = FindBubbleView(e.Entity)) view->AnimateBubbleHit();
}

void BoardEffects::BubbleLaunched(const EventBubbleLaunched& e) {
  BubbleView* view = FindBubbleView(e.Entity);
  // The type for the sound comes from the view, so a launch without a view is silent too.
  if (!view) return;
  view->OnBubbleLaunched(e);
  ServiceLocator::SfxService().PlayBubbleSlotSfx(view->Type, BubbleSfxSlot::Launched);
}

void BoardEffects::BubbleLaunchStage(const EventBubbleLaunchStage& e) {
  if (BubbleView* view = FindBubbleView(e.Entity)) view->OnBubbleLaunchStage(e);
}

void BoardEffects::BubbleRipple(const EventBubbleRipple& e) {
  if (BubbleView* view = FindBubbleView(e.Entity)) view->AnimateRipple(e);
}

// ---- Bubbles that go, and what they do

void BoardEffects::BubbleMatched(const EventBubbleMatched& e) {
  // The place is looked up by index in the verified frame, not in the predicted one that the
  // handlers for shakes and Gunner bubbles use.
  const Frame& f = VerifiedFrame(*e.Game);
  Spawn(matchEffectPrefab, ToWorld(f.Board().GetWorldCoord(f, e.Index))).Init(e.Type, e.SubType);
}

void BoardEffects::ShowAndPlay(BubbleType type, uint8_t subType, Vector3 position,
                               Quaternion rotation, EffectSlot effectSlot, BubbleSfxSlot sfxSlot) {
  // A type with no effect in this slot shows nothing, but its sound is still asked for below.
  if (const auto effect = ServiceLocator::BubbleSetService().BubbleSet().Effect(type, effectSlot)) {
    SceneObject& shown = Spawn(effect, position);
    shown.SetWorldRotation(rotation);
    // Only an effect that carries a BubbleEffect is told the type and subtype; others are shown as
    // they are.
    if (auto* ofBubble = shown.Find<BubbleEffect>()) ofBubble->Init(type, subType);
  }
  ServiceLocator::SfxService().PlayBubbleSlotSfx(type, sfxSlot);
}

void BoardEffects::BubbleDied(const EventBubbleDied& e) {
  ShowAndPlay(e.Type, e.SubType, ToWorld(e.Position), TurnedBy(e.Angle), EffectSlot::Death,
              BubbleSfxSlot::Death);
}

void BoardEffects::BubbleExpired(const EventBubbleExpired& e) {
  // Rotation3D goes in without the conversion that TurnedBy makes, and turns about X and Y but not
  // Z.
  const auto rotation =
      Quaternion::FromAngles({ToFloat(e.Rotation3D.X), ToFloat(e.Rotation3D.Y), 0});
  ShowAndPlay(e.Type, e.SubType, ToWorld(e.Position), rotation, EffectSlot::Expired,
              BubbleSfxSlot::Expired);
}

template <class Event>
void BoardEffects::BubbleAction(const Event& e, EffectSlot effectSlot, BubbleSfxSlot sfxSlot) {
  ShowAndPlay(e.Type, e.SubType, ToWorld(e.Position), TurnedBy(e.Angle), effectSlot, sfxSlot);
  // The effect stands where the event says, so it needs no view; the view hears of the action only
  // if it is there.
  if (BubbleView* view = FindBubbleView(e.Entity)) view->OnActionExecuted();
}

void BoardEffects::BubbleCollided(const EventBubbleCollided& e) {
  ServiceLocator::SfxService().PlayBubbleSlotSfx(e.Type, BubbleSfxSlot::Collision);
}

void BoardEffects::BubbleShuffled(const EventBubbleShuffled& e) {
  Spawn(bubbleShuffleEffect, ToWorld(e.BubblePosition));
  PlayOneOf(Sounds().Game.BubblesShuffled);
}

void BoardEffects::IllegalRowHit(const EventBubbleHitIllegalRow& e) {
  // Init is handed the simulation's position as it is, without ToWorld, so Spawn isn't used here.
  Instantiate(bubbleHitIllegalRowEffect).Init(e.BubblePosition);
}

void BoardEffects::ExcessRowsDetached(const EventExcessRowDetached&) {
  Instantiate(excessRowsDetachedEffect).Init();
  Play(Sounds().Game.ExcessRowDetach);
}

// ---- Boosters

void BoardEffects::BoosterCharged(const EventBoosterCharged& e) {
  // With no target to fly to, the charge shows no effect.
  if (SceneObject* target = ActiveBoosterFillTarget(PredictedFrame(*e.Game)))
    Instantiate(boosterFillEffectPrefab)
        .Init(ToWorld(e.Position), target, false, e.PlayerRef.Seat());
}

void BoardEffects::OnGunnerBubbleCreated(const EventGunnerBubbleCreated& e) {
  const Frame& f = PredictedFrame(*e.Game);
  Spawn(gunnerBubbleCreatedEffect, ToWorld(f.Board().GetWorldCoord(f, e.Index)))
      .Set(f, e.Type, e.SubType);
  Play(Sounds().Boosters.Gunner.BubbleChange);
  BubbleView* view = FindBubbleView(f, e.Index);
  // Effect and sound have played by now; only the animation needs the view.
  if (!view) return;
  if (e.Type == BubbleType::Joker)
    view->AnimationBubblePunch(e);
  else
    view->AnimationBubbleSpin(e);
}

void BoardEffects::OnEngineerBubbleAdded(const EventOnEngineerBubbleAdded& e) {
  Spawn(engineerAppearReplaceEffect, ToWorld(e.position));
  PlayOneOf(Sounds().Boosters.Engineer.BubbleChange);
}

// ---- Turns and moves

void BoardEffects::Score(const EventScore& e) {
  const Frame& f = PredictedFrame(*e.Game);
  // A client reports only while its own human is the active player, so it sends nothing for the
  // opponent's or a bot's score.
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  const PlayerHandle player = f.ActivePlayerRef();
  ReportScoreCommand report;
  report.Player = player;
  // Read from the frame by the active player's seat, which is also the seat the command is sent
  // for.
  report.Score = static_cast<uint32_t>(f.Global().GameResolutionState.Scores[player.Seat()]);
  e.Game->SendCommand(player.Seat(), report);
}

void BoardEffects::ExtraMove(const EventExtraMove& e) {
  // The effect gets the subtype after InvertSubtype, not the event's own, and it is looked up as a
  // Normal bubble's.
  const int shown = ServiceLocator::BubbleSetService().InvertSubtype(BubbleType::Normal, e.SubType);
  Spawn(extraMoveEffectPrefab, ToWorld(e.Position)).Init(shown, e.AddedBubble);
}

void BoardEffects::TurnStarted(const EventTurnStarted& e) {
  if (PlayerUtils::IsPlayerLocalHuman(PredictedFrame(*e.Game), e.PlayerRef))
    Play(Sounds().Game.TurnSelf);
  else if (playTurnStartSfxForEnemy)
    Play(Sounds().Game.TurnOpponent);
}

void BoardEffects::TurnEnded(const EventTurnEnded& e) {
  // A turn that ends before its time is up makes no sound.
  if (e.OutOfTime) Play(Sounds().Game.TurnEnd);
}

void BoardEffects::OnGameStateChanged(const EventGameStateChanged& e) {
  // Waits for the started state, as the notification is set up from the verified frame; a board
  // without one skips this.
  if (e.State == simulation::GameState::Started && opponentsTurnNotification)
    opponentsTurnNotification->Init(VerifiedFrame(*e.Game));
}

void BoardEffects::OnMoveCompleted(const EventMoveCompleted& e) {
  const auto [effect, offset] = FetchCelebrationEffect(e.stats);
  // The effect is empty when the move earned none or no config was found, and nothing is shown.
  if (effect) CelebrateMove(effect, offset);
}

std::pair<Asset<SceneObject>, Vector3> BoardEffects::FetchCelebrationEffect(
    const MoveStatisticsState& stats) const {
  if (gameConfig && gameConfig->celebrationEffectConfig)
    return gameConfig->celebrationEffectConfig->GetRandomCelebrationEffect(stats);
  // Reached with no game config at all, or with one that lacks celebrations. The name is left
  // blank in the first case, so the message can be built without touching a null config.
  Brackwenlog::LogError("No celebration effect config found for " +
                            (gameConfig ? gameConfig->Name : "") + " game config.",
                        {Tag});
  return {};
}

void BoardEffects::CelebrateMove(const Asset<SceneObject>& effect, Vector3 offset) {
  // Asked for without an event's game, the frame may be null, and the move then goes uncelebrated.
  // The offset is added after the board's middle has been turned into world coordinates.
  if (const Frame* f = PredictedFrame())
    Spawn(effect, ToWorld(f->Board().GetBoardMiddle(*f, false)) + offset);
}

}  // namespace client
