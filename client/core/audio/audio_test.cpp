/*
 * Tests sounds, music and the mixer effect against a real engine whose clock moves only when it is
 * stepped. Two fixtures set up an active sound service and an active music service; the tests let
 * time pass in small steps and look at sources, volumes and positions. Most clips are silent ones
 * made on the spot, while the tests of SfxData and SfxComponent read the built assets and then set
 * the shared folder back.
 */
#include <gtest/gtest.h>

#include <set>

#include "base/error.h"
#include "client/core/audio/audio_utils.h"
#include "client/core/audio/music_lowpass_effect.h"
#include "client/core/audio/music_service.h"
#include "client/core/audio/sfx_component.h"
#include "client/core/audio/sfx_service.h"
#include "client/core/services/test_services.h"
#include "engine/data/values.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"

namespace client {
namespace {

// Each call makes a new asset, which the service takes for another sound even at the same length.
// A frame has two samples: at a rate of r, ClipOf(2) has 2r frames and 4r samples.
Asset<SoundClip> ClipOf(double seconds) {
  auto clip = MakeAsset<SoundClip>();
  clip->Count = std::lround(seconds * clip->Rate);
  clip->Samples.resize(static_cast<size_t>(clip->Count) * 2);
  return clip;
}

void Wait(float seconds) {
  // The bound lies above 0 because repeated subtraction leaves a rounding rest: 0.03 has to give
  // three steps, not four.
  for (; seconds > 0.001f; seconds -= 0.01f) Engine::Step(0.01f);
}

class SfxTest : public testing::Test {
 protected:
  SfxTest() {
    service.Activate();
    // A sound that was never played counts as played at time 0, so the clock must be past the
    // quiet time before the first one is heard.
    Wait(1);
  }

  Engine engine;
  BubbleSet bubbles;
  SfxService sfx{{}, bubbles};
  ISfxService& service = sfx;
  const SfxClip clip = ClipOf(2);
};

// Holds only if the default quiet time is more than 0.03 and at most 0.06 seconds. The second call
// comes 0.03 after the first and is refused; the one with Debounce = false plays but isn't noted,
// so 0.06 is still counted from the first.
TEST_F(SfxTest, TheSameSoundDoesntStack) {
  EXPECT_TRUE(service.Play(clip));
  Wait(0.03f);
  EXPECT_FALSE(service.Play(clip));
  EXPECT_TRUE(service.Play(clip, {.Debounce = false}));
  EXPECT_TRUE(service.Play(ClipOf(1)));
  Wait(0.03f);
  // With the offset the play is noted one second ahead. A call one second later is therefore still
  // refused, and 0.1 after that the sound is free again.
  EXPECT_TRUE(service.Play(clip, {.DebounceOffset = 1}));
  Wait(1);
  EXPECT_FALSE(service.Play(clip));
  Wait(0.1f);
  EXPECT_TRUE(service.Play(clip, {.Delay = 2}));
  Wait(1);
  EXPECT_FALSE(service.Play(clip));  // it is still to come
}

// The collection's volume of 0.3 wins over the 1 asked for, and looping is turned off. Debounce =
// false doesn't lift the quiet time of the collection itself.
TEST_F(SfxTest, CollectionsHaveAVolumeAndAQuietTimeOfTheirOwn) {
  const ClipCollection collection = {{clip}, 0.3f};
  SoundSource* source = service.Play(&collection, {.Volume = 1, .Debounce = false, .Loop = true});
  ASSERT_TRUE(source);
  EXPECT_EQ(source->Volume(), 0.3f);
  EXPECT_FALSE(source->IsLooping);
  EXPECT_FALSE(service.Play(&collection, {.Debounce = false}));
  EXPECT_FALSE(service.Play(static_cast<const ClipCollection*>(nullptr)));
  service.Forget(&collection);  // what stands there now is another one's
  // No time has passed, but the address counts as new after Forget. The clip isn't held back
  // either, since the first call didn't note it.
  EXPECT_TRUE(service.Play(&collection));
  const ClipCollection empty;
  EXPECT_FALSE(service.Play(&empty));
}

// The normal clip lasts 2 seconds: its object is still there after 1.92 and gone after 2.12. The
// looping one stays until the service is disposed of.
TEST_F(SfxTest, ObjectsGoWithTheirSounds) {
  const Ref<SoundSource> normal = service.Play(clip);
  const Ref<SoundSource> tiny = service.Play(ClipOf(0.01));
  const Ref<SoundSource> looping =
      service.Play(ClipOf(0.1), {.DestroySource = false, .Loop = true});
  Wait(0.09f);
  EXPECT_TRUE(tiny);  // it lives for a tenth of a second at least
  Wait(0.03f);
  EXPECT_FALSE(tiny);
  Wait(1.8f);
  EXPECT_TRUE(normal);
  Wait(0.2f);
  EXPECT_FALSE(normal);
  EXPECT_TRUE(looping->IsPlaying());

  // At half speed the object gets 1 scaled second, which is again 2 real ones: there after 1.9,
  // gone after 2.1.
  Time::SetScale(0.5f);
  const Ref<SoundSource> slow = service.Play(clip);
  Wait(1.9f);
  EXPECT_TRUE(slow);
  Wait(0.2f);
  EXPECT_FALSE(slow);

  service.Dispose();
  service.Dispose();
  Engine::Step(0.01f);
  EXPECT_FALSE(looping);
  EXPECT_FALSE(service.Play(clip));
}

// Pitch starts at 1, so the offset makes it 1.5, and the default range may add or take at most
// 0.1.
TEST_F(SfxTest, PitchVariesAroundWhatIsAskedFor) {
  std::set<float> pitches;
  for (int i = 0; i < 20; ++i)
    pitches.insert(
        service.Play(clip, {.Debounce = false, .RandomPitch = true, .PitchOffset = 0.5f})->Pitch);
  EXPECT_GT(pitches.size(), 10u);
  EXPECT_GE(*pitches.begin(), 1.4f);
  EXPECT_LE(*pitches.rbegin(), 1.6f);
  EXPECT_EQ(service.Play(clip, {.Debounce = false})->Pitch, 1);
}

TEST_F(SfxTest, EachOutcomeHasItsSounds) {
  EXPECT_EQ(&service.GameOverResolutionSfx(GameOverResolutionType::Victory),
            &service.SfxData().GameOver.Victory);
  // A value that is none of the known outcomes must throw, not fall back to some sound.
  EXPECT_THROW(service.GameOverResolutionSfx(GameOverResolutionType(3)), base::Error);
}

TEST(SfxData, EverySoundIsThere) {
  Engine engine;
  Resources::SetFolder(BUILT_ASSETS);
  const auto sounds = Resources::Load<SfxData>("sounds");
  // Set back before the checks, because the folder is shared with the other tests.
  Resources::SetFolder("assets");
  size_t bytes = 0;
  // Walks groups, lists and clips by what each type offers. The lambda is handed itself to
  // recurse, and it must return void because ASSERT_TRUE leaves with a bare return.
  const auto count = [&](const auto& self, const auto& what) -> void {
    if constexpr (requires { what->Samples; }) {
      ASSERT_TRUE(what);
      bytes += what->Samples.size() * sizeof what->Samples[0];
    } else if constexpr (requires { what.size(); }) {
      EXPECT_GE(what.size(), 3u);
      for (const auto& clip : what) self(self, clip);
    } else {
      base::ForEachField(what, [&](std::string_view name, const auto& field) {
        SCOPED_TRACE(name);
        self(self, field);
      });
    }
  };
  count(count, *sounds);
  // 20 << 20 is 20 MiB, counted over the decoded samples of all sounds together.
  EXPECT_LT(bytes, 20u << 20);
}

TEST(SfxComponent, PlaysAtItsVolumeWhenSwitchedOn) {
  Engine engine;
  Resources::SetFolder(BUILT_ASSETS);
  BubbleSet bubbles;
  TestServices services;
  services.Add<ISfxService, SfxService>(SfxServiceConfig(), bubbles);
  Engine::Step(1);

  SceneObject& object = SceneObject::New("bell");
  // Off while the fields are read, as switching on plays the clips at once.
  object.SetActive(false);
  base::ReadFields(base::Json::Parse(R"({
      "clips": {"Clips": ["sounds/Common/UIClick"], "Volume": 0.5}, "volume": 0.4})"),
                   object.Add<SfxComponent>());
  object.SetActive(true);
  const auto* source = FindInScenes<SoundSource>();
  ASSERT_TRUE(source);
  // The collection's 0.5 times the component's 0.4.
  EXPECT_FLOAT_EQ(source->Volume(), 0.2f);
  Resources::SetFolder("assets");
}

class MusicTest : public testing::Test {
 protected:
  MusicTest() {
    // GameOver gets no clip, so that a test can ask for a track that is missing.
    for (const Track track : {Track::Game, Track::Menu, Track::LookingForMatch})
      config.MusicDictionary[track] = ClipOf(30);
    config.Volume = 0.6f;
    service.emplace(config);
    service->Activate();
    source = FindInScenes<SoundSource>();
  }
  // What is heard: the track, or nothing.
  std::optional<Track> Playing() const {
    if (source->IsPlaying())
      for (const auto& [track, clip] : config.MusicDictionary)
        if (source->Clip == clip) return track;
    return {};
  }

  Engine engine;
  MusicServiceConfig config;
  std::optional<MusicService> service;
  Ref<SoundSource> source;
};

// Menu starts at 12 and is near 13 a second later; asking for it again must not send it back to 0.
// The change to Game takes effect after the fade of 0.5 seconds, so it is checked at 0.4 and at
// 0.6.
TEST_F(MusicTest, TracksFadeOutForTheNext) {
  service->ChangeTrack(Track::Menu, 12, false);
  EXPECT_EQ(Playing(), Track::Menu);
  EXPECT_EQ(source->Position(), 12);
  EXPECT_EQ(source->Volume(), 0.6f);
  Wait(1);
  service->ChangeTrack(Track::Menu, 0, true);  // it stays what it is
  EXPECT_GT(source->Position(), 12.9f);

  service->ChangeTrack(Track::Game, 0, false);
  Wait(0.4f);
  EXPECT_EQ(Playing(), Track::Menu);
  EXPECT_LT(source->Volume(), 0.3f);
  Wait(0.2f);
  EXPECT_EQ(Playing(), Track::Game);
  EXPECT_EQ(source->Volume(), 0.6f);
}

// The service remembers the track asked for last even after Stop, so Menu is ignored until another
// track comes between.
TEST_F(MusicTest, StoppedMusicStartsOnlyWithAnotherTrack) {
  service->ChangeTrack(Track::Menu, 0, false);
  service->Stop(true);
  Wait(0.6f);
  EXPECT_EQ(Playing(), std::nullopt);
  service->ChangeTrack(Track::Menu, 0, false);
  EXPECT_EQ(Playing(), std::nullopt);
  service->ChangeTrack(Track::Game, 0, false);
  EXPECT_EQ(Playing(), Track::Game);
  EXPECT_THROW(service->ChangeTrack(Track::GameOver, 0, true), base::Error);
  EXPECT_EQ(Playing(), Track::Game);
}

// First an instant change overtakes a fading Stop, whose end would otherwise silence the new
// track. Then an immediate Stop overtakes a fading change.
TEST_F(MusicTest, AnOvertakenFadeHasNoSay) {
  service->ChangeTrack(Track::Menu, 0, false);
  service->Stop(true);
  service->ChangeTrack(Track::LookingForMatch, 0, true);
  Wait(1);
  EXPECT_EQ(Playing(), Track::LookingForMatch);
  EXPECT_EQ(source->Volume(), 0.6f);

  service->ChangeTrack(Track::Menu, 0, false);
  service->Stop(false);
  Wait(1);
  EXPECT_EQ(Playing(), std::nullopt);

  // Side by side they end on the later one.
  service->ChangeTrack(Track::LookingForMatch, 0, false);
  service->ChangeTrack(Track::Menu, 0, false);
  service->ChangeTrack(Track::Game, 0, false);
  Wait(1);
  EXPECT_EQ(Playing(), Track::Game);
  EXPECT_EQ(source->Volume(), 0.6f);
}

TEST_F(MusicTest, CanBeMuffled) {
  const auto& filter = *source->Object().Find<LowPass>();
  EXPECT_FALSE(filter.IsEnabled());
  service->SetMusicMuffle(true);
  EXPECT_TRUE(filter.IsEnabled());
  EXPECT_EQ(filter.Cutoff, 1000);
  service->SetMusicMuffle(false);
  EXPECT_FALSE(filter.IsEnabled());
}

// The service is disposed of in the middle of a fade; the wait would bring its end, which must not
// reach for the destroyed source.
TEST_F(MusicTest, IsHarmlessOnceDisposed) {
  service->ChangeTrack(Track::Menu, 0, false);
  service->ChangeTrack(Track::Game, 0, false);
  service->Dispose();
  service->Dispose();
  EXPECT_FALSE(source);
  Wait(1);
  service->ChangeTrack(Track::Menu, 0, true);
  service->Stop(true);
  service->SetMusicMuffle(true);
}

// Destroying the object halfway starts the way back at the level reached, not at 0, and the tween
// goes on without the component.
TEST(MusicLowpassEffect, TurnsBackFromWhereItHadCome) {
  Engine engine;
  const auto mixer = Resources::Load<Mixer>("settings/mixer");
  SceneObject& object = SceneObject::New("object");
  object.SetActive(false);
  auto& effect = object.Add<MusicLowpassEffect>();
  base::ReadFields(base::Json::Parse(R"({"audioMixer": "settings/mixer"})"), effect);
  EXPECT_EQ(effect.Lowpass(), -80);
  object.SetActive(true);
  Wait(0.25f);
  const float reached = effect.Lowpass();
  EXPECT_GT(reached, -40);
  object.Destroy();
  Wait(0.02f);
  EXPECT_NEAR(*mixer->Get("MusicLowpassWet"), reached, 5);
  Wait(0.6f);
  EXPECT_EQ(*mixer->Get("MusicLowpassWet"), -80);
}

TEST(AudioUtils, Decibels) {
  EXPECT_EQ(AudioUtils::LinearToDecibel(0), -80);
  EXPECT_EQ(AudioUtils::LinearToDecibel(1), 0);
  // 30 * log10(0.5) is 30 * -0.301, about -9.03.
  EXPECT_NEAR(AudioUtils::LinearToDecibel(0.5f), -9.03f, 0.01f);
}

}  // namespace
}  // namespace client
