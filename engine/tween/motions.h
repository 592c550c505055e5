// Ready-made tweens. The object that moves is their target; a tween goes when it ends.
//
// For anything else: Animate(getter, setter, end, seconds). For a property of a component or
// object, which is a pair of functions `Volume()` and `SetVolume(value)`:
//
//   Animate(source, &AudioSource::Volume, &AudioSource::SetVolume, 0, 2)
#pragma once

#include "engine/math/color.h"
#include "engine/scene/ui_object.h"
#include "engine/tween/tween.h"

namespace engine {

// --- Any value: float, int (rounded on the way), Vector2, Vector3 or Color.
template <class Value>
Tween Animate(std::function<Value()> get, std::function<void(Value)> set,
              std::type_identity_t<Value> end, float seconds);
template <class Object, class Class, class Value, class Result>
Tween Animate(Object& object, Value (Class::*get)() const, Result (Class::*set)(Value),
              std::type_identity_t<Value> end, float seconds);

// --- Place. Without a given one the position is that in the parent.
Tween MoveTo(SceneObject& object, Vector3 position, float seconds);
Tween MoveToWorld(SceneObject& object, Vector3 position, float seconds);
Tween MoveAnchoredTo(UiObject& object, Vector2 position, float seconds);
// Relative: several at once add up.
Tween MoveBy(SceneObject& object, Vector3 way, float seconds);
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds);
// Three plain numbers: from 0 to 720 is two turns.
Tween TurnTo(SceneObject& object, Vector3 degrees, float seconds);
Tween TurnToWorld(SceneObject& object, Vector3 degrees, float seconds);
Tween SizeTo(UiObject& object, Vector2 sizeDelta, float seconds);

// --- Punch: a blow that swings out. Shake: chance. Both end exactly where they began.
struct Punch {
  int Vibrato = 10;      // swings in a second
  float Elasticity = 1;  // how far it swings back beyond its place, 0 to 1
};
struct Shake {
  int Vibrato = 10;
  float Randomness = 90;  // how far the directions stray, in degrees
  bool FadeOut = true;
};
Tween PunchPosition(SceneObject& object, Vector3 blow, float seconds, Punch how = {});
Tween PunchAngles(SceneObject& object, Vector3 blow, float seconds, Punch how = {});
Tween PunchScale(SceneObject& object, Vector3 blow, float seconds, Punch how = {});
Tween ShakePosition(SceneObject& object, Vector3 strength, float seconds, Shake how = {});
Tween ShakeAngles(SceneObject& object, Vector3 strength, float seconds, Shake how = {});
Tween ShakeScale(SceneObject& object, Vector3 strength, float seconds, Shake how = {});

// --- Components, by the names of their properties.
template <class T>
Tween FadeTo(T& what, float alpha, float seconds);  // Alpha, or the alpha of Color
template <class T>
Tween ColorTo(T& what, Color color, float seconds);
template <class T>
Tween FillTo(T& image, float amount, float seconds);  // FillAmount
template <class T>
Tween VolumeTo(T& source, float volume, float seconds);
// Character by character, from the text that is there; tags appear whole.
template <class T>
Tween RevealText(T& label, std::string text, float seconds);

// --- Time
Tween TimeScaleTo(float scale, float seconds);  // runs on real time
Tween CallAfter(float seconds, std::function<void()> call, Clock clock = Clock::Scaled);

}  // namespace engine
