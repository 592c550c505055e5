/*
 * Swaps the texture of the background material once a game has started. OnStarted subscribes to
 * the start event, whose handler passes the predicted frame on to Show, and OnDestroyed ends that
 * subscription.
 */
#include "client/match/aim/simulation_background_view.h"

#include "client/core/logging/brackwenlog.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SimulationBackgroundView)

void SimulationBackgroundView::OnStarted() {
  SubscribeToMatch<lockstep::CallbackGameStarted>(
      *this, [this](const auto& begun) { Show(PredictedFrame(*begun.Game)); });
}

void SimulationBackgroundView::OnDestroyed() { UnsubscribeFromMatch(*this); }

void SimulationBackgroundView::Show(const simulation::Frame& f) {
  const ObjectiveTrackerType mode = f.GameConfig().ObjectiveTrackerType;
  const Asset<Texture>* picture = bgByGameModeMap.Find(mode);
  // A mode without an entry costs only a warning: picture stays null and the default goes to the
  // material below.
  if (!picture)
    Brackwenlog::LogWarning("No background found for " + base::NameOf(mode) +
                            ", default background used instead.");
  meshRenderer->OwnMaterial().Set(BaseMap, picture ? *picture : defaultBackground);
}

}  // namespace client
