/*
 * Keeps a row of markers in step with the rounds left. The ready event makes the row; each turn's
 * start and each resync go through ResetDisplay, which either pulses the marker in play or uses
 * one up. The end of the game uses up what remains.
 */
#include "client/hud/turns/turns_display.h"

#include "client/core/util/generic_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "engine/ui/layout.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(TurnMarker)
REGISTER_TYPE(TurnsDisplay)

void TurnMarker::Exhaust(float duration) {
  // Set at once, not when the tween ends, so other checks already count the marker as used.
  IsExhausted = true;
  // With this ease the marker swells a little before it shrinks to nothing.
  if (Image) ScaleTo(Image->Object(), {}, duration).SetEase(Ease::InBack, scaleEaseOvershoot);
}

void TurnsDisplay::Init(int playerIndex) {
  PlayerBoundUI::Init(playerIndex);
  // Init may run again; without this, every event would be handled twice.
  UnsubscribeFromMatch(*this);
  SubscribeToMatch<simulation::EventPlayersReady>(*this, [this](const auto& e) {
    SetMarkerCount(PredictedFrame(*e.Game).GameConfig().Turns.Rounds);
  });
  SubscribeToMatch<simulation::EventTurnStarted>(
      *this, [this](const auto& e) { ResetDisplay(PredictedFrame(*e.Game)); });
  SubscribeToMatch<lockstep::CallbackGameResynced>(
      *this, [this](const auto& resynced) { ResetDisplay(PredictedFrame(*resynced.Game)); });
  SubscribeToMatch<simulation::EventGameOver>(*this, [this](const auto&) {
    ActiveMarker->SetActive(false);
    for (size_t i = 0; i < markers.size(); ++i)
      if (!markers[i]->IsExhausted) Exhaust(static_cast<int>(i));
  });
}

// The pulse loops without end, so it has to be stopped here.
void TurnsDisplay::OnDestroyed() { KillTweens(ActiveMarker); }

void TurnsDisplay::SetMarkerCount(int count) {
  GenericExtensions::DestroyAllChildrenImmediate(*Markers);
  // The old markers are destroyed by now and mustn't be reached through the list.
  markers.clear();
  for (int i = 0; i < count; ++i) markers.emplace_back(Instantiate(Prefab, Markers));
  // ShowActive reads the markers' world positions, so the row is laid out right away.
  RebuildNow(*Markers);
  ActiveMarker->SetScale({});
}

void TurnsDisplay::ResetDisplay(const Frame& frame) {
  const simulation::Globals& match = frame.Global();
  if (frame.HasActivePlayer() && frame.ActivePlayerRef() == Handle())
    ShowActive(match.Rounds);
  else
    ShowInactive(match.Rounds, match.StartingPlayer == Handle());
}

void TurnsDisplay::ShowActive(int roundsLeft) {
  KillTweens(ActiveMarker);
  ActiveMarker->SetScale({});
  Sequence pulse = Sequence::New(ActiveMarker);
  // Grows from nothing to full size once, then swings between that and ActiveAnimationScale until
  // killed.
  pulse.Append(ScaleTo(*ActiveMarker, One, 0.5f).SetEase(Ease::OutBack));
  pulse.Append(ScaleTo(*ActiveMarker, One * ActiveAnimationScale, ActiveAnimationDuration)
                   .SetEase(ActiveAnimationEase)
                   .SetLoops(-1, Loop::Yoyo));

  const int count = static_cast<int>(markers.size());
  if (roundsLeft < 1 || roundsLeft > count) return;
  ActiveMarker->SetWorldPosition(markers[roundsLeft - 1]->Object().WorldPosition());
  // With 3 rounds left, marker 2 pulses and marker 3, that of the round before, is used up if it
  // isn't already.
  if (roundsLeft < count && !markers[roundsLeft]->IsExhausted) Exhaust(roundsLeft);
}

void TurnsDisplay::ShowInactive(int roundsLeft, bool startsRounds) {
  KillTweens(ActiveMarker);
  ScaleTo(*ActiveMarker, {}, MarkerAnimDuration);
  Exhaust(UsedMarker(roundsLeft, startsRounds));
}

void TurnsDisplay::Exhaust(int marker) {
  // In the first of 5 rounds, a player who doesn't begin gets marker 5 from UsedMarker, which
  // doesn't exist: nothing is used up yet.
  if (marker >= 0 && marker < static_cast<int>(markers.size()))
    markers[marker]->Exhaust(MarkerAnimDuration);
}

}  // namespace client
