/*
 * Checks the database through its own calls and, where a file has to be damaged, through a raw
 * SQLite connection or plain writes. Ranks are compared with an order that ExpectPlacesAsListed
 * sorts for itself, so the tests need no tables of expected places. Tests about damage or
 * permissions use a file in a test folder, the others ":memory:". A Database is closed before its
 * file is harmed and made again afterwards, as the repair is expected from opening it.
 */
#include "server/accounts/database.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <algorithm>
#include <fstream>
#include <tuple>

#include "server/accounts/accounts.h"
#include "server/server_test_support.h"

namespace server {
namespace {

constexpr int32_t Season = 3;

// Each player sees the same order, but for their own place: before all who have as many trophies.
void ExpectPlacesAsListed(Database& database, int32_t players) {
  EXPECT_EQ(database.CountScores(Season), players);
  // The asker's rank of 2000 lies beyond the 1000 rows asked for, so the list holds the stored
  // players alone.
  const auto scores = database.BestScores(Season, {.Rank = 2000}, 1000);
  ASSERT_EQ(scores.size(), static_cast<size_t>(players));
  for (const Database::Score& score : scores) {
    EXPECT_EQ(database.TrophiesAt(Season, score.Rank), score.Trophies);
    auto seen = scores;
    std::ranges::sort(seen, [&](const Database::Score& a, const Database::Score& b) {
      // false sorts before true, so the viewer comes first among equals and the rest follow by
      // name as text: with 17, 40 and 5 level, 5 sees 5, 17, 40.
      return std::tuple(-a.Trophies, a.User != score.User, a.User) <
             std::tuple(-b.Trophies, b.User != score.User, b.User);
    });
    const Database::Score mine = *database.ScoreOf(Season, score.User);
    const auto expectSeen = [&](const std::vector<Database::Score>& rows, int32_t first,
                                int32_t last) {
      // An ASSERT inside the lambda leaves only the lambda, so the later checks still run.
      ASSERT_EQ(rows.size(), static_cast<size_t>(last - first + 1));
      for (const Database::Score& row : rows) {
        ASSERT_EQ(row.Rank, first++);
        EXPECT_EQ(row.User, seen[static_cast<size_t>(row.Rank) - 1].User) << "for " << mine.User;
      }
    };
    expectSeen({mine}, mine.Rank, mine.Rank);
    expectSeen(database.BestScores(Season, mine, 3), 1, 3);
    // Cut off at both ends: of 59 players, rank 4 sees 1 to 14 and rank 55 sees 45 to 59.
    expectSeen(database.ScoresAround(Season, mine, 10), std::max(mine.Rank - 10, 1),
               std::min(mine.Rank + 10, players));
  }
  EXPECT_EQ(database.TrophiesAt(Season, players + 1), std::nullopt);
}

// Many are equal, some move, come back or go. A file whose counts are missing or wrong gets them anew.
TEST(Database, KnowsEachPlace) {
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  {
    Database database(file);
    // 7919 and 60 share no factor, so the first 60 steps reach every user once and the later ones
    // come back to them: user 59 is put with 90, 30, 180 and 120 in turn. AllTime gets the same
    // rows, which must not count in Season.
    for (int i = 0; i < 200; ++i)
      for (const int32_t season : {Season, Database::AllTime})
        database.PutScore(season, {std::to_string(i * 7919 % 60), "Mila", "", i * 31 % 7 * 30, 0});
    ExpectPlacesAsListed(database, 60);
    database.DeleteUser("17");
    ExpectPlacesAsListed(database, 59);
  }
  // The second harm needs the table that the first one drops, so it works only because opening the
  // Database in the first round made it again.
  for (const char* harm : {"DROP TRIGGER score_came; DROP TRIGGER score_changed; "
                           "DROP TRIGGER score_went; DROP TABLE score_counts;",
                           "UPDATE score_counts SET players = 500 WHERE trophies = 90;"}) {
    sqlite3* raw = nullptr;
    sqlite3_open(file.c_str(), &raw);
    ASSERT_EQ(sqlite3_exec(raw, harm, nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(raw);
    Database database(file);
    ExpectPlacesAsListed(database, 59);
  }
}

// Somebody may change the counts by hand while the server runs.
TEST(Database, AWrongRankStillHasAPlaceAmongTheBest) {
  Database database(":memory:");
  for (const char* user : {"mila", "noah"})
    database.PutScore(Season, {.User = user, .Trophies = 5});
  for (const int32_t rank : {-400, 0, 3, 1000}) {
    const auto best = database.BestScores(Season, {.User = "mila", .Rank = rank}, 1000);
    ASSERT_EQ(best.size(), 2u);
    EXPECT_EQ(best[rank > 0].User, "mila") << rank;
  }
}

// A script can begin as many sessions and matches as it likes.
TEST(Database, KeepsAUsersNewestSessionsAndMatches) {
  Database database(":memory:");
  database.AddSession("noah", "noah", 1);
  database.PutMatch("noah", "noah", true, 1, "");
  database.PutMatch("under way", "mila", false, 1, "");
  for (int i = 1; i <= 50; ++i) {
    database.AddSession(std::to_string(i), "mila", i);
    database.PutMatch(std::to_string(i), "mila", false, i, "");
    database.PutMatch(std::to_string(i), "mila", true, i, "");
  }
  for (int i = 1; i <= 50; ++i) {
    // Of 50, numbers 31 to 50 are the newest twenty. Asking at time 0 keeps expiry, 1 at the
    // earliest, out of it.
    EXPECT_EQ(database.UserOfSession(std::to_string(i), 0).has_value(), i > 30) << i;
    EXPECT_EQ(database.Match(std::to_string(i), "mila").has_value(), i > 30) << i;
  }
  EXPECT_TRUE(database.UserOfSession("noah", 0));
  EXPECT_TRUE(database.Match("noah", "noah"));
  EXPECT_TRUE(database.Match("under way", "mila"));
}

// Everybody waits for one that takes a million rows.
TEST(Database, ForgetsInSteps) {
  Database database(":memory:");
  constexpr int All = 500;
  for (int i = 0; i < All; ++i) {
    // Each row has a user of its own, or the limit of twenty per user would remove some first.
    database.AddSession(std::to_string(i), std::to_string(i), 100);
    database.PutMatch("room", std::to_string(i), true, 100, "");
  }
  const auto left = [&] {
    int sessions = 0, matches = 0;
    for (int i = 0; i < All; ++i) {
      sessions += database.UserOfSession(std::to_string(i), 0).has_value();
      matches += database.Match("room", std::to_string(i)).has_value();
    }
    return std::pair(sessions, matches);
  };
  // Rows at 100 outlive both calls: a session goes when the limit equals its expiry, a match only
  // when the limit is past its time, hence 100 and 101 below.
  database.ForgetSessions(99);
  database.ForgetMatches(100);
  EXPECT_EQ(left(), std::pair(All, All));
  for (const int expected : {300, 100, 0}) {
    database.ForgetSessions(100);
    database.ForgetMatches(101);
    EXPECT_EQ(left(), std::pair(expected, expected));
  }
}

TEST(Database, OnlyItsOwnerReadsIt) {
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  std::ofstream(file).close();  // from before, for everybody
  // Stays open during the checks, since SQLite removes -wal and -shm when the last connection
  // closes.
  const Database database(file);
  for (const char* part : {"", "-wal", "-shm"})
    EXPECT_EQ(std::filesystem::status(file + part).permissions(), std::filesystem::perms(0600))
        << part;
}

// Each byte of the file's head in turn, and some of all others.
TEST(Database, ABrokenFileIsKnownBeforeItIsUsed) {
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  { Database(file).PutAccount("mila", R"({"User": {"user_id": "mila"}})"); }
  std::ifstream in(file, std::ios::binary);
  const std::string good{std::istreambuf_iterator<char>(in), {}};
  for (size_t i = 0; i < good.size(); i += i < 100 ? 1 : 997) {
    std::string all = good;
    all[i] ^= 0x15;
    std::ofstream(file, std::ios::binary) << all;
    try {
      if (!Accounts::AreBroken(file)) Database(file).AllAccounts();
    } catch (const base::Error& error) {
      ADD_FAILURE() << "byte " << i << ": " << error.what();
    }
    // A log left by this round could otherwise be applied to the next round's copy.
    for (const char* part : {"-wal", "-shm", "-journal"}) std::filesystem::remove(file + part);
  }
}

// No check of a file looks into them, and each change of a score needs them.
TEST(Database, DamagedTriggersAreMadeAnew) {
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  { Database(file).PutScore(Season, {.User = "mila", .Trophies = 5}); }
  sqlite3* raw = nullptr;
  ASSERT_EQ(sqlite3_open(file.c_str(), &raw), SQLITE_OK);
  // SQLite accepts the misspelled column here, since it looks up a trigger's columns only when a
  // statement needs the trigger.
  EXPECT_EQ(
      sqlite3_exec(raw,
                   "DROP TRIGGER score_changed;"
                   "CREATE TRIGGER score_changed AFTER UPDATE OF trophies ON season_scores BEGIN"
                   "  DELETE FROM score_counts WHERE trophies = old.trophhes; END",
                   nullptr, nullptr, nullptr),
      SQLITE_OK);
  sqlite3_close(raw);
  Database database(file);
  // The row is there from before, so this is an update and needs score_changed; the count must
  // move from 5 trophies to 8.
  database.PutScore(Season, {.User = "mila", .Trophies = 8});
  EXPECT_EQ(database.CountScores(Season), 1);
  EXPECT_EQ(database.TrophiesAt(Season, 1), 8);
}

}  // namespace
}  // namespace server
