// The face-off before a match, which covers the change from the menu to it: the two sides crash into
// each other, and part again once the match is there or its connection is lost.
//
// What is seen is authored in assets/ui/transitions/versus.json.
#pragma once

#include <string>
#include <vector>

#include "client/flow/versus/versus_screen_player_view.h"
#include "client/match/booster.h"
#include "client/match/versus_data.h"
#include "client/meta/game_modes/multiple_simple_game_mod_view.h"
#include "client/presentation/previews/render_3d_as_2d.h"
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

  void SetupBoosterPreview(Render3DAs2D& preview, const std::string& catwalkName, bool flip);
  // Has the character take the pose, without its effects, and waits until it stands.
  static Task<> SetupRenderTargetInstance(Ref<Render3DAs2D> preview, BoosterAnimation pose);

 private:
  static constexpr float WaitForPoseDelaySeconds = 0.2f;

  void showPlayer(const VersusPlayerInfo& info, VersusScreenPlayerView& card, Render3DAs2D& preview,
                  bool flip);
  void start(bool play);
  void onPlayed();
  void fadeWaitSound();

  Ref<VersusScreenPlayerView> player1PlayerView, player2PlayerView;
  Ref<Render3DAs2D> Player1Booster, Player2Booster;
  Ref<VuzirizSequence> Sequence, ExitSequence;
  std::vector<BoosterAnimation> Poses;
  Ref<MultipleSimpleGameModView> gameModsView;
  float sequenceStartDelay = 0;
  float sfxVersusStartDelay = 0.3f;
  float sfxVersusWaitFadeInDuration = 1;
  float sfxVersusWaitFadeOutDuration = 0.2f;
  float sfxVersusCloseDelay = 0.2f;

  std::shared_ptr<VersusData> versusData;
  Ref<SoundSource> vsWaitSound;  // while it plays
  bool isLeaving = false;

  friend FIELDS_OF(VersusSceneScreen, SceneScreenTransition, player1PlayerView, player2PlayerView,
                   Player1Booster, Player2Booster, Sequence, ExitSequence, Poses, gameModsView,
                   sequenceStartDelay, sfxVersusStartDelay, sfxVersusWaitFadeInDuration,
                   sfxVersusWaitFadeOutDuration, sfxVersusCloseDelay)
};

}  // namespace client
