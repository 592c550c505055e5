#include "apps/sounds/score.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "base/error.h"

namespace sounds {
namespace {

TEST(Score, AllFaultsAreTold) {
  const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "faulty_sounds";
  std::filesystem::create_directories(folder / "instruments");
  std::ofstream(folder / "Bang.json") << R"({
    "Loudnes": -10,
    "Voices": [{"Instrument": "Drum", "Notes": "x"}, {"Instrument": "Harp", "Notes": "C4"}]})";
  std::ofstream(folder / "instruments/Drum.json") << R"({
    "Layers": [{"Wave": "Sinus"}, {"Filter": {"From": 0}}]})";

  std::vector<std::string> files;
  std::string faults;
  try {
    LoadScore(folder, "Bang", files);
  } catch (const base::Error& error) {
    faults = error.what();
  }
  for (const std::string part : {"Loudnes", "Sinus", "Layers[1].Filter", "Harp.json"})
    EXPECT_NE(faults.find(part), std::string::npos) << part << " is missing in: " << faults;
  EXPECT_EQ(files.size(), 3u);
  std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace sounds
