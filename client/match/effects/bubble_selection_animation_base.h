// How a bubble gets from its slot to the launcher once it is selected. The display makes one for
// each selection and calls Init; it destroys itself when it is over.
#pragma once

#include <functional>
#include <optional>

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace client {

class BubblePrefab;
class PlayerBoosterUI;

class BubbleSelectionAnimationBase : public Component {
 public:
  // `previewBubble` rests in the launcher, and is hidden until the animation shows it again.
  // `playerBoosterUI` is the pod from which a booster was selected; none for a bubble of the tray.
  virtual void Init(BubblePrefab& previewBubble, PlayerBoosterUI* playerBoosterUI, BubbleType type,
                    uint8_t subType, std::function<void()> animationEvent,
                    std::optional<Vector3> origin, std::optional<Vector3> destination) = 0;
  // Ends it at once. May come more than once.
  virtual void Kill() = 0;

 private:
  friend FIELDS_OF(BubbleSelectionAnimationBase, Component)
};

}  // namespace client
