// What buttons of the player's account call.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

// Signs in.
class AuthButton : public Component {
 public:
  std::string ProviderId;  // "guest"
  void OnClick();
  static void Describe(Type<AuthButton>& type);

 private:
  friend FIELDS_OF(AuthButton, Component, ProviderId)
};

// Shows the player's id and copies it, for questions to the support.
class CopyToClipboard : public Component {
 public:
  void CopyUserIdToClipboard();
  void OnStarted() override;
  static void Describe(Type<CopyToClipboard>& type);

 private:
  std::string textPrefix;
  Ref<Label> buttonText;

  friend FIELDS_OF(CopyToClipboard, Component, textPrefix, buttonText)
};

}  // namespace client
