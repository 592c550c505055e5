// Each fault, put into the game's own data, is told with its file and field.
#include "simulation/play/match_data_rules.h"

#include <gtest/gtest.h>

#include <cstring>
#include <sstream>

#include "base/test_folder.h"
#include "simulation/schema/bubble_shooter.h"

namespace simulation {
namespace {

// One edit to one data file. The first place where Right stands in File, a path below the copied
// folder, is swapped for Wrong. Told needs to be only a part of the report, so the wording of a
// reason can change without touching the row.
struct Fault {
  const char* File;
  const char* Right;
  const char* Wrong;
  const char* Told;
};

// Right is sought as plain text, so it has to match the file's spacing to the letter. Rows that
// add something repeat the opening bracket in Wrong: "Data": [ becomes "Data": [99, and the old
// entries follow the new one.
const Fault Faults[] = {
    {"shared/sequences/ScissorsSequence.json", "\"SyncedAnimationName\": \"Cut\"",
     "\"SyncedAnimationName\": \"ScissorsThatCutTwoWholeRowsAtOnce\"",
     "ScissorsSequence.json: Steps, ScissorsCuttingStep.SyncedAnimationName"},
    {"shared/sequences/ClearBoard.json", "\"Steps\": [",
     "\"Steps\": [{\"class\": \"PlayBoosterAnimation\", "
     "\"TriggerName\": \"ATriggerOfMoreThanThirtyOneCharacters\"},",
     "ClearBoard.json: Steps, PlayBoosterAnimation.TriggerName"},
    {"shared/sequences/ScissorsSequence.json", "\"Duration\": 1.1", "\"Duration\": -1.1",
     "ScissorsSequence.json: Steps, ScissorsCuttingStep.Duration"},
    {"shared/sequences/ShuffleSpecials.json",
     R"({"class": "ShuffleBubblesStep", "IsBoardHeating": true, "Duration": 0.5})", "",
     "ShuffleSpecials.json: Steps"},
    {"shared/Laser.json", "\"LaserSequence\"", "null", "Laser.json: Runnable"},
    {"shared/TurnBanners.json", "\"Battle\", \"Runnable\": \"TurnBannerWait\"", "\"Battle\"",
     "TurnBanners.json: Map, Battle"},
    {"modes/BattleObjective.json", "\"ClearBoard\"", "null",
     "BattleObjective.json: ClearBoardRunnable"},
    {"shared/Basics.json", "\"RowDrop\"", "null", "Basics.json: GameModeRunnables.RowDropRunnable"},
    {"modes/score.json", "\"ScoreObjective\"", "\"LaserObjective\"",
     "score.json: ObjectiveTrackerConfig"},
    {"modes/score.json", "\"Turns\": {", "\"Turns\": {\"StartingPlayer\": 2, ",
     "score.json: Turns.StartingPlayer"},
    {"modes/score.json", "\"Turns\": {", "\"Flags\": {\"NormalSubtypeColors\": 0}, \"Turns\": {",
     "score.json: Flags.NormalSubtypeColors"},
    {"patterns/score/ScoreArch.json", "\"Data\": [", "\"Data\": [99, ",
     "ScoreArch.json: Data: names only groups"},
};

TEST(MatchDataRules, TellEachFaultWithItsPlace) {
  base::TestFolder folder;
  for (const Fault& fault : Faults) {
    // The copy below doesn't overwrite, so it would stop with an error at files left by the row
    // before. Starting afresh also keeps one row's fault out of the next row's report.
    std::filesystem::remove_all(folder.Path());
    std::filesystem::copy("assets/match", folder.Path(), std::filesystem::copy_options::recursive);
    std::stringstream text;
    text << std::ifstream(folder.Path() + "/" + fault.File).rdbuf();
    std::string data = text.str();
    // A row whose text has gone from the data must stop the test here: replace() throws when its
    // position is npos.
    const size_t at = data.find(fault.Right);
    ASSERT_NE(at, std::string::npos) << fault.File << " has no " << fault.Right;
    folder.Write(fault.File, data.replace(at, std::strlen(fault.Right), fault.Wrong));

    // The edited data still has to load, for these are faults in readable files. FindBrokenRules
    // is asked directly because LoadMatchAssets would throw instead of handing back the lines.
    const auto assets =
        lockstep::AssetDirectory::Load(folder.Path(), BubbleShooter::Instance().Components());
    std::string told;
    // One edit may break several rules, so the lines are joined and searched for the expected one;
    // others beside it do no harm.
    for (const std::string& line : FindBrokenRules(*assets)) told += line + "\n";
    EXPECT_NE(told.find(fault.Told), std::string::npos) << fault.Told << "\ntold:\n" << told;
  }
}

}  // namespace
}  // namespace simulation
