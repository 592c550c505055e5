/*
 * Keeps the position of a playing clip in real time and has a Voice sound it. PlayAfter registers
 * the source with SoundOutput, which then calls advance until playing is null. The position
 * decides when the clip is over, not the voice, so a source without a voice ends in time too.
 */
#include "engine/sound/source.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "engine/scene/type.h"
#include "engine/sound/low_pass.h"
#include "engine/sound/output.h"
#include "engine/sound/voice.h"

namespace engine {

REGISTER_TYPE(SoundSource)
void SoundSource::Describe(Type<SoundSource>& type) {
  type.Operation("Play", &SoundSource::Play);
  type.Operation("Stop", &SoundSource::Stop);
}

SoundSource::SoundSource() = default;
SoundSource::~SoundSource() = default;

void SoundSource::PlayAfter(float seconds) {
  Stop();
  if (!Clip) return;
  FetchIfMissing(Clip.Shared);
  if (Clip->Count == 0 && !Clip->IsComing) return;
  if (!IsRunning())
    return base::Log::Write(base::LogKind::Warning,
                            Object().Name + " is switched off and can't play its sound");
  playing = Clip.Shared;
  delayLeft = seconds;
  SoundOutput::add(*this);
}

void SoundSource::Stop() {
  playing = nullptr;
  position = 0;
  if (voice) SoundOutput::letGo(std::move(voice), true);
}

void SoundSource::GoTo(float seconds) {
  if (!playing) return;
  position = std::max(static_cast<double>(seconds), 0.0);
  // The length of a clip that is still coming isn't known, so the position stays as asked for.
  if (!playing->IsComing) position = std::min(position, playing->Seconds());
  if (voice) SoundOutput::letGo(std::move(voice), true);  // another one goes on from there
}

void SoundSource::advance(double seconds) {
  if (delayLeft > 0) {
    delayLeft -= seconds;
    return;
  }
  if (playing->IsComing) return;
  if (playing->Count == 0) return Stop();  // it couldn't be had
  // A pitch of zero or less would keep the position from ever reaching the end.
  const float pitch = std::max(Pitch, 0.01f);
  secondsHeard += seconds;
  // Only a start from the very beginning settles the share; after GoTo the old one stays.
  if (!voice && position == 0) {
    share = IsLooping ? 1 : SoundOutput::shareOf(*this);
    secondsHeard = 0;
  }
  // With a share of 0 no voice is begun, but the position below moves on.
  if (!voice && share > 0) voice = Voice::Begin(playing, position);
  if (voice) {
    const LowPass* lowPass = Object().Find<LowPass>();
    const float highs = (lowPass && lowPass->IsEnabled() ? HighsAbove(lowPass->Cutoff) : 1) *
                        (Group ? Group->Highs() : 1);
    voice->Set(volume * share * (Group ? Group->Gain() : 1), pitch, highs);
    voice->Feed(IsLooping);
  }
  position += seconds * static_cast<double>(pitch);
  const double length = playing->Seconds();
  if (position < length) return;
  if (IsLooping && length > 0) {
    // In a clip of 0.7 seconds, 0.72 goes on at 0.02.
    position = std::fmod(position, length);
    return;
  }
  playing = nullptr;
  position = 0;
  // It runs out by itself, unless it was looping until a moment ago and has begun again.
  if (voice) SoundOutput::letGo(std::move(voice), !voice->IsAtEnd());
}

}  // namespace engine
