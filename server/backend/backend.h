// One half of the server: all that is asked by HTTP. It answers at once, or as soon as the rooms have
// told a match's result.
#pragma once

#include <deque>
#include <functional>
#include <map>

#include "server/backend/matches.h"

namespace server {

class Backend {
 public:
  using Reply = std::function<void(Answer)>;
  // Asks the rooms how a match has ended. They answer with TakeResult, or with TakeNoResult.
  using AskForResult = std::function<void(const std::string& room)>;

  Backend(World world, Database& database, AskForResult askForResult);

  void Ask(Request request, Reply reply);

  // ---- what the rooms want to know, and tell
  // The user whose token this is; empty when it is no good.
  std::string UserOf(const std::string& token);
  void TakeStart(const MatchStart& start);
  void TakeBeginning(const std::string& room, const std::vector<std::string>& users);
  void TakeResult(const MatchResult& result);
  void TakeNoResult(const std::string& room);  // it isn't over

 private:
  struct Waiting {
    server::Request Request;
    server::Backend::Reply Reply;
  };

  Call callOf(const Request& request, std::string user) const;
  Answer answer(const Request& request);
  Answer answerIdentity(const Request& request);
  Answer picture(const std::string& name) const;
  void answerWaiting(const std::string& room);
  std::string makeToken(const std::string& user);

  World world;
  Database& database;
  AskForResult askForResult;
  std::multimap<std::string, Waiting> waiting;  // reports, by room
  int64_t nextCleaning = 0;
};

}  // namespace server
