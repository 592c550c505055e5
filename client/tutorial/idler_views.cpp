/*
 * Works out from the predicted frame what a hint should point at, and shows it there.
 * ChainsInReach gathers the matches that a shot can make; LargestMatch and ShotsAtEnergy choose
 * among them, and the views take an angle, a bubble or a whole group from the result. The pointing
 * views place their object first and call IdlerAnimationView::PlayAnimation last, so that it
 * appears where it belongs. IdlerViewMatch has no picture of its own and works through the
 * highlight service.
 */
#include "client/tutorial/idler_views.h"

#include <algorithm>
#include <numbers>
#include <optional>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/match/aim/launcher_effects_manager.h"
#include "client/match/match_frames.h"
#include "client/match/views/entity_visual_updater.h"
#include "client/presentation/camera/camera_utils.h"
#include "client/presentation/i_highlight_service.h"
#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/chains.h"

namespace client {

using simulation::BubbleBoard;
using simulation::Frame;
using simulation::MatchHelper;

REGISTER_TYPE(IdlerView)
REGISTER_TYPE(IdlerAnimationView)
REGISTER_TYPE(IdlerEnergyBubbleView)
REGISTER_TYPE(IdlerRivalsHealthView)
REGISTER_TYPE(IdlerSlingView)
REGISTER_TYPE(IdlerViewMatch)

namespace {

// A quarter turn around straight up.
std::vector<MatchHelper::Chain> ChainsInReach(const Frame& f, int steps, bool ofLoadedColour) {
  constexpr auto halfPi = lockstep::FixedPoint::FromRaw(102943);
  auto chains = MatchHelper::FindAllChains(f, steps, halfPi, halfPi, true);
  const uint8_t loaded = f.Global().PlayerSelectionState.SlingState.SelectedBubbleSubType;
  // With colours 1, 2, 1 found and 1 loaded, the first and third chain stay, in their order.
  if (ofLoadedColour)
    std::erase_if(chains, [loaded](const auto& chain) { return chain.Subtype != loaded; });
  return chains;
}

std::optional<MatchHelper::Chain> LargestMatch(const Frame& f, int steps) {
  const BubbleType loaded = f.Global().PlayerSelectionState.SlingState.SelectedBubbleType;
  // For a loaded bubble of another type than Normal the subtype isn't compared, so chains of all
  // colours compete.
  const auto chains = ChainsInReach(f, steps, loaded == BubbleType::Normal);
  // Of equal sizes the first wins: 3, 5, 5 gives the second chain. It is copied out, since chains
  // ends with this function.
  const auto largest = std::ranges::max_element(chains, {}, &MatchHelper::Chain::Size);
  return largest == chains.end() ? std::nullopt : std::optional(*largest);
}

struct ShotAtEnergy {
  lockstep::FixedPoint Angle;
  lockstep::EntityHandle Energy;
};
// All matches of the loaded colour that touch an energy bubble.
std::vector<ShotAtEnergy> ShotsAtEnergy(const Frame& f, int steps) {
  std::vector<ShotAtEnergy> shots;
  const BubbleBoard& board = f.Board();
  // An energy bubble that touches several links is listed once for each of them, in the order of
  // the chains.
  for (const MatchHelper::Chain& chain : ChainsInReach(f, steps, true))
    for (const simulation::ChainLink& link : chain.Links)
      for (const int neighbor : board.GetNeighbors(f, link.BoardIndex, false))
        if (const simulation::Bubble* bubble = board.Get(f, neighbor);
            bubble && bubble->Type == BubbleType::BoosterFill)
          shots.push_back({chain.Angle, bubble->entity});
  return shots;
}

}  // namespace

EntityVisual* FindEnergyBubbleToPop(const Frame& f, int steps) {
  const auto* updater = FindInScenes<EntityVisualUpdater>();
  if (!updater) return nullptr;
  // A bubble may have no view; then the next shot gets its chance.
  for (const ShotAtEnergy& shot : ShotsAtEnergy(f, steps))
    if (EntityVisual* view = updater->FindView(shot.Energy)) return view;
  return nullptr;
}

EntityVisual* FindAnyEnergyBubble(const Frame& f) {
  const auto* updater = FindInScenes<EntityVisualUpdater>();
  // Counts down, so Count 3 visits 2, 1, 0. Without an updater it starts at 0 and doesn't run,
  // which is why updater needs no check inside.
  for (int index = updater ? f.Board().Count : 0; index-- > 0;) {
    const simulation::Bubble* bubble = f.Board().Get(f, index);
    // The search ends at this bubble, even when no view is found for it.
    if (bubble && bubble->Type == BubbleType::BoosterFill) return updater->FindView(bubble->entity);
  }
  return nullptr;
}

// ---- a picture that moves

void IdlerAnimationView::PlayAnimation() {
  Object().SetActive(true);
  if (IdleAnimation) IdleAnimation->SetEnabled(true);
}

void IdlerAnimationView::StopAnimation() {
  if (IdleAnimation) IdleAnimation->SetEnabled(false);
  Object().SetActive(false);
}

// ---- at an energy bubble

void IdlerEnergyBubbleView::PlayAnimation() {
  FindBestEnergyBubble();
  if (!energyBubble) return;
  Object().SetWorldPosition(
      CameraUtils::GameSpacePositionToUISpace(energyBubble->Object().WorldPosition()));
  IdlerAnimationView::PlayAnimation();
}

void IdlerEnergyBubbleView::FindBestEnergyBubble() {
  const Frame* f = PredictedFrame();
  if (!f) return;
  EntityVisual* found = FindEnergyBubbleToPop(*f, numSteps);
  if (!found) found = FindAnyEnergyBubble(*f);
  if (found) energyBubble = *found;
}

// ---- at the rival's health

void IdlerRivalsHealthView::PlayAnimation() {
  const BoosterHealthBar* bar =
      PlayerUI::Instance ? PlayerUI::Instance->Boosters[1]->HealthBar() : nullptr;
  // Without a HUD or a bar the hint stays as StopAnimation left it, hidden.
  if (!bar) return;
  Object().SetWorldPosition(CameraUtils::GameSpacePositionToUISpace(bar->Object().WorldPosition()));
  // Long screens have a larger bar. This plays once.
  Object().SetScale(Object().Scale() * PlayerUI::Instance->Boosters[1]->Object().Scale().X);
  IdlerAnimationView::PlayAnimation();
}

// ---- a hand at the sling

void IdlerSlingView::PlayAnimation() {
  const Frame* f = PredictedFrame();
  if (!f || !f->Global().PlayerSelectionState.SlingState.IsLoaded) return;  // nothing to pull
  // Stays at straight up when no shot is found, so the hand shows a plain pull.
  lockstep::FixedPoint angle = lockstep::FixedMath::HalfPi;
  const auto atEnergy = reachesEnergy ? ShotsAtEnergy(*f, numSteps) : std::vector<ShotAtEnergy>();
  // The first shot at energy beats the largest match, however small its own chain is.
  if (!atEnergy.empty())
    angle = atEnergy.front().Angle;
  else if (const auto match = LargestMatch(*f, numSteps))
    angle = match->Angle;
  // Just the difference from straight up counts: an angle of 3/4 pi leaves 1/4 pi, which becomes
  // 45 degrees.
  const float turn = lockstep::ToFloat(angle - lockstep::FixedMath::HalfPi);
  Object().SetAngles({0, 0, turn * 180 / std::numbers::pi_v<float>});
  IdlerAnimationView::PlayAnimation();
}

// ---- the best shot

void IdlerViewMatch::PlayAnimation() {
  const Frame* f = PredictedFrame();
  if (!f) return;
  const BubbleType selected = f->Global().PlayerSelectionState.SlingState.SelectedBubbleType;
  if (!simulation::BubbleHelper::IsBoosterBubble(*f, selected)) HighlightBestMatch(*f);
}

// An Idler calls this when it is built and at each restart too, so it must cope with nothing being
// highlighted.
void IdlerViewMatch::StopAnimation() {
  ServiceLocator::HighlightService().ClearHighlight(true, false);
}

void IdlerViewMatch::HighlightBestMatch(const Frame& f) {
  const auto best = LargestMatch(f, NumSteps);
  if (!best) return Brackwenlog::LogWarning("No chains found, aborting best match highlight");
  const auto* updater = FindInScenes<EntityVisualUpdater>();
  if (!updater)
    return Brackwenlog::LogError("No EntityVisualUpdater found, aborting best match highlight");

  auto definition = std::make_shared<HighlightDefinition>();
  definition->HighlightType = HighlightType::ObjectsGroup;
  definition->Recursive = true;
  auto& lifted = definition->HighlightObjectsGroups.emplace();
  // Links without a bubble or a view are left out; the rest of the chain is still lifted.
  for (const simulation::ChainLink& link : best->Links)
    if (const simulation::Bubble* bubble = f.Board().Get(f, link.BoardIndex))
      if (EntityVisual* view = updater->FindView(bubble->entity))
        lifted.emplace_back(view->Object());
  // The launcher and its aim are lifted with the chain, so that they stand out together with the
  // shot they belong to.
  if (auto* rig = FindInScenes<LauncherRig>()) lifted.emplace_back(rig->Object());
  if (const auto* aims = FindInScenes<LauncherEffectsManager>())
    for (auto* aim : aims->Object().FindAllInChildren<BaseLauncherEffect>(Include::All))
      lifted.emplace_back(aim->Object());
  ServiceLocator::HighlightService().Highlight(std::move(definition), false, true);
}

}  // namespace client
