/*
 * Loads a score and the instrument files that its voices need, and checks its values. One reader
 * serves all files and collects their faults, which are thrown together at the end.
 */
#include "apps/sounds/score.h"

#include "base/error.h"
#include "base/json_fields.h"

namespace sounds {

// Written as a negation so that NaN is refused too. Missing Beats count as 1 and pass.
void Score::OnRead() const {
  if (!(Tempo > 0 && RoomSeconds > 0 && Beats.value_or(1) > 0))
    throw base::Error("Tempo, Beats and RoomSeconds must be above 0");
  if (Voices.empty()) throw base::Error("there are no Voices");
}

Score LoadScore(const std::string& folder, const std::string& name,
                std::vector<std::string>& files) {
  base::JsonReader reader;
  const auto load = [&](const std::string& file, auto& value) {
    // Noted before loading, so a file that can't be read is listed too.
    files.push_back(folder + "/" + file + ".json");
    if (const auto json = reader.Load(files.back())) reader.Read(*json, value);
  };
  Score score;
  // The score comes first, as its voices name the other files. Each instrument gets its map entry
  // before its file is read, so voices that share one load it once, even if that fails.
  load(name, score);
  for (const Voice& voice : score.Voices)
    if (!score.Instruments.contains(voice.Instrument))
      load("instruments/" + voice.Instrument, score.Instruments[voice.Instrument]);
  reader.ThrowFaults();
  return score;
}

}  // namespace sounds
