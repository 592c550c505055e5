// Listens to the clips that the build has made.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "apps/sounds/instrument.h"
#include "apps/sounds/render.h"
#include "base/test_folder.h"

namespace sounds {
namespace {

const std::string Folder = BUILT_ASSETS "/sounds/";

// Paths below Folder, without the ending. These play once and so must end in silence; what repeats
// belongs in LoopingEffects, where the seam is checked instead.
const std::vector<std::string> Effects = {
    "Common/UIClick",
    "Common/BoosterSelectedInMenu",
    "Common/OpponentFound",
    "Common/RewardInPopup",
    "Game/Match",
    "Game/BubbleAttached",
    "Game/BoosterReady",
    "Game/BoosterFill",
    "Game/BoardShift",
    "Game/ExcessRowDetach",
    "Game/TurnSelf",
    "Game/TurnOpponent",
    "Game/TurnEnd",
    "Game/TurnBannerOut",
    "Game/LastRound",
    "Game/SlingPull",
    "Game/SlingPull2",
    "Game/ReticleClick",
    "Game/ReticleDrag",
    "Game/ScorePunch",
    "Game/TimeAdded",
    "Game/BubblesShuffled/1",
    "Game/BubblesShuffled/2",
    "Game/BubblesShuffled/3",
    "TrophyLeague/TrophiesAppear",
    "TrophyLeague/ProgressBarFill",
    "GameOver/DoorsClosing",
    "GameOver/BubblesDisappearing",
    "GameOver/Victory/Effect",
    "GameOver/Victory/Crowd",
    "GameOver/Defeat/Effect",
    "GameOver/Defeat/Crowd",
    "GameOver/Draw/Effect",
    "GameOver/Draw/Crowd",
    "Menu/PlayButton",
    "Menu/VSStart",
    "Menu/VSEnd",
    "Menu/StarTransition",
    "Season/SeasonEndPopUp",
    "Boosters/Gunner/BubbleChange",
    "Boosters/Gunner/FiringStart",
    "Boosters/Gunner/FiringFinish",
    "Boosters/Gunner/LaserStart",
    "Boosters/Gunner/SelectionUIAppear",
    "Boosters/Gunner/SelectionUIClick",
    "Boosters/Gunner/SelectionConfirmed",
    "Boosters/Gunner/SelectionConfirmedVavizMovement",
    "Boosters/Engineer/PowerStart",
    "Boosters/Engineer/BubbleChange/1",
    "Boosters/Engineer/BubbleChange/2",
    "Boosters/Engineer/BubbleChange/3",
};
const std::vector<std::string> LoopingEffects = {
    "Common/TrophiesFill",           "Menu/VSWait",
    "Boosters/Gunner/FiringAmbient", "Boosters/Gunner/SelectionAmbient",
    "Boosters/Gunner/LaserLoop",
};

// Tempo is in beats a minute and a bar has four beats: Menu lasts 32 * 4 * 60 / 96 = 80 seconds.
struct Track {
  std::string Name;
  int Tempo, Bars;
};
const std::vector<Track> Tracks = {
    {"Menu", 96, 32}, {"LookingForMatch", 108, 16}, {"Game", 120, 32}, {"GameOver", 84, 16}};

// Each sample is widened to int first, so that -32768 has a positive counterpart.
int Peak(const Clip& clip) {
  int peak = 0;
  for (const int sample : clip.Samples) peak = std::max(peak, std::abs(sample));
  return peak;
}

// Full scale is 32767. An empty clip has a peak of 0 and fails at the first check.
void ExpectSound(const Clip& clip) {
  EXPECT_GT(Peak(clip), 500) << "it is silent";
  EXPECT_LT(Peak(clip), 30000) << "it is about to clip";
  double sum = 0;
  for (const int sample : clip.Samples) sum += sample;
  EXPECT_LT(std::abs(sum / static_cast<double>(clip.Samples.size())), 20) << "it has an offset";
}

// A click is a step larger than any nearby.
void ExpectSeamless(const Clip& clip) {
  const size_t channels = static_cast<size_t>(clip.Channels), count = clip.Samples.size();
  // A hundred frames on either side of the seam are compared; a clip must be at least that long,
  // or count - near would wrap around.
  const size_t near = 100 * channels;
  for (size_t channel = 0; channel < channels; ++channel) {
    // The difference between a sample and the next one of the same channel. The remainder makes
    // the first frame follow the last.
    const auto step = [&](size_t from) {
      return std::abs(clip.Samples[(from + channels) % count] - clip.Samples[from % count]);
    };
    // A floor, so that a tiny step in a nearly silent place doesn't count as a click.
    int usual = 30;
    // The seam itself is left out, since it would otherwise be measured against itself and always
    // pass. With 1000 mono samples i runs from 900 to 1099 and skips 999, the step from the last
    // sample to the first.
    for (size_t i = count - near + channel; i < count + near; i += channels)
      if (i != count - channels + channel) usual = std::max(usual, step(i));
    EXPECT_LE(step(count - channels + channel), usual) << "it clicks where it starts again";
  }
}

TEST(Clips, EffectsStartAndEndSoftly) {
  for (const std::string& name : Effects) {
    SCOPED_TRACE(name);
    const Clip clip = ReadClip(Folder + name + ".wav");
    ExpectSound(clip);
    EXPECT_EQ(clip.Channels, 1);
    // Less than three seconds, as the clip has one channel.
    EXPECT_LT(clip.Samples.size(), 3 * SampleRate);
    // The start may be slightly off zero, but the end must be exactly there.
    EXPECT_LT(std::abs(clip.Samples.front()), 50);
    EXPECT_EQ(clip.Samples.back(), 0);
  }
}

TEST(Clips, LoopsHaveNoSeam) {
  for (const std::string& name : LoopingEffects) {
    SCOPED_TRACE(name);
    const Clip clip = ReadClip(Folder + name + ".wav");
    ExpectSound(clip);
    ExpectSeamless(clip);
  }
  for (const Track& track : Tracks) {
    SCOPED_TRACE(track.Name);
    const Clip clip = ReadClip(Folder + "Music/" + track.Name + ".flac");
    ExpectSound(clip);
    ExpectSeamless(clip);
    EXPECT_EQ(clip.Channels, 2);
    // Half the samples are the frames. LookingForMatch and the others must fit their bars exactly:
    // GameOver has 16 * 4 * 60 / 84 * 44100 = 2016000. Rounding takes care of tempos whose seconds
    // are no finite fraction.
    EXPECT_EQ(clip.Samples.size() / 2,
              std::llround(track.Bars * 4 * 60.0 / track.Tempo * SampleRate));
  }
}

// The match turns these up.
TEST(Clips, LouderOnesHaveRoomForIt) {
  const std::pair<std::string, double> volumes[] = {
      {"FiringStart", 2},
      {"LaserLoop", 2},
      {"SelectionConfirmed", 1.5},
      {"SelectionConfirmedVavizMovement", 1.5},
  };
  // What is played at twice its volume may peak at 15999 at most, as 16000 * 2 already reaches the
  // limit.
  for (const auto& [name, volume] : volumes)
    EXPECT_LT(Peak(ReadClip(Folder + "Boosters/Gunner/" + name + ".wav")) * volume, 32000) << name;
}

TEST(Clips, EffectsFitIntoMemory) {
  uintmax_t bytes = 0;
  // Counts the looping effects too, but not the music, which is kept as .flac. The limit is 20 MiB
  // for all of them together.
  for (const auto& file : std::filesystem::recursive_directory_iterator(Folder))
    if (file.path().extension() == ".wav") bytes += file.file_size();
  EXPECT_LT(bytes, 20u << 20);
}

// What a page loads. Loops must still fit to the sample.
TEST(Clips, PackedOnesSoundTheSame) {
  const base::TestFolder folder;
  for (const std::string name : {"Music/GameOver.flac", "Boosters/Gunner/LaserLoop.wav"}) {
    SCOPED_TRACE(name);
    const Clip clip = ReadClip(Folder + name);
    WriteClip(clip, folder / "packed.ogg");
    const Clip packed = ReadClip(folder / "packed.ogg");
    ASSERT_EQ(packed.Channels, clip.Channels);
    // Stops here if the lengths differ, because the loop below reads both clips with one index,
    // and because a single frame more or less would move the seam.
    ASSERT_EQ(packed.Samples.size(), clip.Samples.size());
    double sound = 0, fault = 0;
    for (size_t i = 0; i < clip.Samples.size(); ++i) {
      sound += std::pow(clip.Samples[i], 2);
      fault += std::pow(clip.Samples[i] - packed.Samples[i], 2);
    }
    // The energy of the difference must stay below a tenth of that of the sound, which is 10 dB
    // under it.
    EXPECT_LT(fault, sound / 10);
    EXPECT_LT(std::filesystem::file_size(folder / "packed.ogg") * 2,
              std::filesystem::file_size(Folder + name));
  }
}

TEST(Clips, SameScoreGivesSameClip) {
  for (const std::string name : {"Game/Match", "GameOver/Draw/Crowd", "Menu/VSWait"}) {
    std::vector<std::string> files;
    // Renders the score anew and compares it with the built file sample by sample. This holds only
    // while nothing in the rendering depends on time, on chance or on an earlier run; the noise in
    // Play therefore comes from Chance, which has no state.
    const Clip clip = Render(LoadScore("assets/sounds", name, files));
    EXPECT_TRUE(clip == ReadClip(Folder + name + ".wav")) << name;
  }
}

}  // namespace
}  // namespace sounds
