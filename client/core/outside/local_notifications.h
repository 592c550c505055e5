// Stands for the device's own notifications. On the desktop they are written to the log, with the
// time at which they would appear.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace client {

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

  static void RegisterChannel(const Channel& channel) { channels.push_back(channel); }
  static void Send(Scheduled notification);
  static void CancelAll() { waiting.clear(); }
  static const std::vector<Scheduled>& Waiting() { return waiting; }

  // Nothing launches a program on the desktop by a notification.
  static std::string LastIntentTitle() { return {}; }

 private:
  static inline std::vector<Channel> channels;
  static inline std::vector<Scheduled> waiting;
};

}  // namespace client
