#pragma once

#include <memory>
#include <vector>

#include "engine/device/http.h"
#include "engine/device/web_socket.h"
#include "server/server.h"

namespace game {

// A request of the client as the server knows it.
server::Request ForServer(engine::HttpRequest request);

// The ways from the client to a server in the same program. There is one of these at a time.
class InsideLines {
 public:
  explicit InsideLines(server::Server& to);
  ~InsideLines();  // all connections break
  // Carries what the client has sent.
  void Update();

 private:
  struct Line {
    int Connection;
    std::shared_ptr<engine::WebSocket> Socket;
  };
  void answerHttp(engine::HttpRequest request, std::function<void(engine::HttpAnswer)> answer);

  server::Server& server;
  std::vector<Line> lines;
};

}  // namespace game
