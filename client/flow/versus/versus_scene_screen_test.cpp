/*
 * Plays the real intro from the built assets with shortened sequences, and steps it by frames past
 * each of its moments. The sounds and the music are replaced by ones that take notes, and the
 * callbacks of the data append to one string, so that their order and number can be compared. One
 * test follows the whole way from Init to the ready match, the other breaks the connection at two
 * moments.
 */
#include "client/flow/versus/versus_scene_screen.h"

#include "client/core/audio/i_music_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/test_services.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/noted_services_test.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/template.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/layers.h"
#include "engine/scene/scenes.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

// Each sound is a source that stays, as a looping one does.
class LastingSounds : public NotedSounds {
 public:
  // Only the looped sound gets a source, as an object in the scene, so FindInScenes can find no
  // other one from here. The rest return null.
  SoundSource* Play(const SfxClip&, const SfxOptions& options) override {
    Played.push_back(options);
    return options.Loop ? &SceneObject::New("loop").Add<SoundSource>() : nullptr;
  }
};

// Keeps the tracks asked for, which shows whether the way in came to its end.
class NotedMusic : public IMusicService {
 public:
  std::vector<Track> Tracks;
  void Activate() override {}
  void ChangeTrack(Track track, float, bool) override { Tracks.push_back(track); }
  void Stop(bool) override {}
  void SetMusicMuffle(bool) override {}
};

class VersusTest : public UiTest {
 protected:
  VersusTest() {
    // The folder is set first, because the theme and the bubble set are loaded from it.
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    bubbles.SetBubbleSet(Resources::Load<BubbleSet>("settings/bubble_set"));
    data->LocalPlayer = {.BoosterType = BoosterType::Gunner, .AvatarId = "Bomb1", .Name = "Mila"};
    data->ShowComplete = [this] { told += "shown "; };
    data->HideComplete = [this] { told += "hidden "; };
  }

  // The folder is shared by the whole process, so it is put back for the tests that follow.
  ~VersusTest() override { Resources::SetFolder("assets"); }

  // The real one, but its show takes a second, and its way out half of one.
  VersusSceneScreen& New() {
    // After Init the way in begins at 0.2 s and ends at about 1.2 s. The times in the tests are
    // chosen around these.
    base::JsonReader reader;
    const auto json = reader.Parse(
        R"({"uses": "ui/transitions/versus",
            "components": [{"class": "CanvasCameraSettings", "enabled": false},
                           {"class": "VersusSceneScreen", "sequenceStartDelay": 0.2}],
            "changes": {
              "Sequence": {"components": [{"class": "VuzirizSequence", "Definitions":
                 [{"type": "MoveTo", "Properties": {"To": [100, 0], "Duration": 1}}]}]},
              "ExitSequence": {"components": [{"class": "VuzirizSequence", "Definitions":
                 [{"type": "MoveTo", "Properties": {"To": [50, 0], "Duration": 0.5}}]}]}}})",
        "test");
    const auto tree = ReadTemplate(reader, *json);
    reader.ThrowFaults();
    return *Instantiate(*tree).Find<VersusSceneScreen>();
  }
  // 0.3 s gives 15 frames. It is rounded because the float quotient may fall just below the whole
  // number.
  void seconds(float time) { Frames(static_cast<int>(std::lround(time / 0.02f))); }

  TestServices services;
  LastingSounds& sounds = services.Add<ISfxService, LastingSounds>();
  BubbleSetService& bubbles = services.Add<IBubbleSetService, BubbleSetService>();
  TestGameData& gameData = services.Add<IDynamicGameData, TestGameData>();
  NotedMusic& music = services.Add<IMusicService, NotedMusic>();
  const std::shared_ptr<VersusData> data = std::make_shared<VersusData>();
  std::string told;
};

TEST_F(VersusTest, CoversTheChangeToTheMatch) {
  const Ref<VersusSceneScreen> versus = New();
  // Data of the wrong kind is refused, and the same screen still takes the right one afterwards.
  EXPECT_THROW(versus->Init(std::make_shared<ScreenTransitionData>(), true), base::Error);
  versus->Init(data, true);
  EXPECT_EQ(versus->Object().Layer, Layers::Find("Limbo"));
  const SceneObject& card = *versus->Object().FindByPath("Stage/Safe/Player1/Content");
  EXPECT_EQ(card.FindByPath("Names/UserNameView")->Find<Label>()->Text(), "Mila");
  EXPECT_FALSE(card.FindByPath("Names/Title/UserTitleView")->IsActive());
  seconds(0.3f);
  EXPECT_EQ(versus->Object().Layer, Layers::Find("Transition"));
  const Ref<SoundSource> waiting = FindInScenes<SoundSource>();
  ASSERT_TRUE(waiting);
  // 1.0 s since Init: the way in has about 0.2 s left.
  seconds(0.7f);
  EXPECT_EQ(told, "");
  seconds(0.4f);
  EXPECT_EQ(told, "shown ");
  EXPECT_EQ(music.Tracks, std::vector{Track::Game});
  // Longer than the fade-out of 0.2 s, after which the waiting sound is destroyed.
  seconds(2);
  EXPECT_FALSE(waiting);
  EXPECT_TRUE(versus);  // for as long as the match loads

  EventBus::OnGameSceneReady.Raise();
  seconds(0.4f);
  // The way out lasts 0.5 s and is at 0.4 s. If this event began it anew, it would not be over at
  // 0.6 s, where the checks below expect it to be.
  EventBus::Matchmaking::MatchDisconnected.Raise();  // it goes already
  EXPECT_EQ(told, "shown ");
  seconds(0.2f);
  EXPECT_EQ(told, "shown hidden ");
  EXPECT_FALSE(versus);
}

// The opponent leaves before it has begun, or in the middle of it.
TEST_F(VersusTest, GoesWithTheConnection) {
  // At 0.1 s the start is still pending; at 0.6 s the way in is running.
  for (const float leaves : {0.1f, 0.6f}) {
    told = "";
    const Ref<VersusSceneScreen> versus = New();
    versus->Init(data, true);
    seconds(leaves);
    EventBus::Matchmaking::MatchDisconnected.Raise();
    seconds(0.6f);
    EXPECT_EQ(told, "hidden ");
    EXPECT_FALSE(versus);
    // The sound may fade only from the destruction of the screen on, so its 0.2 s are waited for
    // separately.
    seconds(0.3f);
    EXPECT_FALSE(FindInScenes<SoundSource>());
    // Set anew for the second round, which uses the same data.
    data->HideComplete = [this] { told += "hidden "; };
  }
  EXPECT_EQ(music.Tracks, std::vector<Track>());
}

}  // namespace
}  // namespace client
