// Darkens the screen and lifts chosen things above the darkness. There is one highlight at a time; a
// new one takes its place.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "base/fields.h"
#include "client/core/services/service.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene_object.h"

namespace client {

// Which parts of a definition apply, as bits. None of them: only the darkness.
enum class HighlightType { ObjectsGroup = 2, Area = 4, UIGroup = 8 };
ENUM_NAMES(HighlightType, ObjectsGroup, Area, UIGroup)

constexpr HighlightType operator|(HighlightType a, HighlightType b) {
  return static_cast<HighlightType>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(HighlightType types, HighlightType one) {
  return (static_cast<int>(types) & static_cast<int>(one)) != 0;
}

// The service keeps the definition that it shows, and turns the area's position into one of the
// interface's space.
struct HighlightDefinition {
  Vector2 HighlightAreaPosition;  // of its middle, in the world that the game's camera sees
  Asset<Sprite> HighlightAreaShape;
  Vector2 HighlightAreaSizeDelta;
  std::optional<std::vector<Ref<SceneObject>>> HighlightObjectsGroups;
  std::vector<Ref<SceneObject>> HighlightUIGroup;
  client::HighlightType HighlightType{};
  bool Recursive = false;  // the objects' descendants too
};

class IHighlightService : public IService {
 public:
  virtual void Highlight(std::shared_ptr<HighlightDefinition> definition,
                         bool isUISpacePosition = false, bool animate = true) = 0;
  virtual void ReplaceHighlight(std::shared_ptr<HighlightDefinition> newDefinition,
                                bool isUISpacePosition = false, bool animate = true) = 0;
  virtual void ClearHighlight(bool animate = true, bool isUISpacePosition = false) = 0;
  virtual void DarkenScreen(bool animate = true) = 0;
};

}  // namespace client
