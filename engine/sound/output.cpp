#define AL_ALEXT_PROTOTYPES
#include "engine/sound/output.h"

#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <future>
#include <optional>
#include <vector>

#include "base/error.h"
#include "engine/device/background.h"
#include "engine/sound/file.h"
#include "engine/sound/source.h"
#include "engine/sound/voice.h"
#include "engine/time/clock.h"

namespace engine {
namespace {

constexpr int rate = 44100;  // of what is rendered
constexpr size_t pairsAtOnce = 1024;
constexpr double sameMoment = 0.03;  // in seconds: two beginnings in it are heard as one

struct LeavingVoice {
  std::unique_ptr<engine::Voice> Voice;
  double SecondsLeft;
};

struct Device {
  ALCdevice* Handle = nullptr;
  ALCcontext* Context = nullptr;
  bool IsCard = false;
};

struct State {
  bool WantsCard = false;
  bool IsPaused = false;
  engine::Device Device;
  std::future<engine::Device> Opening;    // a card takes its time
  std::vector<Ref<SoundSource>> Sources;  // that play
  std::vector<LeavingVoice> Leaving;
  std::optional<SoundWriter> File;
  double PairsDue = 0;  // that have not been rendered yet
};
State state;

Device Open(bool wantsCard) {
  Device device;
  device.Handle = wantsCard ? alcOpenDevice(nullptr) : nullptr;
  device.IsCard = device.Handle != nullptr;
  if (!device.IsCard) device.Handle = alcLoopbackOpenDeviceSOFT(nullptr);
  // Clips are mixed for headphones as they are. What is too loud all the same, a card turns down; a file
  // must show it.
  const ALCint heard[] = {ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
  const ALCint rendered[] = {ALC_HRTF_SOFT,
                             ALC_FALSE,
                             ALC_OUTPUT_LIMITER_SOFT,
                             ALC_FALSE,
                             ALC_FREQUENCY,
                             rate,
                             ALC_FORMAT_CHANNELS_SOFT,
                             ALC_STEREO_SOFT,
                             ALC_FORMAT_TYPE_SOFT,
                             ALC_FLOAT_SOFT,
                             0};
  device.Context = alcCreateContext(device.Handle, device.IsCard ? heard : rendered);
  // A browser turns down nothing, and refuses to be asked for it.
  if (!device.Context) device.Context = alcCreateContext(device.Handle, nullptr);
  return device;
}

// False while the card is being opened.
bool IsReady() {
  if (state.Device.Handle) return true;
  if (!state.Opening.valid()) {
    state.Device = Open(false);
  } else {
    if (!CanBeAsked(state.Opening)) return false;
    state.Device = state.Opening.get();
  }
  alcMakeContextCurrent(state.Device.Context);
  alListenerf(AL_GAIN, state.IsPaused ? 0.0f : 1.0f);
  return true;
}

bool IsLost() {
  ALCint isConnected = ALC_TRUE;
  if (state.Device.IsCard) alcGetIntegerv(state.Device.Handle, ALC_CONNECTED, 1, &isConnected);
  return !isConnected;
}

void Render(size_t pairs) {
  std::array<float, pairsAtOnce * 2> samples;
  alcRenderSamplesSOFT(state.Device.Handle, samples.data(), static_cast<ALCsizei>(pairs));
  if (state.File) state.File->Write(std::span(samples).first(pairs * 2));
}

// While the program is out of sight nobody hears it, but its music goes on.
const Subscription pause = Engine::PauseChanged.Add([](bool isPaused) {
  state.IsPaused = isPaused;
  alListenerf(AL_GAIN, isPaused ? 0.0f : 1.0f);
});

}  // namespace

const FrameHook SoundOutput::frame(Phase::Sound, runFrame);
const FrameHook SoundOutput::shutdown(Phase::Shutdown, [] {
  close();
  state = {};
});

void SoundOutput::UseCard() {
  close();
  state.WantsCard = true;
  state.Opening = InBackground([] { return Open(true); });
}

void SoundOutput::Record(const std::string& file) {
  if (state.WantsCard)
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "What the sound card plays can't be recorded");
  state.File.emplace(file, rate);
}

void SoundOutput::StopRecording() { state.File.reset(); }

// What plays goes on at its place when the next device is open.
void SoundOutput::close() {
  for (const auto& source : state.Sources)
    if (source) source->voice.reset();
  state.Leaving.clear();
  if (state.Opening.valid()) state.Device = state.Opening.get();
  if (!state.Device.Handle) return;
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(state.Device.Context);
  alcCloseDevice(state.Device.Handle);
  state.Device = {};
}

void SoundOutput::add(SoundSource& source) {
  if (std::find(state.Sources.begin(), state.Sources.end(), &source) == state.Sources.end())
    state.Sources.emplace_back(source);
}

float SoundOutput::shareOf(const SoundSource& source) {
  float sources = 1;
  for (const auto& other : state.Sources) {
    if (!other || other == &source || !other->voice || other->playing != source.playing) continue;
    if (other->secondsHeard < sameMoment) return 0;
    ++sources;
  }
  return 1 / std::sqrt(sources);
}

void SoundOutput::letGo(std::unique_ptr<Voice> voice, bool fades) {
  if (fades) voice->Silence();
  state.Leaving.push_back({std::move(voice), fades ? 0.05 : 1e9});
}

void SoundOutput::runFrame() {
  if (state.Sources.empty() && state.Leaving.empty() && !state.File) return;
  if (IsLost()) UseCard();
  if (!IsReady()) return;

  double seconds = static_cast<double>(Time::Delta(Clock::Real));
  if (state.Device.IsCard) return advance(seconds);
  // In small steps: so all begins and ends in its time, however long the frame is.
  while (seconds > 0) {
    const double step = std::min(seconds, static_cast<double>(pairsAtOnce - 1) / rate);
    seconds -= step;
    advance(step);
    state.PairsDue += step * rate;
    const auto pairs = static_cast<size_t>(state.PairsDue);
    state.PairsDue -= static_cast<double>(pairs);
    Render(pairs);
  }
}

void SoundOutput::advance(double seconds) {
  std::erase_if(state.Leaving, [&](LeavingVoice& leaving) {
    if (leaving.SecondsLeft <= 0 || leaving.Voice->IsOver()) return true;
    leaving.SecondsLeft -= seconds;
    leaving.Voice->Feed(false);
    return false;
  });
  std::erase_if(state.Sources, [&](const Ref<SoundSource>& source) {
    if (source && source->playing) source->advance(seconds);
    return !source || !source->playing;
  });
}

}  // namespace engine
