/*
 * Starts real listeners on free ports and checks, over raw sockets, the bytes that come back.
 * Tests that need answers from the server use RunningServer, which adds the threads; the flood
 * test and the certificate tests do without them, so nothing there handles what a listener hands
 * on. Say() makes a connection for one text and returns all that comes until its end, while
 * ConnectToRooms() leaves a WebSocket open for more. The certificate tests write their files to a
 * folder of their own.
 */
#include "server/net/listener.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <unistd.h>

#include "server/net/address.h"
#include "server/net/certificate.h"
#include "server/net/server_threads.h"
#include "server/server_test_support.h"

namespace server {
namespace {

int Connect(uint16_t port) {
  const int line = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port)};
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  EXPECT_EQ(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof(address)), 0);
  return line;
}

// What comes back for these bytes. Nothing more is said after them.
std::string Say(uint16_t port, const std::string& text) {
  const int line = Connect(port);
  std::string answer;
  // The server may have closed the line already. MSG_NOSIGNAL turns the signal that would end the
  // test program into an error, and the answer stays empty.
  if (send(line, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size())) {
    // Ends the sending half alone. A server that keeps the line for another question then reads
    // its end and lets go, so the loop below ends too.
    shutdown(line, SHUT_WR);
    char part[4096];
    for (ssize_t count; (count = recv(line, part, sizeof(part), 0)) > 0;)
      answer.append(part, size_t(count));
  }
  close(line);
  return answer;
}

// A server with its listener and threads, taken down in the order they need: first the network
// stops, then the threads are joined, then the server goes. The Listener itself is destroyed last,
// after the destructor's body, because it has to outlive the server.
struct RunningServer {
  explicit RunningServer(const ListenerSettings& settings) : network(server->Server, settings) {}
  ~RunningServer() {
    network.Stop();
    threads.reset();
    server.reset();
  }
  uint16_t Port() const { return network.Port(); }

 private:
  // Comes first because the two members below are built from it. It is a pointer, and threads an
  // optional, so that the destructor can end them before the Listener.
  std::unique_ptr<TestServer> server = std::make_unique<TestServer>();
  Listener network;
  std::optional<ServerThreads> threads{server->Server};
};

TEST(Listener, AnswersLikeAnyWebServer) {
  const RunningServer server({.Port = 0, .AlsoBelowDev = true});
  struct Case {
    std::string Request, Answer;
  };
  // The second case loses its "dev/" and is refused for its token. The third announces more than
  // the body limit. The fourth is a proper upgrade, but not to the rooms' path. The last can't be
  // parsed, so the line closes without an answer.
  for (const Case& each : std::vector<Case>{
           {"POST /identity/sign-up HTTP/1.1\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}",
            "HTTP/1.1 200 OK\r\n"},
           {"GET /dev/user/sign-in HTTP/1.1\r\nAuthorization: Bearer x\r\nConnection: "
            "close\r\n\r\n",
            "HTTP/1.1 401 Unauthorized\r\n"},
           {"POST /identity/sign-up HTTP/1.1\r\nContent-Length: 70000\r\n\r\n" +
                std::string(70000, ' '),
            "HTTP/1.1 413 "},
           {"GET /elsewhere HTTP/1.1\r\nUpgrade: websocket\r\nConnection: upgrade, close\r\n"
            "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n\r\n",
            "HTTP/1.1 404 "},
           {"nonsense\r\n\r\n", ""},
       }) {
    const std::string answer = Say(server.Port(), each.Request);
    EXPECT_TRUE(answer.starts_with(each.Answer)) << answer;
    if (each.Answer.empty()) continue;
    EXPECT_NE(answer.find("\r\nCache-Control: no-store\r\n"), answer.npos);
  }
}

TEST(Listener, AnswersToHeadHaveNoBody) {
  const RunningServer server({.Port = 0});
  // Both questions go out at once on one line. The first answer announces a length but must end
  // with its empty line, so the second has to begin 4 characters after the place found.
  const std::string answers = Say(server.Port(),
                                  "HEAD /user/sign-in HTTP/1.1\r\n\r\n"
                                  "GET /user/sign-in HTTP/1.1\r\nConnection: close\r\n\r\n");
  const size_t end = answers.find("\r\n\r\n");
  ASSERT_NE(end, answers.npos);
  EXPECT_TRUE(answers.substr(end + 4).starts_with("HTTP/1.1 401 ")) << answers;
}

TEST(Listener, OneAddressLeavesRoomForOthers) {
  const RunningServer server({.Port = 0, .MostLines = 2});
  const std::string ask = "GET /elsewhere HTTP/1.1\r\nConnection: close\r\n\r\n";
  // These two stay silent and take up both places, so the next connection is closed without a
  // byte.
  const int first = Connect(server.Port()), second = Connect(server.Port());
  EXPECT_EQ(Say(server.Port(), ask), "");
  close(first);
  std::string answer;
  // The server gives the place back once its own thread has seen the line end. Up to 100 tries
  // with 10 ms before each give it at least a second.
  for (int patience = 100; answer.empty() && patience > 0; --patience) {
    usleep(10'000);
    answer = Say(server.Port(), ask);
  }
  EXPECT_TRUE(answer.starts_with("HTTP/1.1 401 ")) << answer;
  close(second);
}

// Each new account stays for ever.
TEST(Listener, AnAddressMakesSoManyAccounts) {
  const RunningServer server({.Port = 0, .AlsoBelowDev = true, .MostSignUps = 2});
  const auto ask = [&](const std::string& path) {
    // Each question has a line of its own, yet the count goes on: it belongs to the address. The
    // first 12 characters are "HTTP/1.1 200" or the like.
    return Say(server.Port(),
               "POST " + path + " HTTP/1.1\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}")
        .substr(0, 12);
  };
  EXPECT_EQ(ask("/identity/sign-up"), "HTTP/1.1 200");
  // Counts like the one before, since the path is compared without its "dev/". That makes two, and
  // the third is refused.
  EXPECT_EQ(ask("/dev/identity/sign-up"), "HTTP/1.1 200");
  EXPECT_EQ(ask("/identity/sign-up"), "HTTP/1.1 429");
  EXPECT_EQ(ask("/identity/token"), "HTTP/1.1 401") << "who has one plays on";
}

int ConnectToRooms(uint16_t port) {
  const int line = Connect(port);
  const std::string hello =
      "GET /rooms HTTP/1.1\r\nHost: localhost\r\nUpgrade: websocket\r\nConnection: upgrade\r\n"
      "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n\r\n";
  send(line, hello.data(), hello.size(), MSG_NOSIGNAL);
  char answer[4096];
  const ssize_t size = recv(line, answer, sizeof(answer), 0);
  // A failed recv gives -1, which as a size_t would be a huge length; 0 makes the check fail
  // cleanly.
  EXPECT_TRUE(
      std::string_view(answer, size_t(std::max(size, ssize_t{0}))).starts_with("HTTP/1.1 101 "));
  return line;
}

// The rooms of this server never get to what comes.
TEST(Listener, AFloodWaitsWithItsSender) {
  // No ServerThreads here: messages pile up as they would behind rooms that can't keep up.
  auto server = std::make_unique<TestServer>();
  Listener network(server->Server, {.Port = 0});
  const int line = ConnectToRooms(network.Port());
  // A final binary frame: 0xFE says that it is masked and that two bytes of length follow, here
  // 0xF000 or 61440. A mask of four zeros leaves the data as it is, so 8 + 61440 bytes go out each
  // time.
  std::string message = {'\x82', '\xFE', '\xF0', 0,
                         0,      0,      0,      0};  // 60 KB of bytes, masked by nothing
  message.resize(message.size() + 0xF000);
  // Once the buffers on both sides are full, send would block for good. After 300 ms it gives up
  // and the loop ends.
  const timeval patience{.tv_usec = 300'000};
  setsockopt(line, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof(patience));
  constexpr size_t Many = 1000;  // more than the system keeps on the way
  size_t sent = 0;
  while (sent < Many &&
         send(line, message.data(), message.size(), MSG_NOSIGNAL) == ssize_t(message.size()))
    ++sent;
  EXPECT_LT(sent, Many);
  char answer = 0;
  // -1 means that there is nothing to read; 0 would mean that the server had closed the line.
  EXPECT_EQ(recv(line, &answer, 1, MSG_DONTWAIT), -1) << "it still stands";
  close(line);

  // Nothing is left of texts that still wait for their turn.
  std::vector<int> lines;
  // Twice net::MostTexts, from one address, so that some texts are still waiting when everything
  // ends. No turn comes free, because nothing takes the messages.
  for (int i = 0; i < 2 * net::MostTexts; ++i) {
    lines.push_back(ConnectToRooms(network.Port()));
    const std::string text = {'\x81', '\x81', 0, 0, 0, 0, 'x'};
    send(lines.back(), text.data(), text.size(), MSG_NOSIGNAL);
  }
  // Time for the listener's thread to read what was sent.
  usleep(100'000);
  network.Stop();
  server.reset();
  for (const int each : lines) close(each);
}

// As browsers ask: without these answers they keep a page from reading any other.
TEST(Listener, OnlyPagesFromKnownPlacesMayAsk) {
  const RunningServer server(
      {.Port = 0, .Pages = {"https://game.test", "https://other.test:8000"}});
  const std::string
      ask = "POST /identity/sign-up HTTP/1.1\r\nContent-Length: 2\r\n",
      prepare =
          "OPTIONS /user/sign-in HTTP/1.1\r\nAccess-Control-Request-Method: GET\r\n"
          "Access-Control-Request-Headers: authorization\r\n",
      play =
          "GET /rooms HTTP/1.1\r\nHost: localhost\r\nUpgrade: websocket\r\n"
          "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n";
  struct Case {
    std::string Request, Page;
    int Code;
  };
  // A page has to match in full: another port, another scheme or a longer name is another place.
  // The empty one counts as a page too, since the header is there.
  for (const Case& each : std::vector<Case>{{ask, "https://game.test", 200},
                                            {ask, "https://other.test:8000", 200},
                                            {ask, "https://other.test", 403},
                                            {ask, "http://game.test", 403},
                                            {ask, "https://game.test.elsewhere", 403},
                                            {ask, "null", 403},
                                            {ask, "", 403},
                                            {prepare, "https://game.test", 200},
                                            {prepare, "https://elsewhere.test", 403},
                                            {play, "https://game.test", 101},
                                            {play, "https://elsewhere.test", 403}}) {
    // An upgrade has to be named in the Connection header, so this one can't ask for a close. Its
    // line ends because Say() stops sending.
    const std::string end =
        each.Request == play ? "Connection: upgrade\r\n" : "Connection: close\r\n";
    const std::string answer =
        Say(server.Port(), each.Request + end + "Origin: " + each.Page + "\r\n\r\n" +
                               (each.Request == ask ? "{}" : ""));
    SCOPED_TRACE(each.Request + each.Page);
    EXPECT_TRUE(answer.starts_with("HTTP/1.1 " + std::to_string(each.Code))) << answer;
    const auto has = [&](const std::string& line) {
      return answer.find("\r\n" + line + "\r\n") != answer.npos;
    };
    // A 101 comes from the WebSocket stream and not from HttpSession::write(), so it has none of
    // these headers even for a known page.
    EXPECT_EQ(has("Access-Control-Allow-Origin: " + each.Page), each.Code == 200);
    EXPECT_EQ(
        has("Access-Control-Allow-Headers: Authorization, Content-Type, X-Client-App-Version, "
            "X-Engine-ID"),
        each.Code == 200 && each.Request == prepare);
  }
}

TEST(Certificate, IsForTheNamesItWasMadeFor) {
  const base::TestFolder folder;
  const std::string certificate = folder / "certificate.pem", key = folder / "key.pem";
  MakeCertificate(certificate, key, {"example.test", "10.0.0.7", "::1"});
  for (const char* name : {"example.test", "10.0.0.7", "::1"})
    EXPECT_TRUE(IsCertificateFor(certificate, name)) << name;
  for (const char* name : {"other.test", "10.0.0.8"})
    EXPECT_FALSE(IsCertificateFor(certificate, name)) << name;
  struct stat about {};
  ASSERT_EQ(stat(key.c_str(), &about), 0);
  EXPECT_EQ(about.st_mode & 0777, 0600u);
}

void Expire(const std::string& certificate) {
  FILE* file = fopen(certificate.c_str(), "r+");
  X509* x509 = PEM_read_X509(file, nullptr, nullptr, nullptr);
  ASN1_TIME* time = X509_gmtime_adj(nullptr, -100);
  X509_set1_notAfter(x509, time);
  // The signature isn't made anew, so it no longer fits the changed date.
  i2d_re_X509_tbs(x509, nullptr);  // else it is written as it was read
  // The file stands behind the certificate just read, and C wants a move between reading and
  // writing.
  rewind(file);
  EXPECT_EQ(PEM_write_X509(file, x509), 1);
  fclose(file);
  ASN1_TIME_free(time);
  X509_free(x509);
}

TEST(Certificate, AFileThatIsNoGoodIsNamed) {
  const base::TestFolder folder;
  const std::string certificate = folder / "certificate.pem", key = folder / "key.pem";
  MakeCertificate(certificate, key, {"localhost"});
  TestServer server;
  // Gives the error's text, or nothing where the listener could start. It is gone again at once.
  const auto listen = [&](const std::string& first, const std::string& second) -> std::string {
    try {
      const Listener listener(server.Server, {.Port = 0, .Certificate = first, .Key = second});
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  };
  const std::string missing = folder / "elsewhere.pem";
  EXPECT_EQ(listen(certificate, key), "");
  EXPECT_EQ(listen(missing, key), missing + " can't be read");
  EXPECT_EQ(listen(certificate, missing), missing + " can't be read");
  // A folder can be opened like a file, but reading from it fails.
  EXPECT_EQ(listen(folder.Path(), key), folder.Path() + " can't be read");
  Expire(certificate);
  EXPECT_EQ(listen(certificate, key), "The certificate " + certificate + " has expired");
}

}  // namespace
}  // namespace server
