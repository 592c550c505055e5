#pragma once

#include "client/match/match_views.h"
#include "simulation/rules/runnables.h"

namespace client {

struct RunnableEngineExtensions {
  // The first step of that class in a sequence of the match. An Error when there is none.
  template <class T>
  static const T& GetStep(simulation::AssetRefRunnableDefinition runnableDefinition) {
    const auto* runnable =
        MatchAssets()->Find<simulation::RunnableDefinition>(runnableDefinition.Id);
    if (runnable)
      for (const auto& step : runnable->Steps)
        if (const T* found = dynamic_cast<const T*>(step.get())) return *found;
    throw base::Error(
        base::ErrorKind::KeyNotFound,
        "Cannot retrieve step of type " + base::ClassName(typeid(T)) + " from runnable.");
  }
};

}  // namespace client
