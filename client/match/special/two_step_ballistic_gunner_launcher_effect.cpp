/*
 * Shows how the Gunner aims and fires, on top of what the dotted launcher effect does. OnActivate
 * finds the character and hides cursor and laser, and a ballistic target then brings up the
 * default look. After that UpdateAim compares the firing state in the frame with the last one and
 * either enters the new phase or refreshes the laser. Ambience and highlight start only on a local
 * human's turn. OnDeactivate clears highlight and sounds, and OnDestroyed calls it if the effect
 * is still in use.
 */
#include "client/match/special/two_step_ballistic_gunner_launcher_effect.h"

#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/special/gunner_launcher_controller.h"
#include "client/match/views/entity_visual_updater.h"
#include "client/presentation/i_camera_rig.h"
#include "client/presentation/i_highlight_service.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "engine/ui/canvas.h"
#include "simulation/rules/board.h"

namespace client {

using simulation::Frame;
using simulation::GunnerFiringState;

REGISTER_TYPE(TwoStepBallisticGunnerLauncherEffect)

namespace {

const SfxData::GunnerDef& Clips() { return ServiceLocator::SfxService().SfxData().Boosters.Gunner; }
void PlayOnce(const SfxClip& clip, float volume) {
  ServiceLocator::SfxService().Play(clip, {.Volume = volume});
}
// DestroySource is false, so whoever calls this owns the source and must destroy it, as
// ClearSounds does for both loops.
SoundSource* PlayLoop(const SfxClip& clip, float volume) {
  return ServiceLocator::SfxService().Play(
      clip, {.Volume = volume, .DestroySource = false, .Loop = true});
}

}  // namespace

void TwoStepBallisticGunnerLauncherEffect::Init() {
  TwoStepBallisticDottedLauncherEffect::Init();
  viewUpdater = FindInScenes<EntityVisualUpdater>();
}

bool TwoStepBallisticGunnerLauncherEffect::IsViable(const Frame& f) const {
  const auto [first, second] = GetPlayersBoosterTypes(f);
  // Either player's Gunner is enough, so the effect is also there for the rival's shots.
  return first == BoosterType::Gunner || second == BoosterType::Gunner;
}

bool TwoStepBallisticGunnerLauncherEffect::ShouldBeDisplayed(const Frame&) const {
  // Goes by the launcher in use and not by the frame, so an ordinary shot in a match with a Gunner
  // doesn't show this effect.
  return LauncherControllerContainer::Instance->LauncherType() == LauncherType::Gunner;
}

Vector3 TwoStepBallisticGunnerLauncherEffect::GetSplineStartPosition() const {
  return gunnerBoosterBubble ? gunnerBoosterBubble->GetAimPosition()
                             : TwoStepBallisticDottedLauncherEffect::GetSplineStartPosition();
}

void TwoStepBallisticGunnerLauncherEffect::OnActivate() {
  TwoStepBallisticDottedLauncherEffect::OnActivate();
  const Frame* f = PredictedFrame();
  // Looked up anew on each activation, as the active player may have changed since the last.
  gunnerBoosterBubble = f ? GunnerLauncherController::FindGunner(*f) : nullptr;
  cursor->Object().SetActive(false);
  laserEffect->Object().SetActive(false);
}

void TwoStepBallisticGunnerLauncherEffect::OnDeactivate() {
  TwoStepBallisticDottedLauncherEffect::OnDeactivate();
  if (const Frame* f = PredictedFrame()) ResetPrevBubblePulseAnimation(*f);
  ServiceLocator::HighlightService().ClearHighlight();
  ClearSounds();
}

// A match that breaks off never deactivates it.
void TwoStepBallisticGunnerLauncherEffect::OnDestroyed() {
  const bool isInUse = BallisticTargetInitialized || firingAmbientSource || firingLoopSource;
  // OnDeactivate uses the services, so it is skipped when their controller is already gone.
  if (isInUse && ServiceLocator::ServicesController) OnDeactivate();
}

// ---- The phases of the shot

void TwoStepBallisticGunnerLauncherEffect::BallisticTargetUpdated(const Frame& f) {
  TwoStepBallisticDottedLauncherEffect::BallisticTargetUpdated(f);
  // The default look is entered from here, since EnterState has no branch for it.
  EnterDefaultState(f);
}

void TwoStepBallisticGunnerLauncherEffect::UpdateAim(const Frame& f) {
  TwoStepBallisticDottedLauncherEffect::UpdateAim(f);
  const auto* gunner = f.TryGet<simulation::GunnerLauncherState>(f.LauncherEntity());
  // An early return leaves previousState as it was, so a phase that began before the target was
  // set is still entered once the target is there.
  if (!gunner || !BallisticTargetInitialized) return;
  const GunnerFiringState state = gunner->firingState;
  if (state == previousState)
    UpdateState(f, state);
  else
    EnterState(f, state);
  previousState = state;
}

void TwoStepBallisticGunnerLauncherEffect::EnterState(const Frame& f, GunnerFiringState newState) {
  if (newState == GunnerFiringState::Firing) EnterFiringState(f);
  if (newState == GunnerFiringState::Sampling) EnterSamplingState(f);
}

void TwoStepBallisticGunnerLauncherEffect::UpdateState(const Frame& f,
                                                       GunnerFiringState sameState) {
  // The target may move while he fires, so the laser follows it on each update; in the other
  // phases the laser is hidden.
  if (sameState == GunnerFiringState::Firing) UpdateLaserView(f);
}

void TwoStepBallisticGunnerLauncherEffect::EnterDefaultState(const Frame& f) {
  laserEffect->Object().SetActive(false);
  cursor->StopFiringAnimation();
  cursor->Object().SetActive(true);
  UpdateLaserView(f);
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  firingAmbientSource = PlayLoop(Clips().FiringAmbient, 1);
  HighlightBoardArea(f);
}

void TwoStepBallisticGunnerLauncherEffect::EnterSamplingState(const Frame& f) {
  laserEffect->Object().SetActive(false);
  cursor->StopFiringAnimation();
  cursor->Object().SetActive(true);
  ResetPrevBubblePulseAnimation(f);
  HandleSamplingStateSounds();
}

void TwoStepBallisticGunnerLauncherEffect::EnterFiringState(const Frame& f) {
  laserEffect->Clear();
  HandleFiringStateSounds();
  // This position lasts only if UpdateLaserView returns early for want of a Gunner or a launcher;
  // otherwise it moves the object to the gun.
  laserEffect->Object().SetWorldPosition(cursor->Object().WorldPosition());
  UpdateLaserView(f);
  // Shown only now that both ends are set, so it doesn't flash up where it last was.
  laserEffect->Object().SetActive(true);
  cursor->StartFiringAnimation();
  cursor->Set(true);
  cursor->Object().SetActive(true);
}

void TwoStepBallisticGunnerLauncherEffect::UpdateLaserView(const Frame& f) {
  const simulation::Launcher* launcher = f.Launcher();
  if (!gunnerBoosterBubble || !launcher) return;
  const Vector3 start = gunnerBoosterBubble->GetAimPosition();
  laserEffect->Object().SetWorldPosition(start);
  laserEffect->Set(start, ToVector3(launcher->BallisticTarget));
}

void TwoStepBallisticGunnerLauncherEffect::HighlightBoardArea(const Frame& f) {
  if (!PlayerUI::Instance) return;
  const Camera& camera = *ServiceLocator::CameraRig().Game();
  // The width in pixels of one world unit, measured from the origin to one step right.
  const float bubble = (camera.WorldToScreen(Right) - camera.WorldToScreen({})).X;
  const auto& canvas = *PlayerUI::Instance->UIRoot->FindInParents<Canvas>();
  auto area = std::make_shared<HighlightDefinition>();
  area->HighlightObjectsGroups = {
      PlayerUI::Instance->GetPlayerBoosterUI(f.ActivePlayerRef()).HighlightRoot};
  area->HighlightType = HighlightType::ObjectsGroup | HighlightType::Area;
  area->HighlightAreaPosition =
      ToVector3(f.Board().GetBoardMiddle(f, false)).XY() + boardHighlightOffsetFromCenter;
  // If a world unit is 90 pixels wide and the canvas has 1.5 pixels per unit, the factor is 60,
  // and a delta of 9 becomes 540 canvas units.
  area->HighlightAreaSizeDelta = boardHighlightSizeDelta * (bubble / canvas.PixelsPerUnit());
  area->HighlightAreaShape = boardHighlightSprite;
  area->Recursive = true;
  ServiceLocator::HighlightService().Highlight(area);
}

void TwoStepBallisticGunnerLauncherEffect::ResetPrevBubblePulseAnimation(const Frame& f) {
  if (previousAnimatedBoardIndex == -1) return;
  const simulation::Bubble* bubble = f.Board().Get(f, previousAnimatedBoardIndex);
  previousAnimatedBoardIndex = -1;
  EntityVisual* view = bubble && viewUpdater ? viewUpdater->FindView(bubble->entity) : nullptr;
  if (!view) return;
  KillTweens(&view->Object());
  view->Object().SetScale(One);
}

// ---- Sounds

void TwoStepBallisticGunnerLauncherEffect::HandleSamplingStateSounds() {
  // The player isn't checked here, so these also sound on a rival's shot, unlike the ambience.
  PlayOnce(Clips().LaserStart, 1);
  PlayOnce(Clips().SelectionConfirmed, gunnerLaserStartVolume);
  PlayOnce(Clips().SelectionConfirmedVavizMovement, gunnerLaserStartVolume);
}

void TwoStepBallisticGunnerLauncherEffect::HandleFiringStateSounds() {
  PlayOnce(Clips().FiringStart, gunnerLaserLoopVolume);
  // The match may take the phase back and enter it again.
  if (!firingLoopSource) firingLoopSource = PlayLoop(Clips().LaserLoop, gunnerLaserLoopVolume);
}

void TwoStepBallisticGunnerLauncherEffect::ClearSounds() {
  if (firingLoopSource) firingLoopSource->Object().Destroy();
  firingLoopSource = {};
  // No ambience means that this wasn't a local human's turn or that the sounds are already
  // cleared, so the finishing sound is left out too.
  if (!firingAmbientSource) return;
  PlayOnce(Clips().FiringFinish, 1);
  ServiceLocator::MusicService().SetMusicMuffle(false);
  // The callback keeps its own copy of the Ref, because the member is emptied right below, and
  // tests it, because the source may be gone before the fade ends.
  VolumeTo(*firingAmbientSource, 0, gunnerAmbienceFadeDuration)
      .OnComplete([source = firingAmbientSource] {
        if (source) source->Object().Destroy();
      });
  firingAmbientSource = {};
}

}  // namespace client
