/*
 * Keeps a ring of marks in step with a player's booster charge. Init makes one mark for each
 * bubble a full charge needs, and after that match events repaint them from the frame: a partial
 * charge lights as many marks as it has bubbles, a full one puts all marks in the same state.
 * Flashing stands for a full charge in the player's own turn.
 */
#include "client/hud/pods/booster_fill_display.h"

#include "client/core/util/generic_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/presentation/layouts/radial_group.h"
#include "engine/scene/instantiate.h"

namespace client {

using simulation::BubblesPlayer;
using simulation::Frame;
using State = BoosterFillMarker::State;

REGISTER_TYPE(BoosterFillDisplay)

void BoosterFillDisplay::Init(int playerIndex) {
  PlayerBoundUI::Init(playerIndex);
  // Without a frame the ring gets no marks, and the later events find nothing to repaint.
  const Frame* now = PredictedFrame();
  CreateMarkers(now ? Player(*now).BubblesToFullyCharge() : 0);

  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto& e) {
    const Frame& frame = PredictedFrame(*e.Game);
    const BubblesPlayer player = Player(frame);
    if (player.IsBoosterFullyCharged(frame))
      ShowAll(e.PlayerRef == Handle() ? State::Flashing : State::On);
    else
      ShowCharge(player.BoosterCharge);
  });
  // ShowCharge knows just On and Off, so a flashing ring settles when the turn ends.
  SubscribeToMatch<simulation::EventTurnEnded>(
      *this, [this](const auto& e) { ShowCharge(Player(PredictedFrame(*e.Game)).BoosterCharge); });
  SubscribeToMatch<simulation::EventUpdateBooster>(*this, [this](const auto& e) {
    const Frame& frame = PredictedFrame(*e.Game);
    if (e.Player != Handle() || !frame.HasActivePlayer()) return;
    const BubblesPlayer& active = frame.ActivePlayer();  // the only one whose charge changes
    if (active.IsBoosterFullyCharged(frame))
      ShowAll(State::Flashing);
    else
      ShowCharge(active.BoosterCharge);
  });
}

void BoosterFillDisplay::CreateMarkers(int count) {
  // The old marks must be gone before the layout below, or they would take up places in the ring.
  GenericExtensions::DestroyAllChildrenImmediate(Object());
  markers.clear();
  for (int i = 0; i < count; ++i) markers.emplace_back(Instantiate(MarkerPrefab, &Object()));
  Object().Find<RadialGroup>()->Apply();
}

void BoosterFillDisplay::ShowCharge(int charge) {
  // With a charge of 3 and five marks, marks 0 to 2 are on, 3 and 4 off. A charge above the count
  // lights them all.
  for (size_t i = 0; i < markers.size(); ++i)
    markers[i]->ChangeState(static_cast<int>(i) < charge ? State::On : State::Off);
}

void BoosterFillDisplay::ShowAll(State state) {
  for (const Ref<BoosterFillMarker>& marker : markers) marker->ChangeState(state);
}

}  // namespace client
