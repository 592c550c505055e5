/*
 * Checks ReadNotes against a small table of phrases. One test compares the notes and the length
 * read from good texts, the other wants an Error that quotes the bad word.
 */
#include "apps/sounds/notes.h"

#include <gtest/gtest.h>

#include "base/error.h"

namespace sounds {
namespace {

// `twice` uses another phrase, while `endless` names itself, so reading it must end in an Error
// instead of going round.
const std::map<std::string, Words> Phrases = {
    {"rise", {"C4 E4"}}, {"twice", {"rise*2"}}, {"endless", {"endless"}}};

TEST(Notes, WordsBecomeNotes) {
  struct Case {
    std::string Text;
    double Beats;  // at half a beat a step
    std::vector<Note> Notes;
  };
  const double c4 = 261.6256, e4 = 329.6276, a4 = 440, a5 = 880;
  // At half a beat a step, `A4!:4 .:4` takes 2 + 2 beats and fills the bar, so A5 starts at 4 and
  // ends at 4.5. A hit is expected at the pitch of A4.
  const Case cases[] = {
      {"A4", 0.5, {{0, 0.5, a4, a4, 1}}},
      {". A5:3", 2, {{0.5, 1.5, a5, a5, 1}}},
      {"x", 0.5, {{0, 0.5, a4, a4, 1}}},
      {"C4+E4:2", 1, {{0, 1, c4, c4, 1}, {0, 1, e4, e4, 1}}},
      {"A4>A5", 0.5, {{0, 0.5, a4, a5, 1}}},
      {"A4!:4 .:4 | A5?", 4.5, {{0, 2, a4, a4, 1.35f}, {4, 0.5, a5, a5, 0.55f}}},
      {"twice",
       2,
       {{0, 0.5, c4, c4, 1}, {0.5, 0.5, e4, e4, 1}, {1, 0.5, c4, c4, 1}, {1.5, 0.5, e4, e4, 1}}},
  };
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.Text);
    const Line line = ReadNotes({expected.Text}, 0.5, Phrases);
    EXPECT_DOUBLE_EQ(line.Beats, expected.Beats);
    // Stops at a wrong count, since the loop below indexes both lists.
    ASSERT_EQ(line.Notes.size(), expected.Notes.size());
    for (size_t i = 0; i < line.Notes.size(); ++i) {
      EXPECT_DOUBLE_EQ(line.Notes[i].Start, expected.Notes[i].Start);
      EXPECT_DOUBLE_EQ(line.Notes[i].Length, expected.Notes[i].Length);
      EXPECT_NEAR(line.Notes[i].From, expected.Notes[i].From, 0.001);
      EXPECT_NEAR(line.Notes[i].To, expected.Notes[i].To, 0.001);
      EXPECT_FLOAT_EQ(line.Notes[i].Volume, expected.Notes[i].Volume);
    }
  }
}

TEST(Notes, FaultsNameTheWord) {
  // The C4 put before each word takes one beat, so `|` finds its bar not full.
  for (const std::string word :
       {"F4", "C", "C44", "fall", "C4:0", "C4:x", "rise*", "|", "endless"}) {
    SCOPED_TRACE(word);
    try {
      ReadNotes({"C4 " + word}, 1, Phrases);
      ADD_FAILURE() << "it was accepted";
    } catch (const base::Error& error) {
      EXPECT_NE(std::string(error.what()).find("\"" + word + "\""), std::string::npos)
          << error.what();
    }
  }
}

}  // namespace
}  // namespace sounds
