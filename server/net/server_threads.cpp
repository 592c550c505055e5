#include "server/net/server_threads.h"

#include <chrono>

#include "server/server.h"

namespace server {

using namespace std::chrono;

namespace {

constexpr milliseconds LongestWait(100);  // so long the end of the program may take
constexpr milliseconds MatchPause(2);     // of 17 that a tick has

}  // namespace

ServerThreads::ServerThreads(Server& serverIn)
    : server(serverIn), accounts([this] { runAccounts(); }), rooms([this] { runRooms(); }) {}

ServerThreads::~ServerThreads() {
  isRunning = false;
  accounts.join();
  rooms.join();
}

void ServerThreads::runAccounts() {
  while (isRunning) {
    server.AccountsBox().Wait(LongestWait);
    server.UpdateAccounts();
  }
}

void ServerThreads::runRooms() {
  auto last = steady_clock::now();
  bool isBusy = false;
  while (isRunning) {
    // Each input would wake it for a look at all rooms, and there are thousands of them a second.
    if (isBusy) {
      std::this_thread::sleep_for(MatchPause);
    } else {
      server.RoomsBox().Wait(LongestWait);
    }
    const auto now = steady_clock::now();
    isBusy = server.UpdateRooms(duration<double>(now - last).count());
    last = now;
  }
}

}  // namespace server
