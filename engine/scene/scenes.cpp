/*
 * Loads templates as scenes, alone or beside others, and unloads them by name. The template is
 * fetched first, so a missing one fails before any scene is touched; the change itself waits for
 * the end of a frame that is under way.
 */
#include "engine/scene/scenes.h"

#include <algorithm>

#include "engine/data/resources.h"
#include "engine/scene/type.h"
#include "engine/scene/world.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

Scene* FindScene(std::string_view name) {
  const auto found = std::find_if(World::Scenes.begin(), World::Scenes.end(),
                                  [&](const auto& scene) { return scene->Name == name; });
  // An empty name finds nothing, even where a scene has one.
  return found == World::Scenes.end() || name.empty() ? nullptr : found->get();
}

Scene& SceneOf(std::string_view name) {
  if (Scene* scene = FindScene(name)) return *scene;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    "The scene \"" + std::string(name) + "\" isn't loaded");
}

Task<> Open(std::string name, bool alone) {
  const auto content = Resources::Load<SceneObject>("scenes/" + name);
  if (!content)
    throw base::Error(base::ErrorKind::KeyNotFound, "There is no scene \"" + name + "\"");
  if (Engine::IsStepping()) co_await EndOfFrame();
  Scene& scene = World::AddScene(name);
  if (alone) {
    // Set before the loop, so that Active never points to a scene being removed.
    World::Active = &scene;
    // But for the first, which holds what outlives them, and the new one.
    while (World::Scenes.size() > 2) World::RemoveScene(*World::Scenes[1]);
  }
  Copying copying;
  World::Place(World::Copy(*content, copying), nullptr, &scene);
  Scenes::Loaded.Raise(name);
}

}  // namespace

Task<> Scenes::Load(std::string name) { return Open(std::move(name), true); }
Task<> Scenes::LoadBeside(std::string name) { return Open(std::move(name), false); }

Task<> Scenes::Unload(std::string name) {
  // Reports an unknown name before waiting. The scene is looked up again afterwards, because it
  // may have gone in the meantime.
  SceneOf(name);
  if (Engine::IsStepping()) co_await EndOfFrame();
  World::RemoveScene(SceneOf(name));
}

bool Scenes::IsLoaded(std::string_view name) { return FindScene(name) != nullptr; }
void Scenes::SetActive(std::string_view name) { World::Active = &SceneOf(name); }
const std::string& Scenes::ActiveName() { return World::Active->Name; }

}  // namespace engine
