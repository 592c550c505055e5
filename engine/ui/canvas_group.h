// What holds for everything on its object and below: how opaque it is, whether it can be used, and
// whether it is in the pointer's way.
#pragma once

#include "engine/scene/component.h"

namespace engine {

class CanvasGroup : public Component {
 public:
  // From 0 to 1; multiplied with that of the groups above.
  float Alpha() const { return alpha; }
  void SetAlpha(float newAlpha);

  bool IsInteractable = true;
  bool BlocksPointer = true;

 private:
  float alpha = 1;

  friend FIELDS_OF(CanvasGroup, Component, alpha, IsInteractable, BlocksPointer)
};

// Whether all groups on the object and above it let it be used.
bool IsInteractableInGroups(const SceneObject& object);

}  // namespace engine
