/*
 * Runs WebSocket connections with Boost.Beast on one network thread, while their owners poll them
 * from outside. A NetworkSocket posts its sends and its close to a LineOver, which resolves,
 * connects, encrypts if the address is wss, shakes hands, and then reads without pause and writes
 * one message at a time. Messages and state come back through a Box under its lock. The Network
 * starts with the first valid address; the shutdown hook closes the sockets first and then
 * destroys it, which leaves the goodbyes a moment to get out.
 */
#include "engine/device/web_socket.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <chrono>
#include <concepts>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <set>
#include <thread>

#include "engine/device/desktop/certificates.h"
#include "engine/device/inside.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::ip::tcp;
using std::chrono::seconds;

// A longer message fails the read, which ends the connection as a Fault.
constexpr size_t maxMessage = 4 << 20;  // a server must not eat the machine
constexpr seconds timeToConnect(10);
constexpr seconds longestSilence(10);  // after half of it the other end is asked for a sign of life
constexpr seconds timeToFlush(1);

// Host has no brackets, even for IPv6, and Path starts with a slash.
struct Address {
  bool IsSecure = false;
  std::string Host, Port, Path;
};

// None for what is no address, or may not be asked: without certificates only this machine.
std::optional<Address> Parse(const std::string& text) {
  Address address;
  const size_t scheme = text.find("://");
  if (text.starts_with("wss://"))
    address.IsSecure = true;
  else if (!text.starts_with("ws://"))
    return std::nullopt;
  const size_t host = scheme + 3;
  const size_t path = std::min(text.find('/', host), text.size());
  address.Path = path < text.size() ? text.substr(path) : "/";
  const std::string place = text.substr(host, path - host);
  const size_t bracket = place.find(']');  // [::1]:3000
  // The search starts at the bracket because an IPv6 host has colons of its own.
  const size_t colon = place.find(':', bracket == place.npos ? 0 : bracket);
  address.Host = place.substr(0, colon);
  address.Port = colon == place.npos ? address.IsSecure ? "443" : "80" : place.substr(colon + 1);
  if (address.Host.starts_with('[')) address.Host = address.Host.substr(1, bracket - 1);
  const bool isHere =
      address.Host == "localhost" || address.Host == "127.0.0.1" || address.Host == "::1";
  // Host and path go into the lines of the handshake's request, which a blank or a line break
  // would split. The length 4 makes the zero count.
  if (address.Host.empty() || (!address.IsSecure && !isHere) ||
      text.find_first_of(std::string_view("\r\n \0", 4)) != text.npos)
    return std::nullopt;
  return address;
}

// The thread on which all connections run.
class Network {
 public:
  ~Network() {
    // Without the guard, run returns as soon as no connection has work left. What is still busy
    // after the wait is cut off by stop, so the join can't hang on a silent server.
    guard.reset();
    {
      std::unique_lock waiting(lock);
      // The condition also covers a thread that ended before the wait began.
      ended.wait_for(waiting, timeToFlush, [this] { return hasEnded; });
    }
    Context.stop();
    thread.join();
  }

  // Only one thread runs it, so handlers never overlap and a LineOver needs no lock for its own
  // fields.
  asio::io_context Context{1};

 private:
  // Keeps run from returning while there is no connection.
  asio::executor_work_guard<asio::io_context::executor_type> guard{Context.get_executor()};
  std::mutex lock;
  std::condition_variable ended;
  bool hasEnded = false;
  // Last, since the thread uses the members above as soon as it starts.
  std::thread thread{[this] {
    Context.run();
    const std::lock_guard guarded(lock);
    hasEnded = true;
    ended.notify_one();
  }};
};

// Null before the first connection and after shutdown, so onLine checks it.
std::unique_ptr<Network> network;
// What the two threads share of one connection.
struct Box {
  // Guards all the fields below.
  std::mutex Lock;
  std::deque<WebSocketMessage> Received;
  WebSocketState State = WebSocketState::Connecting;
  WebSocketEnd End = WebSocketEnd::None;
  std::string Reason;
};

// Lets a NetworkSocket hold plain and encrypted lines alike. Send and Close are to be called on
// the network's thread.
class Line {
 public:
  virtual ~Line() = default;
  virtual void Send(WebSocketMessage message) = 0;
  virtual void Close() = 0;
};

// One connection. All of it runs on the network's thread, and lives for as long as that has
// something to do for it.
template <class Stream>
class LineOver : public Line, public std::enable_shared_from_this<LineOver<Stream>> {
 public:
  // The arguments go to the stream: the TLS context for an encrypted one, nothing for a plain one.
  template <class... Arguments>
  LineOver(Address itsAddress, std::shared_ptr<Box> itsBox, Arguments&... arguments)
      : address(std::move(itsAddress)),
        box(std::move(itsBox)),
        resolver(network->Context),
        stream(network->Context, arguments...) {}

  // Not part of the constructor, because shared_from_this works only once a shared_ptr owns the
  // line.
  void Start() {
    resolver.async_resolve(
        address.Host, address.Port, then([this](const tcp::resolver::results_type& found) {
          // Set once for connecting and the TLS handshake together; greet turns it off.
          lowest().expires_after(timeToConnect);
          lowest().async_connect(found, then([this] {
                                   // Small messages go out at once instead of being held back to
                                   // be joined with later ones.
                                   lowest().socket().set_option(tcp::no_delay(true));
                                   secure();
                                 }));
        }));
  }

  void Send(WebSocketMessage message) override {
    if (isClosing) return;
    outgoing.push_back(std::move(message));
    // Beast allows one write at a time. More than one in the queue means that a write is running,
    // and it goes on to this message by itself.
    if (isOpen && outgoing.size() == 1) write();
  }
  void Close() override {
    if (isClosing) return;
    isClosing = true;
    if (!isOpen) return finish(WebSocketEnd::ThisSide, "closed");
    // With messages still queued, write says goodbye after the last one.
    if (outgoing.empty()) sayGoodbye();
  }

 private:
  // A handler that keeps this line, and ends it on an error.
  template <class Next>
  auto then(Next next) {
    return [self = this->shared_from_this(), next = std::move(next)](beast::error_code error,
                                                                     const auto&... results) {
      // Closing the socket still calls the handlers of what was pending, with an error. They must
      // not overwrite the end already reported.
      if (self->hasFinished) return;
      if (error) return self->fail(error);
      // Lets a handler leave out results it has no use for, such as the count of bytes.
      if constexpr (std::invocable<Next, decltype(results)...>)
        next(results...);
      else
        next();
    };
  }

  beast::tcp_stream& lowest() { return beast::get_lowest_layer(stream); }

  void secure() {
    // Only an encrypted stream has two layers beneath the WebSocket: TLS, and TCP below that.
    if constexpr (requires { stream.next_layer().next_layer(); }) {
      auto& tls = stream.next_layer();
      // Tells a server with several names which certificate to show.
      SSL_set_tlsext_host_name(tls.native_handle(), address.Host.c_str());
      // verify_peer checks only who signed the certificate; this also checks that it belongs to
      // the host.
      tls.set_verify_callback(asio::ssl::host_name_verification(address.Host));
      tls.async_handshake(asio::ssl::stream_base::client, then([this] { greet(); }));
    } else {
      greet();
    }
  }

  void greet() {
    lowest().expires_never();  // from here on the stream watches over the time
    // Ten seconds for the handshake, then ten of silence. The true turns on the pings, so a quiet
    // but living connection stays open.
    stream.set_option(beast::websocket::stream_base::timeout{timeToConnect, longestSilence, true});
    stream.read_message_max(maxMessage);
    // Puts back the brackets that Parse took off: "::1" with port 3000 is sent as "[::1]:3000".
    const std::string host =
        address.Host.find(':') == address.Host.npos ? address.Host : "[" + address.Host + "]";
    stream.async_handshake(host + ":" + address.Port, address.Path, then([this] {
                             isOpen = true;
                             set(WebSocketState::Open, WebSocketEnd::None, "");
                             read();
                             // Sends what was queued while connecting; write then works through
                             // the rest.
                             if (!outgoing.empty())
                               write();
                             else if (isClosing)
                               sayGoodbye();
                           }));
  }

  void read() {
    // One read is kept pending as long as the line is open, since Beast handles pings and the
    // other side's goodbye only while reading.
    stream.async_read(
        incoming, then([this] {
          WebSocketMessage message{beast::buffers_to_string(incoming.data()), stream.got_text()};
          incoming.consume(incoming.size());
          {
            const std::lock_guard guard(box->Lock);
            box->Received.push_back(std::move(message));
          }
          read();
        }));
  }

  void write() {
    stream.text(outgoing.front().IsText);
    // The buffer points into the front message, so that one stays in the queue until it is
    // written. Adding to the end of a deque doesn't move it.
    stream.async_write(asio::buffer(outgoing.front().Data), then([this] {
                         outgoing.pop_front();
                         if (!outgoing.empty())
                           write();
                         else if (isClosing)
                           sayGoodbye();
                       }));
  }

  void sayGoodbye() {
    stream.async_close(beast::websocket::close_code::normal,
                       then([this] { finish(WebSocketEnd::ThisSide, "closed"); }));
  }

  void fail(beast::error_code error) {
    // After a Close of our own, an error is just the way the connection ended, such as the pending
    // read breaking off.
    if (isClosing) return finish(WebSocketEnd::ThisSide, "closed");
    if (error == beast::websocket::error::closed)
      return finish(WebSocketEnd::OtherSide, std::string(stream.reason().reason.c_str()));
    // Silence also covers a connection or handshake that took too long.
    finish(error == beast::error::timeout ? WebSocketEnd::Silence : WebSocketEnd::Fault,
           error.message());
  }

  void finish(WebSocketEnd end, const std::string& reason) {
    // Set before the socket closes, so that then ignores the handlers this cancels. Once they have
    // let go of the line, it is destroyed.
    hasFinished = true;
    set(WebSocketState::Closed, end, reason);
    resolver.cancel();
    beast::error_code ignored;
    lowest().socket().close(ignored);
  }

  // Changes all three under one lock, so whoever sees Closed also finds the matching end and
  // reason.
  void set(WebSocketState state, WebSocketEnd end, const std::string& reason) {
    const std::lock_guard guard(box->Lock);
    box->State = state;
    box->End = end;
    box->Reason = reason;
  }

  const Address address;
  const std::shared_ptr<Box> box;
  tcp::resolver resolver;
  beast::websocket::stream<Stream> stream;
  beast::flat_buffer incoming;
  std::deque<WebSocketMessage> outgoing;  // the first one is on its way
  bool isOpen = false, isClosing = false, hasFinished = false;
};

std::shared_ptr<Line> StartLine(const Address& address, std::shared_ptr<Box> box) {
  const auto start = [](auto line) -> std::shared_ptr<Line> {
    // Posted, so that the line does its work on the network's thread from the start.
    asio::post(network->Context, [line] { line->Start(); });
    return line;
  };
  if (!address.IsSecure)
    return start(std::make_shared<LineOver<beast::tcp_stream>>(address, std::move(box)));
  // May go at the end of this function: the stream's SSL object holds its own reference to the
  // underlying context.
  asio::ssl::context tls(asio::ssl::context::tls_client);
  SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
  tls.set_verify_mode(asio::ssl::verify_peer);
  const std::string& trusted = TrustedCertificates();
  if (trusted.empty())
    tls.set_default_verify_paths();
  else
    tls.add_certificate_authority(asio::buffer(trusted));
  return start(std::make_shared<LineOver<beast::ssl_stream<beast::tcp_stream>>>(
      address, std::move(box), tls));
}

class NetworkSocket;
// Bare pointers that own nothing: the constructor adds them and the destructor takes them out.
std::set<NetworkSocket*> sockets;  // all that there are

class NetworkSocket : public WebSocket {
 public:
  explicit NetworkSocket(const std::string& text) {
    sockets.insert(this);
    const std::optional<Address> address = Parse(text);
    if (!address) {
      // No lock is needed, as no line knows the box yet. Without a line, Send and Close do
      // nothing.
      box->State = WebSocketState::Closed;
      box->End = WebSocketEnd::Fault;
      box->Reason = "this is no wss address";
      return;
    }
    if (!network) network = std::make_unique<Network>();
    line = StartLine(*address, box);
  }
  ~NetworkSocket() override {
    Close();
    sockets.erase(this);
  }

  void Send(WebSocketMessage message) override {
    onLine([message = std::move(message)](Line& to) mutable { to.Send(std::move(message)); });
  }
  bool Receive(WebSocketMessage& message) override {
    const std::lock_guard guard(box->Lock);
    // False means only that nothing is there now. Messages that came before the end can still be
    // fetched after it.
    if (box->Received.empty()) return false;
    message = std::move(box->Received.front());
    box->Received.pop_front();
    return true;
  }
  void Close() override {
    // State turns to Closed only after the network's thread has dealt with this. The posted call
    // holds the line, so it may be let go here; later sends are dropped.
    onLine([](Line& to) { to.Close(); });
    line = nullptr;
  }
  WebSocketState State() const override { return read(&Box::State); }
  WebSocketEnd End() const override { return read(&Box::End); }
  std::string Reason() const override { return read(&Box::Reason); }

 private:
  template <class Call>
  void onLine(Call call) {
    // Calls run in the order they were posted, so a message sent before Close also reaches the
    // line before it.
    if (line && network)
      asio::post(network->Context, [to = line, call = std::move(call)]() mutable { call(*to); });
  }
  template <class T>
  T read(T Box::*field) const {
    const std::lock_guard guard(box->Lock);
    return (*box).*field;
  }

  const std::shared_ptr<Box> box = std::make_shared<Box>();
  std::shared_ptr<Line> line;
};

// Whoever still holds a socket then holds a closed one: nothing of it may outlive the network.
const FrameHook shutdown(Phase::Shutdown, [] {
  // First, so that the goodbyes are already posted when the network's destructor waits for them.
  for (NetworkSocket* socket : sockets) socket->Close();
  network.reset();
});

}  // namespace

std::unique_ptr<WebSocket> WebSocket::Open(const std::string& address) {
  if (IsInside(address)) return ConnectInside(address);
  return std::make_unique<NetworkSocket>(address);
}

}  // namespace engine
