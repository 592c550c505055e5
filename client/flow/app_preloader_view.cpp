/*
 * Gives the loading screen's canvas the UI camera of the camera rig as the view is created.
 */
#include "client/flow/app_preloader_view.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(AppPreloaderView)

void AppPreloaderView::OnCreated() { canvas->SetCamera(ServiceLocator::CameraRig().UI()); }

}  // namespace client
