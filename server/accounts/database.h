// The tables, and every word of SQL. Values are always bound, never written into a statement; the
// statements are those that larger databases also understand.
//
//   Database database("accounts.db");
//   Database::Transaction transaction(database);   // ends with everything undone...
//   database.PutAccount(id, document);
//   transaction.Commit();                          // ...unless it gets here
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/error.h"

struct sqlite3;
struct sqlite3_stmt;

namespace server {

// The file, the disk or another program doesn't let it. Nothing has changed, and it may be tried again.
class DatabaseError : public base::Error {
  using Error::Error;
};

class Database {
 public:
  explicit Database(const std::string& file);  // made when it isn't there; ":memory:" for none
  ~Database();
  Database(const Database&) = delete;
  // Whether the file is there, but can't be read any more.
  static bool IsBroken(const std::string& file);

  // A power cut takes nothing of what was committed before.
  void Sync();

  class Transaction {
   public:
    explicit Transaction(Database& database);
    ~Transaction();
    void Commit();

   private:
    Database& database;
    bool isOpen = true;
  };

  // ---- who is who; secrets and tokens only as hashes
  void AddIdentity(const std::string& user, const std::string& secretHash);
  bool HasIdentity(const std::string& user, const std::string& secretHash);
  // The user's newest twenty stay.
  void AddSession(const std::string& tokenHash, const std::string& user, int64_t expires);
  std::optional<std::string> UserOfSession(const std::string& tokenHash, int64_t now);
  void ForgetSessions(int64_t expiredBefore);  // two hundred at once; to be called often

  // ---- accounts
  std::optional<std::string> Account(const std::string& user);
  std::vector<std::pair<std::string, std::string>> AllAccounts();  // users and documents
  void PutAccount(const std::string& user, const std::string& document);
  // With identity, sessions, codes and scores.
  void DeleteUser(const std::string& user);
  void AddCode(const std::string& code, const std::string& user);
  std::optional<std::string> UserOfCode(const std::string& code);

  // ---- matches
  struct MatchRow {
    std::string Room, User, Document;
  };
  std::optional<std::string> Match(const std::string& room, const std::string& user);
  // The user's newest twenty stay, of those that are settled.
  void PutMatch(const std::string& room, const std::string& user, bool isSettled, int64_t time,
                const std::string& document);
  std::vector<MatchRow> UnsettledMatches();
  void ForgetMatches(int64_t settledBefore);  // as many at once

  // ---- scores, best first. Whoever asks stands before all others with as many trophies: so nobody
  // is counted one by one, and equals share a place when a season ends.
  static constexpr int32_t AllTime = -1;  // instead of a season's number
  struct Score {
    std::string User, Name, Image;
    int32_t Trophies = 0;
    int32_t Rank = 0;  // from 1
  };
  void PutScore(int32_t season, const Score& score);
  std::optional<Score> ScoreOf(int32_t season, const std::string& user);
  int32_t CountScores(int32_t season);
  // The first ones, as `mine` sees them.
  std::vector<Score> BestScores(int32_t season, const Score& mine, int32_t count);
  // `mine`, and up to so many on either side of it.
  std::vector<Score> ScoresAround(int32_t season, const Score& mine, int32_t places);
  // What the player at this rank has; none for one that nobody holds.
  std::optional<int32_t> TrophiesAt(int32_t season, int32_t rank);

 private:
  class Query;
  template <class... Values>
  void addScores(std::vector<Score>& scores, size_t most, const char* sql, const Values&... values);
  void execute(const char* sql);

  sqlite3* connection = nullptr;
  int syncedChanges = 0;
  std::vector<std::pair<const char*, sqlite3_stmt*>> statements;  // by their text's address
};

}  // namespace server
