// One half of the server: all that is asked by HTTP. It answers at once, or as soon as the rooms have
// told what the player's matches have come to.
#pragma once

#include <deque>
#include <functional>
#include <map>

#include "server/backend/matches.h"

namespace server {

class Backend {
 public:
  using Reply = std::function<void(Answer)>;
  // What a player's answer waits for. The rooms tell all that is decided of it, then TakeAnswer.
  struct RoomsQuestion {
    int64_t Number = 0;
    std::string User;
    std::string Room;  // whose end the player reports; without one they have signed in anew
  };
  using AskRooms = std::function<void(const RoomsQuestion&)>;

  Backend(World world, Database& database, AskRooms askRooms);

  void Ask(Request request, Reply reply);

  // ---- what the rooms want to know, and tell
  // The user whose token this is; empty when it is no good.
  std::string UserOf(const std::string& token);
  void TakeStart(const MatchStart& start);
  void TakeBeginning(const std::string& room, const std::vector<std::string>& users);
  void TakeResult(const MatchResult& result);
  void TakeAnswer(int64_t question);

 private:
  struct Waiting {
    server::Request Request;
    server::Backend::Reply Reply;
  };

  Call callOf(const Request& request, std::string user) const;
  std::optional<RoomsQuestion> questionBefore(const Request& request);
  Answer answer(const Request& request);
  Answer answerIdentity(const Request& request);
  Answer picture(const std::string& name) const;
  std::string makeToken(const std::string& user);

  World world;
  Database& database;
  AskRooms askRooms;
  int64_t questions = 0;
  std::map<int64_t, Waiting> waiting;  // by question
  int64_t nextCleaning = 0;
};

}  // namespace server
