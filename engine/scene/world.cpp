/*
 * Keeps the tree of scene objects and runs the hooks of their components over a frame. Objects
 * enter lists through attach() and leave them through detach(); activity then spreads down a
 * branch and decides which components run. Such changes set a shared flag, and startNew() rebuilds
 * the step lists from the tree when it finds it set. Destruction has two halves: mark() takes a
 * part out of the tree at once, while its last hooks and release follow in DestroyMarked(), or
 * directly in destroy().
 */
#include "engine/scene/world.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "engine/scene/ui_object.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

struct Marked {  // for destruction: one of the two
  SceneObject* Object;
  engine::Component* Component;
};
struct MarkedLater {
  Ref<Tracked> Part;
  double Time;
};

std::vector<Marked> marked;
std::vector<MarkedLater> markedLater;
std::vector<Ref<Component>> fresh;  // waiting for their OnStarted
// In the order of the tree, as it was when it last changed. A step may end what comes later: memory
// stays until the frame is over, and by then the lists are made anew.
std::vector<Component*> updates;
std::vector<Component*> afterUpdates;

// Per axis, with 0 where the divisor is 0: (6, 4, 1) by (2, 0, 1) gives (3, 0, 1).
Vector3 Divided(Vector3 a, Vector3 b) {
  const auto part = [](float x, float y) { return y != 0 ? x / y : 0; };
  return {part(a.X, b.X), part(a.Y, b.Y), part(a.Z, b.Z)};
}

const FrameHook update(Phase::Update, World::Update);
const FrameHook afterUpdate(Phase::AfterUpdate, World::AfterUpdate);
const FrameHook destruction(Phase::Destruction, World::DestroyMarked);

}  // namespace

std::vector<std::unique_ptr<Scene>> World::Scenes;
Scene* World::Active = nullptr;
bool World::hasChanged = false;

void World::Begin() {
  AddScene("");
  Active = &AddScene("Start");
}

void World::End() {
  while (!Scenes.empty()) RemoveScene(*Scenes.back());
  DestroyMarked();
  markedLater.clear();
  fresh.clear();
  updates.clear();
  afterUpdates.clear();
}

Scene& World::AddScene(std::string name) {
  Scenes.push_back(std::make_unique<Scene>());
  Scenes.back()->Name = std::move(name);
  return *Scenes.back();
}

void World::RemoveScene(Scene& scene) {
  scene.IsClosing = true;
  if (Active == &scene)
    for (const auto& other : Scenes)
      if (!other->IsClosing) Active = other.get();
  // A last hook may still put something into the scene.
  while (!scene.Objects.Peek().empty()) destroy(*scene.Objects.Peek().front());
  // Where no other open scene was found, Active would point to freed memory after the next line.
  if (Active == &scene) Active = nullptr;
  std::erase_if(Scenes, [&](const auto& one) { return one.get() == &scene; });
}

// --- Places

SteadyList<SceneObject*>* World::listOf(const SceneObject& object) {
  // Only topmost objects have a scene pointer; for a child it is null.
  if (object.parent) return &object.parent->children;
  return object.scene ? &object.scene->Objects : nullptr;  // templates are in neither
}

const std::vector<SceneObject*>& World::Siblings(const SceneObject& object) {
  static const std::vector<SceneObject*> nobody;
  const auto* list = listOf(object);
  return list ? list->Peek() : nobody;
}

void World::attach(SceneObject& object, SceneObject* parent, Scene* scene) {
  object.parent = parent;
  object.scene = scene;
  if (auto* list = listOf(object)) list->Change().push_back(&object);
  object.markMoved();
  object.onParentRect();
  hasChanged = true;
}

// The parent and scene pointers stay as they were; mark() still tells the old parent through them.
void World::detach(SceneObject& object) {
  if (auto* list = listOf(object)) std::erase(list->Change(), &object);
  hasChanged = true;
}

void World::Place(SceneObject& object, SceneObject* parent, Scene* scene) {
  if (parent && parent->HasEnded())
    throw base::Error(base::ErrorKind::InvalidOperation,
                      parent->Name + " has ended, nothing can be put into it");
  attach(object, parent, parent ? nullptr : scene);
  // Under a parent that is Leaving, the newcomer is Leaving too. This comes before
  // refreshActivity(), since create() and setRunning() pass over components that aren't live.
  if (parent && parent->life != Tracked::Life::Live) setLife(object, parent->life);
  refreshActivity(object);
  notify(parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

void World::Move(SceneObject& object, SceneObject* parent, Keep keep) {
  // No parent before and after means nothing to do, unless the object has no scene either: such a
  // loose one still has to be attached.
  if (object.HasEnded() || (parent == object.parent && (parent || object.scene))) return;
  for (const SceneObject* above = parent; above; above = above->parent)
    if (above == &object)
      throw base::Error(base::ErrorKind::Argument, object.Name + " can't be put into itself");
  if (parent && parent->HasEnded())
    throw base::Error(base::ErrorKind::InvalidOperation,
                      parent->Name + " has ended, nothing can be put into it");

  const SceneObject* top = &object;
  while (top->parent) top = top->parent;
  // An object moved to the top stays in the scene of its old tree; one from a closing scene, or
  // from none, goes to the active one.
  Scene* scene = top->scene && !top->scene->IsClosing ? top->scene : Active;
  // Read before the object changes parents, as these depend on the old ones.
  const Vector3 position = object.WorldPosition();
  const Quaternion rotation = object.WorldRotation();
  const Vector3 scale = object.WorldScale();

  SceneObject* before = object.parent;
  detach(object);
  attach(object, parent, parent ? nullptr : scene);
  const Tracked::Life life = parent ? parent->life : Tracked::Life::Live;
  if (life != object.life)
    setLife(object, life);  // it is saved from a dying parent, or comes to one
  if (keep == Keep::WorldPlace) {
    object.SetWorldPosition(position);
    object.SetWorldRotation(rotation);
    // A world scale of 2 under a parent scaled by 4 becomes 2 / 4 = 0.5. On an axis where the
    // parent's scale is 0 it becomes 0.
    object.SetScale(parent ? Divided(scale, parent->WorldScale()) : scale);
  }
  refreshActivity(object);
  notify(&object, "OnParentChanged", &Component::OnParentChanged);
  notify(before, "OnChildrenChanged", &Component::OnChildrenChanged);
  notify(parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

void World::MoveToScene(SceneObject& object, Scene& scene) {
  Move(object, nullptr, Keep::WorldPlace);
  // Hooks called by Move() may have ended the object, and Move() may have put it into this very
  // scene.
  if (object.HasEnded() || object.scene == &scene) return;
  detach(object);
  attach(object, nullptr, &scene);
}

void World::SetIndex(SceneObject& object, int index) {
  auto* list = listOf(object);
  if (!list || object.HasEnded()) return;
  auto& siblings = list->Change();
  std::erase(siblings, &object);
  // Counted without the object itself: among 4 siblings last is 3, so index 9 puts it at the end
  // and -1 at the front.
  const auto last = static_cast<int>(siblings.size());
  siblings.insert(siblings.begin() + std::clamp(index, 0, last), &object);
  hasChanged = true;
  notify(object.parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

void World::notify(SceneObject* object, const char* name, void (Component::*hook)()) {
  if (!object || !object->activeInTree || !dynamic_cast<UiObject*>(object)) return;
  for (Component* component : object->Components())
    if (component->IsRunning()) Call(*component, name, [&] { (component->*hook)(); });
}

// --- Activity

void World::refreshActivity(SceneObject& object) {
  const bool isActive = object.active && (object.parent ? object.parent->activeInTree
                                                        : object.scene && !object.scene->IsClosing);
  if (isActive == object.activeInTree) return;
  // Collected before the first hook runs, as hooks may change the lists being walked. Parents come
  // before their children, and OnCreated goes through the whole branch before the first OnEnabled.
  std::vector<Component*> components;
  setActiveInTree(object, isActive, components);
  hasChanged = true;
  // Each hook may change everything: so the two passes ask again.
  if (isActive)
    for (Component* component : components) create(*component);
  // When the branch was switched off, setRunning() turns enabled into false by itself, since
  // activeInTree is false by now.
  for (Component* component : components) setRunning(*component, component->enabled);
}

void World::setActiveInTree(SceneObject& object, bool active, std::vector<Component*>& changed) {
  object.activeInTree = active;
  if (!active) ++object.deactivations;
  for (Component* component : object.components.Peek()) changed.push_back(component);
  for (SceneObject* child : object.children.Peek())
    if (child->active && child->activeInTree != active) setActiveInTree(*child, active, changed);
}

void World::create(Component& component) {
  if (component.wasCreated || !component.IsLive() || !component.sceneObject->activeInTree) return;
  // Set before the call, so that a hook leading back here doesn't run twice.
  component.wasCreated = true;
  Call(component, "OnCreated", [&] { component.OnCreated(); });
}

void World::setRunning(Component& component, bool running) {
  // The request counts only together with these: an enabled component under an inactive object
  // doesn't run until refreshActivity() asks again.
  running =
      running && component.wasCreated && component.IsLive() && component.sceneObject->activeInTree;
  if (running == component.running) return;
  component.running = running;
  hasChanged = true;
  if (running) {
    // Switching off and on before the start queues it twice; startNew() skips the second by
    // wasStarted.
    if (!component.wasStarted) fresh.push_back(component);
    Call(component, "OnEnabled", [&] { component.OnEnabled(); });
  } else {
    Call(component, "OnDisabled", [&] { component.OnDisabled(); });
  }
}

// --- Steps

void World::startNew() {
  // Some start others.
  while (!fresh.empty())
    for (const Ref<Component>& component : std::exchange(fresh, {})) {
      // One that was disabled meanwhile is dropped; as wasStarted is still false, setRunning()
      // queues it again when it is enabled.
      if (!component || !component->IsRunning() || component->wasStarted) continue;
      component->wasStarted = true;
      Call(*component, "OnStarted", [&] { component->OnStarted(); });
    }
  // Tested after the loop, so that what the OnStarted hooks changed is in the lists too.
  if (!std::exchange(hasChanged, false)) return;
  updates.clear();
  afterUpdates.clear();
  for (const auto& scene : Scenes)
    for (const SceneObject* object : scene->Objects.Peek()) collectSteps(*object);
}

void World::collectSteps(const SceneObject& object) {
  if (!object.activeInTree) return;
  for (Component* component : object.components.Peek()) {
    if (!component->running) continue;
    if (component->classInfo->HasUpdate) updates.push_back(component);
    if (component->classInfo->HasAfterUpdate) afterUpdates.push_back(component);
  }
  for (const SceneObject* child : object.children.Peek()) collectSteps(*child);
}

void World::Update() {
  startNew();
  // A component made during this loop isn't in the list and waits for the next startNew().
  for (Component* component : updates)
    if (component->IsRunning()) Call(*component, "Update", [&] { component->Update(); });
}

void World::AfterUpdate() {
  startNew();
  for (Component* component : afterUpdates)
    if (component->IsRunning()) Call(*component, "AfterUpdate", [&] { component->AfterUpdate(); });
  startNew();  // so that nothing is drawn that hasn't started
}

// --- Destruction

void World::mark(SceneObject& object) {
  if (object.HasEnded()) return;
  detach(object);
  setLife(object, Tracked::Life::Leaving);
  // Children aren't ended here, only set to Leaving: until runLastHooks() reaches them, a hook can
  // still move them out.
  for (Component* component : object.components.Peek()) component->End();
  object.End();
  marked.push_back({&object, nullptr});
  notify(object.parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

void World::mark(Component& component) {
  if (component.HasEnded()) return;
  // Taken off the list, or retire() of the object would retire it a second time.
  std::erase(component.sceneObject->components.Change(), &component);
  component.End();
  hasChanged = true;
  marked.push_back({nullptr, &component});
}

void World::markLater(Tracked& part, float delay) {
  markedLater.push_back({part, Time::Now() + delay});
}

void World::DestroyMarked() {
  if (!markedLater.empty()) {
    // Gathered first: mark() calls hooks, and one that reaches markLater() would change the list
    // while erase_if walks it.
    std::vector<Ref<Tracked>> due;
    std::erase_if(markedLater, [&](const MarkedLater& later) {
      // Not due yet: kept, unless the part is gone already.
      if (later.Time > Time::Now()) return !later.Part;
      due.push_back(later.Part);
      return true;
    });
    for (const Ref<Tracked>& part : due) {
      if (auto* object = dynamic_cast<SceneObject*>(part.Get())) mark(*object);
      if (auto* component = dynamic_cast<Component*>(part.Get())) mark(*component);
    }
  }
  // The last hooks of some may destroy others.
  while (!marked.empty())
    for (const Marked& one : std::exchange(marked, {})) {
      if (one.Object) {
        // Hooks for the whole branch first, as they may still reach any part of it; then what is
        // left of it is retired.
        runLastHooks(*one.Object);
        retire(*one.Object);
      } else {
        runLastHooks(*one.Component);
        Retire(one.Component);
      }
    }
}

void World::destroy(SceneObject& object) {
  if (object.HasEnded()) return;
  mark(object);
  marked.pop_back();
  runLastHooks(object);
  retire(object);
}

void World::destroy(Component& component) {
  if (component.HasEnded()) return;
  mark(component);
  // The entry that mark() just added is this component's. It is retired here, so DestroyMarked()
  // must not find it.
  marked.pop_back();
  runLastHooks(component);
  Retire(&component);
}

void World::runLastHooks(Component& component) {
  // Each flag is cleared before its hook, so a second pass calls neither again. A component that
  // never was created gets no OnDestroyed.
  if (std::exchange(component.running, false))
    Call(component, "OnDisabled", [&] { component.OnDisabled(); });
  if (std::exchange(component.wasCreated, false))
    Call(component, "OnDestroyed", [&] { component.OnDestroyed(); });
  component.End();
}

void World::runLastHooks(SceneObject& object) {
  for (Component* component : object.Components()) runLastHooks(*component);
  object.End();
  // A hook may move children out, which then survive, or in.
  for (bool found = true; found;) {
    // Ending a child keeps it from being found again, so the rounds stop once one meets no unended
    // child.
    found = false;
    for (SceneObject* child : object.Children())
      if (child->parent == &object && !child->HasEnded()) {
        found = true;
        runLastHooks(*child);
      }
  }
}

void World::setLife(SceneObject& object, Tracked::Life life) {
  object.life = life;
  for (Component* component : object.components.Peek()) component->life = life;
  for (SceneObject* child : object.children.Peek()) setLife(*child, life);
}

void World::retire(SceneObject& object) {
  for (Component* component : object.components.Peek()) Retire(component);
  for (SceneObject* child : object.children.Peek()) retire(*child);
  Retire(&object);
}

void World::logFailure(const Component& component, const char* hook, const char* text) {
  base::Log::Write(base::LogKind::Exception, std::string(text) + " (" + component.classInfo->Name +
                                                 "." + hook + " of " + component.sceneObject->Name +
                                                 ")");
}

}  // namespace engine
