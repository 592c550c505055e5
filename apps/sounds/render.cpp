/*
 * Turns a score into 16-bit samples. Perform reads each voice's notes and plays them on all layers
 * of its instrument; AddNote adds every player of a layer to one Mix. The Mix gathers the dry
 * sound in stereo and, apart from it, one channel for the room, whose answer is added once at the
 * end. Render then folds to mono if asked, masters, trims what is no loop and converts.
 */
#include "apps/sounds/render.h"

#include <algorithm>
#include <cmath>

#include "apps/sounds/mastering.h"
#include "apps/sounds/notes.h"
#include "apps/sounds/room.h"
#include "base/error.h"

namespace sounds {
namespace {

// Where all notes come together. In a loop, what rings on after the end rings at the beginning.
class Mix {
 public:
  explicit Mix(size_t loopLength) : loop(loopLength) { resize(loop); }

  void Add(const std::vector<float>& samples, size_t at, float volume, float pan, float room);
  Stereo InRoom(double seconds) &&;

 private:
  void resize(size_t count) {
    sound.Left.resize(count);
    sound.Right.resize(count);
    toRoom.resize(count);
  }

  size_t loop;  // its length, or 0
  Stereo sound;
  std::vector<float> toRoom;
};

// Without a loop the buffers grow to hold the sound. In a loop they keep their length and the
// sound is added in pieces that wrap: with a loop of 100, 30 samples at 90 go to 90-99 and then to
// 0-19. Pan only weakens the far side: 0.5 gives left 0.5 and right 1. The room gets the sound
// without pan.
void Mix::Add(const std::vector<float>& samples, size_t at, float volume, float pan, float room) {
  if (loop == 0 && at + samples.size() > toRoom.size()) resize(at + samples.size());
  const float left = volume * std::min(1.0f, 1 - pan);
  const float right = volume * std::min(1.0f, 1 + pan);
  for (size_t i = 0; i < samples.size();) {
    const size_t to = loop > 0 ? (at + i) % loop : at + i;
    const size_t count = std::min(samples.size() - i, toRoom.size() - to);
    for (size_t n = 0; n < count; ++n) {
      sound.Left[to + n] += left * samples[i + n];
      sound.Right[to + n] += right * samples[i + n];
      toRoom[to + n] += volume * room * samples[i + n];
    }
    i += count;
  }
}

// Moves the sound out, so the Mix is spent afterwards. If nothing was sent to the room, no tail is
// added. A loop runs through the room once unheard to fill it; anything else is lengthened by
// `seconds` so that the echoes have space to fade.
Stereo Mix::InRoom(double seconds) && {
  if (std::all_of(toRoom.begin(), toRoom.end(), [](float sample) { return sample == 0; }))
    return std::move(sound);
  Room room(seconds);
  // A loop has been going on for ever, so its room is full when it starts.
  if (loop > 0)
    for (const float sample : toRoom) room.Next(sample);
  else
    resize(toRoom.size() + static_cast<size_t>(seconds * SampleRate));
  for (size_t i = 0; i < toRoom.size(); ++i) {
    const Room::Ears heard = room.Next(toRoom[i]);
    sound.Left[i] += heard.Left;
    sound.Right[i] += heard.Right;
  }
  return std::move(sound);
}

size_t ToSamples(double seconds) { return static_cast<size_t>(std::llround(seconds * SampleRate)); }

// All players of one layer.
void AddNote(Mix& mix, const Voice& voice, const Layer& layer, Tone tone, double start,
             float volume) {
  const Crowd crowd = layer.Crowd.value_or(Crowd{});
  // Players out of step add up by power, not by amplitude, hence the root: each of four plays at
  // half the volume.
  volume *= layer.Volume / std::sqrt(static_cast<float>(crowd.Count));
  const Tone written = tone;
  for (int i = 0; i < crowd.Count; ++i) {
    // From -1 to 1, evenly.
    const float place =
        crowd.Count > 1 ? 2 * static_cast<float>(i) / static_cast<float>(crowd.Count - 1) - 1 : 0;
    // 1200 cents are an octave. With three players and Cents at 12, they are tuned to -12, 0 and
    // 12.
    const double detune = std::exp2(crowd.Cents * place / 1200);
    tone.From = written.From * detune;
    tone.To = written.To * detune;
    tone.Seed = written.Seed + static_cast<uint32_t>(i);
    // An endless tone fills the whole loop, so its players all start together.
    const double late = tone.Endless > 0 ? 0 : crowd.Late * Chance(tone.Seed, 1);
    // Neighbours in pitch stand on opposite sides, so that no side sounds higher.
    const float side = (i % 2 == 0 ? 1.0f : -1.0f) * (1 - std::abs(place) / 2) * crowd.Width;
    // A single player has place 0, which would give it the full Width to one side; it stays at the
    // voice's Pan instead.
    mix.Add(Play(layer, tone), ToSamples(start + late), volume,
            std::clamp(voice.Pan + (crowd.Count > 1 ? side : 0), -1.0f, 1.0f), voice.Room);
  }
}

// Ends a sound where it can't be heard any more, and at zero.
void Trim(Stereo& sound) {
  constexpr float Inaudible = 0.001f;  // -60 dB
  constexpr size_t Fade = SampleRate / 100;
  const auto silent = [](float sample) { return std::abs(sample) < Inaudible; };
  size_t count = sound.Left.size();
  while (count > 0 && silent(sound.Left[count - 1]) && silent(sound.Right[count - 1])) --count;
  // The fade lies behind the last audible sample, so nothing audible is weakened. Where the sound
  // is too short for it, resize adds zeros. The last sample is multiplied by 0.
  count += Fade;
  for (auto* side : {&sound.Left, &sound.Right}) {
    side->resize(count);
    for (size_t i = 1; i <= Fade; ++i)
      (*side)[count - i] *= static_cast<float>(i - 1) / static_cast<float>(Fade);
  }
}

// All voices together, in their room.
Stereo Perform(const Score& score) {
  const double secondsPerBeat = 60 / score.Tempo;
  const bool isLoop = score.Beats.has_value();
  const size_t loop = isLoop ? ToSamples(*score.Beats * secondsPerBeat) : 0;
  Mix mix(loop);
  uint32_t seed = 0;
  for (const Voice& voice : score.Voices) {
    const Line line = ReadNotes(voice.Notes, voice.Step, score.Phrases);
    // Sums of steps such as a third of a beat aren't exact, hence the tolerance. A voice of
    // another length would not fit the loop.
    if (isLoop && std::abs(line.Beats - *score.Beats) > 1e-6)
      throw base::Error(base::ErrorKind::Argument, voice.Instrument + " plays " +
                                                       std::to_string(line.Beats) + " beats of " +
                                                       std::to_string(*score.Beats));
    for (const Note& note : line.Notes) {
      // Seeds are counted, not drawn, so the same score sounds the same. Notes are 1000 apart,
      // layers 100 and players 1, which keeps them distinct for up to 10 layers of 100 players.
      Tone tone{note.From, note.To, note.Length * secondsPerBeat, seed += 1000};
      if (isLoop && note.Length == *score.Beats) tone.Endless = loop;
      // Drawn once for each note, so that all its layers come late together.
      const double start = note.Start * secondsPerBeat + voice.Loose * Chance(seed, 2);
      for (const Layer& layer : score.Instruments.at(voice.Instrument).Layers) {
        AddNote(mix, voice, layer, tone, start, voice.Volume * note.Volume);
        tone.Seed += 100;
      }
    }
  }

  return std::move(mix).InRoom(score.RoomSeconds);
}

}  // namespace

Clip Render(const Score& score) {
  const bool isLoop = score.Beats.has_value();
  Stereo sound = Perform(score);
  // Both sides get the average, so Master still works on a pair; only the left one is written
  // below.
  if (!score.Stereo) {
    for (size_t i = 0; i < sound.Left.size(); ++i)
      sound.Left[i] = 0.5f * (sound.Left[i] + sound.Right[i]);
    sound.Right = sound.Left;
  }
  // Trim comes after mastering because its threshold is meant for the final level. A loop isn't
  // trimmed: its length must stay exact.
  Master(sound, isLoop, score.Loudness);
  if (!isLoop) Trim(sound);

  Clip clip{score.Stereo ? 2 : 1, {}};
  for (size_t i = 0; i < sound.Left.size(); ++i) {
    // Samples must lie from -1 to 1 here to fit into 16 bits. In stereo, left and right take
    // turns.
    clip.Samples.push_back(static_cast<int16_t>(std::lrint(32767 * sound.Left[i])));
    if (score.Stereo)
      clip.Samples.push_back(static_cast<int16_t>(std::lrint(32767 * sound.Right[i])));
  }
  return clip;
}

}  // namespace sounds
