#include "client/flow/versus/versus_scene_screen.h"

#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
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

void VersusSceneScreen::OnDestroyed() {
  EventBus::OnGameSceneReady.Remove(this, &VersusSceneScreen::Hide);
  EventBus::Matchmaking::MatchDisconnected.Remove(this, &VersusSceneScreen::Hide);
  fadeWaitSound();
}

void VersusSceneScreen::Init(std::shared_ptr<ScreenTransitionData> data, bool play) {
  versusData = std::dynamic_pointer_cast<VersusData>(data);
  if (!versusData)
    throw base::Error(base::ErrorKind::InvalidCast, "The versus intro needs a VersusData");
  GenericExtensions::SetLayerRecursively(Object(), Layers::Find("Limbo"));
  GenericExtensions::Delay(*this, sequenceStartDelay, [this, play] { start(play); });
}

void VersusSceneScreen::start(bool play) {
  if (isLeaving) return;  // the opponent has gone before it began
  ISfxService& sounds = ServiceLocator::SfxService();
  const auto& clips = sounds.SfxData().Menu;
  sounds.Play(clips.VSStart, {.Delay = sfxVersusStartDelay});
  vsWaitSound = sounds.Play(clips.VSWait, {.Volume = 0, .DestroySource = false, .Loop = true});
  if (vsWaitSound) VolumeTo(*vsWaitSound, 1, sfxVersusWaitFadeInDuration);

  GenericExtensions::SetLayerRecursively(Object(), Layers::Find("Transition"));
  Sequence->Prepare();
  if (play) Sequence->Play().OnComplete([this] { onPlayed(); });
}

void VersusSceneScreen::onPlayed() {
  ServiceLocator::MusicService().ChangeTrack(Track::Game);
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Menu.VSEnd, {.Delay = sfxVersusCloseDelay});
  fadeWaitSound();
  tell(versusData, &ScreenTransitionData::ShowComplete);
}

// It belongs to the sounds, not to us: left alone it would play for ever.
void VersusSceneScreen::fadeWaitSound() {
  const Ref<SoundSource> sound = std::exchange(vsWaitSound, nullptr);
  if (!sound) return;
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
  if (std::exchange(isLeaving, true)) return {};
  KillTweens(Sequence);
  return ExitSequence->Play().OnComplete([this] { OnExitComplete(); });
}

void VersusSceneScreen::OnExitComplete() {
  tell(versusData, &ScreenTransitionData::HideComplete);
  Object().Destroy();
}

}  // namespace client
