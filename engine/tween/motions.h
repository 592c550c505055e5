// Ready-made tweens. What moves is their target, and they go when it ends.
//
//   MoveTo(panel, {0, -40}, 0.3f).SetEase(Ease::OutBack);
//   FadeTo(group, 0, 0.2f);
//
// For any other property, which is a pair of functions `Volume()` and `SetVolume(value)`:
//
//   Animate(source, &AudioSource::Volume, &AudioSource::SetVolume, 0, 2)
#pragma once

#include "engine/math/color.h"
#include "engine/scene/ui_object.h"
#include "engine/tween/tween_core.h"

namespace engine {

// --- Any value: float, int (rounded on the way), Vector2, Vector3 or Color. Without a target.
template <class Value>
Tween Animate(std::function<Value()> get, std::function<void(Value)> set,
              std::type_identity_t<Value> end, float seconds);
template <class Object, class Owner, class Value, class OtherOwner>
Tween Animate(Object& object, Value (Owner::*get)() const, void (OtherOwner::*set)(Value),
              std::type_identity_t<Value> end, float seconds);

// --- Place: in the parent, or in the world.
Tween MoveTo(SceneObject& object, Vector3 position, float seconds);
Tween MoveToWorld(SceneObject& object, Vector3 position, float seconds);
Tween MoveAnchoredTo(UiObject& object, Vector2 position, float seconds);
Tween SizeTo(UiObject& object, Vector2 sizeDelta, float seconds);
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds);
// The angles are plain numbers: from 0 to 720 is two turns.
Tween TurnTo(SceneObject& object, Vector3 angles, float seconds);
Tween TurnToWorld(SceneObject& object, Vector3 angles, float seconds);
// From wherever it is; several at once add up. Turns are about the object's own axes.
Tween MoveBy(SceneObject& object, Vector3 way, float seconds);
Tween TurnBy(SceneObject& object, Vector3 angles, float seconds);

// --- A punch is a blow that swings out, a shake is chance. Both end exactly where they began.
struct PunchOptions {
  int Vibrato = 10;      // how often it swings in a second
  float Elasticity = 1;  // how far it swings beyond its place, from 0 to 1
};
struct ShakeOptions {
  int Vibrato = 10;       // how often it jumps in a second
  float Randomness = 90;  // how far a jump may stray from going straight back, in degrees
  bool FadesOut = true;
};
Tween PunchPosition(SceneObject& object, Vector3 blow, float seconds, PunchOptions options = {});
Tween PunchAngles(SceneObject& object, Vector3 blow, float seconds, PunchOptions options = {});
Tween PunchScale(SceneObject& object, Vector3 blow, float seconds, PunchOptions options = {});
Tween ShakePosition(SceneObject& object, Vector3 strength, float seconds,
                    ShakeOptions options = {});
Tween ShakeAngles(SceneObject& object, Vector3 strength, float seconds, ShakeOptions options = {});
Tween ShakeScale(SceneObject& object, Vector3 strength, float seconds, ShakeOptions options = {});

// --- Components, by the names of their properties
template <class T>
Tween FadeTo(T& what, float alpha, float seconds);  // Alpha, or that of Color
template <class T>
Tween ColorTo(T& what, Color color, float seconds);
template <class T>
Tween FillTo(T& image, float amount, float seconds);  // FillAmount
template <class T>
Tween VolumeTo(T& source, float volume, float seconds);
// The new text takes the old one's place, character by character. Tags are never cut.
template <class T>
Tween RevealText(T& label, std::string text, float seconds);
template <class T>
Tween ScaleCharacterTo(T& label, int index, float scale, float seconds);  // CharacterScale(index)
// All characters at once, each about its middle.
template <class T>
Tween PunchCharacters(T& label, float blow, float seconds, PunchOptions options = {});

// --- Time
Tween TimeScaleTo(float scale, float seconds);  // in real time
Tween CallAfter(float seconds, std::function<void()> call, Clock clock = Clock::Scaled);

// --- Behind these

template <class Value>
Tween Launch(std::shared_ptr<ValueTween<Value>> tween, Tracked* object, std::function<Value()> get,
             std::function<void(Value)> set, float seconds) {
  tween->Get = std::move(get);
  tween->Set = std::move(set);
  tween->Seconds = seconds;
  tween->Object = tween->Target = AnyRef(object, object);
  tween->HasObject = tween->HasTarget = object != nullptr;
  TweenCore::Launch(tween);
  return Tween(std::move(tween));
}

template <class Value>
Tween Change(Tracked* object, std::function<Value()> get, std::function<void(Value)> set, Value end,
             float seconds) {
  auto tween = std::make_shared<ChangeTween<Value>>();
  tween->End = end;
  return Launch<Value>(std::move(tween), object, std::move(get), std::move(set), seconds);
}

template <class Value>
Tween Animate(std::function<Value()> get, std::function<void(Value)> set,
              std::type_identity_t<Value> end, float seconds) {
  return Change<Value>(nullptr, std::move(get), std::move(set), end, seconds);
}

template <class Object, class Owner, class Value, class OtherOwner>
Tween Animate(Object& object, Value (Owner::*get)() const, void (OtherOwner::*set)(Value),
              std::type_identity_t<Value> end, float seconds) {
  return Change<Value>(
      TrackedOf(&object), [&object, get] { return (object.*get)(); },
      [&object, set](Value value) { (object.*set)(value); }, end, seconds);
}

template <class T>
Tween ColorTo(T& what, Color color, float seconds) {
  return Animate(what, &T::Color, &T::SetColor, color, seconds);
}
template <class T>
Tween FadeTo(T& what, float alpha, float seconds) {
  if constexpr (requires { what.SetAlpha(alpha); })
    return Animate(what, &T::Alpha, &T::SetAlpha, alpha, seconds);
  else
    return Change<float>(
        TrackedOf(&what), [&what] { return what.Color().A; },
        [&what](float value) { what.SetColor(what.Color().WithAlpha(value)); }, alpha, seconds);
}
template <class T>
Tween FillTo(T& image, float amount, float seconds) {
  return Animate(image, &T::FillAmount, &T::SetFillAmount, amount, seconds);
}
template <class T>
Tween VolumeTo(T& source, float volume, float seconds) {
  return Animate(source, &T::Volume, &T::SetVolume, volume, seconds);
}
template <class T>
Tween ScaleCharacterTo(T& label, int index, float scale, float seconds) {
  return Change<float>(
      TrackedOf(&label), [&label, index] { return label.CharacterScale(index); },
      [&label, index](float value) { label.SetCharacterScale(index, value); }, scale, seconds);
}

// How far it is from its place, from the beginning (0) to the end (1).
std::function<Vector3(float way)> PunchWay(Vector3 blow, float seconds,
                                           const PunchOptions& options);

template <class T>
Tween PunchCharacters(T& label, float blow, float seconds, PunchOptions options) {
  return Change<float>(
      TrackedOf(&label), [] { return 0.0f; },
      [&label, offset = PunchWay({blow, 0}, seconds, options)](float way) {
        const int count = static_cast<int>(label.Text().size());
        for (int i = 0; i < count; ++i) label.SetCharacterScale(i, 1 + offset(way).X);
      },
      1, seconds);
}

// As much of `to` as there is at `part` of the way, then what is left of `from`.
std::string PartlyRevealed(const std::string& from, const std::string& to, float part);

template <class T>
Tween RevealText(T& label, std::string text, float seconds) {
  struct Reveal : ValueTween<std::string> {
    std::string From, To;
    void begin() override { From = Get(); }
    void takeBack() override { Set(From); }
    void show(int pass, double time) override { Set(PartlyRevealed(From, To, way(pass, time))); }
  };
  auto tween = std::make_shared<Reveal>();
  tween->To = std::move(text);
  return Launch<std::string>(
      std::move(tween), TrackedOf(&label), [&label] { return std::string(label.Text()); },
      [&label](std::string value) { label.SetText(std::move(value)); }, seconds);
}

}  // namespace engine
