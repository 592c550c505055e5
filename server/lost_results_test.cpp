// What players have won, and what they were told, outlives what happens to the database.
#include <gtest/gtest.h>
#include <sqlite3.h>

#include <fstream>

#include "server/server_test_support.h"

namespace server {
namespace {

using namespace protocol;

class LostResults : public testing::Test {
 protected:
  // As another program.
  void Run(const std::string& sql) {
    // A connection of its own, closed before the test goes on. The expectation doesn't return
    // early, so the close is reached even when the SQL fails.
    sqlite3* other = nullptr;
    sqlite3_open(file.c_str(), &other);
    EXPECT_EQ(sqlite3_exec(other, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK)
        << sqlite3_errmsg(other);
    sqlite3_close(other);
  }
  // As on a full disk.
  void RefuseMatches() {
    // The triggers live in the file, so they also hold for the server's own connection. They
    // refuse new and changed rows in matches and leave the other tables alone.
    for (const std::string what : {"INSERT", "UPDATE"})
      Run("CREATE TRIGGER refuse_" + what + " BEFORE " + what +
          " ON matches BEGIN SELECT RAISE(ABORT, 'the disk is full'); END;");
  }
  void TakeMatchesAgain() { Run("DROP TRIGGER refuse_INSERT; DROP TRIGGER refuse_UPDATE;"); }

  // The code of its answer, which comes when it comes.
  std::shared_ptr<int> Report(TestServer& server, const TestPlayer& player) {
    // Shared with the callback, which may run after this has returned; 0 stands for no answer yet.
    auto code = std::make_shared<int>(0);
    server.Server.Ask(
        {.Method = "POST",
         .Path = "user/report-game-end",
         .Token = player.Token,
         .Body = ProtocolDeserializer::Serialize(ReportGameStartParams{.game_id = player.Room})},
        [code](const Answer& answer) { *code = answer.Code; });
    server.Update();
    return code;
  }

  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
};

TEST_F(LostResults, AResultWaitsUntilItCanBeWritten) {
  auto server = std::make_unique<TestServer>(true, false, file);
  TestPlayer mila(*server);
  RefuseMatches();
  const GameOverResolutionType seen = PlayAgainstBot(*server, mila);
  const auto first = Report(*server, mila);
  // The answer is held back while the result can't be written: still none after 24'000, and a 503
  // once 25'000 have passed.
  server->Now += 24'000;
  server->Update();
  EXPECT_EQ(*first, 0);
  server->Now += 1'000;
  server->Update();
  EXPECT_EQ(*first, 503);

  const auto second = Report(*server, mila);
  EXPECT_FALSE(server->Server.WriteAll());
  TakeMatchesAgain();
  server->Now += 1'000;
  server->Update();
  EXPECT_EQ(*second, 200);
  // Whatever the player claims, the answer is the outcome that was played.
  EXPECT_EQ(mila.ReportEnd(GameOverResolutionType::Defeat).resolution, seen);

  // The program ends before it has tried again.
  RefuseMatches();
  const GameOverResolutionType last = PlayAgainstBot(*server, mila);
  TakeMatchesAgain();
  EXPECT_TRUE(server->Server.WriteAll());
  // The old server goes with this assignment, so the last result must come from the file.
  server = std::make_unique<TestServer>(true, false, file);
  TestPlayer later(*server, mila.Id, mila.Secret);
  later.Room = mila.Room;
  EXPECT_EQ(later.ReportEnd(GameOverResolutionType::Defeat).resolution, last);
}

// Whoever had a match with the broken one, or beside it, gets what is theirs.
TEST_F(LostResults, WhatCantBeReadKeepsNobodyElseFromTheirs) {
  for (const std::string broken : {"accounts", "matches"}) {
    std::string id, secret;
    {
      TestServer server(true, false, file);
      TestPlayer mila(server), noah(server);
      for (TestPlayer* player : {&mila, &noah}) PlayAgainstBot(server, *player, 600);
      // A lone brace is no whole JSON document, so mila's rows in this table can't be parsed at
      // the next start.
      Run("UPDATE " + broken + " SET document = '{' WHERE user_id = '" + mila.Id + "'");
      id = noah.Id, secret = noah.Secret;
    }
    // Starts twice, as the same 105 coins must be there again: what is noah's is neither lost nor
    // paid a second time.
    for (int start = 0; start < 2; ++start) {
      TestServer server(true, false, file);
      EXPECT_EQ(TestPlayer(server, id, secret).User.coins, 105) << broken;
    }
  }
}

TEST_F(LostResults, ABrokenFileIsNamed) {
  // This has no SQLite header, so the start has to fail, and the message must hold the path.
  std::ofstream(file) << std::string(10'000, 'x');
  try {
    TestServer server(true, false, file);
    FAIL() << "it was read";
  } catch (const std::exception& error) {
    EXPECT_NE(std::string(error.what()).find(file), std::string::npos) << error.what();
  }
}

// After a power cut only what was synced is there: the file itself.
TEST_F(LostResults, APowerCutTakesASecondAtMost) {
  TestServer server(false, false, file, true);
  const TestPlayer mila(server);
  server.Now += 1'000;
  server.Update();
  const std::string copy = folder / "copy.db";
  // Copied while the server still runs, so nothing that closing would write can help, and without
  // any file SQLite keeps beside it.
  std::filesystem::copy_file(file, copy);
  TestServer after(false, false, copy);
  EXPECT_EQ(TestPlayer(after, mila.Id, mila.Secret).User.IsNew, false);
}

}  // namespace
}  // namespace server
