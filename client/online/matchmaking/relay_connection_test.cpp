/*
 * Plays a broken connection through without a network: HTTP and the web socket are answered within
 * the process, and time moves in steps. What the listener hears is kept as lines of text and
 * compared in order.
 */
#include "client/online/matchmaking/relay_connection.h"

#include <gtest/gtest.h>

#include "client/online/backend/comm.h"
#include "engine/device/http.h"
#include "engine/device/web_socket.h"
#include "engine/time/engine.h"

namespace client {
namespace {

struct Told : Tracked, IRelayConnectionListener {
  std::vector<std::string> Lines;

  void OnConnectedToMaster() override { Lines.push_back("connected"); }
  void OnDisconnected(DisconnectCause cause) override { Lines.push_back(base::NameOf(cause)); }
  void ReconnectSuccess(int retries, float) override {
    Lines.push_back("back after " + std::to_string(retries));
  }
  void ReconnectFail(const std::string& reason, int retries, float duration) override {
    // Adding 0.5 rounds to whole seconds, so that the small steps of Run don't show.
    Lines.push_back(reason + " " + std::to_string(retries) + " " +
                    std::to_string(static_cast<int>(duration + 0.5f)) + "s");
  }
  void MaxRetriesReached() override { Lines.push_back("given up"); }
};

// Rooms that let everybody in while they are open.
class RelayConnectionTest : public testing::Test {
 protected:
  // Both answers must be in place before Initialize, which connects at once.
  RelayConnectionTest() {
    Comm::URI_PROD = Comm::Uri = "inside://test";
    Http::AnswerInside([](HttpRequest, std::function<void(HttpAnswer)> answer) {
      answer({200, "OK",
              R"({"UserId": "u", "Secret": "s", "Token": "t", "ExpiresInMilliseconds": 9999999})"});
    });
    WebSocket::AnswerInside([this](const std::string&, std::unique_ptr<WebSocket> end) {
      // While closed, the server's end is destroyed on return, and the attempt fails.
      if (!isOpen) return;
      end->Send({R"({"Kind": 0})"});
      // The connection lives as long as this end is held; the test breaks it by resetting `line`.
      line = std::move(end);
    });
    connection->Initialize(client, Comm::Uri, {}, told);
  }
  ~RelayConnectionTest() override { connection->Destroy(); }

  void Run(float seconds) {
    for (; seconds > 0; seconds -= 0.1f) {
      Engine::Step(0.1f);
      client->Service();
    }
  }
  // Empties the list too, so each check sees just what came since the last.
  std::vector<std::string> Heard() { return std::exchange(told.Lines, {}); }

  // Members are destroyed in reverse order: the connection goes first and the engine last.
  Engine engine;
  bool isOpen = true;
  std::unique_ptr<WebSocket> line;
  Told told;
  std::shared_ptr<RoomClient> client =
      std::make_shared<RoomClient>(RoomClient::Identity{"me", "1", {}});
  Owned<RelayConnection> connection = Make<RelayConnection>();
};

using Lines = std::vector<std::string>;

TEST_F(RelayConnectionTest, TriesThreeTimesAndThenGivesUp) {
  Run(1);
  EXPECT_EQ(Heard(), Lines{"connected"});

  line.reset();
  Run(1);
  // "connected" comes first because the callback passes it on directly, while the waiting
  // coroutine reports its success afterwards.
  EXPECT_EQ(Heard(), (Lines{"DisconnectByServerReasonUnknown", "connected", "back after 0"}));

  isOpen = false;
  line.reset();
  Run(10);
  // Removes the notices of broken connections, leaving the reports of the tries alone.
  std::erase(told.Lines, "DisconnectByServerReasonUnknown");
  // The times count from the start of the series: 0, then 1, then 1 + 4 = 5 seconds.
  EXPECT_EQ(Heard(), (Lines{"DEFAULT_RECONNECT_FAIL 0 0s", "DEFAULT_RECONNECT_FAIL 1 1s",
                            "DEFAULT_RECONNECT_FAIL 2 5s", "given up"}));

  isOpen = true;
  // After giving up, a new series has to be asked for, and it counts from 0 again.
  connection->Reconnect();
  Run(1);
  EXPECT_EQ(Heard(), (Lines{"connected", "back after 0"}));
  connection->Disconnect();
  // Long enough for the tries at 0 and 1 seconds to show up, if there were any.
  Run(5);
  EXPECT_EQ(Heard(), Lines{"DisconnectByClientLogic"});
}

}  // namespace
}  // namespace client
