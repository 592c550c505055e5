// Values that move over time. Ready-made movements are in motions.h; this is what can be done with
// all of them.
//
//   Tween slide = MoveTo(panel, {0, 0}, 0.3f).SetEase(Ease::OutBack).OnComplete([=] { ... });
//   slide.Kill();
//
//   Sequence show = Sequence::New(this);                  // a timeline; itself a tween
//   show.Append(FadeTo(group, 1, 0.2f));
//   show.Join(ScaleTo(panel, One, 0.3f).SetDelay(0.1f));  // from where the fade starts
//   show.AppendCall([=] { ... });
//   co_await show.Over();
//
// - A tween starts by itself: it first moves in the next tween phase, by that frame's time.
// - Its start value is read when it first runs: after its delay, or when its timeline reaches it.
// - At the end it has the exact end value, then calls OnComplete, and is gone, unless it was asked
// to stay.
// - When its target or what it moves has ended, it is gone without a call; who awaits it goes on.
// - A handle can be kept for ever: once the tween is gone, every call does nothing.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/tracked.h"
#include "engine/time/clock.h"
#include "engine/time/task.h"
#include "engine/tween/ease.h"

namespace engine {

class TweenCore;

// Incremental goes on from where the last pass ended.
enum class Loop { Restart, Yoyo, Incremental };
ENUM_NAMES(Loop, Restart, Yoyo, Incremental)

// What tweens are found by: an object, or a text.
class TweenTarget {
 public:
  TweenTarget() = default;
  template <class T>
  requires(std::is_polymorphic_v<T>) TweenTarget(T* object) : Object(TrackedOf(object)) {}
  template <class T>
  TweenTarget(const Ref<T>& object) : Object(object.Target()) {}
  TweenTarget(std::string id) : Id(std::move(id)) {}
  TweenTarget(const char* id) : Id(id) {}

  Tracked* Object = nullptr;
  std::string Id;
};

class Tween {
 public:
  Tween() = default;  // a tween that is gone
  explicit Tween(std::shared_ptr<TweenCore> tween) : core(std::move(tween)) {}

  // --- Before it runs
  Tween& SetDelay(float seconds);
  Tween& SetEase(Ease ease, float overshoot = 1.70158f);
  Tween& SetEase(Curve curve);
  // 0 counts as 1; a negative count is endless.
  Tween& SetLoops(int count, Loop kind = Loop::Restart);
  Tween& SetTarget(const TweenTarget& target);
  Tween& SetClock(Clock clock);
  // It stays after its end, to be played or rewound again, until it is killed.
  Tween& Stay();

  // --- Calls. Each may create, kill and complete tweens, and end its own object.
  Tween& OnStart(std::function<void()> call);     // once, just before it reads its start value
  Tween& OnStep(std::function<void()> call);      // after each change of its value
  Tween& OnComplete(std::function<void()> call);  // replaces what was there
  Tween& AddOnComplete(std::function<void()> call);

  // --- Running it
  void Play();
  void Pause();
  // Back to the beginning, with every value that it had found there, and paused.
  void Rewind();
  // To a time of its own (without its delay), forwards or backwards, any number of times. Paused
  // unless asked.
  void GoTo(float seconds, bool andPlay = false);
  // To its end, with all calls, before this returns. An endless one only stops.
  void Complete();
  // Values stay where they are, and nothing is called.
  void Kill();

  // --- Asking it
  bool IsAlive() const;
  bool IsPlaying() const;
  bool IsComplete() const;  // only of one that stays
  float Duration() const;   // of all loops, without its delay; infinite for an endless one
  float Position() const;   // the time it has run, without its delay
  // Until it has completed, or is gone. A paused one is waited for.
  Task<> Over() const;

 protected:
  friend class Sequence;
  std::shared_ptr<TweenCore> core;

 private:
  template <class Change>
  Tween& change(const Change& how);
};

// A timeline of tweens, calls and gaps. Its length is its latest end. An ease bends the time of
// each pass. What is put in doesn't run by itself any more.
class Sequence : public Tween {
 public:
  Sequence() = default;  // a sequence that is gone
  static Sequence New(const TweenTarget& target = {});

  Sequence& Append(const Tween& tween);
  Sequence& Join(
      const Tween& tween);  // from the start of what was added last, after that one's own delay
  Sequence& Insert(float time, const Tween& tween);
  Sequence& AppendGap(float seconds);
  // Calls are made forwards only.
  Sequence& AppendCall(std::function<void()> call);
  Sequence& InsertCall(float time, std::function<void()> call);

 private:
  template <class Change>
  Sequence& change(const Change& how);
};

// --- All tweens of a target. Those in a sequence follow the sequence's target.
enum class Calls { Make, Skip };
void KillTweens(const TweenTarget& target);
void CompleteTweens(const TweenTarget& target, Calls calls = Calls::Make);
void RewindTweens(const TweenTarget& target);

}  // namespace engine
