// Scenes: templates that are loaded as a whole, one alone or several beside each other.
//
//   co_await Scenes::Load("Main");             // all other scenes end, but for what outlives them
//   co_await Scenes::LoadBeside("Game");
//   Scenes::SetActive("Game");                 // where new objects without a parent go
//   co_await Scenes::Unload("Main");
//
// Within a frame scenes change at its end, so these may be called from inside a scene that ends by
// it. Before the first frame and between frames they do it at once.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/event.h"
#include "engine/time/task.h"

namespace engine {

class Scenes {
 public:
  // The template "scenes/NAME". A missing one is an Error in the task, and nothing is unloaded.
  static Task<> Load(std::string name);
  static Task<> LoadBeside(std::string name);
  static Task<> Unload(std::string name);

  static bool IsLoaded(std::string_view name);
  static void SetActive(std::string_view name);
  static const std::string& ActiveName();

  // The name of each scene that was loaded, in both ways, once its objects are there.
  static inline Event<const std::string&> Loaded;
};

}  // namespace engine
