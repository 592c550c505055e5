/*
 * Logs the local time and the texts of a notification, then keeps it in the waiting list.
 */
#include "client/core/outside/local_notifications.h"

#include <ctime>

#include "client/core/logging/brackwenlog.h"

namespace client {

void LocalNotifications::Send(Scheduled notification) {
  // FireTime is in milliseconds and time_t in seconds; the fraction is cut off.
  const std::time_t seconds = notification.FireTime / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  char time[32];
  std::strftime(time, sizeof time, "%d/%m/%y %H:%M", &local);
  Brackwenlog::LogDebug("Would appear at " + std::string(time) + ": " + notification.Title + " - " +
                            notification.Text,
                        {"LocalNotifications"});
  // Moved last, since the log line above still reads its texts.
  waiting.push_back(std::move(notification));
}

}  // namespace client
