/*
 * Plays the states of a graph on an object and the parts below it. Two hooks drive each running
 * animator in a frame: Advance lets time pass, makes the calls that fall due and follows changes;
 * later FollowParameters looks for changes again if a parameter was set since. A change goes
 * through enter, which begins the state, and show, which works out each part's pose from the
 * curves and has put write it. Poses are relative to how bind found the parts, so bind comes
 * before any use of the state; it returns at once while the graph is the same.
 */
#include "engine/effects/animator.h"

#include <cmath>

#include "base/log.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/operation.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/scene/world.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"

namespace engine {

REGISTER_TYPE(Animator)
void Animator::Describe(Type<Animator>& type) {
  type.Operation("SetTrigger", &Animator::setTrigger);
}

namespace {

SteadyList<Animator*> active;

const FrameHook animating(Phase::Animation, [] {
  for (Animator* animator : active.Now())
    if (animator->IsRunning())
      World::Call(*animator, "Advance", [=] { animator->Advance(Time::Delta()); });
});
// What tweens, tasks and late steps have asked for shows in the same frame.
const FrameHook following(Phase::Effects, [] {
  for (Animator* animator : active.Now())
    if (animator->IsRunning()) animator->FollowParameters();
});

// Reads the same kind of place that Move writes, so that a pose can be added to it: anchored for a
// UiObject, else Position.
Vector3 PlaceOf(SceneObject& object) {
  if (auto* rectangle = dynamic_cast<UiObject*>(&object)) return rectangle->AnchoredPosition();
  return object.Position();
}

void Move(SceneObject& object, Vector3 place) {
  if (auto* rectangle = dynamic_cast<UiObject*>(&object))
    rectangle->SetAnchoredPosition(place.XY());
  else
    object.SetPosition(place);
}

// Whatever it has that can fade: all of it, or its own picture.
template <class Use>
void UseFading(SceneObject& object, Use use) {
  // Hands over a getter and a setter for the first of these that is found. With none of them
  // nothing is called, and the part's Alpha stays 1.
  if (auto* group = object.Find<CanvasGroup>())
    use([=] { return group->Alpha(); }, [=](float alpha) { group->SetAlpha(alpha); });
  else if (auto* graphic = object.Find<Graphic>())
    use([=] { return graphic->Color().A; },
        [=](float alpha) { graphic->SetColor(graphic->Color().WithAlpha(alpha)); });
  else if (auto* sprite = object.Find<SpriteRenderer>())
    use([=] { return sprite->Color().A; },
        [=](float alpha) { sprite->SetColor(sprite->Color().WithAlpha(alpha)); });
}

// "LeftArm/RightRing" becomes "RightArm/LeftRing". What was swapped is passed over; the loop's own
// ++i counts for its last letter.
std::string OtherSide(std::string path) {
  for (size_t i = 0; i < path.size(); ++i) {
    if (path.compare(i, 4, "Left") == 0) {
      path.replace(i, 4, "Right");
      i += 4;
    } else if (path.compare(i, 5, "Right") == 0) {
      path.replace(i, 5, "Left");
      i += 3;
    }
  }
  return path;
}

}  // namespace

// Numbers are places in a list that all animators share and that only grows. The search is linear,
// so keep the number of a name that is used often.
int Animator::Id(std::string_view name) {
  static std::vector<std::string> names;
  for (size_t i = 0; i < names.size(); ++i)
    if (names[i] == name) return static_cast<int>(i);
  names.emplace_back(name);
  return static_cast<int>(names.size()) - 1;
}

// --- Its parts

// Finds what the graph moves, and begins with its first state.
void Animator::bind() {
  if (bound == Graph) return;
  // The old parts go back to how they were made before they are dropped; else addPart would take a
  // shown pose for the made one.
  for (Part& part : parts) put(part, {});
  parts.clear();
  curves.clear();
  state = -1;
  bound = Graph;
  if (!Graph) return;
  for (const auto& [name, one] : Graph->States)
    for (const auto& [path, partCurves] : one.Curves) {
      addPart(path, partCurves);
      const std::string twin = OtherSide(path);
      // The twin gets the curves too, so that it is marked as moved even if no state names it.
      if (!Graph->MirroredBy.empty() && twin != path) addPart(twin, partCurves);
    }
  // A row points into the graph that `bound` holds, with null for each part that the state doesn't
  // name.
  for (const auto& [name, one] : Graph->States) {
    auto& row = curves.emplace_back(parts.size());
    for (const auto& [path, partCurves] : one.Curves)
      for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].Path == path) row[i] = &partCurves;
  }
  for (size_t i = 0; i < parts.size(); ++i) {
    parts[i].Twin = static_cast<int>(i);
    for (size_t other = 0; other < parts.size(); ++other)
      if (parts[other].Path == OtherSide(parts[i].Path)) parts[i].Twin = static_cast<int>(other);
  }
  begin();
}

void Animator::begin() {
  const int first = First.empty() ? 0 : Graph->Find(First);
  if (first < 0)
    base::Log::Write(base::LogKind::Warning,
                     Object().Name + " has no state \"" + First + "\" to begin with");
  // An unknown First falls back to the graph's first state.
  enter(std::max(first, 0), 0, 0);
}

void Animator::addPart(const std::string& path, const PartCurves& c) {
  auto part = std::find_if(parts.begin(), parts.end(),
                           [&](const Part& known) { return known.Path == path; });
  if (part == parts.end()) {
    SceneObject* moved = Object().FindByPath(path);
    if (!moved)
      base::Log::Write(base::LogKind::Warning,
                       Object().Name + " has no part \"" + path + "\" for its animator to move");
    // Kept even when no object was found: the warning then comes once per bind, and put skips the
    // part.
    parts.push_back({path, moved});
    part = parts.end() - 1;
    if (moved) {
      part->Position = PlaceOf(*moved);
      part->Rotation = moved->Rotation();
      part->Scale = moved->Scale();
      UseFading(*moved, [&](auto get, auto) { part->Alpha = get(); });
    }
  }
  // The flags add up over all states: if one state turns a part, the others have to turn it back.
  const auto has = [](auto&... any) { return (... || !any.Keys.empty()); };
  part->Moves |= has(c.X, c.Y, c.Z);
  part->Turns |= has(c.AngleX, c.AngleY, c.AngleZ);
  part->Grows |= has(c.Scale, c.ScaleX, c.ScaleY, c.ScaleZ);
  part->Fades |= has(c.Alpha);
  part->Switches |= has(c.Active);
}

void Animator::OnEnabled() {
  active.Change().push_back(this);
  if (bound == Graph && Graph) return begin();
  bind();
}

void Animator::OnDisabled() {
  std::erase(active.Change(), this);
  // Triggers that still wait are dropped; bools and floats outlast being switched off.
  for (Value& value : values)
    if (value.IsTrigger) value.Is = 0;
}

// --- Parameters

void Animator::set(Parameter parameter, float value, bool isTrigger) {
  isAsked = true;
  for (Value& known : values)
    if (known.Parameter == parameter.Number) {
      known.Is = value;
      known.IsTrigger = isTrigger;
      return;
    }
  values.push_back({parameter.Number, value, isTrigger});
}

float Animator::Float(Parameter parameter) const {
  for (const Value& value : values)
    if (value.Parameter == parameter.Number) return value.Is;
  return 0;
}

// --- States

const std::string& Animator::State() const {
  static const std::string none;
  return state < 0 ? none : bound->States[static_cast<size_t>(state)].first;
}

float Animator::Length() const { return state < 0 ? 0 : current().Seconds; }

void Animator::Play(std::string_view name, float from) {
  // Takes up a newly set Graph first, so that enter indexes the same graph in which the name is
  // found.
  bind();
  const int found = Graph ? Graph->Find(name) : -1;
  if (found < 0)
    return base::Log::Write(base::LogKind::Warning, "the animator of " + Object().Name +
                                                        " has no state " + std::string(name));
  enter(found, from, 0);
}

// Begins a state, also the same one again. `changes` lets Advance and call notice that, which the
// state's number alone wouldn't show.
void Animator::enter(int newState, float from, float newFade) {
  state = newState;
  ++changes;
  time = Clamp01(from) * current().Seconds;
  // From 0, calls at time 0 are still to come; from later on, those up to that moment count as
  // made.
  called = from > 0 ? time : -1;
  fade = newFade;
  faded = 0;
  // Fades from what is shown now, even amid another fade, so this comes before show overwrites it.
  for (Part& part : parts) part.Before = part.Shown;
  show();
}

// Says whether all conditions hold and, if so, uses up their triggers; ask only when the change
// will then be taken. A parameter that was never set is off.
bool Animator::isDue(const AnimatorChange& change) {
  bool usesTrigger = false;
  for (const std::string& name : change.When) {
    const bool mustBeOff = name.starts_with('!');
    const int parameter = Id(std::string_view(name).substr(mustBeOff));
    const auto value = std::find_if(values.begin(), values.end(),
                                    [&](const Value& v) { return v.Parameter == parameter; });
    const bool isOn = value != values.end() && value->Is != 0;
    if (isOn == mustBeOff) return false;
    usesTrigger |= isOn && value->IsTrigger;
  }
  // Else what stays on would begin its state over and over.
  if (!usesTrigger && !change.AtEnd && change.To == State()) return false;
  // Only now that nothing can fail any more, so that a change that isn't due leaves its triggers
  // to others.
  for (const std::string& name : change.When)
    for (Value& value : values)
      if (value.IsTrigger && value.Parameter == Id(name)) value.Is = 0;
  return true;
}

bool Animator::take(const std::vector<AnimatorChange>& changesToTry, bool isAtEnd) {
  for (const AnimatorChange& change : changesToTry) {
    // AtEnd is tested first, since isDue could use up the triggers of a change that has to wait.
    if ((change.AtEnd && !isAtEnd) || !isDue(change)) continue;
    // Counts on AnimatorGraph::OnRead, which throws for a To without a state.
    const int next = bound->Find(change.To);
    const std::string& start = bound->States[static_cast<size_t>(next)].second.StartsAt;
    const float from = start.empty() ? 0 : Float(start);
    // Only the fraction counts: 2.25 begins at 0.25, and -0.25 at 0.75.
    enter(next, from - std::floor(from), change.Fade);
    return true;
  }
  return false;
}

void Animator::FollowParameters() {
  bind();
  // The flag goes down in any case, as Advance tries the changes without it. Those with AtEnd are
  // left to Advance.
  if (!std::exchange(isAsked, false) || state < 0 || Speed == 0) return;
  take(bound->FromAny, false) || take(current().Next, false);
}

void Animator::Advance(float seconds) {
  bind();
  const float passed = seconds * Speed;
  if (state < 0 || passed <= 0) return;
  time += passed;
  faded += passed;
  const int before = changes;
  const float length = current().Seconds;
  const bool isAtEnd = time >= length;
  if (isAtEnd) {
    // A round is finished before the next begins: with a length of 1 and a time of 1.125, the
    // calls up to 1 are made, then those from 0 to 0.125.
    call(length);
    if (changes != before || !IsRunning()) return;  // one of the calls has led elsewhere
    // A state that doesn't loop rests at its end, where its AtEnd changes can still be taken in
    // later steps.
    time = current().Loops ? std::fmod(time, length) : length;
    if (current().Loops) called = -1;
  }
  call(time);
  if (changes != before || !IsRunning()) return;
  isAsked = false;
  if (!take(bound->FromAny, isAtEnd) && !take(current().Next, isAtEnd)) show();
}

// Makes the calls that lie between the last time and this one.
void Animator::call(float upTo) {
  // Moved on before the calls are made, as one of them may enter a state, which sets it anew. The
  // start is left out and the end included: a call at 0.5 comes in the step from 0.375 to 0.5, not
  // in the next.
  const float from = std::exchange(called, upTo);
  const int before = changes;
  const Asset<AnimatorGraph> graph = bound;  // a call may end it
  for (const AnimatorCall& one : current().Calls) {
    if (one.Time <= from || one.Time > upTo) continue;
    makeCall(one);
    if (changes != before || !IsRunning()) return;
  }
}

void Animator::makeCall(const AnimatorCall& one) {
  for (Component* component : Object().Components()) {
    const Operation* operation = FindOperation(*component, one.Call);
    // An operation with a parameter needs a call that has With, one without needs a call that has
    // none. Only the first that fits is called.
    if (!operation || (*operation->Parameter == typeid(void)) != one.With.IsNull()) continue;
    std::shared_ptr<const void> argument;
    if (!one.With.IsNull()) {
      base::JsonReader reader;
      argument = operation->ReadArgument(reader, one.With);
      reader.ThrowFaults();
    }
    return operation->Call(*component, argument.get());
  }
  base::Log::Write(base::LogKind::Warning, "nothing on " + Object().Name + " can " + one.Call +
                                               " as its animation " + State() + " asks");
}

// --- Showing it

void Animator::show() {
  const auto at = [this](const Curve& curve, float rest) {
    return curve.Keys.empty() ? rest : curve.At(time);
  };
  const bool isMirrored = !bound->MirroredBy.empty() && Bool(bound->MirroredBy);
  // Without a fade this is 1, and nothing is divided by 0.
  const float progress = faded < fade ? faded / fade : 1;
  // Eases in and out: 0.25 gives about 0.16, and 0.5 stays 0.5.
  const float blend = progress * progress * (3 - 2 * progress);
  const auto& row = curves[static_cast<size_t>(state)];
  for (size_t i = 0; i < parts.size(); ++i) {
    Part& part = parts[i];
    Pose pose;
    // Without curves the default pose stays, which is how the part was made. Mirrored, a part
    // takes the curves of its twin.
    if (const PartCurves* c = row[isMirrored ? static_cast<size_t>(part.Twin) : i]) {
      pose.Position = {at(c->X, 0), at(c->Y, 0), at(c->Z, 0)};
      pose.Angles = {at(c->AngleX, 0), at(c->AngleY, 0), at(c->AngleZ, 0)};
      pose.Scale = Vector3(at(c->ScaleX, 1), at(c->ScaleY, 1), at(c->ScaleZ, 1)) * at(c->Scale, 1);
      pose.Alpha = at(c->Alpha, 1);
      pose.Active = at(c->Active, 1);
    }
    // A reflection across the plane X = 0 keeps the turn about X and reverses the other two.
    if (isMirrored) {
      pose.Position.X = -pose.Position.X;
      pose.Angles.Y = -pose.Angles.Y;
      pose.Angles.Z = -pose.Angles.Z;
    }
    // Active isn't blended: it follows the new state from its beginning.
    if (blend < 1) {
      const Pose& before = part.Before;
      pose.Position = Lerp(before.Position, pose.Position, blend);
      pose.Angles = Lerp(before.Angles, pose.Angles, blend);
      pose.Scale = Lerp(before.Scale, pose.Scale, blend);
      pose.Alpha = Lerp(before.Alpha, pose.Alpha, blend);
    }
    part.Shown = pose;
    put(part, pose);
  }
}

// Writes only what some state of the graph has curves for, so the rest is left as other code sets
// it. A part made at -5 with a pose of 1 stands at -4.
void Animator::put(Part& part, const Pose& pose) {
  if (!part.Object) return;
  SceneObject& moved = *part.Object;
  if (part.Moves) Move(moved, part.Position + pose.Position);
  if (part.Turns) moved.SetRotation(part.Rotation * Quaternion::FromAngles(pose.Angles));
  if (part.Grows) moved.SetScale(part.Scale * pose.Scale);
  if (part.Fades) UseFading(moved, [&](auto, auto set) { set(part.Alpha * Clamp01(pose.Alpha)); });
  if (part.Switches) moved.SetActive(pose.Active > 0.5f);
}

}  // namespace engine
