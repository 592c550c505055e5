// Whatever can stand on the timeline of a VuzirizComposer. Its phases, in this order:
#pragma once

#include "client/names.h"
#include "engine/tween/tween.h"

namespace client {

// Where something is put on a timeline: behind all that is there, or beside what was added last.
enum class SequenceType { Append, Join };
ENUM_NAMES(SequenceType, Append, Join)

inline void Place(Sequence& timeline, const Tween& tween, SequenceType where) {
  where == SequenceType::Join ? timeline.Join(tween) : timeline.Append(tween);
}

class IVuzirizComposable {
 public:
  virtual ~IVuzirizComposable() = default;
  virtual void Initialize() = 0;  // finds what it will move
  virtual void Measure() = 0;     // keeps how that stands, and puts it where the animation begins
  virtual Tween Build() = 0;      // paused; any number of times
  virtual void Clear() = 0;       // puts everything back
  virtual bool IsAutoClearCallbacks() { return false; }
};

}  // namespace client
