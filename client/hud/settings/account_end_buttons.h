// Where a player leaves the account: for now, or for good.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

// Guests are asked first: they can't sign in again.
class LogoutButton : public Component {
 public:
  void OnClick();
  static void Describe(Type<LogoutButton>& type);

 private:
  std::string title;
  std::string dialogMessage;

  friend FIELDS_OF(LogoutButton, Component, title, dialogMessage)
};

class DeleteAccountButton : public Component {
 public:
  void OnClick();
  static void Describe(Type<DeleteAccountButton>& type);

 private:
  friend FIELDS_OF(DeleteAccountButton, Component)
};

}  // namespace client
