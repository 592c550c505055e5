// A browser shows none of a page that is closed. The phone's package does.
#include "engine/device/local_notifications.h"

#include <emscripten.h>

#include <cstdlib>
#include <memory>

// This is JavaScript.
// clang-format off

EM_JS_DEPS(local_notifications, "$UTF8ToString,$stringToNewUTF8");

// Without window.Phone, in a plain browser, this and the calls below do nothing.
EM_JS(void, AskToNotify, (), { if (window.Phone) Phone.askToNotify(); });
EM_JS(bool, IsAskingToNotify, (), { return !!window.Phone && Phone.isAsking(); });
EM_JS(void, AddChannel, (const char* id, const char* name, const char* description, int importance), {
  if (window.Phone) Phone.addChannel(UTF8ToString(id), UTF8ToString(name), UTF8ToString(description), importance);
});
EM_JS(void, Notify, (const char* channel, const char* title, const char* text, double time), {
  if (window.Phone) Phone.notify(UTF8ToString(channel), UTF8ToString(title), UTF8ToString(text), time);
});
EM_JS(void, CancelNotifications, (), { if (window.Phone) Phone.cancelNotifications(); });
// Gives a new string on the heap, an empty one without Phone; whoever calls must free it.
EM_JS(char*, OpenedBy, (), { return stringToNewUTF8(window.Phone ? Phone.openedBy() : ""); });

// clang-format on

namespace engine {

void LocalNotifications::RequestPermission() { AskToNotify(); }
bool LocalNotifications::IsAsking() { return IsAskingToNotify(); }

void LocalNotifications::RegisterChannel(const Channel& channel) {
  AddChannel(channel.Id.c_str(), channel.Name.c_str(), channel.Description.c_str(),
             channel.Importance);
}
// The JavaScript side copies the texts before it returns, so they need only live for this call.
// The time goes over as a double, which holds whole numbers exactly up to 2^53.
void LocalNotifications::Send(Scheduled notification) {
  Notify(notification.ChannelId.c_str(), notification.Title.c_str(), notification.Text.c_str(),
         static_cast<double>(notification.FireTime));
}
void LocalNotifications::CancelAll() { CancelNotifications(); }
// Nothing is recorded here by Send, so the list is empty also after it. It is static because a
// reference to it is returned.
const std::vector<LocalNotifications::Scheduled>& LocalNotifications::Waiting() {
  static const std::vector<Scheduled> none;
  return none;
}

std::string LocalNotifications::LastIntentTitle() {
  // Held so that it is freed once the returned copy is made.
  const std::unique_ptr<char, decltype(&std::free)> title(OpenedBy(), std::free);
  return title.get();
}

}  // namespace engine
