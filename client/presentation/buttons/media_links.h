// Buttons that open a page outside the game. Their addresses are settings.
#pragma once

#include <string>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "client/presentation/buttons/default_button.h"
#include "engine/data/asset.h"

namespace client {

enum class LinkType { None, Discord };
ENUM_NAMES(LinkType, None, Discord)

struct MediaLinksConfiguration {
  static constexpr const char* NoLinkMessage =
      "No link available for {0}, please add it to {1} configuration.";

  SerializableDictionary<LinkType, std::string> links;

  // Empty, and a line in the log, where there is none.
  std::string GetLinkByType(LinkType type) const;
};
FIELDS(MediaLinksConfiguration, links)

// Beside a DefaultButton.
class MediaLinkButton : public Component {
 public:
  static constexpr const char* NullConfigErrorMessage = "No configuration assigned to link button.";

  void OpenDiscordLink();
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Asset<MediaLinksConfiguration> config;
  LinkType type = LinkType::None;
  Ref<DefaultButton> button;

  friend FIELDS_OF(MediaLinkButton, Component, config, type)
};

}  // namespace client
