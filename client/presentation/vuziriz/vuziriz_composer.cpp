/*
 * Takes every entry of a composer through the same phases and gathers their tweens on one paused
 * timeline. Compose drives this: Initialize finds the animations, the layout is rebuilt, Measure
 * records and then applies the setups, and Build fills the timeline that Play starts later. Clear
 * goes through the entries and takes the setups back, but does not stop the composed timeline
 * itself.
 */
#include "client/presentation/vuziriz/vuziriz_composer.h"

#include "client/core/logging/brackwenlog.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(VuzirizComposer)

void VuzirizComposer::Describe(Type<VuzirizComposer>& type) {
  type.Operation("Compose", &VuzirizComposer::Compose);
}

void ComposableVuziriz::Validate() {
  hasValidationError = true;
  if (!VuzirizObject) return;
  Vuziriz = VuzirizObject->Find<IVuzirizComposable>();
  hasValidationError = !Vuziriz;
}

void ComposableVuziriz::Run(VuzirizAction phase,
                            const std::function<void(IVuzirizComposable&)>& what) const {
  if (!Vuziriz) return;
  if (const Event<>* action = Actions.Find(phase)) action->Raise();
  if (Vuziriz) what(*Vuziriz);  // the action may have ended it
}

void VuzirizComposer::Initialize() {
  for (size_t i = 0; i < Harmonies.size(); ++i) {
    // Looked up only when its turn comes, so the Initialize action of entry 0 can still supply the
    // object of entry 1.
    Harmonies[i].Validate();
    if (!Harmonies[i].Vuziriz)
      Brackwenlog::LogError("Entry " + std::to_string(i) + " of the composer " + Object().Name +
                            " has no animation");
    Harmonies[i].Run(VuzirizAction::Initialize, &IVuzirizComposable::Initialize);
  }
}

void VuzirizComposer::Measure() {
  for (const ComposableVuziriz& entry : Harmonies)
    entry.Run(VuzirizAction::Measure, &IVuzirizComposable::Measure);
  // Last, so that the entries have measured the state from before the setups.
  for (VuzirizSetup& setup : Setups) setup.Apply(Object());
}

Tween VuzirizComposer::Build() {
  Sequence timeline = Sequence::New();
  timeline.Pause();
  for (const ComposableVuziriz& entry : Harmonies)
    entry.Run(VuzirizAction::Build, [&](IVuzirizComposable& animation) {
      Place(timeline, animation.Build(), entry.SequenceType);
    });
  return timeline;
}

void VuzirizComposer::Clear() {
  for (const ComposableVuziriz& entry : Harmonies)
    entry.Run(VuzirizAction::Clear, &IVuzirizComposable::Clear);
  for (VuzirizSetup& setup : Setups) setup.Reset();
}

void VuzirizComposer::Compose(bool isAutoplay) {
  Initialize();
  // A factory makes its pages in Initialize, so the layout can settle only after that, and has to
  // before Measure.
  if (auto* rectangle = dynamic_cast<UiObject*>(&Object())) RebuildNow(*rectangle);
  UpdateCanvases();
  Measure();
  // A timeline of an earlier Compose that is still running plays on; Play can no longer reach it.
  dropUnplayed();
  composedTween = Build();
  if (isAutoplay) Play();
}

void VuzirizComposer::Play(std::function<void()> onComplete) {
  if (!composedTween) throw base::Error("I am not composed");
  if (onComplete) composedTween->OnComplete(std::move(onComplete));
  composedTween->Play();
}

// Nobody else could play it any more.
void VuzirizComposer::dropUnplayed() {
  if (composedTween && !composedTween->IsPlaying()) composedTween->Kill();
}

}  // namespace client
