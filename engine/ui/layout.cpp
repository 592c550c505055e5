/*
 * Turns marks into layout passes. A mark climbs to the topmost group that depends on it, tops that
 * lie inside another are dropped, and each one left gets a pass that measures from the leaves up
 * and places from the root down, first for widths and then for heights. While a pass runs, shared
 * flags tell whose component is sizing its own object. Marks from there go to a second list, which
 * is worked off in a few more rounds afterwards.
 */
#include "engine/ui/layout.h"

#include <algorithm>
#include <utility>

#include "engine/scene/world.h"
#include "engine/time/engine.h"

#include "engine/ui/layout_group.h"

namespace engine {
namespace {

std::vector<Ref<UiObject>> marked;
bool isLayingOut = false;
UiObject* fitting = nullptr;          // one of its own components sets its size just now
std::vector<Ref<UiObject>> refitted;  // those that did so after a group had placed them

struct Step {
  Component* What;
  ILayoutController* Controller;
  LayoutGroup* Group;  // if it is one
};

// Parents before children, and on one object groups last.
void Collect(UiObject& object, std::vector<Step>& steps) {
  if (!object.IsActiveInTree()) return;
  for (const bool groups : {false, true})
    for (Component* component : object.Components()) {
      auto* controller = dynamic_cast<ILayoutController*>(component);
      if (!controller || !component->IsRunning()) continue;
      auto* group = dynamic_cast<LayoutGroup*>(component);
      if ((group != nullptr) == groups) steps.push_back({component, controller, group});
    }
  for (SceneObject* child : object.Children())
    if (auto* rectangle = dynamic_cast<UiObject*>(child)) Collect(*rectangle, steps);
}

bool HasGroup(const UiObject& object) {
  for (Component* component : object.Components())
    if (component->IsRunning() && dynamic_cast<LayoutGroup*>(component)) return true;
  return false;
}

// Climbs only while the next parent has a running group. For a row in a list on a page without a
// group this gives the list.
UiObject* TopmostGroup(UiObject* object) {
  for (UiObject* above = object->ParentRect(); above && HasGroup(*above);
       above = above->ParentRect())
    object = above;
  return object;
}

// The search is binary, so the list must be sorted by address, as LayOutFromTop leaves it.
bool IsBelowOneOf(const std::vector<UiObject*>& sorted, const UiObject* object) {
  for (const SceneObject* above = object->Parent(); above; above = above->Parent())
    if (std::binary_search(sorted.begin(), sorted.end(), above)) return true;
  return false;
}

const FrameHook shutdown(Phase::Shutdown, [] { marked.clear(); });

void LayOut(UiObject& rectangle) {
  static std::vector<Step> spare;  // a pass within a pass makes its own list
  std::vector<Step> steps = std::exchange(spare, {});
  steps.clear();
  Collect(rectangle, steps);

  // The old value is put back at the end, so that a pass within a pass doesn't switch the flag off
  // for the outer one.
  const bool isWithin = std::exchange(isLayingOut, true);
  for (const int axis : {0, 1}) {
    // Collect lists parents first, so going backwards measures children before the groups that add
    // them up.
    for (size_t i = steps.size(); i-- > 0;)
      if (steps[i].Group && steps[i].What->IsRunning())
        World::Call(*steps[i].What, "Measure", [&] { steps[i].Group->Measure(axis); });
    for (const Step& step : steps) {
      // Asked again because a call earlier in the pass may have stopped the component.
      if (!step.What->IsRunning()) continue;
      // Null for a group, so that marks caused by its placing of children are not taken for an
      // object that fits itself.
      UiObject* outer = std::exchange(fitting, step.Group ? nullptr : &step.What->Rect());
      World::Call(*step.What, "SetLayout", [&] {
        axis == 0 ? step.Controller->SetLayoutHorizontal() : step.Controller->SetLayoutVertical();
      });
      fitting = outer;
    }
  }
  isLayingOut = isWithin;
  spare = std::move(steps);
}

void LayOutFromTop(const std::vector<Ref<UiObject>>& objects) {
  std::vector<UiObject*> tops;
  for (const Ref<UiObject>& object : objects)
    if (object && object->IsActiveInTree()) tops.push_back(TopmostGroup(object));
  std::sort(tops.begin(), tops.end());
  tops.erase(std::unique(tops.begin(), tops.end()), tops.end());
  // An earlier pass in this loop may have ended a later top.
  for (UiObject* top : tops)
    if (!IsBelowOneOf(tops, top) && !top->HasEnded()) LayOut(*top);
}

// Groups place once more what has fitted itself since. Not for ever: two that size each other would
// never come to rest.
void FollowFitters() {
  // The list is emptied before the pass, so what is noted during one round is left for the next.
  for (int round = 0; round < 3 && !refitted.empty(); ++round)
    LayOutFromTop(std::exchange(refitted, {}));
  refitted.clear();
}

}  // namespace

void MarkForLayout(UiObject& rectangle) {
  if (isLayingOut) {
    const UiObject* parent = rectangle.ParentRect();
    if (&rectangle == fitting && parent && HasGroup(*parent)) refitted.emplace_back(rectangle);
  } else if (marked.empty() || marked.back() != &rectangle) {
    // Only the last mark is compared, which catches runs of the same object. Other duplicates fall
    // out in LayOutFromTop.
    marked.emplace_back(rectangle);
  }
}

bool IsLayingOut() { return isLayingOut; }

void RebuildNow(UiObject& rectangle) {
  LayOut(rectangle);
  // Within another pass the noted fitters are left to whoever started the outer one.
  if (!isLayingOut) FollowFitters();
}

void RebuildWhatIsMarked() {
  if (marked.empty()) return;
  LayOutFromTop(std::exchange(marked, {}));
  FollowFitters();
}

LayoutSizes SizesOf(const UiObject& rectangle, int axis) {
  // Starting from zero drops negative answers: a minimum of 50 with a preferred size of -1 comes
  // out as 50 and 50.
  LayoutSizes sizes{0, 0, 0};
  for (Component* component : rectangle.Components()) {
    auto* element = dynamic_cast<ILayoutElement*>(component);
    if (!element || !component->IsRunning()) continue;
    const LayoutSizes own = element->SizesAlong(axis);
    sizes.Minimum = std::max(sizes.Minimum, own.Minimum);
    sizes.Preferred = std::max(sizes.Preferred, own.Preferred);
    sizes.Flexible = std::max(sizes.Flexible, own.Flexible);
  }
  sizes.Preferred = std::max(sizes.Preferred, sizes.Minimum);
  return sizes;
}

}  // namespace engine
