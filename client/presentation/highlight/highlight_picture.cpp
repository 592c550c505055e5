#include "client/presentation/highlight/highlight_picture.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/device/window.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(HighlightPicture)

void HighlightPicture::OnEnabled() { FollowGameCamera(); }

void HighlightPicture::OnDisabled() {
  if (!picture) return;  // all of the view goes
  camera->SetEnabled(false);
  camera->Settings.Target = {};
  picture->SetTexture({});
}

void HighlightPicture::FollowGameCamera() {
  const Camera* game = ServiceLocator::CameraRig().Game();
  if (!game) return;                        // the app restarts
  camera->SetEnabled(Window::IsWatched());  // filming takes its time without a graphics card
  camera->Object().SetWorldPosition(game->Object().WorldPosition());
  camera->Object().SetWorldRotation(game->Object().WorldRotation());
  camera->Settings.FieldOfView = game->Settings.FieldOfView;

  Asset<Texture>& film = camera->Settings.Target;
  const int width = static_cast<int>(game->Size().X), height = static_cast<int>(game->Size().Y);
  if (film && film->Width == width && film->Height == height) return;
  constexpr int samples = 4;  // as many as the screen has
  film = MakeTarget(width, height, samples);
  picture->SetTexture(film);
}

}  // namespace client
