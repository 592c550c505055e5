// Stands for a service of links that bring players: it tells through which one the app was opened,
// and makes new ones.
//
// On the desktop `--link ADDRESS` opens the app by a link; the address's query are its parameters.
// Without a key there are no links.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/event.h"

namespace client {

enum class DeepLinkStatus { Found, NotFound, Error };
ENUM_NAMES(DeepLinkStatus, Found, NotFound, Error)

struct DeepLinkEvent {
  DeepLinkStatus Status = DeepLinkStatus::Found;
  bool IsDeferred = false;  // the app was installed by it
  std::map<std::string, std::string> Parameters;
};

class AttributionLinks : public Component {
 public:
  using Parameters = std::map<std::string, std::string>;

  static inline std::string LaunchAddress;  // by which this run was opened; empty for none

  void Initialize(const std::string& developerKey) { key = developerKey; }
  Event<const DeepLinkEvent&> DeepLinkReceived;
  void SetInviteLinkTemplate(const std::string& id) { inviteLinkTemplate = id; }
  // Tells of the link that opened the app.
  void Start();
  // None when no link can be made.
  std::optional<std::string> GenerateInviteLink(const Parameters& parameters) const;

  static void Log(const std::string& tag, const std::string& message);
  static Parameters ParametersOf(const std::string& address);

 private:
  std::string key, inviteLinkTemplate;

  friend FIELDS_OF(AttributionLinks, Component)
};

}  // namespace client
