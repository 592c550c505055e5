// The machinery under tween.h and motions.h; nobody else needs it.
#pragma once

#include <cmath>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/math/quaternion.h"
#include "engine/tween/tween.h"

namespace engine {

// Something with a length, that can show what it is like at each moment of it. How it begins
// depends on the world as it finds it then.
class TweenCore {
 public:
  virtual ~TweenCore() = default;

  // --- Settings
  float Delay = 0;
  engine::Ease Ease = engine::Ease::Unset;
  float Overshoot = 1.70158f;
  Curve ByCurve;
  bool HasCurve = false;
  int Loops = 1;
  Loop LoopKind = Loop::Restart;
  engine::Clock Clock = engine::Clock::Scaled;
  bool Stays = false;
  AnyRef Target;
  bool HasTarget = false;
  std::string Id;
  std::function<void()> Started, Stepped, Completed;

  // --- State
  bool IsPlaying = true;
  bool IsNested = false;  // a sequence moves it
  bool IsGone = false;
  bool IsComplete = false;
  double DelayLeft = 0;
  double Position = 0;

  // Has it step by itself from now on.
  static void Launch(std::shared_ptr<TweenCore> tween);

  double Length() const;  // of all loops
  // A frame's time goes by.
  void Step(double seconds);
  // Forwards or backwards to a time of its own.
  void MoveTo(double position);
  // To before its beginning, with the values that it found there.
  void TakeBack();
  // As if it had never run.
  void Forget();
  void Complete();
  void Remove();
  // Drops what it was given. Not while it may be calling that.
  virtual void Clear();

  // Its target, or what it moves, has ended.
  bool IsLost() const {
    return (HasTarget && !(Target.Target() && Target.Target()->IsLive())) || hasLostObject();
  }
  virtual double PassLength() const = 0;
  // Goes the same way again from where things are now; and back to the way before.
  virtual void Rebase() {}
  virtual void Unbase() {}

 protected:
  virtual bool hasLostObject() const { return false; }
  virtual void begin() = 0;  // reads its start value
  virtual void show(int pass, double time) = 0;
  virtual void takeBack() = 0;
  virtual void forget() {}

  float eased(float t) const { return HasCurve ? Eased(ByCurve, t) : Eased(Ease, t, Overshoot); }
  static void call(const std::function<void()>& function);

 private:
  bool hasStarted = false;
  int moves = 0;
};

// While one of these lives, tweens make no calls.
class WithoutCalls {
 public:
  WithoutCalls() { ++Count; }
  ~WithoutCalls() { --Count; }
  static inline int Count = 0;
};

// Changes a value of something.
template <class Value>
class ValueTween : public TweenCore {
 public:
  std::function<Value()> Get;
  std::function<void(Value)> Set;
  float Seconds = 0;
  AnyRef Object;  // what the value belongs to, if anything
  bool HasObject = false;

  double PassLength() const override { return static_cast<double>(Seconds); }
  void Clear() override {
    TweenCore::Clear();
    Get = nullptr;
    Set = nullptr;
  }

 protected:
  bool hasLostObject() const override {
    return HasObject && !(Object.Target() && Object.Target()->IsLive());
  }
  // How far it is: 1 at the end of the first pass.
  float way(int pass, double time) const {
    const float t = Seconds > 0 ? static_cast<float>(time / static_cast<double>(Seconds)) : 1;
    return eased(t) + static_cast<float>(LoopKind == Loop::Incremental ? pass : 0);
  }
};

// From what it is to something else.
template <class Value>
class ChangeTween : public ValueTween<Value> {
 public:
  Value End{};

  void Rebase() override {
    earlierStarts.push_back(start);
    moveStart(this->Get());
  }
  void Unbase() override {
    moveStart(earlierStarts.back());
    earlierStarts.pop_back();
  }

 protected:
  void begin() override { start = this->Get(); }
  void takeBack() override { this->Set(start); }
  void show(int pass, double time) override {
    const float way = this->way(pass, time);
    if (way == 1)
      this->Set(End);
    else if constexpr (std::is_integral_v<Value>)
      this->Set(static_cast<Value>(
          std::lround(Lerp(static_cast<double>(start), static_cast<double>(End), way))));
    else
      this->Set(start + (End - start) * way);
  }

 private:
  void moveStart(Value newStart) {
    End = newStart + (End - start);
    start = newStart;
  }
  Value start{};
  std::vector<Value> earlierStarts;
};

// By an offset from wherever it is. What others do to the value meanwhile is kept, so that several
// of these add up. Alone it ends exactly where it began, once its offset is zero again.
template <class Value>
class OffsetTween : public ValueTween<Value> {
 public:
  std::function<Vector3(float way)> OffsetAt;

 protected:
  void begin() override {
    start = last = this->Get();
    offset = {};
  }
  void takeBack() override { move({}); }
  void show(int pass, double time) override { move(OffsetAt(this->way(pass, time))); }

 private:
  static Vector3 moved(Vector3 value, Vector3 by) { return value + by; }
  static Quaternion moved(Quaternion value, Vector3 by) {
    return value * Quaternion::FromAngles(by);
  }
  static Vector3 movedBack(Vector3 value, Vector3 by) { return value - by; }
  static Quaternion movedBack(Quaternion value, Vector3 by) {
    return value * Quaternion::FromAngles(by).Inverse();
  }
  void move(Vector3 newOffset) {
    if (const Value now = this->Get(); !(now == last)) start = movedBack(now, offset);
    offset = newOffset;
    last = moved(start, offset);
    this->Set(last);
  }
  Value start{};
  Value last{};
  Vector3 offset;
};

}  // namespace engine
