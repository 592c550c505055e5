/*
 * Stands in for a phone's notifications on a desktop: Send writes to the log what would be shown
 * and when, and keeps it in a list until CancelAll.
 */
#include "engine/device/local_notifications.h"

#include <ctime>

#include "base/log.h"

namespace engine {
namespace {

std::vector<LocalNotifications::Scheduled> waiting;

}  // namespace

void LocalNotifications::RequestPermission() {}
bool LocalNotifications::IsAsking() { return false; }

void LocalNotifications::RegisterChannel(const Channel&) {}
void LocalNotifications::Send(Scheduled notification) {
  // FireTime counts milliseconds: 90000 becomes 90 seconds.
  const std::time_t seconds = notification.FireTime / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  char time[32];
  std::strftime(time, sizeof time, "%d/%m/%y %H:%M", &local);
  base::Log::Write(base::LogKind::Log, "A phone would show at " + std::string(time) + ": " +
                                           notification.Title + " - " + notification.Text);
  // Moved only now, as the log line above still reads its title and text.
  waiting.push_back(std::move(notification));
}
void LocalNotifications::CancelAll() { waiting.clear(); }
const std::vector<LocalNotifications::Scheduled>& LocalNotifications::Waiting() { return waiting; }

std::string LocalNotifications::LastIntentTitle() { return {}; }

}  // namespace engine
