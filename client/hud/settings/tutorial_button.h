#pragma once

#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

// Plays the tutorial once more, for who has finished it.
class TutorialButton : public Component {
 public:
  void OnClick();
  static void Describe(Type<TutorialButton>& type);

 private:
  friend FIELDS_OF(TutorialButton, Component)
};

}  // namespace client
