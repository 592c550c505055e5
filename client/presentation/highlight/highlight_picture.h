#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/image.h"

namespace client {

// Things of the board that are lifted must be seen above the darkened display, but below popups. So
// they are filmed, just as the game's camera would see them, into this picture over the whole
// screen. Costs something only while it is active.
class HighlightPicture : public engine::Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void AfterUpdate() override { FollowGameCamera(); }

 private:
  void FollowGameCamera();

  engine::Ref<engine::RawImage> picture;
  engine::Ref<engine::Camera> camera;

  friend FIELDS_OF(HighlightPicture, Component, picture, camera)
};

}  // namespace client
