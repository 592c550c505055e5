/*
 * Runs the intro between two players from its data to its end. Init fills both cards and the mods,
 * and after a delay start() brings the tree to its visible layer, begins the sounds and, if asked,
 * plays the way in; otherwise GetShowTween plays it. The ready game scene or a lost connection
 * leads through Hide to GetHideTween, whose end tells HideComplete and destroys the object.
 * isLeaving links both ways: once it is set, a start still pending does nothing.
 */
#include "client/flow/versus/versus_scene_screen.h"

#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/draw/image.h"
#include "engine/math/random.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(VersusSceneScreen)

void VersusSceneScreen::OnCreated() {
  SceneScreenTransition::OnCreated();
  EventBus::OnGameSceneReady.Add(this, &VersusSceneScreen::Hide);
  EventBus::Matchmaking::MatchDisconnected.Add(this, &VersusSceneScreen::Hide);
}

// A screen that goes before its way in is over still has the looping sound, so it is faded here
// too. After onPlayed the reference is already empty and the call does nothing.
void VersusSceneScreen::OnDestroyed() {
  EventBus::OnGameSceneReady.Remove(this, &VersusSceneScreen::Hide);
  EventBus::Matchmaking::MatchDisconnected.Remove(this, &VersusSceneScreen::Hide);
  fadeWaitSound();
}

void VersusSceneScreen::Init(std::shared_ptr<ScreenTransitionData> data, bool play) {
  versusData = std::dynamic_pointer_cast<VersusData>(data);
  // A null pointer and data of another kind both end here, before any view is touched.
  if (!versusData)
    throw base::Error(base::ErrorKind::InvalidCast, "The versus intro needs a VersusData");
  showPlayer(versusData->LocalPlayer, *player1PlayerView, *Player1Booster, false);
  showPlayer(versusData->RemotePlayer, *player2PlayerView, *Player2Booster, true);
  const std::vector<std::string>& mods = versusData->GameModTypes;
  gameModsView->Set(
      mods.empty()
          ? std::vector<GameModDefinition>()
          : ServiceLocator::BubbleSetService().BubbleSet().GameModsConfig->GetGameModDefinitions(
                mods));
  // Bolt and stamp are large, and come in the middle of it.
  ReadPicturesAhead(Object());
  GenericExtensions::SetLayerRecursively(Object(), Layers::Find("Limbo"));
  GenericExtensions::Delay(*this, sequenceStartDelay, [this, play] { start(play); });
}

void VersusSceneScreen::showPlayer(const VersusPlayerInfo& info, VersusScreenPlayerView& card,
                                   Render3DAs2D& preview, bool flip) {
  card.Init(info);
  const BoosterPreviewConfig& config =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(info.BoosterType);
  SetupBoosterPreview(preview, config.CatwalkCollection.GetRandom(CatwalkType::Versus), flip);
  // With three poses the index asked for lies between 0 and 2. An empty list would make the upper
  // bound -1, hence the return.
  if (Poses.empty()) return;
  const int pose = Random::Int(0, static_cast<int>(Poses.size()) - 1);
  SetupRenderTargetInstance(preview, Poses[static_cast<size_t>(pose)]);
}

void VersusSceneScreen::SetupBoosterPreview(Render3DAs2D& preview, const std::string& catwalkName,
                                            bool flip) {
  preview.SetCatwalkPrefab(catwalkName, nullptr, flip);
}

// The coroutine goes on after its caller has returned, so it holds its own Ref by value. Without a
// render target, or a Booster in it, it ends at once without the wait.
Task<> VersusSceneScreen::SetupRenderTargetInstance(Ref<Render3DAs2D> preview,
                                                    BoosterAnimation pose) {
  Booster* booster =
      preview->RenderTarget ? preview->RenderTarget->Object().FindInChildren<Booster>() : nullptr;
  if (!booster) co_return;
  booster->SetBoosterEffectsEnabled(false);
  booster->PlayAnimation(pose);
  co_await engine::Delay(WaitForPoseDelaySeconds);
}

void VersusSceneScreen::start(bool play) {
  if (isLeaving) return;  // the opponent has gone before it began
  ISfxService& sounds = ServiceLocator::SfxService();
  const auto& clips = sounds.SfxData().Menu;
  sounds.Play(clips.VSStart, {.Delay = sfxVersusStartDelay});
  // Starts silent and is faded in. With DestroySource off, it is fadeWaitSound that has to destroy
  // the source.
  vsWaitSound = sounds.Play(clips.VSWait, {.Volume = 0, .DestroySource = false, .Loop = true});
  if (vsWaitSound) VolumeTo(*vsWaitSound, 1, sfxVersusWaitFadeInDuration);

  GenericExtensions::SetLayerRecursively(Object(), Layers::Find("Transition"));
  Sequence->Prepare();
  if (play) Sequence->Play().OnComplete([this] { onPlayed(); });
}

// Reached only when the way in that start() played has run to its end. A hide before that kills
// the tween, so neither the music changes nor ShowComplete is told.
void VersusSceneScreen::onPlayed() {
  ServiceLocator::MusicService().ChangeTrack(Track::Game);
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Menu.VSEnd, {.Delay = sfxVersusCloseDelay});
  fadeWaitSound();
  tell(versusData, &ScreenTransitionData::ShowComplete);
}

// It belongs to the sounds, not to us: left alone it would play for ever.
void VersusSceneScreen::fadeWaitSound() {
  // The member is emptied first, so a second call finds nothing to fade.
  const Ref<SoundSource> sound = std::exchange(vsWaitSound, nullptr);
  if (!sound) return;
  // The fade-in may still be running and would work against the fade-out. The callback holds the
  // sound itself and not the screen, which may be gone by then.
  KillTweens(sound);
  VolumeTo(*sound, 0, sfxVersusWaitFadeOutDuration).OnComplete([sound] {
    sound->Object().Destroy();
  });
}

Tween VersusSceneScreen::GetShowTween() {
  return Sequence->Play().OnComplete(
      [this] { tell(versusData, &ScreenTransitionData::ShowComplete); });
}

// Both events may ask for it, at any time.
Tween VersusSceneScreen::GetHideTween() {
  // The first call wins; a later one gets an empty tween and can't start the way out again.
  if (std::exchange(isLeaving, true)) return {};
  // Stops the way in, so that its completion can't tell ShowComplete for a screen that leaves.
  KillTweens(Sequence);
  return ExitSequence->Play().OnComplete([this] { OnExitComplete(); });
}

void VersusSceneScreen::OnExitComplete() {
  tell(versusData, &ScreenTransitionData::HideComplete);
  Object().Destroy();
}

}  // namespace client
