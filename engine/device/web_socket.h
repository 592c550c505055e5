// A lasting connection to a server, on which whole messages go both ways.
//
//   std::unique_ptr<WebSocket> socket = WebSocket::Open("wss://api.example.com/rooms");
//   socket->Send({.Data = token});
//   for (WebSocketMessage message; socket->Receive(message);) Take(message);
//   if (socket->State() == WebSocketState::Closed) Show(socket->Reason());
//
// - Nobody waits: what is sent before the connection stands goes out then, and what has come is there
//   for Receive at any time, not only once a frame.
// - Messages keep their order, and none is lost while the connection lasts.
// - Certificates and "inside://" are as in http.h.
#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

struct WebSocketMessage {
  std::string Data;
  bool IsText = true;  // UTF-8; otherwise bytes
};

enum class WebSocketState { Connecting, Open, Closed };

// Who or what has closed a connection.
enum class WebSocketEnd { None, ThisSide, OtherSide, Silence, Fault };

class WebSocket {
 public:
  // It doesn't fail: one that comes to nothing is Closed, a little later.
  static std::unique_ptr<WebSocket> Open(const std::string& address);
  // Who takes the connections to addresses inside, until another one does. It gets the other end,
  // and may keep it for as long as it likes.
  using Inside = std::function<void(const std::string& address, std::unique_ptr<WebSocket> end)>;
  static void AnswerInside(Inside inside);

  virtual ~WebSocket() = default;  // closes it
  WebSocket(const WebSocket&) = delete;

  virtual void Send(WebSocketMessage message) = 0;
  // The next message that has come, or false. Those that came before the end are still there after it.
  virtual bool Receive(WebSocketMessage& message) = 0;
  // What was sent still gets out.
  virtual void Close() = 0;

  virtual WebSocketState State() const = 0;
  virtual WebSocketEnd End() const = 0;
  virtual std::string Reason() const = 0;  // for the log

 protected:
  WebSocket() = default;
};

}  // namespace engine
