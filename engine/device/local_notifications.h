// Notifications that the device itself shows at their time, whether the program runs or not. A desktop
// only writes to the log when a phone would show them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

class LocalNotifications {
 public:
  struct Channel {
    std::string Id, Name, Description;
    int Importance = 0;  // 4 is high
  };
  struct Scheduled {
    std::string Title, Text, ChannelId;
    int64_t FireTime = 0;  // milliseconds since 1970, UTC
  };

  // Asks the player whether they may appear, once in an installation's life.
  static void RequestPermission();
  static bool IsAsking();

  static void RegisterChannel(const Channel& channel);
  static void Send(Scheduled notification);
  static void CancelAll();  // those that can be seen too
  // Those that a desktop would have to show.
  static const std::vector<Scheduled>& Waiting();

  // The title of the one that opened the program; empty if none did.
  static std::string LastIntentTitle();
};

}  // namespace engine
