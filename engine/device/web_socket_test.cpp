// Talks with small servers of its own on this machine.
#include "engine/device/web_socket.h"

#include <gtest/gtest.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <chrono>
#include <thread>

#include "engine/device/http.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

namespace beast = boost::beast;
using boost::asio::ip::tcp;

// Sends back what it gets, and closes the connection after "bye".
class EchoServer {
 public:
  // Port 0 lets the system choose a free one, which is read back before the thread starts. The
  // thread takes a single connection and serves it until an error or "bye".
  EchoServer() : door(io, {boost::asio::ip::make_address("127.0.0.1"), 0}) {
    Address = "ws://127.0.0.1:" + std::to_string(door.local_endpoint().port());
    work = std::thread([this] {
      beast::error_code error;
      beast::websocket::stream<tcp::socket> stream(door.accept());
      stream.accept(error);
      for (beast::flat_buffer buffer; !error; buffer.clear()) {
        stream.read(buffer, error);
        if (error) break;
        if (beast::buffers_to_string(buffer.data()) == "bye") {
          stream.close(beast::websocket::close_code::normal, error);
          break;
        }
        // Answers in the kind of the message that came, so bytes return as bytes and not as text.
        stream.text(stream.got_text());
        stream.write(buffer.data(), error);
      }
    });
  }
  // Waits for the thread, which ends only with its connection. A test must therefore connect, and
  // then say "bye" or destroy its socket before the server.
  ~EchoServer() { work.join(); }

  std::string Address;

 private:
  // The order matters: the acceptor is built on io, and so must come after it.
  boost::asio::io_context io;
  tcp::acceptor door;
  std::thread work;
};

// Polls in real time, for 20 seconds at most, and never steps the engine. What happens here
// happens without frames.
template <class Condition>
bool Happens(Condition condition) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}

WebSocketMessage Next(WebSocket& socket) {
  // Filled beforehand, so that a message which never came isn't mistaken for an empty one, which
  // is a message too.
  WebSocketMessage message{"nothing came"};
  Happens([&] { return socket.Receive(message); });
  return message;
}

TEST(WebSocket, CarriesWholeMessagesInOrderWithoutFrames) {
  Engine engine;
  EchoServer server;
  const auto socket = WebSocket::Open(server.Address + "/rooms");
  // The length of 3 is given because the zero byte would otherwise end the literal. 0xFF never
  // occurs in UTF-8, so this can only travel as bytes.
  const std::string bytes = std::string(200'000, '\xFF') + std::string("\0\r\n", 3);
  socket->Send({"before the connection stands"});
  socket->Send({bytes, false});
  socket->Send({""});
  EXPECT_EQ(Next(*socket).Data, "before the connection stands");
  const WebSocketMessage second = Next(*socket);
  EXPECT_FALSE(second.IsText);
  // Compared outside of EXPECT_EQ, which would print both long strings on a failure.
  EXPECT_TRUE(second.Data == bytes);
  EXPECT_EQ(Next(*socket).Data, "");
  EXPECT_EQ(socket->State(), WebSocketState::Open);

  socket->Send({"bye"});
  EXPECT_TRUE(Happens([&] { return socket->State() == WebSocketState::Closed; }));
  EXPECT_EQ(socket->End(), WebSocketEnd::OtherSide);
}

TEST(WebSocket, MayOutliveTheEngine) {
  // Declared outside the block, so it is still there when first the server and then the engine
  // have gone. "bye" lets the server's thread end, for its destructor waits.
  std::unique_ptr<WebSocket> socket;
  {
    Engine engine;
    EchoServer server;
    socket = WebSocket::Open(server.Address);
    socket->Send({"hello"});
    EXPECT_EQ(Next(*socket).Data, "hello");
    socket->Send({"bye"});
  }
  socket->Send({"nobody hears it"});
  WebSocketMessage none;
  EXPECT_FALSE(socket->Receive(none));
}

TEST(WebSocket, TellsWhyThereIsNoConnection) {
  Engine engine;
  // Whatever is wrong with the address, Open has to return an object, which then turns Closed and
  // has a reason to tell.
  for (const char* address : {"ws://127.0.0.1:1/nobody-listens", "ws://example.com/no-certificate",
                              "http://127.0.0.1/", "wss://", "nonsense", "inside://nobody"}) {
    const auto socket = WebSocket::Open(address);
    EXPECT_TRUE(Happens([&] { return socket->State() == WebSocketState::Closed; })) << address;
    EXPECT_NE(socket->Reason(), "") << address;
  }
}

TEST(Inside, AnswersAndConnectionsStayInTheProgram) {
  Engine engine;
  std::function<void(HttpAnswer)> answerLater;
  Http::AnswerInside([&](HttpRequest request, std::function<void(HttpAnswer)> answer) {
    if (request.Address == "inside://game/late")
      answerLater = answer;
    else
      answer({200, "OK", request.Body});
  });
  const Task<HttpAnswer> first = Http::Send({.Address = "inside://game/now", .Body = "hello"});
  const Task<HttpAnswer> late = Http::Send({.Address = "inside://game/late"});
  // The first request is answered while the handler still runs, yet its task is done only after
  // the next step.
  EXPECT_TRUE(first.IsPending());  // never within the call
  Engine::Step(0.01f);
  EXPECT_FALSE(first.IsPending());
  EXPECT_TRUE(late.IsPending());
  answerLater({404, "Not Found", ""});
  Engine::Step(0.01f);
  EXPECT_FALSE(late.IsPending());

  int code = -1;
  // The code is a mere flag here: 0 says that the task has ended, not what the answer was.
  Http::Send({.Address = "inside://game/late"}).WhenDone([&] { code = 0; });
  // This was the last copy of the callback. Dropping it unused must end the request, or its task
  // would wait for ever.
  answerLater = {};
  Engine::Step(0.01f);
  EXPECT_EQ(code, 0) << "a server that has ended answers no more";

  std::unique_ptr<WebSocket> other;
  WebSocket::AnswerInside(
      [&](const std::string&, std::unique_ptr<WebSocket> end) { other = std::move(end); });
  auto socket = WebSocket::Open("inside://game/rooms");
  socket->Send({"token"});
  // The other end is used at once, without a step or a wait, so it must have been handed over by
  // now.
  EXPECT_EQ(Next(*other).Data, "token");
  other->Send({"last words", false});
  // Destroying this end closes the connection. The other side knows it immediately, and can still
  // receive what was sent before.
  other.reset();
  EXPECT_EQ(socket->End(), WebSocketEnd::OtherSide);
  EXPECT_EQ(Next(*socket).Data, "last words");
}

}  // namespace
}  // namespace engine
