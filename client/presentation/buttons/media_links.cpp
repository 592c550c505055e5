/*
 * Opens an address when the DefaultButton on the same object is tapped. Each tap looks the address
 * up anew by link type, and a missing configuration or address leaves a line in the log and opens
 * nothing.
 */
#include "client/presentation/buttons/media_links.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/string_extensions.h"
#include "engine/data/resources.h"
#include "engine/device/open_address.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MediaLinkButton)

std::string MediaLinksConfiguration::GetLinkByType(LinkType type) const {
  if (const std::string* link = links.Find(type)) return *link;
  Brackwenlog::LogError(
      StringExtensions::Format(NoLinkMessage, base::NameOf(type), Resources::PathOf(this)));
  return {};
}

void MediaLinkButton::OnStarted() {
  button = Object().Find<DefaultButton>();
  if (button) button->ClickAction.Add(this, &MediaLinkButton::OpenDiscordLink);
}

void MediaLinkButton::OnDestroyed() {
  // The button can be gone before this component, or never have been there.
  if (button) button->ClickAction.Remove(this, &MediaLinkButton::OpenDiscordLink);
}

void MediaLinkButton::OpenDiscordLink() {
  if (!config) return Brackwenlog::LogError(NullConfigErrorMessage);
  const std::string link = config->GetLinkByType(type);
  if (!link.empty()) OpenAddress(link);
}

}  // namespace client
