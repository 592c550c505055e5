/*
 * Walks the trees of the running canvases and sorts their graphics into flat lists, one for each
 * canvas that draws on its own. Collect puts the topmost canvases in tree order and sends collect
 * down from them; opacity, mask and pointer rules are handed down by value, so siblings don't
 * affect each other. The masks and the order of canvases are shared state that the next Collect
 * clears, which makes older indices worthless.
 */
#include "engine/ui/canvas_collector.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"
#include "engine/ui/pointer_receiver.h"
#include "engine/ui/quick_cast.h"

namespace engine {
namespace {

std::vector<Canvas*> inOrder;
std::vector<CanvasMask> masks;

int Depth(const SceneObject* object) {
  int depth = 0;
  while ((object = object->Parent())) ++depth;
  return depth;
}

// Recognises a scene by the address of its list of topmost objects. An object in none of them gets
// the number of scenes, and so comes last.
size_t SceneOf(const SceneObject& topmost) {
  size_t index = 0;
  while (index < World::Scenes.size() &&
         &World::Scenes[index]->Objects.Peek() != &World::Siblings(topmost))
    ++index;
  return index;
}

// Whether a comes before b in the tree.
bool IsBefore(const Canvas* a, const Canvas* b) {
  const SceneObject* first = &a->Object();
  const SceneObject* second = &b->Object();
  // Raises the deeper one to the depth of the other, then both until their parents are the same;
  // there the place among siblings decides, or first the scene if there is no parent.
  const int difference = Depth(first) - Depth(second);
  for (int i = 0; i < difference; ++i) first = first->Parent();
  for (int i = 0; i < -difference; ++i) second = second->Parent();
  // A canvas compared with itself has a difference of 0 and gives false, as std::sort demands.
  if (first == second) return difference < 0;  // one lies in the other
  while (first->Parent() != second->Parent()) {
    first = first->Parent();
    second = second->Parent();
  }
  const size_t scenes[] = {first->Parent() ? 0 : SceneOf(*first),
                           second->Parent() ? 0 : SceneOf(*second)};
  return scenes[0] != scenes[1] ? scenes[0] < scenes[1] : first->Index() < second->Index();
}

// The same masks, but outside the innermost shape.
int Inverted(int index) {
  if (index < 0) return index;
  // A copy and no reference, since the call below may grow the list. With shape 0 and window 1
  // inside it, Inverted(1) adds 2, the shape turned over, and 3, the window in 2, and returns 3.
  CanvasMask mask = masks[static_cast<size_t>(index)];
  if (mask.Shape)
    mask.IsInverted = !mask.IsInverted;
  else
    mask.Outer = Inverted(mask.Outer);
  masks.push_back(mask);
  return static_cast<int>(masks.size()) - 1;
}

bool ShowsOutside(Graphic& graphic) {
  constexpr float notEqual = 6;
  const Material* material = graphic.DrawnMaterial();
  return material && material->Get<float>("_StencilComp") == notEqual;
}

const FrameHook shutdown(Phase::Shutdown, [] {
  inOrder.clear();
  masks.clear();
});

}  // namespace

void CanvasCollector::Stand() {
  for (Canvas* canvas : Running) canvas->stand();
}

const std::vector<Canvas*>& CanvasCollector::Collect() {
  inOrder.clear();
  masks.clear();
  for (Canvas* canvas : Running) {
    canvas->content.clear();
    if (&canvas->Topmost() == canvas) inOrder.push_back(canvas);
  }
  std::sort(inOrder.begin(), inOrder.end(), IsBefore);
  // The lists of those found on the way are put in behind their topmost one.
  const size_t topmost = inOrder.size();
  // Goes by index, as collect adds to the same list. Topmost A and B, with C sorted on its own in
  // A, give A B A C B; the first two are then cut off, and the ranks are 0, 1, 2.
  for (size_t i = 0; i < topmost; ++i) collect(inOrder[i]->Object(), {});
  inOrder.erase(inOrder.begin(), inOrder.begin() + static_cast<std::ptrdiff_t>(topmost));
  for (size_t i = 0; i < inOrder.size(); ++i) inOrder[i]->rank = static_cast<int>(i);
  return inOrder;
}

void CanvasCollector::collect(SceneObject& object, Above above) {
  if (!object.IsActiveInTree()) return;
  const auto components = object.Components();
  Mask* shape = nullptr;
  RectMask* window = nullptr;
  // Graphics are listed in a second pass, so a group counts for them wherever it stands among the
  // components.
  for (Component* component : components) {
    if (auto* canvas = QuickCast<Canvas>(*component)) {
      if (!canvas->IsRunning()) return;
      if (!above.On || canvas->HasOwnSorting) {
        above.On = canvas;
        inOrder.push_back(canvas);
      }
    } else if (!component->IsRunning()) {
      if (QuickCast<PointerReceiver>(*component)) above.TakesPointer = false;
    } else if (const auto* group = QuickCast<CanvasGroup>(*component)) {
      above.Alpha *= group->Alpha();
      above.TakesPointer = above.TakesPointer && group->BlocksPointer;
    } else if (auto* mask = QuickCast<Mask>(*component)) {
      shape = mask;
    } else if (auto* rectMask = QuickCast<RectMask>(*component)) {
      window = rectMask;
    }
  }
  Graphic* last = nullptr;
  for (Component* component : components) {
    auto* graphic = QuickCast<Graphic>(*component);
    if (!graphic || !graphic->IsRunning() || !dynamic_cast<UiObject*>(&object)) continue;
    last = graphic;
    const int mask = above.Mask >= 0 && ShowsOutside(*graphic) ? Inverted(above.Mask) : above.Mask;
    above.On->content.push_back({graphic, above.Alpha, mask,
                                 above.TakesPointer && graphic->TakesPointer,
                                 !shape || shape->ShowsShape});
  }
  // The object's own graphics keep the mask from above; the new one holds from the children on.
  // The last graphic gives the shape, and without a graphic there is no mask.
  if (shape && last) {
    masks.push_back({above.Mask, last, nullptr});
    above.Mask = static_cast<int>(masks.size()) - 1;
  }
  if (window) {
    // Lies inside the shape, if the object has both.
    masks.push_back({above.Mask, nullptr, window});
    above.Mask = static_cast<int>(masks.size()) - 1;
  }
  for (SceneObject* child : object.Children()) collect(*child, above);
}

const std::vector<Canvas*>& CollectCanvases() { return CanvasCollector::Collect(); }
const std::vector<Canvas*>& CollectedCanvases() { return inOrder; }
const CanvasMask& MaskAt(int index) { return masks[static_cast<size_t>(index)]; }

}  // namespace engine
