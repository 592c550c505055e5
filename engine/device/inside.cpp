/*
 * Answers requests and connects sockets within the program. A request waits in `waiting` under its
 * number, while whoever answers holds a Question that brings the answer back through
 * Engine::CallLater. Connections do without that: two PipeEnds share a Pipe, and each writes
 * straight into the other's queue. Shutdown forgets both answerers and all requests still waiting.
 */
#include "engine/device/inside.h"

#include <deque>
#include <map>

#include "engine/time/engine.h"

namespace engine {
namespace {

Http::Inside answering;
WebSocket::Inside connecting;
std::map<int, TaskSource<HttpAnswer>> waiting;  // by the number of the request
int lastNumber = 0;

const FrameHook shutdown(Phase::Shutdown, [] {
  answering = {};
  connecting = {};
  waiting.clear();
});

// Whoever is to answer holds it, and may forget it on any thread: then the connection has broken, as one
// to another program would.
struct Question {
  const int Number = ++lastNumber;

  ~Question() { Answer({0, "the connection has broken", {}}); }
  void Answer(HttpAnswer answer) const {
    Engine::CallLater([number = Number, answer = std::move(answer)]() mutable {
      // Taking the entry out makes the first answer the only one. What comes later, such as the
      // one from ~Question or any after Shutdown, finds nothing and is dropped.
      const auto found = waiting.extract(number);
      if (!found.empty()) found.mapped().Complete(std::move(answer));
    });
  }
};

// Both ends of a connection hold one. Whoever leaves closes it.
struct Pipe {
  std::deque<WebSocketMessage> Messages[2];  // for each end
  int ClosedBy = -1;
};

class PipeEnd : public WebSocket {
 public:
  PipeEnd(std::shared_ptr<Pipe> itsPipe, int itsSide) : pipe(std::move(itsPipe)), side(itsSide) {}
  ~PipeEnd() override { Close(); }

  void Send(WebSocketMessage message) override {
    if (pipe->ClosedBy < 0) pipe->Messages[1 - side].push_back(std::move(message));
  }
  // Doesn't ask whether the pipe is closed: what was sent before can still be fetched.
  bool Receive(WebSocketMessage& message) override {
    std::deque<WebSocketMessage>& messages = pipe->Messages[side];
    if (messages.empty()) return false;
    message = std::move(messages.front());
    messages.pop_front();
    return true;
  }
  void Close() override {
    // Only the first to close is noted, so End() still tells both sides correctly who left.
    if (pipe->ClosedBy < 0) pipe->ClosedBy = side;
  }
  WebSocketState State() const override {
    return pipe->ClosedBy < 0 ? WebSocketState::Open : WebSocketState::Closed;
  }
  WebSocketEnd End() const override {
    if (pipe->ClosedBy < 0) return WebSocketEnd::None;
    return pipe->ClosedBy == side ? WebSocketEnd::ThisSide : WebSocketEnd::OtherSide;
  }
  std::string Reason() const override { return State() == WebSocketState::Closed ? "closed" : ""; }

 private:
  const std::shared_ptr<Pipe> pipe;
  const int side;
};

}  // namespace

bool IsInside(const std::string& address) { return address.starts_with("inside://"); }

Task<HttpAnswer> AskInside(HttpRequest request) {
  if (!answering) co_return HttpAnswer{0, "nobody answers inside this program", {}};
  auto question = std::make_shared<const Question>();
  // Makes the entry before anybody can answer, so that the answer finds it.
  const Task<HttpAnswer> coming = waiting[question->Number].Task();
  // Copies of this function share the one question. When the last is gone, ~Question answers.
  answering(std::move(request), [question = std::move(question)](HttpAnswer answer) {
    question->Answer(std::move(answer));
  });
  co_return co_await coming;
}

std::unique_ptr<WebSocket> ConnectInside(const std::string& address) {
  const auto pipe = std::make_shared<Pipe>();
  auto thisEnd = std::make_unique<PipeEnd>(pipe, 0);
  auto otherEnd = std::make_unique<PipeEnd>(pipe, 1);
  // If nobody takes it, `otherEnd` is destroyed on return and its Close() sets ClosedBy to 1,
  // which this end sees as OtherSide.
  if (connecting) connecting(address, std::move(otherEnd));
  return thisEnd;  // closed already where nobody has taken the other one
}

void Http::AnswerInside(Inside inside) { answering = std::move(inside); }
void WebSocket::AnswerInside(Inside inside) { connecting = std::move(inside); }

}  // namespace engine
