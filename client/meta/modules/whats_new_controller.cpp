/*
 * Fetches the pictures of the first listed version one after another and shows them when the menu
 * appears. A picture waits as raw file bytes until the state says that it is to be shown, and only
 * then is it decoded into a sprite. Showing hands the sprites over and ends the subscription, so
 * it happens once for each controller.
 */
#include "client/meta/modules/whats_new_controller.h"

#include <utility>

#include "base/log.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/device/http.h"
#include "engine/device/picture.h"

namespace client {

using LegacyEvents = EventBus::LegacyEvents;

WhatsNewController::WhatsNewController() {
  LegacyEvents::LegacyMenuViewShown.Add(this, &WhatsNewController::ShowOnTransition);
}

void WhatsNewController::Dispose() {
  LegacyEvents::LegacyMenuViewShown.Remove(this, &WhatsNewController::ShowOnTransition);
  files.clear();
  imageSpriteContainers.clear();
}

Task<> WhatsNewController::PreloadAssets() {
  if (!Config || !State || Config->Versions.empty()) co_return;
  // A copy, since the config may be replaced while the loop waits for an answer.
  const std::vector<std::string> addresses = Config->Versions[0].Urls;
  const Ref<WhatsNewController> self = this;
  for (const std::string& address : addresses) {
    const Task<HttpAnswer> loading = Http::Send({.Address = address});
    const HttpAnswer answer = co_await loading;
    // Must come before any member is touched, as the controller may have been destroyed during the
    // wait.
    if (!self) co_return;  // the module was switched off meanwhile
    if (answer.IsGood())
      files.push_back(answer.Body);
    else
      base::Log::Write(base::LogKind::Error, "Error when loading image for whats new: " +
                                                 answer.Reason + " - " + address);
    if (State->show) readFiles();
  }
}

void WhatsNewController::readFiles() {
  // The exchange empties the list, so no file is decoded twice. One that can't be read is logged
  // and dropped.
  for (const std::string& file : std::exchange(files, {})) {
    if (const Asset<Texture> picture = ReadPicture(file))
      imageSpriteContainers.push_back(MakeAsset<Sprite>(Sprite{.Texture = picture}));
    else
      base::Log::Write(base::LogKind::Error, "Unable to parse image for whats new.");
  }
}

void WhatsNewController::ShowOnTransition() {
  if (!State || !State->show) return;
  // Catches the files that arrived while the state still said not to show them.
  readFiles();
  // Returning here keeps the subscription, so pictures that arrive later can be shown at the next
  // menu view.
  if (imageSpriteContainers.empty()) return;
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::WhatsNew,
                                                    std::exchange(imageSpriteContainers, {}));
  LegacyEvents::LegacyMenuViewShown.Remove(this, &WhatsNewController::ShowOnTransition);
}

}  // namespace client
