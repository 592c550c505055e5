/*
 * Loads content from a changed copy of the test files and checks what is reported. FaultsWith
 * copies the content into a folder of its own, replaces one piece of text in one file and builds a
 * Content from it. It returns the coin price of the second booster if that works, or the
 * exception's message if it doesn't, so one string covers good and bad files. The last test
 * compares two enums by number and name.
 */
#include "server/backend/content.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "server/server_test_support.h"

namespace server {
namespace {

// What comes of the files with one text in one of them replaced.
std::string FaultsWith(const std::string& file, const std::string& text, const std::string& by) {
  const base::TestFolder folder;
  std::filesystem::copy(TestContent(), folder / "server", std::filesystem::copy_options::recursive);
  std::ifstream in(folder / ("server/" + file));
  std::string content{std::istreambuf_iterator(in), {}};
  // Only the first occurrence is replaced, so a case's text must first appear at the place that is
  // meant.
  const size_t at = content.find(text);
  if (at == content.npos) return "the test looks for " + text;
  // The unnamed stream closes at the end of this statement, so the file is complete before Content
  // reads it.
  std::ofstream(folder / ("server/" + file)) << content.replace(at, text.size(), by);
  try {
    const Content made(folder / "server", *TestMatchAssets());
    return std::to_string(made.GameConfig.Boosters[1].CostCoins);
  } catch (const std::exception& error) {
    return error.what();
  }
}

TEST(Content, MistakesAreToldWithTheirPlace) {
  // A valid change comes first: it shows that the edited copy is really read, and that the faults
  // below don't come from the copying.
  EXPECT_EQ(FaultsWith("boosters.json", "15", "16"), "16");
  struct Case {
    std::string File, Text, By, Fault;
  };
  for (const Case& each : std::vector<Case>{
           {"boosters.json", "Gunner", "Gunnar", "boosters.json: [6].Booster: "},
           {"boosters.json", "Gunner", "Engineer", "boosters.json: Gunner has to stand there once"},
           {"new_account.json", "100", "-5", "new_account.json: Coins"},
           {"new_account.json", "[\"Exploder\"]", "[]", "new_account.json: Unlocked"},
           {"trophy_road.json", "\"At\": 70", "\"At\": 30",
            "trophy_road.json: Track[3].At has to be above"},
           {"trophy_road.json", "\"Popper\"", "\"Poper\"",
            "trophy_road.json: Track[16]: member_cards.json has no title"},
           {"leagues.json", "strong", "stronger",
            "leagues.json: [5].Bot: there is no bot 'stronger'"},
           {"store.json", "1.1}", "0}", "store.json: chest: AspectRatio"},
           {"seasons.json", "7,", "7", "seasons.json: "},
       }) {
    const std::string faults = FaultsWith(each.File, each.Text, each.By);
    EXPECT_NE(faults.find(each.Fault), faults.npos) << faults;
  }
}

// Rewards know boosters by names and numbers of their own.
TEST(Content, RewardsMeanTheMatchsBoosters) {
  // Only the entries of BoosterType are walked, so an additional one in BoosterKind goes unnoticed
  // here.
  for (const auto& entry : DescribeEnum(base::Of<BoosterType>{}))
    EXPECT_EQ(base::NameOf(static_cast<protocol::BoosterKind>(entry.Value)), entry.Name);
}

}  // namespace
}  // namespace server
