// Everything that is loaded from the folder of assets, by path and class.
//
//   Asset<Sprite> coin = Resources::Load<Sprite>("ui/coin");
//   auto config = Resources::Load<MusicConfig>("settings/music");   // music.json, a described type
//   auto bar = Resources::Load<TopBar>("ui/menu/top_bar");          // top_bar.json, a template
//
// A path has no file ending. The same path and class give the same object, until DropUnused finds
// that nobody holds it. What is missing reads as none. So does what is faulty, and all its faults
// are logged. A path that leads out of the folder is refused.
//
// Another kind of resource is added by a function beside its class, in its namespace. It gets the
// path with the folder ("assets/sounds/click"), and gives none where there is no file:
//
//   std::shared_ptr<Clip> LoadResource(base::Of<Clip>, const std::string& path);
#pragma once

#include <string>
#include <typeinfo>

#include "base/class_registry.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"
#include "engine/time/task.h"

namespace engine {

class Resources {
 public:
  // "assets" in the current folder, unless set.
  static void SetFolder(std::string folder);
  static const std::string& Folder();

  template <class T>
  static Asset<T> Load(const std::string& path);
  // Later, in a frame to come.
  template <class T>
  static Task<Asset<T>> LoadLater(std::string path);

  // Reads all templates of a folder and those below it, so that their faults show at the start, not
  // when a screen is first needed. False if one of them has any.
  static bool LoadTemplates(const std::string& folder);

  // Forgets what nobody holds any more.
  static void DropUnused();

  // The path that something was loaded from, for log lines; empty for what wasn't.
  static std::string PathOf(const void* resource);

 private:
  using Loader = std::shared_ptr<void> (*)(const std::string& file);
  static std::shared_ptr<void> load(const std::string& path, const std::type_info& type,
                                    Loader loader);
  static std::shared_ptr<void> loadTemplate(const std::string& file);
  using Filler = void (*)(base::JsonReader& reader, const base::Json& json,
                          std::shared_ptr<void>& value);
  static std::shared_ptr<void> loadSettings(const std::string& file, Filler fill);
};

template <class T>
Asset<T> Resources::Load(const std::string& path) {
  constexpr bool isObject = std::derived_from<T, SceneObject>;
  if constexpr (requires { LoadResource(base::Of<T>{}, path); }) {
    return Asset<T>(std::static_pointer_cast<T>(load(path, typeid(T), [](const std::string& file) {
      return std::shared_ptr<void>(LoadResource(base::Of<T>{}, file));
    })));
  } else if constexpr (isObject || std::derived_from<T, Component> ||
                       (std::is_abstract_v<T> && !std::derived_from<T, base::Registered>)) {
    const auto tree =
        std::static_pointer_cast<SceneObject>(load(path, typeid(SceneObject), loadTemplate));
    if (!tree) return {};
    T* part;
    if constexpr (isObject)
      part = dynamic_cast<T*>(tree.get());
    else
      part = tree->Find<T>();
    return part ? Asset<T>(std::shared_ptr<T>(tree, part)) : Asset<T>();
  } else {
    return Asset<T>(std::static_pointer_cast<T>(load(path, typeid(T), [](const std::string& file) {
      return loadSettings(
          file, [](base::JsonReader& reader, const base::Json& json, std::shared_ptr<void>& value) {
            std::shared_ptr<T> settings;
            if constexpr (std::derived_from<T, base::Registered>)
              if (std::is_abstract_v<T> || json.Find("class")) reader.Read(json, settings);
            if constexpr (!std::is_abstract_v<T>)
              if (!settings) {
                settings = std::make_shared<T>();
                reader.Read(json, *settings);
              }
            value = settings;
          });
    })));
  }
}

template <class T>
Task<Asset<T>> Resources::LoadLater(std::string path) {
  co_await NextFrame();
  co_return Load<T>(path);
}

}  // namespace engine
