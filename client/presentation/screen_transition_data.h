#pragma once

#include <cstdint>
#include <functional>

#include "base/fields.h"

namespace client {

enum class SceneTransitionType : int32_t { Star, Versus, Simple };
ENUM_NAMES(SceneTransitionType, Star, Versus, Simple)

// What a scene transition gets, and by which it tells how far it is. Each action is called once.
struct ScreenTransitionData {
  std::function<void()> ShowComplete;  // the screen is covered
  std::function<void()> HideComplete;

  virtual ~ScreenTransitionData() = default;
};

}  // namespace client
