#pragma once

#include <set>
#include <string>

#include "protocol/module_data.h"

namespace client {

// What happens to a message once the player has tapped its button. The popup has gone by then: first
// its rewards are shown, then the backend is told, whose answer brings the messages that are left.
class InboxReading {
 public:
  static void Begin(const protocol::InboxMessage& message);
  // Such a message isn't shown again meanwhile.
  static bool IsUnderWay(const std::string& messageId) { return underWay.contains(messageId); }
  // The app has restarted: answers of before reach nobody.
  static void Reset() { underWay.clear(); }

 private:
  static void NotifyServerMessageSeen(const std::string& messageId);

  static inline std::set<std::string> underWay;
};

}  // namespace client
