/*
 * Turns authored steps into one timeline, and replays or undoes it. Initialize makes a builder for
 * each definition, Measure has the builders record the state before the setups change it, and
 * Build places their tweens in order. Prepare runs the first two once; later plays reuse the
 * builders until Clear resets and drops them.
 */
#include "client/presentation/vuziriz/vuziriz_sequence.h"

#include "client/presentation/vuziriz/vuziriz_builder.h"

namespace client {

REGISTER_TYPE(VuzirizSequence)
REGISTER_TYPE(VuzirizPreviewer)

void VuzirizSequence::Describe(Type<VuzirizSequence>& type) {
  type.Operation("Play", &VuzirizSequence::Play);
  type.Operation("Clear", &VuzirizSequence::Clear);
}

void VuzirizSequence::Initialize() {
  Clear();
  builders.clear();
  for (const auto& definition : Definitions) {
    const auto builder = definition->GetBuilder(Object());
    builder->Initialize();
    builders.push_back(builder);
  }
  initialized = true;
}

void VuzirizSequence::Measure() {
  for (const auto& builder : builders) builder->Measure();
  for (VuzirizSetup& setup : Setups) setup.Apply(Object());
}

Tween VuzirizSequence::Build() {
  if (!initialized) throw base::Error("Cannot build tween without setting it up first");
  // Tagged with this sequence, which is how RewindTweens and KillTweens find its runs.
  Sequence timeline = Sequence::New(this);
  timeline.Pause();
  timeline.Stay();  // the next play takes this run back, also when it has ended
  for (const auto& builder : builders)
    Place(timeline, builder->Build(), builder->Definition->Stype());
  const Ref<VuzirizSequence> self = this;
  timeline.OnStart([self] { self->Events.OnStart.Raise(); });
  timeline.OnComplete([self] { self->Events.OnComplete.Raise(); });
  timeline.SetLoops(Loops, LoopType).SetEase(LoopEase);
  return timeline;
}

void VuzirizSequence::Clear() {
  if (!initialized) return;
  endLastRun();
  initialized = false;
  for (const auto& builder : std::exchange(builders, {})) builder->Reset();
}

// With everything that it had moved back where it was.
void VuzirizSequence::endLastRun() {
  // Rewound first, since a killed tween can no longer be taken back.
  RewindTweens(this);
  KillTweens(this);
}

Tween VuzirizSequence::Play() {
  endLastRun();
  Prepare();
  Tween run = Build();
  run.Play();
  return run;
}

Tween VuzirizSequence::SetupAndBuild() {
  KillTweens(this);
  Prepare();
  return Build();
}

void VuzirizSequence::Prepare() {
  // Definitions added or removed after this go unnoticed until the sequence is initialized again.
  if (initialized) return;
  Initialize();
  Measure();
}

}  // namespace client
