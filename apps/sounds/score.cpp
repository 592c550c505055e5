#include "apps/sounds/score.h"

#include "base/json_fields.h"

namespace sounds {

Score LoadScore(const std::string& folder, const std::string& name,
                std::vector<std::string>& files) {
  base::JsonReader reader;
  const auto load = [&](const std::string& file, auto& value) {
    files.push_back(folder + "/" + file + ".json");
    if (const auto json = reader.Load(files.back())) reader.Read(*json, value);
  };
  Score score;
  load(name, score);
  for (const Voice& voice : score.Voices)
    if (!score.Instruments.contains(voice.Instrument))
      load("instruments/" + voice.Instrument, score.Instruments[voice.Instrument]);
  reader.ThrowFaults();
  return score;
}

}  // namespace sounds
