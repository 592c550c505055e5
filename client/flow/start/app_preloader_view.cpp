#include "client/flow/start/app_preloader_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(AppPreloaderView)

}  // namespace client
