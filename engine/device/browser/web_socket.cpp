// The browser's own connections. It answers the server's signs of life by itself, but doesn't tell that a
// server is silent until it gives the connection up.
#include "engine/device/web_socket.h"

#include <emscripten/websocket.h>

#include <deque>
#include <utility>

#include "engine/device/browser/address.h"
#include "engine/device/inside.h"

namespace engine {
namespace {

// Lives until the browser has closed it.
struct Line {
  EMSCRIPTEN_WEBSOCKET_T Socket = 0;
  // Outgoing fills up only until the connection opens; from then on Send flushes each message at
  // once.
  std::deque<WebSocketMessage> Received, Outgoing;
  WebSocketState State = WebSocketState::Connecting;
  WebSocketEnd End = WebSocketEnd::None;
  std::string Reason;
  bool IsClosing = false;
  // Keeps the line alive while the browser holds a bare pointer to it, even after its
  // BrowserSocket is gone. The constructor sets it once there is a socket and OnClose takes it out
  // again; until then the line owns itself.
  std::shared_ptr<Line> Self;

  // Sends in order what has piled up. The socket must be open, so callers set or check State
  // first.
  void Flush() {
    for (; !Outgoing.empty(); Outgoing.pop_front()) {
      WebSocketMessage& message = Outgoing.front();
      if (message.IsText)
        emscripten_websocket_send_utf8_text(Socket, message.Data.c_str());
      else
        emscripten_websocket_send_binary(Socket, message.Data.data(),
                                         static_cast<uint32_t>(message.Data.size()));
    }
  }
  // 1000 is the code for a normal end. State stays as it is until OnClose comes.
  void SayGoodbye() { emscripten_websocket_close(Socket, 1000, ""); }
  void Finish(WebSocketEnd end, std::string reason) {
    State = WebSocketState::Closed;
    End = end;
    Reason = std::move(reason);
  }
};

bool OnOpen(int, const EmscriptenWebSocketOpenEvent*, void* user) {
  Line& line = *static_cast<Line*>(user);
  line.State = WebSocketState::Open;
  line.Flush();
  // Close came while still connecting. The goodbye has to follow the flush, or the waiting
  // messages would be lost.
  if (line.IsClosing) line.SayGoodbye();
  return true;
}

bool OnMessage(int, const EmscriptenWebSocketMessageEvent* event, void* user) {
  Line& line = *static_cast<Line*>(user);
  // The zero at the end of a text counts there.
  const size_t size = event->numBytes - (event->isText && event->numBytes > 0 ? 1 : 0);
  // A text "hi" comes with numBytes 3 and is stored with 2 bytes; binary data of 3 bytes keeps all
  // 3.
  line.Received.push_back(
      {std::string(reinterpret_cast<const char*>(event->data), size), event->isText != 0});
  return true;
}

bool OnClose(int, const EmscriptenWebSocketCloseEvent* event, void* user) {
  Line& line = *static_cast<Line*>(user);
  // Moved into a local, so that the line lasts to the end of this function even if nobody else
  // holds it.
  const auto self = std::move(line.Self);
  // An end that this side asked for counts as its own, however the connection closed.
  if (line.IsClosing)
    line.Finish(WebSocketEnd::ThisSide, "closed");
  else
    line.Finish(event->wasClean ? WebSocketEnd::OtherSide : WebSocketEnd::Fault, event->reason);
  emscripten_websocket_delete(line.Socket);
  return true;
}

class BrowserSocket : public WebSocket {
 public:
  explicit BrowserSocket(const std::string& address) {
    if (!MayBeAsked(address, "wss://", "ws://")) {
      line->Finish(WebSocketEnd::Fault, "this is no wss address");
      return;
    }
    EmscriptenWebSocketCreateAttributes how{address.c_str(), nullptr, true};
    line->Socket = emscripten_websocket_new(&how);
    if (line->Socket <= 0) {
      line->Finish(WebSocketEnd::Fault, "the browser opens no connection");
      return;
    }
    // Only now, since OnClose alone undoes it, and without a socket that would never come.
    line->Self = line;
    emscripten_websocket_set_onopen_callback(line->Socket, line.get(), OnOpen);
    emscripten_websocket_set_onmessage_callback(line->Socket, line.get(), OnMessage);
    emscripten_websocket_set_onclose_callback(line->Socket, line.get(), OnClose);
  }
  ~BrowserSocket() override { BrowserSocket::Close(); }

  void Send(WebSocketMessage message) override {
    if (line->IsClosing || line->State == WebSocketState::Closed) return;
    line->Outgoing.push_back(std::move(message));
    if (line->State == WebSocketState::Open) line->Flush();
  }
  bool Receive(WebSocketMessage& message) override {
    if (line->Received.empty()) return false;
    message = std::move(line->Received.front());
    line->Received.pop_front();
    return true;
  }
  void Close() override {
    // A second call ends here, as does one on a closed line. Where no goodbye is said below,
    // OnOpen says it after its flush.
    if (std::exchange(line->IsClosing, true) || line->State == WebSocketState::Closed) return;
    // One that isn't open yet still sends what it has first.
    if (line->State == WebSocketState::Open || line->Outgoing.empty()) line->SayGoodbye();
  }

  WebSocketState State() const override { return line->State; }
  WebSocketEnd End() const override { return line->End; }
  std::string Reason() const override { return line->Reason; }

 private:
  const std::shared_ptr<Line> line = std::make_shared<Line>();
};

}  // namespace

std::unique_ptr<WebSocket> WebSocket::Open(const std::string& address) {
  if (IsInside(address)) return ConnectInside(address);
  return std::make_unique<BrowserSocket>(address);
}

}  // namespace engine
