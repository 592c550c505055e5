// Asks small servers of its own on this machine.
#include "engine/device/http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <fstream>
#include <thread>

#include "base/test_folder.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

using std::chrono::milliseconds;

// Answers each connection on a thread of its own with what `answer` makes of the request.
class Server {
 public:
  // The thread starts in the constructor's body, when all members exist, also those declared after
  // it.
  explicit Server(std::function<std::string(const std::string& request)> itsAnswer)
      : answer(std::move(itsAnswer)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // The port is still 0 here, which lets the system choose a free one; getsockname then tells
    // which it took.
    bind(door, reinterpret_cast<sockaddr*>(&address), size);
    listen(door, 50);
    getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
    Address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    // Runs until accept fails, which the destructor brings about. Only this thread adds to
    // `talks`.
    receiving = std::thread([this] {
      for (int guest; (guest = accept(door, nullptr, nullptr)) >= 0;)
        talks.emplace_back([this, guest] { talk(guest); });
    });
  }
  ~Server() {
    // The order matters: shutdown wakes the waiting accept, and once that thread is joined no more
    // talks can be added while they are joined in turn. An `answer` that never returns would hold
    // the destructor here forever.
    shutdown(door, SHUT_RDWR);
    receiving.join();
    for (auto& one : talks) one.join();
    close(door);
  }

  std::string Address;

 private:
  void talk(int guest) {
    std::string request;
    char bytes[65536];
    // Without a Content-Length a request is whole at its blank line. With one, the body has to be
    // there too: if the blank line begins at byte 100 and the length is 20, it takes 100 + 4 + 20
    // = 124 bytes. The 16 skips "Content-Length: " itself.
    const auto isWhole = [&] {
      const size_t end = request.find("\r\n\r\n");
      const size_t length = request.find("Content-Length: ");
      return end != request.npos &&
             (length == request.npos ||
              request.size() >= end + 4 + std::stoul(request.substr(length + 16)));
    };
    while (!isWhole()) {
      const ssize_t count = recv(guest, bytes, sizeof bytes, 0);
      if (count <= 0) break;
      request.append(bytes, static_cast<size_t>(count));
    }
    const std::string text = answer(request);
    // One send may take only a part of the text. MSG_NOSIGNAL turns a connection that the other
    // side has left into an error, where a signal would end the whole test.
    for (size_t sent = 0; sent < text.size();) {
      const ssize_t count = send(guest, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
      if (count <= 0) break;
      sent += static_cast<size_t>(count);
    }
    // An empty text comes down to this alone: the connection closes without an answer.
    close(guest);
  }

  std::function<std::string(const std::string&)> answer;
  int door = socket(AF_INET, SOCK_STREAM, 0);
  std::thread receiving;
  std::vector<std::thread> talks;
};

// The length counts bytes, so a body may contain zeros and blank lines.
std::string Page(const std::string& status, const std::string& body) {
  return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
         body;
}

// Steps the engine on the calling thread, because answers arrive in its frames, until the task is
// over or 20 seconds of real time have passed.
template <class T>
T Wait(const Task<T>& task) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (task.IsPending() && std::chrono::steady_clock::now() < end) {
    Engine::Step(0.001f);
    std::this_thread::sleep_for(milliseconds(1));
  }
  EXPECT_EQ(task.Status(), TaskStatus::Succeeded);
  return static_cast<TaskResult<T>&>(*task.Core()).Take();
}

TEST(Http, SendsAndReceivesAllOfIt) {
  Engine engine;
  std::string seen;
  // The length is given because the zero at the start would otherwise end the string: 6 special
  // bytes and the 9 of " and more". The blank line among them must not be taken for the end of the
  // headers.
  const std::string bytes("\0\xFF\r\n\r\n and more", 15);
  Server server([&](const std::string& request) {
    seen = request;
    return Page("404 Nobody Is Here", bytes);
  });
  const auto sender = std::this_thread::get_id();
  std::thread::id receiver;
  const Task<HttpAnswer> task =
      Http::Send({.Address = server.Address + "/a/b?c=%20",
                  .Method = "PUT",
                  .Headers = {{"Content-Type", "application/json"}, {"X-Id", "7"}},
                  .Body = "{\"name\": \"Grüße\"}"});
  // Notes the thread on which the task completes, to be compared with the one that asked.
  task.WhenDone([&] { receiver = std::this_thread::get_id(); });
  const HttpAnswer answer = Wait(task);
  EXPECT_EQ(answer.Code, 404);
  EXPECT_EQ(answer.Reason, "Nobody Is Here");
  EXPECT_EQ(answer.Body, bytes);
  EXPECT_FALSE(answer.IsGood());
  EXPECT_EQ(receiver, sender);
  EXPECT_TRUE(seen.starts_with("PUT /a/b?c=%20 HTTP/1.1\r\n")) << seen;
  for (const char* part : {"\r\nContent-Type: application/json\r\n", "\r\nX-Id: 7\r\n",
                           "\r\n\r\n{\"name\": \"Grüße\"}"})
    EXPECT_NE(seen.find(part), seen.npos) << part;
}

TEST(Http, ManyAtOnceTakeAsLongAsOne) {
  Engine engine;
  std::atomic<int> there = 0;
  // Whoever asked one after another would wait 10 seconds (1000 times 10 milliseconds) for each of
  // the first nine answers.
  Server server([&](const std::string& request) {
    ++there;
    // Each is answered once all have come.
    for (int i = 0; i < 1000 && there < 10; ++i) std::this_thread::sleep_for(milliseconds(10));
    // Answers with the path: in "GET /7 HTTP/1.1" the digit stands at 5 and the next space at 6,
    // so substr(5, 1) gives "7". That shows below that no answers are mixed up.
    return Page("200 OK", request.substr(5, request.find(' ', 5) - 5));
  });
  std::vector<Task<HttpAnswer>> tasks;
  for (int i = 0; i < 10; ++i)
    tasks.push_back(Http::Send({.Address = server.Address + "/" + std::to_string(i)}));
  for (size_t i = 0; i < tasks.size(); ++i) EXPECT_EQ(Wait(tasks[i]).Body, std::to_string(i));
  EXPECT_EQ(there, 10);
}

TEST(Http, TellsWhyThereIsNoAnswer) {
  Engine engine;
  // Declared before the server, whose threads read it until they are joined.
  std::atomic<bool> isOver = false;
  std::string address;
  {
    Server server([&](const std::string&) {
      while (!isOver) std::this_thread::sleep_for(milliseconds(1));
      return "";
    });
    address = server.Address;
    const HttpAnswer late = Wait(Http::Send({.Address = address, .TimeOut = 0.1f}));
    EXPECT_EQ(late.Code, 0);
    EXPECT_NE(late.Reason.find("timed out"), late.Reason.npos) << late.Reason;
    // Has to be set before the block ends, since the server's destructor waits for the thread that
    // waits for this.
    isOver = true;
  }
  for (const HttpRequest& request : std::initializer_list<HttpRequest>{
           {.Address = address},  // nobody there any more
           {.Address = "http://example.com"},
           {.Address = "http://127.0.0.1.example.com"},
           {.Address = "http://localhost@example.com"},
           {.Address = "file:///etc/passwd"},
           {.Address = ""},
           {.Address = address, .Headers = {{"Name", "a\r\nAdmin: yes"}}}}) {
    const HttpAnswer answer = Wait(Http::Send(request));
    EXPECT_EQ(answer.Code, 0) << request.Address;
    EXPECT_NE(answer.Reason, "") << request.Address;
  }
}

TEST(Http, WhatIsSentLastStillGetsOut) {
  std::atomic<int> received = 0;
  Server server([&](const std::string&) {
    ++received;
    return Page("200 OK", "");
  });
  std::atomic<bool> isOver = false;
  Server silent([&](const std::string&) {
    while (!isOver) std::this_thread::sleep_for(milliseconds(1));
    return "";
  });
  // Held by a pointer so that the test can end the engine itself and then look at what has
  // arrived, while both servers still run.
  auto engine = std::make_unique<Engine>();
  const Subscription quitting = Engine::Quitting.Add(
      [&] { Http::Send({.Address = server.Address, .Method = "POST", .Body = "the end"}); });
  Http::Send({.Address = silent.Address});  // doesn't keep the program for long
  const auto start = std::chrono::steady_clock::now();
  engine.reset();
  EXPECT_EQ(received, 1);
  // Far less than the 30 seconds that the silent request has by default, so it can't have been
  // waited out.
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
  Engine::Quitting.Remove(quitting);
  // Lets the silent server's thread go before its destructor joins it.
  isOver = true;
}

// The system's own program serves files as they are, with a certificate for 127.0.0.1 alone.
class SecureServer {
 public:
  // Makes a key and a certificate in the folder, then starts the server as a child process and
  // returns once it has said where it listens.
  explicit SecureServer(const base::TestFolder& folder) {
    const std::string make =
        "cd " + folder.Path() +
        " && openssl req -x509 -newkey rsa:2048 -nodes -keyout key.pem -out "
        "cert.pem -subj /CN=test -addext subjectAltName=IP:127.0.0.1 >log 2>&1";
    EXPECT_EQ(system(make.c_str()), 0);
    int out[2];
    if (pipe(out) != 0) return;
    child = fork();
    // The child writes both its outputs into the pipe. execlp returns only if it fails, and _exit
    // then leaves without running what the test program has set up for its own end.
    if (child == 0) {
      dup2(out[1], 1);
      dup2(out[1], 2);
      if (chdir(folder.Path().c_str()) == 0)
        execlp("openssl", "openssl", "s_server", "-HTTP", "-accept", "127.0.0.1:0", "-cert",
               "cert.pem", "-key", "key.pem", nullptr);
      _exit(1);
    }
    // While this process held a writing end too, the loop below would never see the end of the
    // output if the child died early.
    close(out[1]);
    std::string said;
    char letter;
    while (read(out[0], &letter, 1) == 1 && !(letter == '\n' && said.find("ACCEPT") != said.npos))
      said += letter;
    // Stays open as long as the child runs: writing to a pipe that nobody can read would bring it
    // a SIGPIPE.
    listening = out[0];
    port = said.substr(said.rfind(':') + 1);
  }
  ~SecureServer() {
    kill(child, SIGTERM);
    waitpid(child, nullptr, 0);
    close(listening);
  }
  std::string Address(const std::string& host) const { return "https://" + host + ":" + port; }

 private:
  pid_t child = -1;
  int listening = -1;
  std::string port;
};

TEST(Http, ChecksCertificates) {
  const base::TestFolder folder;
  const SecureServer server(folder);
  std::ofstream(folder / "page") << Page("200 Fine", "secret");
  std::ofstream(folder / "moved") << "HTTP/1.1 302 Found\r\nLocation: /page\r\n\r\n";
  std::ofstream(folder / "down") << "HTTP/1.1 302 Found\r\nLocation: http://127.0.0.1/\r\n\r\n";
  const auto get = [&](const std::string& host, const std::string& page) {
    return Wait(Http::Send({.Address = server.Address(host) + page}));
  };
  Engine engine;
  // Has to come before Trust, which counts for the requests after it.
  EXPECT_EQ(get("127.0.0.1", "/page").Code, 0);  // nobody knows this certificate
  Http::Trust(folder / "cert.pem");
  const HttpAnswer answer = get("127.0.0.1", "/page");
  EXPECT_EQ(answer.Body, "secret") << answer.Reason;
  EXPECT_EQ(answer.Reason, "Fine");
  EXPECT_EQ(get("127.0.0.1", "/moved").Body, "secret");
  EXPECT_EQ(get("127.0.0.1", "/down").Code, 0);  // away from https
  EXPECT_EQ(get("localhost", "/page").Code, 0);  // it is for another name
}

}  // namespace
}  // namespace engine
