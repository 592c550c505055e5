// The tuning that a behaviour can't do without.
#pragma once

#include "base/class_name.h"
#include "simulation/schema/frame.h"

namespace simulation::behaviours {

template <class Config>
const Config& Need(const Frame& f, BubbleType type) {
  if (const auto* config = f.BasicGameConfig().FindConfig<Config>(f, type)) return *config;
  throw base::Error(base::ErrorKind::KeyNotFound, "the bubble " + base::NameOf(type) + " has no " +
                                                      base::ClassName(typeid(Config)));
}

}  // namespace simulation::behaviours
