#include "server/accounts/database.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <fstream>

#include "server/server_test_support.h"

namespace server {
namespace {

constexpr int32_t Season = 3;

void ExpectPlacesAsListed(Database& database, int32_t players) {
  EXPECT_EQ(database.CountScores(Season), players);
  const auto scores = database.BestScores(Season, 1000);
  ASSERT_EQ(scores.size(), static_cast<size_t>(players));
  for (const Database::Score& score : scores) {
    EXPECT_EQ(database.ScoreOf(Season, score.User)->Rank, score.Rank) << score.User;
    EXPECT_EQ(database.TrophiesAt(Season, score.Rank), score.Trophies);
    const auto around = database.ScoresAround(Season, score, 10);
    ASSERT_EQ(around.front().Rank, std::max(score.Rank - 10, 1));
    ASSERT_EQ(around.back().Rank, std::min(score.Rank + 10, players));
    for (const Database::Score& near : around)
      EXPECT_EQ(near.User, scores[static_cast<size_t>(near.Rank) - 1].User);
  }
  EXPECT_EQ(database.TrophiesAt(Season, players + 1), std::nullopt);
}

// Many are equal, some move, come back or go. A file from before places were counted gets them too.
TEST(Database, KnowsEachPlace) {
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  {
    Database database(file);
    for (int i = 0; i < 200; ++i)
      for (const int32_t season : {Season, Database::AllTime})
        database.PutScore(season, {std::to_string(i * 7919 % 60), "Mila", "", i * 31 % 7 * 30, 0});
    ExpectPlacesAsListed(database, 60);
    database.DeleteUser("17");
    ExpectPlacesAsListed(database, 59);
  }
  sqlite3* old = nullptr;
  sqlite3_open(file.c_str(), &old);
  ASSERT_EQ(sqlite3_exec(old,
                         "DROP TRIGGER score_came; DROP TRIGGER score_changed; "
                         "DROP TRIGGER score_went; DROP TABLE score_counts;",
                         nullptr, nullptr, nullptr),
            SQLITE_OK);
  sqlite3_close(old);
  Database database(file);
  ExpectPlacesAsListed(database, 59);
}

TEST(Database, OnlyItsOwnerReadsIt) {
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  std::ofstream(file).close();  // from before, for everybody
  const Database database(file);
  for (const char* part : {"", "-wal", "-shm"})
    EXPECT_EQ(std::filesystem::status(file + part).permissions(), std::filesystem::perms(0600))
        << part;
}

}  // namespace
}  // namespace server
