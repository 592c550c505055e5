/*
 * Ties the views of the airdrop's targets to the board. Each view is handed the entity of one
 * element, whose board index CellOf turns into a world coordinate: the goal of the projectile, and
 * the fixed place of the other two. SetUp places those two, while Set draws from the match's
 * timer. No time is counted here, so the shrinking target follows that timer backwards as well as
 * forwards.
 */
#include "client/match/special/dadorov_ararezez_views.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"

namespace client {

using lockstep::EntityHandle;
using simulation::DadorovArarezezElementStepState;
using simulation::Frame;

REGISTER_TYPE(DadorovArarezezProjectileView)
REGISTER_TYPE(DadorovArarezezResultsTargetView)
REGISTER_TYPE(DadorovArarezezShrinkingTargetView)

namespace {

// The entity has to carry a DadorovArarezezElementStepState; callers must not pass another kind.
lockstep::FixedVector2 CellOf(const Frame& f, EntityHandle element) {
  return f.Board().GetWorldCoord(f,
                                 f.Get<DadorovArarezezElementStepState>(element).TargetBoardIndex);
}

}  // namespace

lockstep::FixedVector2 DadorovArarezezProjectileView::GetTarget(const Frame& f,
                                                                EntityHandle contextEntity) const {
  return CellOf(f, contextEntity);
}

void DadorovArarezezProjectileView::Set(const Frame& f, EntityHandle contextEntity,
                                        const std::string& animationName,
                                        const simulation::Timer& timer) {
  ArcSyncedAnimationView::Set(f, contextEntity, animationName, timer);
  // Set can run many times in one flight, but the bubble is made once: a filled container ends the
  // work here. If the set has no prefab for the bubble, the container stays empty and the next
  // call looks again.
  if (!bubbleViewContainer->Children().empty()) return;
  const BubbleType brought = f.Get<DadorovArarezezElementStepState>(contextEntity).InjectedBubble;
  const BubbleConfig* config = ServiceLocator::BubbleSetService().BubbleSet().BubbleDef(brought);
  if (config && !config->Prefabs.empty())
    Instantiate(config->Prefabs[0], bubbleViewContainer).SetPosition({});
}

void DadorovArarezezResultsTargetView::SetUp(const Frame& f, EntityHandle contextEntity) {
  Object().SetWorldPosition(ToVector3(CellOf(f, contextEntity)));
}

void DadorovArarezezShrinkingTargetView::SetUp(const Frame& f, EntityHandle contextEntity) {
  Object().SetWorldPosition(ToVector3(CellOf(f, contextEntity)));
}

// The animation name is ignored, because the timer alone decides how this target looks.
void DadorovArarezezShrinkingTargetView::Set(const Frame& f, EntityHandle contextEntity,
                                             const std::string&, const simulation::Timer& timer) {
  const auto& element = f.Get<DadorovArarezezElementStepState>(contextEntity);
  // Guards the division below. A target without a duration keeps the look it has.
  if (element.TargetShrinkDuration == 0) return;
  // The share of time gone: 1 second of 4 gives 0.25, so the image is still filled to 0.75. The
  // division is done in the match's own number type, and only its result becomes a float.
  const float t = lockstep::ToFloat(simulation::TimerHelper::GetSeconds(timer, f) /
                                    element.TargetShrinkDuration);
  canvasGroup->SetAlpha(alphaCurve.At(t));
  fillImage->SetFillAmount(1 - t);
}

}  // namespace client
