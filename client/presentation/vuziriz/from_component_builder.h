// The step that plays a whole other sequence, with that one's own loops, ease and events.
#pragma once

#include "client/presentation/vuziriz/vuziriz_builder.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

class FromComponentVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = FromComponentProperties;
  using VuzirizBuilder::VuzirizBuilder;

  void Initialize() override {
    tweenProperties = &Definition->PropertiesAs<FromComponentProperties>();
    tweenProperties->Sequence->Initialize();
  }
  void Measure() override { tweenProperties->Sequence->Measure(); }
  Tween Build() override { return tweenProperties->Sequence->Build(); }
  void Reset() override {
    if (tweenProperties->Sequence) tweenProperties->Sequence->Clear();
  }

 private:
  FromComponentProperties* tweenProperties = nullptr;
};

}  // namespace client
