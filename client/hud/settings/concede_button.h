#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

// Gives up the match, after a question.
class ConcedeButton : public Component {
 public:
  std::string DialogMessage = "Are you sure?";

  void OnClick();
  void OnCreated() override;
  static void Describe(Type<ConcedeButton>& type);

 private:
  static void Concede();

  friend FIELDS_OF(ConcedeButton, Component, DialogMessage)
};

}  // namespace client
