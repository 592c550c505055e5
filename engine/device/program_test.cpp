/*
 * Checks RunProgram by whole runs of short scripts: the exit code, what reaches the start
 * function, and what a run leaves in global state. The fixture writes a script into a temporary
 * folder and calls RunProgram with it, while the last test gives no script, to reach the case
 * without a display. The resource folder and the profile folder are global, so the fixture and the
 * tests put them back.
 */
#include "engine/device/program.h"

#include <gtest/gtest.h>

#include <fstream>

#include "base/error.h"
#include "base/test_folder.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/math/random.h"
#include "engine/scene/scene_object.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

class ProgramTest : public testing::Test {
 protected:
  ~ProgramTest() override { Resources::SetFolder("assets"); }

  // With a script of this text.
  int Run(
      const std::string& script, std::vector<std::string> arguments = {},
      const std::function<void()>& start = [] {}) {
    std::ofstream(folder / "script.txt") << script;
    // These go to the front, so that the program's name comes first, as it does in main().
    arguments.insert(arguments.begin(), {"program", "--script", folder / "script.txt"});
    return RunProgram({.Title = "Test", .Version = "1.5"}, arguments, [&](const auto& others) {
      own = others;
      start();
    });
  }

  base::TestFolder folder;
  std::vector<std::string> own;
};

TEST_F(ProgramTest, TwoRunsOfAScriptAreTheSame) {
  const std::string picture = folder / "shot";
  // Random bits and clock are taken in the start function, before the first frame. Equal pairs
  // show that both had been set by then.
  std::vector<std::pair<uint32_t, int64_t>> seen;
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Run("wait 0.1\npicture " + picture + ".png", {"--size", "90x160", "--mine"},
                  [&] { seen.emplace_back(Random::Bits(), Time::Utc()); }),
              0);
    const auto shot = LoadResource(base::Of<Texture>(), picture);
    ASSERT_TRUE(shot);
    EXPECT_EQ(shot->Width, 90);
    EXPECT_EQ(shot->Height, 160);
  }
  EXPECT_EQ(seen[0], seen[1]);
  EXPECT_EQ(own, std::vector<std::string>{"--mine"});
  EXPECT_EQ(Device::AppVersion, "1.5");
  EXPECT_EQ(Preferences::ProfileFolder(), "");
}

TEST_F(ProgramTest, KeepsSettingsInItsProfile) {
  const std::string profile = folder / "profile";
  EXPECT_EQ(Run("", {"--profile", profile}, [] { Preferences::SetInt("runs", 1); }), 0);
  // Cleared between the runs, so that the second one finds the value only through its own
  // --profile.
  Preferences::SetProfileFolder("");
  int runs = 0;
  EXPECT_EQ(Run("", {"--profile", profile}, [&] { runs = Preferences::Int("runs"); }), 0);
  EXPECT_EQ(runs, 1);
  Preferences::SetProfileFolder("");
}

TEST_F(ProgramTest, AnswersWithAFailure) {
  // The lines fail at different stages: in reading the script, in playing it, in the options, in
  // the start function, and by quitting early.
  EXPECT_EQ(Run("tap\n"), 1);
  EXPECT_EQ(Run("picture /nowhere/shot.png"), 1);
  EXPECT_EQ(Run("", {"--size", "big"}), 1);
  EXPECT_EQ(Run("", {"--size"}), 1);
  EXPECT_EQ(Run("", {}, [] { throw base::Error("no such scene"); }), 1);
  EXPECT_EQ(Run("wait 1", {}, [] { Engine::Quit(); }), 1);  // before the script is over
  EXPECT_EQ(RunProgram({}, {"program", "--script", "/nowhere"}, [](const auto&) {}), 1);
  EXPECT_FALSE(Window::IsOpen());
}

TEST_F(ProgramTest, PlaysForNobodyWithoutADisplay) {
  setenv("SDL_VIDEODRIVER", "offscreen", true);  // what SDL takes by itself where there is none
  testing::internal::CaptureStderr();
  const int result = RunProgram({.WithoutDisplay = "Look elsewhere."},
                                {"program", "--profile", folder / "profile"}, [](const auto&) {});
  unsetenv("SDL_VIDEODRIVER");
  Preferences::SetProfileFolder("");
  EXPECT_NE(testing::internal::GetCapturedStderr().find("no display here. Look elsewhere."),
            std::string::npos);
  EXPECT_EQ(result, 1);
}

}  // namespace
}  // namespace engine
