/*
 * Moves all running tweens once a frame and keeps the timelines of sequences. StepAll gives the
 * time of the frame to Step, which uses up the delay and then calls MoveTo; that finds the pass
 * and the time in it, has show() display them and makes the calls. A sequence is a tween itself,
 * whose show() walks its timeline and moves the tweens in it by the same MoveTo. Handles share the
 * core with the list, and ending a tween only marks it: it leaves the list after all have been
 * stepped. Calls may change nearly anything meanwhile, so the loops here check after them whether
 * they still count.
 */
#include "engine/tween/tween.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "base/log.h"
#include "engine/time/engine.h"
#include "engine/tween/tween_core.h"

namespace engine {
namespace {

// Infinity compares as it should, but must not get into the divisions; hence the tests for a
// length below Endless.
constexpr double Endless = std::numeric_limits<double>::infinity();

// Those that run by themselves, in order of creation. What is gone or belongs to a sequence leaves
// once a frame.
std::vector<std::shared_ptr<TweenCore>> tweens;

void StepAll() {
  // New ones come in meanwhile; their turn is in the next frame.
  const size_t count = tweens.size();
  bool someLeave = false;
  // By index, since a new tween may make the list move in memory. Nothing is taken out before the
  // loop is over.
  for (size_t i = 0; i < count; ++i) {
    TweenCore& tween = *tweens[i];
    if (!tween.IsNested) {
      // What one tween throws is logged, and the others still get their step.
      try {
        tween.Step(static_cast<double>(Time::Delta(tween.Clock)));
      } catch (const std::exception& error) {
        base::Log::Write(base::LogKind::Exception, error.what());
      }
    }
    someLeave = someLeave || tween.IsGone || tween.IsNested;
  }
  if (!someLeave) return;
  // What they hold may end others when it goes, so not from within the list.
  std::vector<std::shared_ptr<TweenCore>> gone;
  // Those in a sequence leave without Clear, since the sequence still needs their calls.
  std::erase_if(tweens, [&](const auto& tween) {
    if (tween->IsGone) gone.push_back(tween);
    return tween->IsGone || tween->IsNested;
  });
  for (const auto& tween : gone) tween->Clear();
}

const FrameHook step(Phase::Tweens, StepAll);
const FrameHook shutdown(Phase::Shutdown, [] {
  // The list is emptied first, so that whatever goes along with a tween cannot change what is
  // walked here.
  for (const auto& tween : std::exchange(tweens, {})) {
    tween->Remove();
    tween->Clear();
  }
});

// The top-level ones of a target, as they stand now.
std::vector<std::shared_ptr<TweenCore>> Of(const TweenTarget& target) {
  // Copies of the pointers: the callers may complete tweens, whose calls can add to the list.
  std::vector<std::shared_ptr<TweenCore>> found;
  // Without this, a target with neither object nor id would match all tweens that have no id.
  if (!target.Object && target.Id.empty()) return found;
  for (const auto& tween : tweens)
    if (!tween->IsGone && !tween->IsNested &&
        (target.Object ? tween->Target.Target() == target.Object : tween->Id == target.Id))
      found.push_back(tween);
  return found;
}

// --- Sequences

struct Item {
  // In the time of the sequence, with the delay of the tween already in it.
  double Start;
  std::shared_ptr<TweenCore> Tween;  // none for a call
  std::function<void()> Call;
  bool HasBegun = false;
  int Generation = -1;            // that of its sequence in which it has begun last; -1 for never
  std::vector<int> Rebased = {};  // those in which it has gone on from elsewhere

  double End() const { return Start + (Tween ? Tween->Length() : 0); }
};

class SequenceCore : public TweenCore {
 public:
  // Unless told otherwise, the timeline runs evenly; goTo bends it for any other ease.
  SequenceCore() { Ease = engine::Ease::Linear; }

  void Add(double start, std::shared_ptr<TweenCore> tween, std::function<void()> function) {
    if (tween) {
      // The delay and the length are read now, so setting them on the tween later does not shift
      // it or lengthen the sequence. Appended to a length of 1, a tween with a delay of 0.5 and a
      // length of 2 starts at 1.5 and makes the length 3.5.
      start += static_cast<double>(tween->Delay);
      // From now on StepAll passes it over and drops it from the list; only the sequence moves it.
      tween->IsNested = true;
    }
    Item item{start, std::move(tween), std::move(function)};
    lastStart = start;
    length = std::max(length, item.End());
    // Behind those that start at the same time.
    const auto isLater = [](double time, const Item& other) { return time < other.Start; };
    items.insert(std::upper_bound(items.begin(), items.end(), start, isLater), std::move(item));
  }
  void AddGap(double seconds) {
    // What is joined after a gap starts where the gap does; what is appended starts behind it.
    lastStart = length;
    length += seconds;
  }
  double LastStart() const { return lastStart; }

  double PassLength() const override { return length; }
  void Clear() override {
    TweenCore::Clear();
    for (const Item& item : std::exchange(items, {}))
      if (item.Tween) item.Tween->Clear();
  }

  // An outer sequence calls this when its next pass goes on from where this one has ended. The
  // pass must be 0 again, or show() would take the following MoveTo(0) for a way back and undo
  // everything.
  void Rebase() override {
    earlierBases.push_back(base);
    beginAnew();
    base = generation;
    pass = 0;
  }
  // Undoes exactly one Rebase, the last one, so the two must come in pairs.
  void Unbase() override {
    base = earlierBases.back();
    earlierBases.pop_back();
    unbaseTo(base);
  }

 protected:
  // There is nothing to read here: the tweens in it begin one by one, when the timeline reaches
  // them.
  void begin() override {}
  void takeBack() override {
    backTo(-1);
    pass = 0;
    // Each pass may have gone on from where the one before had ended.
    unbaseTo(base);
    // Now that the bases are those of the first pass, once more from last to first, so that the
    // earliest tween of a property has the last word.
    for (size_t i = items.size(); i-- > 0;)
      if (items[i].Tween) items[i].Tween->TakeBack();
  }
  // Expects that all has been taken back before, which is what sets `now` to -1 and leaves no item
  // begun.
  void forget() override {
    for (Item& item : items) {
      if (item.Tween) item.Tween->Forget();
      item.Generation = -1;
      item.Rebased.clear();
    }
    earlierBases.clear();
    generation = base = pass = 0;
  }

  void show(int newPass, double time) override {
    std::optional<WithoutCalls> quiet;
    if (newPass < pass) {
      // Back to the very beginning, and forwards from there.
      quiet.emplace();
      takeBack();
    }
    // Passes are walked in full, not skipped, so that after a long frame their calls are still
    // made and Incremental adds up each of them.
    for (; pass < newPass && !IsGone; ++pass) {
      const bool isBackwards = LoopKind == Loop::Yoyo && pass % 2 == 1;
      goTo(isBackwards ? 0 : length);
      // Below 0, so that what starts at 0 counts as not begun and comes again in the next pass.
      if (LoopKind == Loop::Restart || isBackwards) backTo(-1);
      if (LoopKind == Loop::Incremental) beginAnew();
    }
    goTo(time);
  }

 private:
  void goTo(double time) {
    ++walks;
    if (length > 0 && length < Endless && (HasCurve || Ease != engine::Ease::Linear)) {
      const float bent = eased(static_cast<float>(time / length));
      // Clamped, as an ease such as InBack leaves the range from 0 to 1 and the timeline has
      // nothing there. With InQuad, 2 of 4 seconds become 1.
      time = static_cast<double>(Clamp01(bent)) * length;
    }
    if (time < now)
      backTo(time);
    else
      forwardTo(time);
  }

  // From one start or end of an item to the next: each finds what the earlier ones have left, and
  // calls come in order, however long the way is.
  void forwardTo(double time) {
    // From -1 to 0, so that what starts at 0 is due before anything moves.
    now = std::max(now, 0.0);
    const int walk = walks;  // a call may walk this sequence itself: then that counts
    beginDue();
    while (now < time && walk == walks && !IsGone) {
      // The nearest start or end, or the goal if that is nearer. With one tween from 0 to 1 and
      // another from 1 to 3, the way from 0 to 2 stops at 1: the first is finished there before
      // the second reads its beginning.
      double next = time;
      for (const Item& item : items) {
        if (!item.HasBegun) {
          next = std::min(next, item.Start);
          break;
        }
        if (item.End() > now) next = std::min(next, item.End());
      }
      now = next;
      // The pointer is copied because a call may add items and move the list in memory, or clear
      // it.
      for (size_t i = 0; i < items.size() && items[i].HasBegun && walk == walks; ++i)
        if (const auto tween = items[i].Tween) tween->MoveTo(now - items[i].Start);
      if (walk == walks) beginDue();
    }
  }

  void beginDue() {
    const int walk = walks;
    for (size_t i = 0; i < items.size() && items[i].Start <= now; ++i) {
      if (walk != walks || IsGone) return;
      // Marked before the call, so that a call which walks this sequence again does not run a
      // second time.
      if (std::exchange(items[i].HasBegun, true)) continue;
      const std::shared_ptr<TweenCore> tween = items[i].Tween;
      const int before = std::exchange(items[i].Generation, generation);
      if (!tween) {
        call(items[i].Call);
        continue;
      }
      // It has begun in an earlier generation, so this pass goes on from there. In the same
      // generation, as with Restart, it starts again from its old beginning. Rebased gets an entry
      // only along with a Rebase, as unbaseTo undoes one for each.
      if (before >= 0 && before < generation && !tween->IsLost()) {
        items[i].Rebased.push_back(generation);
        tween->Rebase();
      }
      tween->MoveTo(0);
    }
  }

  // Below 0 everything is taken back, also what starts at 0.
  void backTo(double time) {
    // From last to first: where two tweens move the same property, the earlier one must be the
    // last to set it.
    for (size_t i = items.size(); i-- > 0;) {
      Item& item = items[i];
      if (!item.HasBegun) continue;
      // A call that lies ahead again is made once more on the next way forwards.
      item.HasBegun = item.Start <= time;
      if (!item.Tween) continue;
      if (item.HasBegun)
        item.Tween->MoveTo(time - item.Start);
      else
        item.Tween->TakeBack();
    }
    now = time;
  }

  // For another pass that goes on from where things are.
  void beginAnew() {
    // Nothing is taken back here. The higher generation tells beginDue to rebase the tweens when
    // they begin again.
    ++generation;
    for (Item& item : items) item.HasBegun = false;
    now = -1;
  }
  void unbaseTo(int earlier) {
    for (size_t i = items.size(); i-- > 0;) {
      Item& item = items[i];
      // With Rebased at 1 and 2, going to generation 0 takes two steps back, going to 1 takes one.
      for (; !item.Rebased.empty() && item.Rebased.back() > earlier; item.Rebased.pop_back())
        item.Tween->Unbase();
      item.Generation = std::min(item.Generation, earlier);
    }
    generation = earlier;
  }

  std::vector<Item> items;  // by start
  double length = 0;
  // Where Join puts the next one.
  double lastStart = 0;
  // -1 is before everything, when even what starts at 0 has not begun.
  double now = -1;
  int pass = 0;
  // Goes up with each goTo; a loop that finds another number than its own stops.
  int walks = 0;
  int generation = 0;
  int base = 0;  // the generation of its first pass
  std::vector<int> earlierBases;
};

}  // namespace

// --- All kinds

void TweenCore::Launch(std::shared_ptr<TweenCore> tween) { tweens.push_back(std::move(tween)); }

double TweenCore::Length() const {
  const double pass = PassLength();
  // A pass without length has to be left out: repeated without end it is still 0 long, and so it
  // completes at once. Otherwise 0 loops count as one.
  if (Loops < 0 && pass > 0) return Endless;
  return pass * std::max(1, Loops);
}

void TweenCore::call(const std::function<void()>& function) {
  // Calls that are held off are dropped, not made later.
  if (!function || WithoutCalls::Count > 0) return;
  const auto own = function;  // which the call may replace
  own();
}

void TweenCore::Step(double seconds) {
  // Frames are sums of rounded times: three of 0.1 are a little less than 0.3.
  constexpr double Nearly = 1e-6;
  if (IsLost()) Remove();
  if (IsGone || !IsPlaying) return;
  if (DelayLeft > 0) {
    DelayLeft -= seconds;
    if (DelayLeft > Nearly) return;
    // What the frame has beyond the delay goes to the movement: with 0.05 left and a frame of 0.2
    // it moves by 0.15.
    seconds = std::max(0.0, -DelayLeft);
    DelayLeft = 0;
  }
  const double end = Length();
  // The position is -1 after TakeBack, which must not cost time.
  const double next = std::max(0.0, Position) + seconds;
  MoveTo(next > end - Nearly ? end : next);
  // Asked only now, since a call on completion may have sent the tween back; then it goes on.
  if (!IsComplete) return;
  if (Stays)
    IsPlaying = false;
  else
    Remove();
}

void TweenCore::MoveTo(double position) {
  if (IsGone || IsLost()) return;
  const double end = Length();
  position = std::clamp(position, 0.0, end);
  // The first move goes through even to where it already is, as it has to begin.
  if (hasStarted && position == Position) return;

  const int move = ++moves;  // a call may move or end this tween: then this move no longer counts
  const bool isForwards = position >= Position;
  if (!std::exchange(hasStarted, true)) {
    // Before begin(), which so finds what this call has set up.
    call(Started);
    if (move != moves || IsGone || IsLost()) return;
    begin();
  }
  Position = position;
  // Once back from the end, it can complete again.
  if (position < end) IsComplete = false;

  const double length = PassLength();
  const int last = std::max(1, Loops) - 1;  // the end belongs to the last pass
  int pass = position >= end ? last : 0;
  double time = position;
  if (length > 0 && length < Endless) {
    if (position < end) pass = static_cast<int>(position / length);
    // Three loops of 1 second: at 1 it is the second pass at 0, but at 3 the third pass at 1, so
    // that it stops at its end and not at its beginning.
    time = std::clamp(position - pass * length, 0.0, length);
  }
  if (LoopKind == Loop::Yoyo && pass % 2 == 1) time = length - time;
  {
    // Back in the way back of a yoyo is forwards on its timeline, but no time for calls.
    std::optional<WithoutCalls> quiet;
    if (!isForwards) quiet.emplace();
    show(pass, time);
  }
  if (move != moves || IsGone || IsLost()) return;
  // Also on the way back, unlike Completed, which needs the end to be reached forwards.
  call(Stepped);
  if (move != moves || IsGone || IsLost() || position < end || !isForwards) return;
  if (!std::exchange(IsComplete, true)) call(Completed);
}

void TweenCore::TakeBack() {
  if (hasStarted && !IsGone && !IsLost()) takeBack();
  // Ends a move that is under way, should this come from one of its calls.
  ++moves;
  // Less than any place to move to, so that a following MoveTo(0) is not skipped and counts as
  // forwards. hasStarted stays, and with it the beginning that was read first.
  Position = -1;
  IsComplete = false;
}

// The next move is a first one again: it calls Started, reads its beginning anew and waits for the
// whole delay before that.
void TweenCore::Forget() {
  forget();
  hasStarted = false;
  Position = 0;
  DelayLeft = static_cast<double>(Delay);
}

void TweenCore::Complete() {
  DelayLeft = 0;
  // One without an end has nowhere to go and is removed where it stands.
  if (Length() < Endless) MoveTo(Length());
  if (IsComplete && Stays)
    IsPlaying = false;
  else
    Remove();
}

void TweenCore::Remove() {
  // Only a mark, so it may come from within a call while the list is being walked. Completed is
  // not called.
  IsGone = true;
  IsPlaying = false;
}

// A call that holds a handle of its own tween would otherwise keep both alive.
void TweenCore::Clear() { Started = Stepped = Completed = nullptr; }

// --- Handles

template <class Change>
Tween& Tween::change(const Change& how) {
  // On an empty handle or an ended tween all settings do nothing.
  if (!IsAlive()) return *this;
  const std::shared_ptr<TweenCore> tween = core;  // a call may drop this handle
  how(*tween);
  return *this;
}

Tween& Tween::SetDelay(float seconds) {
  return change([&](TweenCore& tween) {
    tween.Delay = seconds;
    tween.DelayLeft = static_cast<double>(seconds);
  });
}
Tween& Tween::SetEase(Ease ease, float overshoot) {
  return change([&](TweenCore& tween) {
    tween.Ease = ease;
    tween.Overshoot = overshoot;
    tween.HasCurve = false;
  });
}
Tween& Tween::SetEase(Curve curve) {
  return change([&](TweenCore& tween) {
    tween.ByCurve = std::move(curve);
    tween.HasCurve = true;
  });
}
Tween& Tween::SetLoops(int count, Loop kind) {
  return change([&](TweenCore& tween) {
    tween.Loops = count;
    tween.LoopKind = kind;
  });
}
Tween& Tween::SetTarget(const TweenTarget& target) {
  return change([&](TweenCore& tween) {
    // For finding the tween only; the object that it moves stays the same.
    tween.Target = AnyRef(target.Object, target.Object);
    tween.HasTarget = target.Object != nullptr;
    tween.Id = target.Id;
  });
}
Tween& Tween::SetClock(Clock clock) {
  return change([&](TweenCore& tween) { tween.Clock = clock; });
}
Tween& Tween::Stay() {
  return change([](TweenCore& tween) { tween.Stays = true; });
}

Tween& Tween::OnStart(std::function<void()> call) {
  return change([&](TweenCore& tween) { tween.Started = std::move(call); });
}
Tween& Tween::OnStep(std::function<void()> call) {
  return change([&](TweenCore& tween) { tween.Stepped = std::move(call); });
}
Tween& Tween::OnComplete(std::function<void()> call) {
  return change([&](TweenCore& tween) { tween.Completed = std::move(call); });
}
Tween& Tween::AddOnComplete(std::function<void()> call) {
  return change([&](TweenCore& tween) {
    if (!tween.Completed) {
      tween.Completed = std::move(call);
      return;
    }
    tween.Completed = [first = std::move(tween.Completed), second = std::move(call)] {
      first();
      second();
    };
  });
}

void Tween::Play() {
  // One that is complete stays still until it is rewound or sent elsewhere.
  change([](TweenCore& tween) { tween.IsPlaying = !tween.IsComplete; });
}
void Tween::Pause() {
  change([](TweenCore& tween) { tween.IsPlaying = false; });
}
void Tween::Rewind() {
  change([](TweenCore& tween) {
    // Taken back first, as Forget drops the mark without which TakeBack would change nothing.
    tween.TakeBack();
    tween.Forget();
    tween.IsPlaying = false;
  });
}
void Tween::GoTo(float seconds, bool andPlay) {
  change([&](TweenCore& tween) {
    tween.DelayLeft = 0;
    // Set before the move, so that what a call decides about playing holds.
    tween.IsPlaying = andPlay;
    tween.MoveTo(static_cast<double>(seconds));
  });
}
void Tween::Complete() {
  change([](TweenCore& tween) { tween.Complete(); });
}
void Tween::Kill() {
  change([](TweenCore& tween) { tween.Remove(); });
}

bool Tween::IsAlive() const { return core && !core->IsGone; }
bool Tween::IsPlaying() const { return IsAlive() && core->IsPlaying; }
bool Tween::IsComplete() const { return IsAlive() && core->IsComplete; }
// All loops together, without the delay; infinite if it repeats without end.
float Tween::Duration() const { return IsAlive() ? static_cast<float>(core->Length()) : 0; }
float Tween::Position() const {
  return IsAlive() ? static_cast<float>(std::max(0.0, core->Position)) : 0;
}

Task<> Tween::Over() const {
  if (!IsAlive() || core->IsComplete) return {};
  // The task holds the core itself, so the handle may go. Killing the tween ends the wait too.
  return WaitUntil([tween = core] { return tween->IsGone || tween->IsComplete; });
}

// --- Sequences

Sequence Sequence::New(const TweenTarget& target) {
  Sequence sequence;
  sequence.core = std::make_shared<SequenceCore>();
  sequence.SetTarget(target);
  // It runs from the next step on, so it has to be filled before: an empty one is 0 long,
  // completes at once and is gone.
  TweenCore::Launch(sequence.core);
  return sequence;
}

// What a handle of a sequence holds is always one.
template <class Change>
Sequence& Sequence::change(const Change& how) {
  if (IsAlive()) how(static_cast<SequenceCore&>(*core));
  return *this;
}

Sequence& Sequence::Append(const Tween& tween) {
  return change([&](SequenceCore& sequence) {
    if (tween.IsAlive()) sequence.Add(sequence.PassLength(), tween.core, nullptr);
  });
}
Sequence& Sequence::Join(const Tween& tween) {
  return change([&](SequenceCore& sequence) {
    if (tween.IsAlive()) sequence.Add(sequence.LastStart(), tween.core, nullptr);
  });
}
Sequence& Sequence::Insert(float time, const Tween& tween) {
  return change([&](SequenceCore& sequence) {
    // Others are not pushed back, so they may overlap. A later Join starts along with this one.
    if (tween.IsAlive()) sequence.Add(static_cast<double>(time), tween.core, nullptr);
  });
}
Sequence& Sequence::AppendGap(float seconds) {
  return change([&](SequenceCore& sequence) { sequence.AddGap(static_cast<double>(seconds)); });
}
Sequence& Sequence::AppendCall(std::function<void()> call) {
  return change([&](SequenceCore& sequence) {
    sequence.Add(sequence.PassLength(), nullptr, std::move(call));
  });
}
Sequence& Sequence::InsertCall(float time, std::function<void()> call) {
  return change([&](SequenceCore& sequence) {
    sequence.Add(static_cast<double>(time), nullptr, std::move(call));
  });
}

// --- By target

void KillTweens(const TweenTarget& target) {
  // Tweens within a sequence are not found, only the sequence itself by its own target.
  for (const auto& tween : Of(target)) tween->Remove();
}

void CompleteTweens(const TweenTarget& target, Calls calls) {
  // Holds until the function ends, over all the tweens completed below.
  std::optional<WithoutCalls> quiet;
  if (calls == Calls::Skip) quiet.emplace();
  for (const auto& tween : Of(target))
    if (!tween->IsGone) tween->Complete();
}

void RewindTweens(const TweenTarget& target) {
  // The last one first: it has found what the others had left.
  const auto found = Of(target);
  for (size_t i = found.size(); i-- > 0;) Tween(found[i]).Rewind();
}

}  // namespace engine
