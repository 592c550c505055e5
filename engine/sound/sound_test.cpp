// Plays sounds, and listens to what comes out.
#include <gtest/gtest.h>
#include <sndfile.h>

#include <cmath>
#include <fstream>
#include <numbers>
#include <thread>

#include "base/log.h"
#include "base/test_folder.h"
#include "engine/data/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/low_pass.h"
#include "engine/sound/output.h"
#include "engine/sound/source.h"
#include "engine/time/clock.h"

namespace engine {
namespace {

constexpr int rate = 44100;

// Each function gets the number of the pair and returns a value from -1 to 1, where 1 becomes
// 32767. Left and right are stored in turn, so Samples is twice as long as Count.
Asset<SoundClip> ClipOf(double seconds, const std::function<double(int)>& left,
                        const std::function<double(int)>& right) {
  auto clip = MakeAsset<SoundClip>();
  clip->Count = std::lround(seconds * rate);
  for (int i = 0; i < clip->Count; ++i)
    for (const auto& side : {left, right})
      clip->Samples.push_back(static_cast<int16_t>(std::lround(side(i) * 32767)));
  return clip;
}
Asset<SoundClip> Constant(double seconds, double left, double right) {
  return ClipOf(
      seconds, [=](int) { return left; }, [=](int) { return right; });
}
// Its peak is 0.5, the level that Loss measures against.
Asset<SoundClip> Tone(double seconds, double hertz) {
  const auto wave = [=](int i) { return std::sin(i * hertz / rate * 2 * std::numbers::pi) / 2; };
  return ClipOf(seconds, wave, wave);
}

// The count given to libsndfile is in pairs, not in single samples. A failed ASSERT leaves only
// this function, and the calling test goes on.
void Save(const std::string& file, int format, const SoundClip& clip) {
  SF_INFO info{};
  info.samplerate = clip.Rate;
  info.channels = 2;
  info.format = format;
  SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
  ASSERT_TRUE(out) << sf_strerror(nullptr);
  sf_writef_short(out, clip.Samples.data(), clip.Count);
  sf_close(out);
}

class SoundTest : public testing::Test {
 protected:
  SoundSource& Source(Asset<SoundClip> clip) {
    auto& source = SceneObject::New("source").Add<SoundSource>();
    source.Clip = std::move(clip);
    return source;
  }

  // What is heard in this time, left and right in turn.
  std::vector<float> Hear(double seconds, float frame = 1 / 60.0f) {
    SoundOutput::Record(folder / "heard.wav");
    // Whole frames are run, so a little more than asked for may be rendered. At 1/60 that is less
    // than the 0.02 seconds allowed below.
    for (double time = 0; time < seconds; time += static_cast<double>(frame)) Engine::Step(frame);
    // This closes the file, which has to be complete before it is opened again for reading.
    SoundOutput::StopRecording();
    SF_INFO info{};
    SNDFILE* file = sf_open((folder / "heard.wav").c_str(), SFM_READ, &info);
    std::vector<float> samples(static_cast<size_t>(info.frames) * 2);
    sf_readf_float(file, samples.data(), info.frames);
    sf_close(file);
    EXPECT_NEAR(static_cast<double>(info.frames), seconds * rate, rate * 0.02);
    return samples;
  }
  // The right side at 0.1 seconds is sample 4410 * 2 + 1 = 8821. A time beyond the end throws, as
  // at() does.
  static float At(const std::vector<float>& heard, double seconds, int side = 0) {
    return heard.at(static_cast<size_t>(seconds * rate) * 2 + static_cast<size_t>(side));
  }
  // The loudest sample of the second half, in decibels below that of Tone.
  static double Loss(const std::vector<float>& heard) {
    // Not zero, so that the logarithm of pure silence stays finite.
    float peak = 1e-9f;
    // The first half is left out, so that the beginning of the sound doesn't count.
    for (size_t i = heard.size() / 2; i < heard.size(); ++i)
      peak = std::max(peak, std::abs(heard[i]));
    // A peak of 0.25 is half of 0.5 and gives a loss of about 6 decibels.
    return -20 * std::log10(static_cast<double>(peak) / 0.5);
  }

  base::TestFolder folder;
  Engine engine;
};

TEST_F(SoundTest, IsAsLoudAsSourceAndGroupSay) {
  SoundSource& source = Source(Constant(0.2, 0.8, 0.4));
  source.Group = MakeAsset<MixerGroup>();
  // This is a factor of one half. With the source's own 0.5, the left side comes to 0.8 * 0.5 *
  // 0.5 = 0.2 and the right side to 0.1.
  source.Group->Volume.Value = -6.0206f;
  source.SetVolume(0.5f);
  source.PlayAfter(0.1f);
  EXPECT_TRUE(source.IsPlaying());
  const auto heard = Hear(0.5);
  EXPECT_EQ(At(heard, 0.09), 0);
  EXPECT_NEAR(At(heard, 0.2, 0), 0.2f, 1e-3f);
  EXPECT_NEAR(At(heard, 0.2, 1), 0.1f, 1e-3f);
  // The delay ends with a whole step, so the clip may end slightly after 0.3 seconds.
  EXPECT_EQ(At(heard, 0.34), 0);
  EXPECT_FALSE(source.IsPlaying());

  source.Group->Volume.Value = 0;
  source.SetVolume(1.2f);  // louder than its clip
  source.Play();
  EXPECT_NEAR(At(Hear(0.1), 0.05), 0.96f, 1e-3f);

  // Silence is no stop: the gain is 0, but the position runs on and the source still counts as
  // playing. The check comes late, at 0.14, because the voice that Play replaces needs 0.05
  // seconds to fade.
  source.Group->Volume.Value = -80;
  source.Play();
  EXPECT_EQ(At(Hear(0.15), 0.14), 0);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundTest, RunsOnRealTimeHoweverLongTheFrames) {
  // If sound followed the scaled time, the delay alone would take five seconds.
  Time::SetScale(0.1f);
  SoundSource& source = Source(Constant(2, 0.5, 0.5));
  source.PlayAfter(0.5f);
  // Two frames of 1.5 seconds, which SoundOutput cuts into steps of at most 1023 / 44100, about
  // 0.023 seconds. So the clip may begin and end that much late, and the checks at 0.53 and 2.53
  // leave room for it.
  const auto heard = Hear(3, 1.5f);
  EXPECT_EQ(At(heard, 0.49), 0);
  for (double time : {0.53, 1.0, 1.5, 2.49}) EXPECT_NEAR(At(heard, time), 0.5f, 1e-3f) << time;
  EXPECT_EQ(At(heard, 2.53), 0);
}

// Each sample has its own value, so that none can be missing or doubled.
TEST_F(SoundTest, ALoopHasNoSeamFromMemoryAndFromAFile) {
  // A saw rises by 1 / length with each pair and falls back by nearly 1 after length pairs.
  const auto saw = [](int length) {
    return [=](int i) { return static_cast<double>(i % length) / length - 0.5; };
  };
  // 0.7 seconds are 30870 pairs, exactly one tooth, so the clip's end joins its beginning as one
  // tooth joins the next.
  const auto memory = ClipOf(0.7, saw(30870), saw(30870));
  // 529200 pairs are 17.64 teeth, so here the jump at the loop is not that of a whole tooth and
  // counts as the one fault expected below.
  const auto all = ClipOf(12, saw(30000), saw(30000));  // has to be read again in the middle
  Save(folder / "long.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, *all);
  Resources::SetFolder(folder.Path());
  const auto file = Resources::Load<SoundClip>("long");
  Resources::SetFolder("assets");
  // Empty samples show that this clip isn't held in memory, so the second round does test playing
  // from the file.
  EXPECT_TRUE(file->Samples.empty());

  // The file starts at 11 of its 12 seconds, so that three seconds of listening cross its end. The
  // clip in memory comes round four times by itself.
  for (const auto& [clip, length, start] :
       {std::tuple(memory, 30870, 0.0f), std::tuple(file, 30000, 11.0f)}) {
    SoundSource& source = Source(clip);
    source.IsLooping = true;
    source.Play();
    // This has to follow Play: GoTo does nothing while no clip plays, and Play begins at 0.
    source.GoTo(start);
    const auto heard = Hear(3);
    size_t faults = 0;
    for (size_t i = 2; i < heard.size(); i += 2) {
      const float step = heard[i] - heard[i - 2];
      const float wanted = 1 / static_cast<float>(length);
      // Two steps are right: the rise within a tooth, and the same rise less 1 where a tooth ends.
      if (std::abs(step - wanted) > 1e-4f && std::abs(step - wanted + 1) > 1e-4f) ++faults;
    }
    // The file's end comes in the middle of a tooth.
    EXPECT_EQ(faults, clip == file ? 1 : 0);
    // From 11 the file gets to 14, which is 2 after the loop.
    EXPECT_NEAR(source.Position(), std::fmod(start + 3, static_cast<float>(clip->Seconds())), 0.05);
    source.Object().DestroyNow();
    // Lets the old voice fade out, or it would be mixed into what the next round hears.
    Engine::Step(0.1f);
  }
}

TEST_F(SoundTest, StopsWithoutAClickWhenItsObjectGoes) {
  // Three ways to end a sound, which must all come to the same fade.
  const std::function<void(SoundSource&)> ends[] = {
      [](SoundSource& source) { source.Stop(); },
      [](SoundSource& source) { source.Object().Destroy(); },
      [](SoundSource& source) { source.Object().SetActive(false); },
  };
  for (const auto& end : ends) {
    // A Ref, not a plain reference, because one of the ways destroys the object and the check
    // after it must notice that.
    const Ref<SoundSource> source = Source(Constant(3, 0.5, 0.5));
    source->Play();
    Engine::Step(0.1f);
    end(*source);
    EXPECT_FALSE(source && source->IsPlaying());
    const auto heard = Hear(0.1);
    // Recording begins after the end was asked for, and the sound is still at its full level
    // there.
    EXPECT_NEAR(heard.front(), 0.5f, 0.01f);
    EXPECT_EQ(heard.back(), 0);
    // Compares samples of the same side. A click would be a fall of more than 0.01 from one pair
    // to the next.
    for (size_t i = 2; i < heard.size(); ++i) EXPECT_GT(heard[i], heard[i - 2] - 0.01f);
  }
}

TEST_F(SoundTest, ASwitchedOffObjectPlaysNothing) {
  SoundSource& source = Source(Constant(1, 0.5, 0.5));
  source.Object().SetActive(false);
  // PlayAfter finds the component not running, writes a warning and leaves playing null.
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, LowPassesMuffleTogether) {
  // A negative ownCutoff stands for a LowPass that is there but switched off. The group's value is
  // in decibels: 0 is the full effect, -80 none.
  const auto loss = [&](double hertz, float ownCutoff, float groupLowPass) {
    SoundSource& source = Source(Tone(0.5, hertz));
    source.Group = MakeAsset<MixerGroup>();
    source.Group->LowPass.Value = groupLowPass;
    source.Group->Cutoff = 1000;
    auto& own = source.Object().Add<LowPass>();
    own.Cutoff = std::abs(ownCutoff);
    own.SetEnabled(ownCutoff > 0);
    source.Play();
    const double decibels = Loss(Hear(0.4));
    source.Object().DestroyNow();
    // The voice of this call fades here, before the next call measures.
    Engine::Step(0.1f);
    return decibels;
  };
  EXPECT_NEAR(loss(5000, -1000, -80), 0, 0.2);  // both off
  // HighsAbove(1000) is 1 / sqrt(1 + 5 to the fourth), about 0.04 or -28 decibels.
  EXPECT_NEAR(loss(5000, 1000, -80), 28, 1);
  EXPECT_NEAR(loss(5000, -1000, 0), 28, 1);
  // Half the way in decibels, so 14 of the 28.
  EXPECT_NEAR(loss(5000, -1000, -40), 14, 1);
  // The factors are multiplied, so the decibels add up: 28 + 28.
  EXPECT_NEAR(loss(5000, 1000, 0), 56, 1);
  // Low tones must pass nearly untouched.
  EXPECT_LT(loss(200, 1000, -80), 0.5);
}

// Whether there is one or not: what plays goes on where it was.
TEST_F(SoundTest, GoesOnWhenTheCardComes) {
  // The clip is silent, since this test may play on a real card.
  SoundSource& source = Source(Constant(60, 0.0, 0.0));
  source.Play();
  source.GoTo(10);
  Engine::Step(0.1f);
  SoundOutput::UseCard();
  // Until the device is open, frames leave the position where it is. The loop therefore waits in
  // real time, for at least ten seconds before it gives up.
  for (int i = 0; i < 2000 && source.Position() < 10.3f; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    Engine::Step(0.01f);
  }
  // The loop stops within one step of 0.01 after 10.3. A source that began again at 0 would not
  // get there.
  EXPECT_NEAR(source.Position(), 10.3f, 0.02f);
}

TEST_F(SoundTest, OutOfSightItIsSilentButGoesOn) {
  SoundSource& source = Source(Constant(2, 0.5, 0.5));
  source.Play();
  Engine::Step(0.1f);
  // The handler in the output turns the listener's gain to 0, while rendering and positions go on.
  Engine::PauseChanged.Raise(true);
  EXPECT_EQ(Hear(0.5).back(), 0);
  Engine::PauseChanged.Raise(false);
  EXPECT_NEAR(Hear(0.5).back(), 0.5f, 1e-3f);
  // 0.1 seconds before the pause, 0.5 during it and 0.5 after it.
  EXPECT_NEAR(source.Position(), 1.1f, 0.05f);
}

// More than a card can play at once: the others are silent, and end in time all the same.
TEST_F(SoundTest, TooManyAtOnceAreNoHarm) {
  std::vector<SoundSource*> sources;
  for (int i = 0; i < 400; ++i) {
    // Each source has a clip of its own, so none is made softer for playing the same one as
    // another.
    sources.push_back(&Source(Constant(0.1, 0.001, 0.001)));
    sources.back()->Play();
  }
  // All 400 together would give 0.4, so more than 0.2 means that over 200 of them are heard.
  EXPECT_GT(At(Hear(0.05), 0.04), 0.2f);
  Engine::Step(0.1f);
  for (const SoundSource* source : sources) EXPECT_FALSE(source->IsPlaying());
}

// Begun a little later it is heard as well, but softer; after the first one was cut off it is as loud.
TEST_F(SoundTest, TheSameClipTwiceInAMomentIsHeardOnce) {
  const Asset<SoundClip> clip = Constant(0.3, 0.4, 0.4);
  SoundSource &first = Source(clip), &second = Source(clip), &third = Source(clip);
  first.Play();
  second.Play();
  third.PlayAfter(0.1f);
  // One long frame: the first two begin in the same step, and the second gets a share of 0. The
  // third begins at least 0.1 seconds later, past the 0.03 that count as one moment.
  const auto heard = Hear(0.2, 0.1f);
  EXPECT_NEAR(At(heard, 0.05), 0.4f, 1e-3f);
  // The second has no voice and isn't counted, so the third shares with the first alone: 0.4 + 0.4
  // / 1.414 is about 0.68.
  EXPECT_NEAR(At(heard, 0.19), 0.4f * (1 + 1 / std::sqrt(2.0f)), 1e-3f);
  EXPECT_TRUE(second.IsPlaying());

  for (SoundSource* source : {&first, &second, &third}) source->Stop();
  Hear(0.1);
  first.Play();
  // Short enough that the first is still within the 0.03 seconds that would silence the second.
  Hear(0.02);
  first.Stop();
  // Stop has taken the clip and the voice from the first, so the second finds nobody to share with
  // and begins at full volume.
  second.Play();
  EXPECT_NEAR(At(Hear(0.2), 0.15), 0.4f, 1e-3f);
}

class SoundFiles : public SoundTest {
 protected:
  SoundFiles() {
    Resources::SetFolder(folder.Path());
    // Gathers what is logged, so that tests can tell a quiet failure from a reported one.
    base::Log::SetListener([this](base::LogKind, std::string_view text, std::string_view) {
      faults.emplace_back(text);
    });
  }
  ~SoundFiles() override {
    Resources::SetFolder("assets");
    // The listener holds this fixture's address and must not outlive it.
    base::Log::SetListener({});
  }
  std::vector<std::string> faults;
};

TEST_F(SoundFiles, AreReadInThreeFormats) {
  const auto tone = Tone(0.5, 440);
  Save(folder / "a.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, *tone);
  Save(folder / "b.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, *tone);
  Save(folder / "c.flac", SF_FORMAT_FLAC | SF_FORMAT_PCM_16, *tone);
  for (const char* name : {"a", "b", "c"}) {
    const auto clip = Resources::Load<SoundClip>(name);
    ASSERT_TRUE(clip) << name;
    ASSERT_EQ(clip->Count, tone->Count) << name;
    TakeSamples(*clip);
    double difference = 0;
    for (size_t i = 0; i < tone->Samples.size(); ++i)
      difference = std::max(difference, std::abs(0.0 + clip->Samples[i] - tone->Samples[i]));
    // Vorbis loses detail, so its samples may be off by up to 1000 of 32767. The other two must
    // match exactly: whole numbers that differ by less than 1 are equal.
    EXPECT_LT(difference, name[0] == 'b' ? 1000 : 1) << name;
  }
  // A file that doesn't exist gives null without a word in the log, while the broken one below
  // gives null and one message.
  EXPECT_FALSE(Resources::Load<SoundClip>("d"));
  EXPECT_TRUE(faults.empty());
  std::ofstream(folder / "broken.ogg") << "not a sound";
  EXPECT_FALSE(Resources::Load<SoundClip>("broken"));
  EXPECT_EQ(faults.size(), 1);
}

TEST_F(SoundFiles, OneSideIsHeardOnBoth) {
  const auto tone = Tone(0.2, 440);
  Save(folder / "two.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, *tone);
  std::vector<int16_t> left;
  // Takes each second sample, which is the left side.
  for (size_t i = 0; i < tone->Samples.size(); i += 2) left.push_back(tone->Samples[i]);
  SF_INFO info{};
  info.samplerate = rate;
  info.channels = 1;
  info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  SNDFILE* out = sf_open((folder / "one.wav").c_str(), SFM_WRITE, &info);
  sf_writef_short(out, left.data(), tone->Count);
  sf_close(out);

  std::vector<float> heard[2];
  for (const char* name : {"one", "two"}) {
    const auto clip = Resources::Load<SoundClip>(name);
    SoundSource& source = Source(clip);
    source.Play();
    // The comparison is the index: 0 for the file with one side, 1 for that with two.
    heard[name[0] == 't'] = Hear(0.3);
    // One side stays one side in memory, and is doubled only on its way out.
    EXPECT_EQ(clip->Samples.size(), left.size() * (name[0] == 't' ? 2 : 1));
  }
  EXPECT_EQ(heard[0], heard[1]);
}

// As a page's music does, which isn't part of the first download.
TEST_F(SoundFiles, AClipMayComeWhileItPlays) {
  // Creates an empty file, which loads as a clip that is still to come.
  std::ofstream(folder / "music.wav").flush();
  const auto clip = Resources::Load<SoundClip>("music");
  ASSERT_TRUE(clip);
  SoundSource& source = Source(clip);
  source.IsLooping = true;
  source.Play();
  EXPECT_TRUE(source.IsPlaying());
  std::filesystem::remove(folder / "music.wav");
  Engine::Step(0.1f);  // there is no network
  Engine::Step(0.1f);
  // The clip came to nothing: its count is 0, and advance stops the source.
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(clip->Seconds(), 0);

  source.Play();  // tries again
  // The length is still unknown, so the position isn't cut down to the 0 seconds the clip has now.
  source.GoTo(0.25f);
  Save(folder / "music.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, *Constant(0.5, 0.4, 0.2));
  const auto heard = Hear(0.3);
  EXPECT_NEAR(At(heard, 0.2), 0.4f, 1e-3f);
  // 0.25 + 0.3 is 0.55, which in a loop of 0.5 seconds is 0.05.
  EXPECT_NEAR(source.Position(), 0.05f, 0.03f);
  EXPECT_TRUE(faults.empty()) << faults.front();
}

TEST_F(SoundFiles, AMixerNamesItsParameters) {
  std::ofstream(folder / "mixer.json") << R"({"Groups": [
    {"Name": "Music", "Volume": {"Name": "MusicVolume"}, "LowPass": {"Name": "Muffled"}},
    {"Name": "Effects", "Volume": {"Name": "SfxVolume", "Value": -3}}
  ]})";
  const auto mixer = Resources::Load<Mixer>("mixer");
  const auto music = Resources::Load<MixerGroup>("mixer/Music");
  ASSERT_TRUE(mixer && music) << faults.front();
  EXPECT_EQ(mixer->Get("SfxVolume"), -3);
  EXPECT_TRUE(mixer->Set("MusicVolume", -80));
  // The group was loaded on its own, yet sees the change, because it is part of the same mixer.
  EXPECT_EQ(music->Gain(), 0);
  // The JSON gives this parameter only a name, so it keeps the default value.
  EXPECT_EQ(mixer->Get("Muffled"), -80);
  // Parameters are found by the name they were given, not by that of their field.
  EXPECT_EQ(mixer->Get("Volume"), std::nullopt);
  // The second group's low-pass has no name, and an empty one must not find it.
  EXPECT_EQ(mixer->Get(""), std::nullopt);
  EXPECT_FALSE(mixer->Set("Volume", 0));
  EXPECT_FALSE(Resources::Load<MixerGroup>("mixer/Voices"));
}

}  // namespace
}  // namespace engine
