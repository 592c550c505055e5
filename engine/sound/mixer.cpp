/*
 * Finds mixer parameters by name, turns their decibels into factors, and loads a single group out
 * of a mixer. Get and Set share one search, in which the first match wins. A loaded group lies
 * inside its mixer, so a Set on that mixer changes the group as well.
 */
#include "engine/sound/mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/data/resources.h"
#include "engine/sound/low_pass.h"

namespace engine {
namespace {

constexpr float silence = -80;

MixerParameter* Find(std::vector<MixerGroup>& groups, std::string_view name) {
  // An empty name finds nothing, though unnamed parameters have just that name.
  for (MixerGroup& group : groups)
    for (MixerParameter* parameter : {&group.Volume, &group.LowPass})
      if (!name.empty() && parameter->Name == name) return parameter;
  return nullptr;
}

}  // namespace

float MixerGroup::Gain() const {
  return Volume.Value <= silence ? 0 : std::pow(10.0f, (Volume.Value + Level) / 20);
}

float MixerGroup::Highs() const {
  // The way there is even in decibels, so that a tween of the parameter sounds like one sweep.
  const float part = 1 - std::clamp(LowPass.Value / silence, 0.0f, 1.0f);
  // At -40 part is 0.5, and the root of the factor is half its decibels.
  return std::pow(HighsAbove(Cutoff), part);
}

std::optional<float> Mixer::Get(std::string_view parameter) const {
  const MixerParameter* found = Find(const_cast<Mixer*>(this)->Groups, parameter);
  return found ? std::optional(found->Value) : std::nullopt;
}

bool Mixer::Set(std::string_view parameter, float decibels) {
  MixerParameter* found = Find(Groups, parameter);
  if (found) found->Value = decibels;
  return found != nullptr;
}

std::shared_ptr<MixerGroup> LoadResource(base::Of<MixerGroup>, const std::string& path) {
  // With the folder "assets", "assets/settings/mixer/Music" gives from 7 and slash 21, thus
  // "settings/mixer" and "Music".
  const size_t from = Resources::Folder().size() + 1;
  const size_t slash = path.rfind('/');
  if (slash == path.npos || slash < from) return nullptr;
  const Asset<Mixer> mixer = Resources::Load<Mixer>(path.substr(from, slash - from));
  if (!mixer) return nullptr;
  // The pointer owns the whole mixer but points into Groups: resizing that vector would leave it
  // dangling.
  for (MixerGroup& group : mixer->Groups)
    if (group.Name == path.substr(slash + 1)) return {mixer.Shared, &group};
  return nullptr;
}

}  // namespace engine
