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

void ComposableVuziriz::RunAction(VuzirizAction action) const {
  if (const Event<>* event = Actions.Find(action)) event->Raise();
}

template <class Run>
void VuzirizComposer::each(VuzirizAction action, const Run& run) {
  for (ComposableVuziriz& entry : Harmonies) {
    if (!entry.Vuziriz) continue;
    entry.RunAction(action);
    if (entry.Vuziriz) run(entry);
  }
}

void VuzirizComposer::Initialize() {
  for (size_t i = 0; i < Harmonies.size(); ++i) {
    Harmonies[i].Validate();
    if (!Harmonies[i].Vuziriz)
      Brackwenlog::LogError("Entry " + std::to_string(i) + " of the composer " + Object().Name +
                            " has no animation");
  }
  each(VuzirizAction::Initialize, [](ComposableVuziriz& entry) { entry.Vuziriz->Initialize(); });
}

void VuzirizComposer::Measure() {
  each(VuzirizAction::Measure, [](ComposableVuziriz& entry) { entry.Vuziriz->Measure(); });
  for (VuzirizSetup& setup : Setups) setup.Apply(Object());
}

Tween VuzirizComposer::Build() {
  Sequence timeline = Sequence::New();
  timeline.Pause();
  each(VuzirizAction::Build, [&](ComposableVuziriz& entry) {
    Place(timeline, entry.Vuziriz->Build(), entry.SequenceType);
  });
  return timeline;
}

void VuzirizComposer::Clear() {
  each(VuzirizAction::Clear, [](ComposableVuziriz& entry) { entry.Vuziriz->Clear(); });
  for (VuzirizSetup& setup : Setups) setup.Reset();
}

void VuzirizComposer::Compose(bool isAutoplay) {
  Initialize();
  if (auto* rectangle = dynamic_cast<UiObject*>(&Object())) RebuildNow(*rectangle);
  UpdateCanvases();
  Measure();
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
