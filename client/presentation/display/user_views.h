// Who a player is: picture, name and title.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

class UserAvatarView : public Component {
 public:
  void Set(Asset<Sprite> avatar) { avatarImage->SetSprite(std::move(avatar)); }

 private:
  Ref<Image> avatarImage;

  friend FIELDS_OF(UserAvatarView, Component, avatarImage)
};

class UserNameView : public Component {
 public:
  void Set(std::string userName) { userNameText->SetText(std::move(userName)); }

 private:
  Ref<Label> userNameText;  // without tags: players write their names themselves

  friend FIELDS_OF(UserNameView, Component, userNameText)
};

// Hidden while there is no title.
class UserTitleView : public Component {
 public:
  void Set(std::string title) {
    Object().SetActive(!title.empty());
    if (!title.empty()) titleText->SetText(std::move(title));
  }

 private:
  Ref<Label> titleText;

  friend FIELDS_OF(UserTitleView, Component, titleText)
};

}  // namespace client
