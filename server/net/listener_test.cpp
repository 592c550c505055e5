#include "server/net/listener.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <unistd.h>

#include "server/net/certificate.h"
#include "server/server_test_support.h"

namespace server {
namespace {

// What comes back for these bytes, until the other side ends the connection.
std::string Say(uint16_t port, const std::string& text) {
  const int line = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port)};
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  std::string answer;
  if (connect(line, reinterpret_cast<sockaddr*>(&address), sizeof(address)) == 0 &&
      send(line, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size())) {
    char part[4096];
    for (ssize_t count; (count = recv(line, part, sizeof(part), 0)) > 0;)
      answer.append(part, size_t(count));
  }
  close(line);
  return answer;
}

TEST(Listener, AnswersLikeAnyWebServer) {
  auto server = std::make_unique<TestServer>();
  Listener listener(server->Server, {.Port = 0, .AlsoBelowDev = true});
  std::atomic<bool> isRunning = true;
  std::thread accounts([&] {
    while (isRunning) {
      server->Server.AccountsBox().Wait(std::chrono::milliseconds(10));
      server->Server.UpdateAccounts();
    }
  });
  struct Case {
    std::string Request, Answer;
  };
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
    const std::string answer = Say(listener.Port(), each.Request);
    EXPECT_TRUE(answer.starts_with(each.Answer)) << answer;
    if (each.Answer.empty()) continue;
    EXPECT_NE(answer.find("\r\nCache-Control: no-store\r\n"), answer.npos);
  }
  listener.Stop();
  isRunning = false;
  accounts.join();
  server.reset();
}

TEST(Certificate, IsForTheNamesItWasMadeFor) {
  const TestFolder folder;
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

}  // namespace
}  // namespace server
