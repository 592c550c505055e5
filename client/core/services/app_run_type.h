#pragma once

namespace client {

// Which of the two main menus a run has: the one that the backend chooses, or always the same.
enum class AppRunType { Normal, ForceStarLevels, ForceLegacy };

}  // namespace client
