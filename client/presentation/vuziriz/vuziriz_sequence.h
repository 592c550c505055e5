// An animation that was authored in a template, step by step.
//
//   {"class": "VuzirizSequence", "Definitions": [
//     {"type": "Scale", "Properties": {"To": 1, "Duration": 0.3, "Ease": "OutBack"}},
//     {"type": "Fade", "Properties": {"SequenceType": "Join", "To": 1, "Duration": 0.2}}],
//    "Setups": [{"type": "Scale", "Properties": {"Value": 0}}]}
//
//   sequenceShow->Play().OnComplete([=] { ... });      // in place of Events.OnComplete
//
// - Steps follow each other; one that joins begins with the one before it. vuziriz_definition.h
//   lists their kinds, vuziriz_properties.h what each can be told.
// - The first play measures: each step keeps how its object stands, then the setups are applied. A
//   later one takes back what the last run has moved and goes the same way again.
// - Clear ends a run and gives everything back; the next play measures anew.
#pragma once

#include "client/presentation/vuziriz/vuziriz_definition.h"
#include "client/presentation/vuziriz/vuziriz_setup.h"

namespace client {

class VuzirizSequence : public Component, public IVuzirizComposable {
 public:
  bool PlayOnStart = false;
  std::vector<std::shared_ptr<VuzirizDefinition>> Definitions;
  std::vector<VuzirizSetup> Setups;
  int Loops = 1;  // of the whole; 0 counts as 1, a negative count is endless
  Loop LoopType = Loop::Restart;
  Ease LoopEase = Ease::Linear;
  TweenEvents Events;

  Tween Play();
  // The same without playing it, and without taking back the last run.
  Tween SetupAndBuild();
  void Prepare();

  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Clear() override;

  void OnStarted() override {
    if (PlayOnStart) Play();
  }
  static void Describe(Type<VuzirizSequence>& type);

 private:
  void endLastRun();

  std::vector<std::shared_ptr<VuzirizBuilder>> builders;
  bool initialized = false;

  friend FIELDS_OF(VuzirizSequence, Component, PlayOnStart, Definitions, Setups, Loops, LoopType,
                   LoopEase, Events)
};

// Marks an animation that tools may play by itself. The game does nothing with it.
class VuzirizPreviewer : public Component {
  friend FIELDS_OF(VuzirizPreviewer, Component)
};

}  // namespace client
