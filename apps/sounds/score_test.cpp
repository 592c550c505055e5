/*
 * Checks that LoadScore goes on after a fault and tells those of all files in one Error.
 */
#include "apps/sounds/score.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "base/test_folder.h"

namespace sounds {
namespace {

TEST(Score, AllFaultsAreTold) {
  const base::TestFolder folder;
  // Holds a misspelt field and names an instrument, Harp, that has no file.
  folder.Write("Bang.json", R"({
    "Loudnes": -10,
    "Voices": [{"Instrument": "Drum", "Notes": "x"}, {"Instrument": "Harp", "Notes": "C4"}]})");
  folder.Write("instruments/Drum.json", R"({
    "Layers": [{"Wave": "Sinus"}, {"Filter": {"From": 0}}]})");

  std::vector<std::string> files;
  std::string faults;
  try {
    LoadScore(folder.Path(), "Bang", files);
  } catch (const base::Error& error) {
    faults = error.what();
  }
  // If nothing was thrown, `faults` is empty and every part is reported missing.
  for (const std::string part : {"Loudnes", "Sinus", "Layers[1].Filter", "Harp.json"})
    EXPECT_NE(faults.find(part), std::string::npos) << part << " is missing in: " << faults;
  // Bang, Drum and the missing Harp: a path is listed even if its file can't be read.
  EXPECT_EQ(files.size(), 3u);
}

}  // namespace
}  // namespace sounds
