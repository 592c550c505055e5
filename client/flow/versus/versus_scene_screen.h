// The face-off before a match, which covers the change from the menu to it: the two sides crash into
// each other, and part again once the match is there or its connection is lost.
//
// What is seen is authored in assets/ui/transitions/versus.json.
#pragma once

#include "client/flow/versus/versus_data.h"
#include "client/presentation/transitions/scene_screen_transition.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/sound/source.h"

namespace client {

class VersusSceneScreen : public SceneScreenTransition {
 public:
  void OnCreated() override;
  void OnDestroyed() override;

  // Takes a VersusData. Unless `play` is said, it waits unseen for Show.
  void Init(std::shared_ptr<ScreenTransitionData> data, bool play) override;
  Tween GetShowTween() override;
  Tween GetHideTween() override;
  void OnExitComplete();

 private:
  void start(bool play);
  void onPlayed();
  void fadeWaitSound();

  Ref<VuzirizSequence> Sequence, ExitSequence;
  float sequenceStartDelay = 0;
  float sfxVersusStartDelay = 0.3f;
  float sfxVersusWaitFadeInDuration = 1;
  float sfxVersusWaitFadeOutDuration = 0.2f;
  float sfxVersusCloseDelay = 0.2f;

  std::shared_ptr<VersusData> versusData;
  Ref<SoundSource> vsWaitSound;  // while it plays
  bool isLeaving = false;

  friend FIELDS_OF(VersusSceneScreen, SceneScreenTransition, Sequence, ExitSequence,
                   sequenceStartDelay, sfxVersusStartDelay, sfxVersusWaitFadeInDuration,
                   sfxVersusWaitFadeOutDuration, sfxVersusCloseDelay)
};

}  // namespace client
