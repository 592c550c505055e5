#pragma once

#include "client/core/audio/i_sfx_service.h"

namespace client {

// The click that all controls share. Silent where there are no services, as in tests.
void PlayClickSound(const SfxOptions& options);

}  // namespace client
