// Looks through the scenes for what stands on canvases: fills canvas_content.h.
#pragma once

#include "engine/ui/canvas.h"

namespace engine {

class CanvasCollector {
 public:
  // Those that are switched on, in no order.
  static inline std::vector<Canvas*> Running;

  // Puts the topmost ones before their cameras.
  static void Stand();
  static const std::vector<Canvas*>& Collect();

 private:
  struct Above {  // what holds at a place in the tree
    Canvas* On = nullptr;
    float Alpha = 1;
    int Mask = -1;
    bool TakesPointer = true;
  };
  static void collect(SceneObject& object, Above above);
};

}  // namespace engine
