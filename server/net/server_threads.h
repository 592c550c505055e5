// Runs both halves of a Server, each on a thread of its own, until its end.
//
//   Listener listener(server, settings);
//   {
//     const ServerThreads threads(server);
//     while (isWanted) std::this_thread::sleep_for(1s);
//     listener.Stop();
//   }
#pragma once

#include <atomic>
#include <thread>

namespace server {

class Server;

class ServerThreads {
 public:
  explicit ServerThreads(Server& server);
  ~ServerThreads();

 private:
  void runAccounts();
  void runRooms();

  Server& server;
  std::atomic<bool> isRunning = true;
  std::thread accounts, rooms;
};

}  // namespace server
