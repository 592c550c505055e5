/*
 * Blends a platform's colour along a gradient as the turn passes from side to side. The component
 * makes a material of its own from BaseMaterial, so one SetColor paints both slots that share it.
 * The start of the match sets the colour at once, and a change of side blends it over Duration.
 */
#include "client/hud/pods/platform_base.h"

#include "client/core/services/service_locator.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/draw/renderer.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {
namespace {

int SideOf(lockstep::PlayerHandle player) {
  return ServiceLocator::BubbleSetService().InvertPlayer(player);
}

}  // namespace

REGISTER_TYPE(PlatformBase)

void PlatformBase::OnCreated() { material = MakeAsset<Material>(*BaseMaterial); }

void PlatformBase::OnStarted() {
  auto& materials = Object().Find<Renderer>()->Materials;
  materials.resize(3);
  materials[1] = materials[2] = material;

  SubscribeToMatch<simulation::EventPlayersReady>(*this, [this](const auto& e) {
    currentPlayer = SideOf(PredictedFrame(*e.Game).Global().StartingPlayer);
    // A blend still under way would paint over the colour set here.
    KillTweens(this);
    show(static_cast<float>(currentPlayer));
  });
  SubscribeToMatch<simulation::EventTurnStarted>(*this, [this](const auto& e) {
    const int side = SideOf(e.PlayerRef);
    if (side == currentPlayer) return;
    currentPlayer = side;
    // For side 0 the place runs from 1 to 0, for side 1 from 0 to 1.
    const float from = side == 0 ? 1 : 0;
    Change<float>(
        this, [from] { return from; }, [this](float place) { show(place); }, 1 - from, Duration)
        .SetEase(Ease::Linear);
  });
}

void PlatformBase::OnDestroyed() { KillTweens(this); }

}  // namespace client
