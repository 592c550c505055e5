#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Makes a player's own link, by which friends find the game, and offers to share it.
class ShareInviteLinkGenerator : public Component {
 public:
  static constexpr const char* ShareSheetSubject = "Glimmora";
  static constexpr const char* ShareSheetText = "Come and play Glimmora with me!";

  void ShareUserInviteLink(const std::string& referrerID);

  void onInviteLinkGenerated(const std::string& link);
  void onInviteLinkGeneratedFailure(const std::string& error);
  void onOpenStoreLinkGenerated(const std::string& link);

 private:
  friend FIELDS_OF(ShareInviteLinkGenerator, Component)
};

}  // namespace client
