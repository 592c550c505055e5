// Moves an object and those below it by authored animations.
//
//   {"class": "Animator", "Graph": "gallery/greeter"}         // see animator_graph.h
//
//   animator->SetTrigger("Greet");                // the graph decides what follows
//   animator->Play("Greet");                      // at once
//
//   animator->Speed = 0;                          // scrubbed by something else:
//   animator->Play("Greet", elapsed / duration);  // shows that pose before it returns
//
// Each time that it is switched on it begins anew.
#pragma once

#include "engine/effects/animator_graph.h"
#include "engine/scene/component.h"

namespace engine {

class Animator : public Component {
 public:
  Asset<AnimatorGraph> Graph;
  std::string First;  // the state that it begins with; empty: the graph's first
  float Speed = 1;    // at 0 nothing is called, and no state follows

  // From a part of the state's time, 0 to 1. A state that isn't there is logged.
  void Play(std::string_view state, float from = 0);
  // The name of the state that it is in; empty without a graph.
  const std::string& State() const;
  // Of that state, in seconds.
  float Length() const;

  // --- Parameters, by name or by its number, which never changes.
  struct Parameter {
    Parameter(int number) : Number(number) {}
    Parameter(std::string_view name) : Number(Id(name)) {}
    Parameter(const std::string& name) : Number(Id(name)) {}
    Parameter(const char* name) : Number(Id(name)) {}
    int Number;
  };
  static int Id(std::string_view name);

  // On until a change of state has used it up. It takes effect in this frame.
  void SetTrigger(Parameter trigger) { set(trigger, 1, true); }
  void ResetTrigger(Parameter trigger) { set(trigger, 0, true); }
  void SetBool(Parameter parameter, bool on) { set(parameter, on ? 1.0f : 0.0f, false); }
  void SetFloat(Parameter parameter, float value) { set(parameter, value, false); }
  bool Bool(Parameter parameter) const { return Float(parameter) != 0; }
  float Float(Parameter parameter) const;

  // Lets time pass for this one; each frame does it.
  void Advance(float seconds);
  // Goes over to another state if one is due.
  void FollowParameters();

  void OnEnabled() override;
  void OnDisabled() override;
  static void Describe(Type<Animator>& type);

 private:
  struct Pose {  // away from how a part was made
    Vector3 Position;
    Vector3 Angles;
    Vector3 Scale = One;
    float Alpha = 1;
    float Active = 1;
  };
  struct Part {  // as it was made
    std::string Path;
    Ref<SceneObject> Object;
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale;
    float Alpha = 1;
    bool Moves = false, Turns = false, Grows = false, Fades = false, Switches = false;
    int Twin = 0;  // on the other side
    Pose Shown;
    Pose Before;  // when the state changed
  };
  struct Value {
    int Parameter;
    float Is;
    bool IsTrigger;
  };

  void setTrigger(const std::string& name) { SetTrigger(name); }

  void set(Parameter parameter, float value, bool isTrigger);
  void bind();
  void begin();
  void addPart(const std::string& path, const PartCurves& curves);
  bool take(const std::vector<AnimatorChange>& changes, bool isAtEnd);
  bool isDue(const AnimatorChange& change);
  void enter(int newState, float from, float fade);
  void call(float upTo);
  void makeCall(const AnimatorCall& one);
  void show();
  static void put(Part& part, const Pose& pose);
  const AnimatorState& current() const { return bound->States[static_cast<size_t>(state)].second; }

  Asset<AnimatorGraph> bound;  // the graph that all below belongs to
  std::vector<Part> parts;
  std::vector<std::vector<const PartCurves*>> curves;  // of each state, for each part
  std::vector<Value> values;
  int state = -1;
  int changes = 0;    // of state, so far
  float time = 0;     // in it
  float called = -1;  // up to which its calls were made
  float fade = 0;     // how long the pose before goes over into this one, and has so far
  float faded = 0;
  bool isAsked = false;  // a parameter has changed

  friend FIELDS_OF(Animator, Component, Graph, First, Speed)
};

}  // namespace engine
