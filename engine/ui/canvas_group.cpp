/*
 * Keeps a group's opacity between 0 and 1, and looks up the tree for whether an object can be
 * used.
 */
#include "engine/ui/canvas_group.h"

#include "engine/math/vector.h"
#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(CanvasGroup)

void CanvasGroup::SetAlpha(float newAlpha) { alpha = Clamp01(newAlpha); }

bool IsInteractableInGroups(const SceneObject& object) {
  // Starts at the object itself; one running group that forbids it is enough.
  for (const SceneObject* above = &object; above; above = above->Parent())
    if (const auto* group = above->Find<CanvasGroup>();
        group && group->IsRunning() && !group->IsInteractable)
      return false;
  return true;
}

}  // namespace engine
