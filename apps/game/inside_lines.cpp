/*
 * Joins the client's HTTP requests and web sockets to a server in the same program. While the
 * object lives, its handlers translate requests and pair each new socket with a connection of the
 * server. Messages from the server go to the socket at once, but those from the client wait in the
 * socket until Update carries them over. Update is also where closed sockets are noticed and
 * dropped.
 */
#include "apps/game/inside_lines.h"

#include "apps/game/inside_server.h"
#include "engine/device/platform.h"

namespace game {

using namespace engine;

server::Request ForServer(HttpRequest request) {
  server::Request asked{
      .Method = std::move(request.Method), .Body = std::move(request.Body), .Base = InsideAddress};
  const std::string start = std::string(InsideAddress) + "/";
  if (request.Address.starts_with(start)) asked.Path = request.Address.substr(start.size());
  for (const auto& [name, value] : request.Headers) {
    if (name == "Authorization" && value.starts_with("Bearer ")) asked.Token = value.substr(7);
    if (name == "X-Client-App-Version") asked.AppVersion = value;
  }
  return asked;
}

InsideLines::InsideLines(server::Server& to) : server(to) {
  Http::AnswerInside([this](HttpRequest request, std::function<void(HttpAnswer)> answer) {
    answerHttp(std::move(request), std::move(answer));
  });
  WebSocket::AnswerInside([this](const std::string&, std::unique_ptr<WebSocket> end) {
    // Shared, because both callbacks and the entry in the list hold the same socket.
    std::shared_ptr<WebSocket> socket = std::move(end);
    const int connection = server.Connect(
        [socket](server::Message message) {
          socket->Send({std::move(message.Data), message.IsText});
        },
        [socket] { socket->Close(); });
    lines.push_back({connection, std::move(socket)});
  });
}

InsideLines::~InsideLines() {
  // The handlers capture this object, so they have to go before it does.
  Http::AnswerInside({});
  WebSocket::AnswerInside({});
  for (const Line& line : lines) {
    line.Socket->Close();
    server.Disconnect(line.Connection);
  }
}

void InsideLines::Update() {
  WebSocketMessage message;
  for (size_t i = 0; i < lines.size();) {
    // A copy stays valid even if the list changes while the server handles a message.
    const Line line = lines[i];
    // Emptied before the state is looked at, so what was sent just before closing still arrives.
    while (line.Socket->Receive(message))
      server.Receive(line.Connection, {std::move(message.Data), message.IsText});
    if (line.Socket->State() != WebSocketState::Closed) {
      ++i;
      continue;
    }
    server.Disconnect(line.Connection);
    // The next line moves into this index, which is why it isn't advanced here.
    lines.erase(lines.begin() + static_cast<std::ptrdiff_t>(i));
  }
}

void InsideLines::answerHttp(HttpRequest request, std::function<void(HttpAnswer)> answer) {
  // What players are told they have, they keep.
  server.Ask(ForServer(std::move(request)), [answer = std::move(answer)](server::Answer got) {
    KeepFiles([=] { answer({got.Code, got.Reason, got.Body}); });
  });
}

}  // namespace game
