/*
 * Keeps identities, sessions, accounts, codes, matches and scores in one SQLite file. Calls go
 * through Query, which compiles a statement at its first use, leaves it in the Database's list and
 * resets it after each use. Opening the file creates missing tables and counts anew how many
 * players have each number of trophies; from then on triggers keep those counts in step with
 * season_scores, and ranks are read from them. Callers that need several calls to succeed or fail
 * together hold a Transaction around them.
 */
#include "server/accounts/database.h"

#include <sqlite3.h>

#include <algorithm>
#include <concepts>
#include <filesystem>
#include <fstream>

#include "base/error.h"

namespace server {
namespace {

// Runs at each opening, so each statement has to bear being repeated. IF NOT EXISTS leaves a table
// that is there as it is: a new column written into these texts wouldn't reach an existing file.
constexpr const char* Tables = R"(
CREATE TABLE IF NOT EXISTS identities (
  user_id VARCHAR(64) PRIMARY KEY, secret_hash VARCHAR(64) NOT NULL);
CREATE TABLE IF NOT EXISTS sessions (
  token_hash VARCHAR(64) PRIMARY KEY, user_id VARCHAR(64) NOT NULL, expires BIGINT NOT NULL);
DROP INDEX IF EXISTS sessions_by_user;
CREATE INDEX IF NOT EXISTS sessions_by_age ON sessions (user_id, expires);
CREATE INDEX IF NOT EXISTS sessions_by_end ON sessions (expires);
CREATE TABLE IF NOT EXISTS accounts (user_id VARCHAR(64) PRIMARY KEY, document TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS codes (
  code VARCHAR(64) PRIMARY KEY, user_id VARCHAR(64) NOT NULL);
CREATE INDEX IF NOT EXISTS codes_by_user ON codes (user_id);
CREATE TABLE IF NOT EXISTS matches (
  room VARCHAR(64) NOT NULL, user_id VARCHAR(64) NOT NULL, is_settled INTEGER NOT NULL,
  changed BIGINT NOT NULL, document TEXT NOT NULL, PRIMARY KEY (room, user_id));
CREATE INDEX IF NOT EXISTS matches_by_state ON matches (is_settled, changed);
CREATE INDEX IF NOT EXISTS matches_by_user ON matches (user_id, is_settled, changed);
CREATE TABLE IF NOT EXISTS season_scores (
  season INTEGER NOT NULL, user_id VARCHAR(64) NOT NULL, trophies INTEGER NOT NULL,
  name TEXT NOT NULL, image TEXT NOT NULL, PRIMARY KEY (season, user_id));
CREATE INDEX IF NOT EXISTS scores_by_place ON season_scores (season, trophies DESC, user_id);
CREATE INDEX IF NOT EXISTS scores_by_user ON season_scores (user_id);
)";

// How many players have so many trophies: who asks for a place needn't count all that are better.
constexpr const char* Counts = R"(
CREATE TABLE IF NOT EXISTS score_counts (
  season INTEGER NOT NULL, trophies INTEGER NOT NULL, players INTEGER NOT NULL,
  PRIMARY KEY (season, trophies));
CREATE INDEX IF NOT EXISTS counts_from_the_top ON score_counts (season, trophies DESC, players);
DROP TRIGGER IF EXISTS score_came;
DROP TRIGGER IF EXISTS score_changed;
DROP TRIGGER IF EXISTS score_went;
CREATE TRIGGER score_came AFTER INSERT ON season_scores BEGIN
  INSERT INTO score_counts VALUES (new.season, new.trophies, 1)
    ON CONFLICT (season, trophies) DO UPDATE SET players = players + 1;
END;
CREATE TRIGGER score_changed AFTER UPDATE OF trophies ON season_scores
  WHEN new.trophies <> old.trophies BEGIN
  UPDATE score_counts SET players = players - 1 WHERE season = old.season AND trophies = old.trophies;
  INSERT INTO score_counts VALUES (new.season, new.trophies, 1)
    ON CONFLICT (season, trophies) DO UPDATE SET players = players + 1;
END;
CREATE TRIGGER score_went AFTER DELETE ON season_scores BEGIN
  UPDATE score_counts SET players = players - 1 WHERE season = old.season AND trophies = old.trophies;
END;
DELETE FROM score_counts;
INSERT INTO score_counts SELECT season, trophies, COUNT(*) FROM season_scores
  GROUP BY season, trophies;
)";

constexpr int BusyMilliseconds = 5000;  // for another program that has it open

constexpr int KeptSessions = 20;  // of one user: each start of the game takes one
constexpr int KeptMatches = 20;   // of one user, once they are settled
// All calls wait while rows are deleted. There may be a million, and the rest goes the next time.
constexpr int MostForgottenAtOnce = 200;

// Names the file: whoever runs the server has to do something about it.
[[noreturn]] void Fail(sqlite3* connection) {
  // Code and message belong to the connection's latest call, so they have to be read before
  // anything else is done with it.
  const int code = sqlite3_errcode(connection);
  const std::string file = sqlite3_db_filename(connection, "main");
  std::string why = (file.empty() ? "database" : file) + ": " + sqlite3_errmsg(connection);
  // A log left by the damaged file doesn't belong to the copy, and SQLite might play it into it.
  if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT)
    why += ". Put its last good copy there, and take away " + file + "-wal and " + file + "-shm.";
  throw DatabaseError(why);
}

}  // namespace

// A statement with its values. It is compiled once, and found again by the address of its text.
class Database::Query {
 public:
  // The text is compared by its address alone, so it has to be a literal or something else that
  // neither moves nor changes. Two queries with the same text share one statement and mustn't be
  // alive at once, or the second would take the first one's values and rows away.
  template <class... Values>
  Query(Database& database, const char* sql, const Values&... values)
      : connection(database.connection) {
    const auto found =
        std::ranges::find(database.statements, sql, &std::pair<const char*, sqlite3_stmt*>::first);
    if (found != database.statements.end()) {
      statement = found->second;
    } else {
      check(
          sqlite3_prepare_v3(connection, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr));
      // From here on the Database owns the statement and finalizes it at its own end, even if
      // binding a value below throws.
      database.statements.emplace_back(sql, statement);
    }
    // SQLite counts places from 1, and the fold binds from left to right, so values have to come
    // in the order of the question marks.
    int place = 0;
    (bind(++place, values), ...);
  }
  // A statement that isn't reset can keep its read open and hold up others. Clearing the bindings
  // drops the pointers to the callers' strings, which may be gone before the next use. The result
  // of the reset needs no look: it repeats an error that Next() has thrown.
  ~Query() {
    sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
  }

  bool Next() {
    const int code = sqlite3_step(statement);
    // check() takes anything but SQLITE_OK for a failure, so the two good results of a step must
    // not get there.
    if (code != SQLITE_ROW && code != SQLITE_DONE) check(code);
    return code == SQLITE_ROW;
  }
  void Run() {
    while (Next()) {
    }
  }
  std::string Text(int column) const {
    // The text is asked for before its length, as SQLite may convert the value first and the
    // length is that of the converted text. The string is a copy, because the pointer is good only
    // until the next step or reset.
    const auto* text = sqlite3_column_text(statement, column);
    return {reinterpret_cast<const char*>(text),
            static_cast<size_t>(sqlite3_column_bytes(statement, column))};
  }
  int32_t Int(int column) const { return sqlite3_column_int(statement, column); }

 private:
  // SQLITE_STATIC means that SQLite makes no copy: the string has to outlive the Query. A
  // temporary will do where the Query ends in the same expression, but not for a named one.
  void bind(int place, const std::string& value) {
    check(sqlite3_bind_text64(statement, place, value.data(), value.size(), SQLITE_STATIC,
                              SQLITE_UTF8));
  }
  void bind(int place, std::integral auto value) {
    check(sqlite3_bind_int64(statement, place, static_cast<int64_t>(value)));
  }
  void check(int code) const {
    if (code != SQLITE_OK) Fail(connection);
  }

  sqlite3* connection;
  sqlite3_stmt* statement = nullptr;
};

Database::Database(const std::string& file) {
  if (sqlite3_open(file.c_str(), &connection) != SQLITE_OK) {
    // Even a failed opening leaves a connection that has to be closed, and its message has to be
    // copied before that.
    const std::string why = sqlite3_errmsg(connection);
    sqlite3_close(connection);
    throw base::Error("the database " + file + " can't be opened: " + why);
  }
  // For its owner alone. What SQLite makes beside it gets the rights that it has.
  for (const char* part : {"", "-wal", "-shm"}) {
    // Errors are passed over, since the two files beside the database needn't be there yet.
    std::error_code isMissing;
    std::filesystem::permissions(file + part, std::filesystem::perms(0600), isMissing);
  }
  try {
    // Set before the first statement, so that those below already wait for a lock instead of
    // failing at once.
    sqlite3_busy_timeout(connection, BusyMilliseconds);
    // What is committed outlives the end of this program, whatever ended it.
    execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
    execute(Tables);
    // Has to follow Tables, as its triggers and its count are about season_scores. It drops and
    // creates the triggers each time, so a changed text takes effect in an existing file.
    execute(Counts);
  } catch (...) {
    // The destructor doesn't run for an object whose constructor throws. No statement has been
    // compiled yet, so closing is enough.
    sqlite3_close(connection);
    throw;
  }
}

Database::~Database() {
  // SQLite refuses to close a connection that still has statements, so they have to go first.
  for (const auto& [sql, statement] : statements) sqlite3_finalize(statement);
  sqlite3_close(connection);
}

bool Database::IsBroken(const std::string& file) {
  sqlite3* connection = nullptr;
  bool isBroken = false;
  // The check gives one row, "ok" or the first fault that it finds. Returning 0 lets SQLite go on;
  // anything else would end the call with an error.
  const auto read = [](void* result, int, char** texts, char**) {
    *static_cast<bool*>(result) = !texts[0] || std::string_view(texts[0]) != "ok";
    return 0;
  };
  int code = sqlite3_open(file.c_str(), &connection);
  if (code == SQLITE_OK)
    code = sqlite3_exec(connection, "PRAGMA integrity_check(1)", read, &isBroken, nullptr);
  sqlite3_close(connection);
  // Of a format that never was it says "error", or that the file is read-only.
  constexpr std::streamoff placeOfFormat = 18;
  constexpr int latestFormat = 2;
  // Read past SQLite, straight from the file's header. A file that is missing or too short gives
  // end of file here, a negative number, and so doesn't count as broken.
  std::ifstream head(file, std::ios::binary);
  head.seekg(placeOfFormat);
  // Other failures, such as a file that is locked, say nothing about its content and don't count.
  return isBroken || code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_ERROR ||
         head.get() > latestFormat;
}

// Runs all statements in the text one after another and stops at the first that fails. Rows are
// dropped, so it suits only what has no values and no answer.
void Database::execute(const char* sql) {
  if (sqlite3_exec(connection, sql, nullptr, nullptr, nullptr) != SQLITE_OK) Fail(connection);
}

// With synchronous = NORMAL a commit can still be lost when the power fails; the checkpoint brings
// the log to the disk. PASSIVE doesn't wait for other readers or writers. The count is noted only
// after success, so a failed attempt is repeated at the next call.
void Database::Sync() {
  const int changes = sqlite3_total_changes(connection);
  if (changes == syncedChanges) return;
  execute("PRAGMA wal_checkpoint(PASSIVE)");
  syncedChanges = changes;
}

Database::Transaction::Transaction(Database& databaseIn) : database(databaseIn) {
  // IMMEDIATE takes the write lock at the start. Otherwise another program could write between
  // this one's reading and writing, and the change would fail halfway. Transactions can't be
  // nested: SQLite refuses a second BEGIN.
  database.execute("BEGIN IMMEDIATE");
}
Database::Transaction::~Transaction() {
  // Doesn't go through execute(), since that throws, and a throw from a destructor ends the
  // program.
  if (isOpen) sqlite3_exec(database.connection, "ROLLBACK", nullptr, nullptr, nullptr);
}
void Database::Transaction::Commit() {
  database.execute("COMMIT");
  // Comes after the COMMIT, so that one that fails is still rolled back by the destructor.
  isOpen = false;
}

// ---- who is who

void Database::AddIdentity(const std::string& user, const std::string& secretHash) {
  // There is no ON CONFLICT here: a user id that is already taken throws and leaves the first
  // secret in place.
  Query(*this, "INSERT INTO identities (user_id, secret_hash) VALUES (?, ?)", user, secretHash)
      .Run();
}

bool Database::HasIdentity(const std::string& user, const std::string& secretHash) {
  return Query(*this, "SELECT 1 FROM identities WHERE user_id = ? AND secret_hash = ?", user,
               secretHash)
      .Next();
}

void Database::AddSession(const std::string& tokenHash, const std::string& user, int64_t expires) {
  // Makes room for the new session by skipping the 19 that end last and deleting those behind
  // them: of 22 sessions 3 go, and with the new one there are 20.
  Query(*this,
        "DELETE FROM sessions WHERE token_hash IN (SELECT token_hash FROM sessions "
        "WHERE user_id = ? ORDER BY expires DESC LIMIT ? OFFSET ?)",
        user, MostForgottenAtOnce, KeptSessions - 1)
      .Run();
  Query(*this, "INSERT INTO sessions (token_hash, user_id, expires) VALUES (?, ?, ?)", tokenHash,
        user, expires)
      .Run();
}

std::optional<std::string> Database::UserOfSession(const std::string& tokenHash, int64_t now) {
  // A session that ends at 1000 is good at 999 and no longer at 1000. ForgetSessions() uses the
  // opposite comparison, so it doesn't delete one that is still good at the time it is given.
  Query query(*this, "SELECT user_id FROM sessions WHERE token_hash = ? AND expires > ?", tokenHash,
              now);
  return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}

void Database::ForgetSessions(int64_t expiredBefore) {
  // The inner SELECT carries the LIMIT, because SQLite's DELETE has none unless it is specially
  // built.
  Query(*this,
        "DELETE FROM sessions WHERE token_hash IN "
        "(SELECT token_hash FROM sessions WHERE expires <= ? LIMIT ?)",
        expiredBefore, MostForgottenAtOnce)
      .Run();
}

// ---- accounts

std::optional<std::string> Database::Account(const std::string& user) {
  Query query(*this, "SELECT document FROM accounts WHERE user_id = ?", user);
  return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}

std::vector<std::pair<std::string, std::string>> Database::AllAccounts() {
  std::vector<std::pair<std::string, std::string>> all;
  // All rows are read before the return, so the statement isn't held while the caller works
  // through the documents.
  Query query(*this, "SELECT user_id, document FROM accounts");
  while (query.Next()) all.emplace_back(query.Text(0), query.Text(1));
  return all;
}

void Database::PutAccount(const std::string& user, const std::string& document) {
  Query(*this,
        "INSERT INTO accounts (user_id, document) VALUES (?, ?) "
        "ON CONFLICT (user_id) DO UPDATE SET document = excluded.document",
        user, document)
      .Run();
}

void Database::DeleteUser(const std::string& user) {
  // Deleting from season_scores sets off score_went, which takes the player out of the counts. A
  // new table with a user_id needs its statement here. The statements are separate, so they
  // succeed or fail together only within a Transaction.
  for (const char* sql :
       {"DELETE FROM accounts WHERE user_id = ?", "DELETE FROM sessions WHERE user_id = ?",
        "DELETE FROM identities WHERE user_id = ?", "DELETE FROM codes WHERE user_id = ?",
        "DELETE FROM matches WHERE user_id = ?", "DELETE FROM season_scores WHERE user_id = ?"})
    Query(*this, sql, user).Run();
}

void Database::AddCode(const std::string& code, const std::string& user) {
  Query(*this, "INSERT INTO codes (code, user_id) VALUES (?, ?)", code, user).Run();
}

std::optional<std::string> Database::UserOfCode(const std::string& code) {
  Query query(*this, "SELECT user_id FROM codes WHERE code = ?", code);
  return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}

// ---- matches

std::optional<std::string> Database::Match(const std::string& room, const std::string& user) {
  Query query(*this, "SELECT document FROM matches WHERE room = ? AND user_id = ?", room, user);
  return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}

void Database::PutMatch(const std::string& room, const std::string& user, bool isSettled,
                        int64_t time, const std::string& document) {
  // Only settled matches make room for a settled one: the 19 changed last stay, and older ones go.
  // Unsettled ones are left alone, as UnsettledMatches() still has to find them.
  if (isSettled)
    Query(*this,
          "DELETE FROM matches WHERE (room, user_id) IN (SELECT room, user_id FROM matches "
          "WHERE user_id = ? AND is_settled = 1 ORDER BY changed DESC LIMIT ? OFFSET ?)",
          user, MostForgottenAtOnce, KeptMatches - 1)
        .Run();
  Query(*this,
        "INSERT INTO matches (room, user_id, is_settled, changed, document) VALUES (?, ?, ?, ?, ?) "
        "ON CONFLICT (room, user_id) DO UPDATE SET is_settled = excluded.is_settled, "
        "changed = excluded.changed, document = excluded.document",
        room, user, int32_t(isSettled), time, document)
      .Run();
}

std::vector<Database::MatchRow> Database::UnsettledMatches() {
  std::vector<MatchRow> rows;
  // Those that have waited longest come first; room and user settle ties, so the order is the same
  // each time.
  Query query(*this,
              "SELECT room, user_id, document FROM matches WHERE is_settled = 0 ORDER BY changed, "
              "room, user_id");
  while (query.Next()) rows.push_back({query.Text(0), query.Text(1), query.Text(2)});
  return rows;
}

void Database::ForgetMatches(int64_t settledBefore) {
  // Unsettled matches stay, however old they are.
  Query(*this,
        "DELETE FROM matches WHERE (room, user_id) IN "
        "(SELECT room, user_id FROM matches WHERE is_settled = 1 AND changed < ? LIMIT ?)",
        settledBefore, MostForgottenAtOnce)
      .Run();
}

// ---- scores

void Database::PutScore(int32_t season, const Score& score) {
  // ON CONFLICT updates the row in place, which sets off score_changed when the trophies differ.
  // INSERT OR REPLACE would by default remove the old row without score_went, and the player would
  // be counted twice.
  Query(*this,
        "INSERT INTO season_scores (season, user_id, trophies, name, image) VALUES (?, ?, ?, ?, ?) "
        "ON CONFLICT (season, user_id) DO UPDATE SET trophies = excluded.trophies, "
        "name = excluded.name, image = excluded.image",
        season, score.User, score.Trophies, score.Name, score.Image)
      .Run();
}

std::optional<Database::Score> Database::ScoreOf(int32_t season, const std::string& user) {
  Query query(
      *this,
      "SELECT user_id, name, image, trophies FROM season_scores WHERE season = ? AND user_id = ?",
      season, user);
  if (!query.Next()) return std::nullopt;
  Score score{query.Text(0), query.Text(1), query.Text(2), query.Int(3), 0};
  // The rank is one more than the number of players with more trophies, so equals share it: with
  // 300, 200, 200 and 100 the ranks are 1, 2, 2 and 4. TOTAL gives 0 where SUM would give NULL,
  // and it gives a row even when nobody is better.
  Query better(*this, "SELECT TOTAL(players) FROM score_counts WHERE season = ? AND trophies > ?",
               season, score.Trophies);
  better.Next();
  score.Rank = better.Int(0) + 1;
  return score;
}

int32_t Database::CountScores(int32_t season) {
  Query query(*this, "SELECT TOTAL(players) FROM score_counts WHERE season = ?", season);
  return query.Next() ? query.Int(0) : 0;
}

// By the index, from the first one on: it never passes over those who stand before.
template <class... Values>
void Database::addScores(std::vector<Score>& scores, size_t most, const char* sql,
                         const Values&... values) {
  // The sizes are unsigned: without this, a list already longer than most would make the limit
  // below wrap round.
  if (scores.size() >= most) return;
  // The room that is left is bound last, so each text has to end with LIMIT ? and select user,
  // name, image and trophies in this order. Ranks stay 0 until the caller numbers the list.
  Query query(*this, sql, values..., most - scores.size());
  while (query.Next())
    scores.push_back({query.Text(0), query.Text(1), query.Text(2), query.Int(3), 0});
}

std::vector<Database::Score> Database::BestScores(int32_t season, const Score& mine,
                                                  int32_t count) {
  const auto most = static_cast<size_t>(count);
  std::vector<Score> scores;
  addScores(scores, most,
            "SELECT user_id, name, image, trophies FROM season_scores WHERE season = ? "
            "ORDER BY trophies DESC, user_id LIMIT ?",
            season);
  // Puts the player first among equals, where its shared rank says. With a count of 2, scores A
  // 300 and B 200 and the player also at 200, the rank is 2: the list becomes A, player, B and is
  // cut to A, player. The clamp keeps the insertion within the list when the rank doesn't fit the
  // rows found.
  if (mine.Rank <= count) {
    std::erase_if(scores, [&](const Score& score) { return score.User == mine.User; });
    scores.insert(scores.begin() + std::clamp<ptrdiff_t>(mine.Rank - 1, 0, std::ssize(scores)),
                  mine);
    scores.resize(std::min(scores.size(), most));
  }
  int32_t rank = 0;
  for (Score& score : scores) score.Rank = ++rank;
  return scores;
}

std::vector<Database::Score> Database::ScoresAround(int32_t season, const Score& mine,
                                                    int32_t places) {
  const auto most = static_cast<size_t>(places);
  std::vector<Score> scores, below;
  // Ascending order with a limit picks those closest above the player; the reversal then puts the
  // best first.
  addScores(scores, most,
            "SELECT user_id, name, image, trophies FROM season_scores WHERE season = ? "
            "AND trophies > ? ORDER BY trophies, user_id DESC LIMIT ?",
            season, mine.Trophies);
  std::ranges::reverse(scores);
  // Counts back from the player's rank: at rank 5 with two above, the list begins at 3. From there
  // on each row gets its own number, even among equals.
  int32_t rank = mine.Rank - static_cast<int32_t>(scores.size());
  scores.push_back(mine);
  // Equals come behind the player, since its rank counts only those with more trophies. They fill
  // the places below first, and the next query adds players with fewer trophies if there is room.
  addScores(below, most,
            "SELECT user_id, name, image, trophies FROM season_scores WHERE season = ? "
            "AND trophies = ? AND user_id <> ? ORDER BY user_id LIMIT ?",
            season, mine.Trophies, mine.User);
  addScores(below, most,
            "SELECT user_id, name, image, trophies FROM season_scores WHERE season = ? "
            "AND trophies < ? ORDER BY trophies DESC, user_id LIMIT ?",
            season, mine.Trophies);
  scores.insert(scores.end(), below.begin(), below.end());
  for (Score& score : scores) score.Rank = rank++;
  return scores;
}

std::optional<int32_t> Database::TrophiesAt(int32_t season, int32_t rank) {
  Query query(*this,
              "SELECT trophies, players FROM score_counts WHERE season = ? ORDER BY trophies DESC",
              season);
  // Takes each group's players off the rank until it is used up: for rank 3 with one player at 300
  // and two at 200, 3 - 1 - 2 = 0 gives 200. A group whose count has sunk to 0 takes nothing off
  // and is passed over. With fewer players than the rank there is no answer.
  while (query.Next())
    if ((rank -= query.Int(1)) <= 0) return query.Int(0);
  return std::nullopt;
}

}  // namespace server
