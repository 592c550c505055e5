// How loud the sounds of a program are, group by group. A settings asset:
//
//   {"Groups": [
//     {"Name": "Music", "Volume": {"Name": "MusicVolume"},
//      "LowPass": {"Name": "MusicLowpassWet", "Value": -80}, "Cutoff": 600},
//     {"Name": "Effects", "Volume": {"Name": "SfxVolume"}}
//   ]}
//
//   auto mixer = Resources::Load<Mixer>("settings/mixer");
//   mixer->Set("MusicVolume", -6);
//   source.Group = Resources::Load<MixerGroup>("settings/mixer/Music");
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"

namespace engine {

struct MixerParameter {
  std::string Name;
  float Value = 0;  // in decibels; -80 and less is nothing at all
};
FIELDS(MixerParameter, Name, Value)

struct MixerGroup {
  std::string Name;
  MixerParameter Volume;
  float Level = 0;  // in decibels, beside the volume: room for many sounds at once
  // How much of the low-pass is heard: 0 all of it, -80 none.
  MixerParameter LowPass{{}, -80};
  float Cutoff = 1000;  // its frequency in hertz

  float Gain() const;   // as a factor
  float Highs() const;  // what is left of the highs; see low_pass.h
};
FIELDS(MixerGroup, Name, Volume, Level, LowPass, Cutoff)

class Mixer {
 public:
  // None, and false, if there is no parameter of that name.
  std::optional<float> Get(std::string_view parameter) const;
  bool Set(std::string_view parameter, float decibels);

  std::vector<MixerGroup> Groups;
};
FIELDS(Mixer, Groups)

// The path of its mixer and its name: "settings/mixer/Music".
std::shared_ptr<MixerGroup> LoadResource(base::Of<MixerGroup>, const std::string& path);

}  // namespace engine
