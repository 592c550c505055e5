// One half of the server: all that is asked by HTTP. It answers at once, or as soon as the rooms have
// told what the player's matches have come to.
#pragma once

#include <deque>
#include <functional>
#include <map>

#include "server/backend/matches.h"
#include "server/backend/write_list.h"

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

  // Tries again what couldn't be written. Often: it knows when.
  void Update();
  // At the end of the program. False while there is something that can't be written.
  bool WriteAll();

 private:
  struct Waiting {
    server::Request Request;
    server::Backend::Reply Reply;
    std::string User;
    int64_t Since = 0;
    bool HaveRoomsAnswered = false;
  };

  Call callOf(const Request& request, std::string user) const;
  std::optional<RoomsQuestion> questionBefore(const Request& request);
  void answerWaiting();
  Answer answer(const Request& request);
  Answer answerIdentity(const Request& request);
  Answer picture(const std::string& name) const;
  std::string makeToken(const std::string& user);

  World world;
  Database& database;
  AskRooms askRooms;
  int64_t questions = 0;
  std::map<int64_t, Waiting> waiting;  // by question
  WriteList writes;                    // of what the rooms have told
  int64_t lastLook = 0;
  int64_t nextCleaning = 0;
};

}  // namespace server
