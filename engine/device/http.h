// Asks servers, over HTTPS.
//
//   HttpAnswer answer = co_await Http::Send({.Address = "https://api.example.com/account"});
//   if (answer.IsGood()) Show(answer.Body);
//
// - Nobody waits for a server: requests run side by side on a thread of their own, and their
//   answers come on the main one. Whoever doesn't want the answer just doesn't wait for it.
// - Certificates are always checked. Without one (http) only this machine is asked.
// - Addresses like "inside://game/account" reach no network: a part of this program answers them.
// - At the program's end, what is under way still has a second to get out.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/time/task.h"

namespace engine {

struct HttpRequest {
  std::string Address = {};
  std::string Method = "GET";
  std::vector<std::pair<std::string, std::string>> Headers = {};  // names and values
  std::string Body = {};
  float TimeOut = 30;  // seconds for all of it
};

struct HttpAnswer {
  int Code = 0;        // 200; 0 if no answer came
  std::string Reason;  // "OK"; without an answer, why there is none
  std::string Body;    // text or bytes

  bool IsGood() const { return Code >= 200 && Code < 300; }
};

class Http {
 public:
  // It doesn't fail: no answer is an answer too.
  static Task<HttpAnswer> Send(HttpRequest request);

  // Certificates in a PEM file that count besides the system's, for requests from now on.
  static void Trust(const std::string& file);

  // Who answers the addresses inside, until another one does. It may do so at once or later; whoever
  // asked hears of it on a later frame. An answer that is dropped counts as a broken connection.
  using Inside = std::function<void(HttpRequest request, std::function<void(HttpAnswer)> answer)>;
  static void AnswerInside(Inside inside);
};

}  // namespace engine
