#pragma once

#include <string>
#include <vector>

#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/draw/image.h"
#include "engine/scene/type.h"

namespace client {

// Goes through the pictures that the player owns.
class ProfilePictureSelector : public Component {
 public:
  void ClickNext() { step(1); }
  void ClickPrevious() { step(-1); }
  std::string SelectedId() const;  // empty without any picture

  void OnStarted() override;
  static void Describe(Type<ProfilePictureSelector>& type);

 private:
  void step(int by);
  void show();

  Ref<Image> ProfilePicture;
  Ref<VuzirizSequence> PictureChangeAnimation;
  std::vector<std::string> keys;  // ids of avatars
  int index = 0;

  friend FIELDS_OF(ProfilePictureSelector, Component, ProfilePicture, PictureChangeAnimation)
};

}  // namespace client
