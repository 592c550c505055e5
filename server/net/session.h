// One connection from outside, over whatever stream. Each kind is compiled in a file of its own: Beast
// takes its time.
#pragma once

#include <algorithm>
#include <atomic>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <chrono>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "protocol/identity.h"
#include "protocol/room_messages.h"
#include "server/net/address.h"
#include "server/server.h"

namespace server::net {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = boost::beast::http;
using asio::ip::tcp;

// The listener keeps one without a Line and gives each connection a copy with its own. An upgrade
// copies it on to the RoomSession, so the connection keeps its Line.
struct SessionSettings {
  server::Server& Server;
  bool IsSecure = false;
  bool AlsoBelowDev = false;
  std::vector<std::string> Pages;  // see ListenerSettings
  std::shared_ptr<net::Line> Line = {};
};

// After half of it a sign of life is asked for.
inline constexpr std::chrono::seconds LongestSilence(20);
// With 2, the next message is already here while the rooms still have one to take.
inline constexpr int MostUntaken = 2;  // of a line's messages, by the rooms

// ---- rooms

template <class Stream>
class RoomSession : public std::enable_shared_from_this<RoomSession<Stream>> {
 public:
  RoomSession(Stream&& itsStream, const SessionSettings& itsSettings)
      : stream(std::move(itsStream)), settings(itsSettings) {}

  template <class Request>
  void Start(const Request& request) {
    // Weak, because the session holds the Line: a strong pointer would make a circle that nothing
    // frees. It also replaces what the HttpSession may have set for an earlier answer.
    settings.Line->Close = [weak = this->weak_from_this()] {
      if (const auto self = weak.lock()) beast::get_lowest_layer(self->stream).close();
    };
    stream.set_option(beast::websocket::stream_base::timeout{TimeToAsk, LongestSilence, true});
    // A longer message makes the read fail, which ends the connection.
    stream.read_message_max(protocol::MaxRoomMessageSize);
    stream.async_accept(request, [self = this->shared_from_this()](beast::error_code error) {
      if (!error) self->enter();
    });
  }

 private:
  void enter() {
    // The server keeps these callbacks and may call them from its own threads. So they don't keep
    // the session alive, and they post their work to the stream's executor, which alone touches
    // the stream and the queue.
    const std::weak_ptr<RoomSession> weak = this->shared_from_this();
    const auto executor = stream.get_executor();
    connection = settings.Server.Connect(
        [weak, executor](Message message) {
          asio::post(executor, [weak, message = std::move(message)]() mutable {
            if (const auto self = weak.lock()) self->send(std::move(message));
          });
        },
        [weak, executor] {
          asio::post(executor, [weak] {
            if (const auto self = weak.lock()) self->close();
          });
        });
    // Comes after Connect, because reading needs the connection's number for Receive and
    // Disconnect.
    read();
  }

  // Reads on while the rooms keep up. Behind that, what comes waits in its sender's socket.
  void read() {
    stream.async_read(incoming, [self = this->shared_from_this()](beast::error_code error, size_t) {
      // The one place that tells the server of the end, whichever side caused it.
      if (error) return self->settings.Server.Disconnect(self->connection);
      Message message{beast::buffers_to_string(self->incoming.data()), self->stream.got_text()};
      // The buffer is used again; without this the next message would be appended to this one.
      self->incoming.consume(self->incoming.size());
      if (!message.IsText) return self->give(std::move(message), {});
      // The next read starts in give(), so while a text waits for its turn, later messages of this
      // line wait behind it and keep their order.
      self->settings.Line->Address->GiveText([self, message = std::move(message)] {
        // Ends with the message, whatever the rooms make of it.
        const std::shared_ptr<void> turn(nullptr, [self](void*) {
          asio::post(self->stream.get_executor(),
                     [self] { self->settings.Line->Address->TextTaken(); });
        });
        self->give(message, turn);
      });
    });
  }
  void give(Message message, std::shared_ptr<void> turn) {
    // Remembered now, because the rooms may take a message before the last line of this method.
    // Looking at the count again there could start a second read beside the posted one.
    const bool isLast = ++untaken == MostUntaken;
    settings.Server.Receive(connection, std::move(message),
                            [self = this->shared_from_this(), turn = std::move(turn)] {
                              // Example: two messages make it 2 and reading stops. Taking the
                              // first finds 2 and starts a read; taking the second finds 1 and
                              // doesn't, as that read is under way or about to be.
                              if (self->untaken-- == MostUntaken)
                                asio::post(self->stream.get_executor(), [self] { self->read(); });
                            });
    if (!isLast) read();
  }

  void send(Message message) {
    settings.Line->AddUnsent(message.Data.size());
    outgoing.push_back(std::move(message));
    // With more than one in the queue a write is already under way, and its handler goes on with
    // the next. The stream allows one write at a time.
    if (outgoing.size() == 1) write();
  }

  void write() {
    stream.text(outgoing.front().IsText);
    // The buffer points into the first message, which has to stay until the handler removes it.
    // Adding to the end of a deque doesn't move it.
    stream.async_write(asio::buffer(outgoing.front().Data),
                       [self = this->shared_from_this()](beast::error_code error, size_t) {
                         if (error) return;  // the read ends too
                         self->settings.Line->TakeSent(self->outgoing.front().Data.size());
                         self->outgoing.pop_front();
                         if (!self->outgoing.empty()) {
                           self->write();
                         } else if (self->isClosing) {
                           self->sayGoodbye();
                         }
                       });
  }

  void close() {
    // A second call does nothing. Messages already queued still go out, and the write's handler
    // says goodbye after the last.
    if (std::exchange(isClosing, true)) return;
    if (outgoing.empty()) sayGoodbye();
  }
  void sayGoodbye() {
    stream.async_close(beast::websocket::close_code::normal,
                       [self = this->shared_from_this()](beast::error_code) {});
  }

  beast::websocket::stream<Stream> stream;
  const SessionSettings settings;
  int connection = 0;
  beast::flat_buffer incoming;
  std::deque<Message> outgoing;  // the first one is on its way
  bool isClosing = false;
  // Atomic, because it goes up on the network's thread and down wherever the server calls back.
  std::atomic<int> untaken = 0;
};

// ---- questions

template <class Stream>
class HttpSession : public std::enable_shared_from_this<HttpSession<Stream>> {
 public:
  HttpSession(Stream&& itsStream, const SessionSettings& itsSettings)
      : stream(std::move(itsStream)), settings(itsSettings) {}

  void Read() {
    // A parser serves one message, so each question gets a new one. The buffer stays: it may
    // already hold the start of the next question.
    parser.emplace();
    parser->body_limit(MaxBody);
    // Covers the whole question, and on a kept line also the wait for it to begin.
    beast::get_lowest_layer(stream).expires_after(TimeToAsk);
    http::async_read(stream, buffer, *parser,
                     [self = this->shared_from_this()](beast::error_code error, size_t) {
                       if (error == http::error::body_limit)
                         return self->write({413, "The body is too long", ""});
                       // After other errors nothing holds the session any longer, and the
                       // connection closes without an answer.
                       if (!error) self->take();
                     });
  }

 private:
  using HttpRequest = http::request<http::string_body>;

  // Without the first slash, and without what only developers' clients put before it.
  std::string path() const {
    // With AlsoBelowDev "/dev/user/sign-in" becomes "user/sign-in"; without it,
    // "dev/user/sign-in".
    std::string text = textOf(parser->get().target());
    if (text.starts_with('/')) text.erase(0, 1);
    if (settings.AlsoBelowDev && text.starts_with("dev/")) text.erase(0, 4);
    return text;
  }

  static std::string textOf(beast::string_view view) { return {view.begin(), view.end()}; }
  // Empty for a header that isn't there, too; isFromPage() therefore looks for the field itself.
  std::string header(beast::string_view name) const { return textOf(parser->get()[name]); }

  // Browsers tell from where the page is that asks. Other programs are no pages.
  bool isFromPage() const { return parser->get().find(http::field::origin) != parser->get().end(); }
  bool isPageAllowed() const {
    return std::ranges::find(settings.Pages, header("Origin")) != settings.Pages.end();
  }

  void take() {
    // Comes before the upgrade, because browsers let any page open a WebSocket and leave it to the
    // server to check the origin.
    if (isFromPage()) {
      if (!isPageAllowed()) return write({403, "This page may not ask", ""});
      // The browser's own question, before it sends the page's.
      if (parser->get().method() == http::verb::options) return write({.Type = "text/plain"});
    }
    if (beast::websocket::is_upgrade(parser->get())) {
      if (path() != protocol::RoomsPath) return write({404, "Not Found", ""});
      beast::get_lowest_layer(stream).expires_never();  // the WebSocket watches over the time
      // The stream moves on to the new session, so nothing here may use it afterwards. This
      // session ends with the handler that called it.
      std::make_shared<RoomSession<Stream>>(std::move(stream), settings)->Start(parser->get());
      return;
    }
    Request request{.Method = textOf(parser->get().method_string()),
                    .Path = path(),
                    .AppVersion = header("X-Client-App-Version"),
                    .Body = std::move(parser->get().body()),
                    .Base = (settings.IsSecure ? "https://" : "http://") + header("Host")};
    const std::string bearer = "Bearer ", authorization = header("Authorization");
    // "Bearer x" gives the token "x"; anything else leaves it unset.
    if (authorization.starts_with(bearer)) request.Token = authorization.substr(bearer.size());
    // Takes one from the address before the server is asked, whatever it will answer. Other paths
    // don't touch the count.
    if (request.Path == protocol::SignUpPath && !settings.Line->Address->TakeSignUp())
      return write({429, "Too Many Requests", ""});
    beast::get_lowest_layer(stream).expires_never();
    // Holds the session itself, not weakly as the rooms do: the connection has to wait for its
    // answer. The answer may come on another thread, so writing is posted.
    settings.Server.Ask(std::move(request), [self = this->shared_from_this()](Answer answer) {
      asio::post(self->stream.get_executor(),
                 [self, answer = std::move(answer)]() mutable { self->write(std::move(answer)); });
    });
  }

  void letPageRead() {
    // The header can name just one place, so it repeats the one that asks, already found in Pages.
    response->set(http::field::access_control_allow_origin, header("Origin"));
    response->set(http::field::vary, "Origin");
    if (parser->get().method() != http::verb::options) return;
    response->set(http::field::access_control_allow_methods, "GET, POST");
    response->set(http::field::access_control_allow_headers,
                  "Authorization, Content-Type, X-Client-App-Version, X-Engine-ID");
    response->set(http::field::access_control_max_age, "7200");
  }

  void write(Answer answer) {
    response.emplace(static_cast<http::status>(answer.Code), parser->get().version());
    response->reason(answer.Reason);
    response->set(http::field::content_type, answer.Type);
    // Several questions change the account: nothing may ask them again, or keep their answers.
    response->set(http::field::cache_control, "no-store");
    if (isFromPage() && isPageAllowed()) letPageRead();
    // After a 413 the rest of the body is still unread and would be taken for the next question.
    response->keep_alive(parser->get().keep_alive() && answer.Code != 413);
    response->body() = std::move(answer.Body);
    // Sets the length from the body, so it has to come before a HEAD's body is cleared.
    response->prepare_payload();
    // Only how long it would be, or the next answer seems to begin with it.
    if (parser->get().method() == http::verb::head) response->body().clear();
    beast::get_lowest_layer(stream).expires_after(TimeToAsk);
    const size_t size = response->body().size();
    settings.Line->Close = [weak = this->weak_from_this()] {
      if (const auto self = weak.lock()) beast::get_lowest_layer(self->stream).close();
    };
    settings.Line->AddUnsent(size);
    http::async_write(stream, *response,
                      [self = this->shared_from_this(), size](beast::error_code error, size_t) {
                        if (error) return;
                        self->settings.Line->TakeSent(size);
                        // The next question is read only after this answer is out, so answers keep
                        // the order of their questions.
                        if (self->response->keep_alive()) return self->Read();
                        beast::error_code ignored;
                        beast::get_lowest_layer(self->stream)
                            .socket()
                            .shutdown(tcp::socket::shutdown_send, ignored);
                      });
  }

  Stream stream;
  const SessionSettings settings;
  beast::flat_buffer buffer;
  std::optional<http::request_parser<http::string_body>> parser;
  // A member, because async_write uses it until its handler runs.
  std::optional<http::response<http::string_body>> response;
};

}  // namespace server::net
