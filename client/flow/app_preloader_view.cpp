#include "client/flow/app_preloader_view.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(AppPreloaderView)

void AppPreloaderView::OnCreated() {
  Camera* camera = ServiceLocator::CameraRig().UI();
  // Until there is a rig, the first scene has a camera of its own.
  canvas->SetCamera(camera ? camera : FindInScenes<Camera>());
}

}  // namespace client
