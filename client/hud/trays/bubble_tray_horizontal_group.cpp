/*
 * Lays out the active children anew after each update, so scale tweens move their neighbours too.
 * With Spacing 0.5 and scales 1 and 0.5, x starts at -0.75 and the centres land at -0.25 and 0.5.
 */
#include "client/hud/trays/bubble_tray_horizontal_group.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BubbleTrayHorizontalGroup)

void BubbleTrayHorizontalGroup::OnCreated() {
  // Taken once: children added later are not placed.
  for (SceneObject* child : Object().Children()) children.push_back(child);
}

void BubbleTrayHorizontalGroup::AfterUpdate() {
  float total = 0;
  for (const Ref<SceneObject>& child : children)
    if (child && child->IsActive()) total += child->Scale().X;
  float x = -total * Spacing;
  for (const Ref<SceneObject>& child : children) {
    const float scale = child && child->IsActive() ? child->Scale().X : 0;
    if (scale == 0) continue;
    x += Spacing * scale;
    child->SetPosition({x, yOffset});
    x += Spacing * scale;
  }
}

}  // namespace client
