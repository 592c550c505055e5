// Puts a Server before the network: HTTP/1.1 and WebSockets on one port, with TLS or for this machine
// alone.
//
//   Listener listener(server, {.Port = 3000, .Certificate = "cert.pem", .Key = "key.pem"});
//   while (isWanted) std::this_thread::sleep_for(1s);   // it has a thread of its own
//   listener.Stop();
//
// It has to outlive the server: what that still wants to answer holds connections.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace server {

class Server;

struct ListenerSettings {
  uint16_t Port = 3000;  // 0: any free one
  // PEM files. Without them it speaks plain HTTP, and hears only this machine.
  std::string Certificate, Key;
  bool AlsoBelowDev = false;  // "/dev/get-store" too
  int MostLines = 1000;       // of one address: a single device can't use up what all others need
  int MostSignUps = 1000;     // from one address, which gets one back every ten seconds
  // From where pages may ask, as "https://example.org:8000". To all others the server says no.
  std::vector<std::string> Pages = {};
};

// Each line is an open file, and the usual limit is soon reached: as many as the system allows.
void AllowOpenFiles();

class Listener {
 public:
  Listener(Server& server, const ListenerSettings& settings);  // an Error when the port is taken
  ~Listener();
  // Nothing comes in or goes out any more.
  void Stop();

  uint16_t Port() const;

 private:
  struct Network;
  std::unique_ptr<Network> network;
};

}  // namespace server
