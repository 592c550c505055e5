// Figures of the sound: what a frame costs, and starting one sound.
#include <benchmark/benchmark.h>
#include <sndfile.h>

#include <cmath>
#include <filesystem>

#include "engine/data/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/source.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

Asset<SoundClip> Tone(int seconds) {
  auto clip = MakeAsset<SoundClip>();
  clip->Count = clip->Rate * seconds;
  for (int i = 0; i < clip->Count * 2; ++i)
    clip->Samples.push_back(static_cast<int16_t>(9000 * std::sin(i * 0.03) + i % 997));
  return clip;
}

// A frame with the whole way of an effect: an object with a source, started, heard and destroyed.
void FrameThatPlaysOne(benchmark::State& state) {
  Engine engine;
  const Asset<SoundClip> clip = Tone(1);
  for (auto _ : state) {
    auto& source = SceneObject::New("Audio Source").Add<SoundSource>();
    source.Clip = clip;
    source.Play();
    Engine::Step(1e-6f);
    source.Object().Destroy();
    state.PauseTiming();
    for (int i = 0; i < 4; ++i) Engine::Step(0.02f);  // it fades
    state.ResumeTiming();
  }
  state.SetLabel("goal: 20 us");
}
BENCHMARK(FrameThatPlaysOne)->Unit(benchmark::kMicrosecond);

// Music and seven effects. Without a card this includes the mixing, which otherwise has a thread of
// its own.
void FrameWithSounds(benchmark::State& state, bool streamsMusic) {
  const auto folder = std::filesystem::temp_directory_path() / "engine_sound_bench";
  std::filesystem::create_directories(folder);
  Engine engine;
  Asset<SoundClip> music = Tone(30);
  SF_INFO info{};
  info.samplerate = music->Rate;
  info.channels = 2;
  info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  SNDFILE* file = sf_open((folder / "music.ogg").c_str(), SFM_WRITE, &info);
  sf_writef_short(file, music->Samples.data(), music->Count);
  sf_close(file);
  Resources::SetFolder(folder);
  if (streamsMusic) music = Resources::Load<SoundClip>("music");
  for (int i = 0; i < 8; ++i) {
    auto& source = SceneObject::New("source").Add<SoundSource>();
    source.Clip = i == 0 ? music : Tone(1);
    source.IsLooping = true;
    source.Play();
  }
  for (int i = 0; i < 60; ++i) Engine::Step(1 / 60.0f);
  for (auto _ : state) Engine::Step(1 / 60.0f);
  std::filesystem::remove_all(folder);
}
BENCHMARK_CAPTURE(FrameWithSounds, from memory, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameWithSounds, music from OGG, true)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
