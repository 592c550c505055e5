// Builds all services in the one order in which they are then activated, stepped, told of the app's
// life and disposed.
#pragma once

#include "client/core/services/app_run_type.h"
#include "client/core/services/services_container.h"

namespace client {

class Main;
struct GlimmoraServicesConfig;

struct GlimmoraServicesBuilder {
  // The settings must stay for as long as the services do.
  static Owned<ServicesContainer> Build(Main& main, const GlimmoraServicesConfig& config,
                                        AppRunType appRunType);
};

}  // namespace client
