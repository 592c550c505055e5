// Puts several authored animations on one timeline.
//
//   composer->Compose(false);                     // everything stands where it begins
//   composer->Play([=] { ShowNextReward(); });
//
// Layout is settled before anything measures. Before each phase of an entry its action of that name
// is called.
#pragma once

#include <optional>

#include "client/presentation/vuziriz/i_vuziriz_composable.h"
#include "client/presentation/vuziriz/vuziriz_setup.h"

namespace client {

enum class VuzirizAction { Measure, Initialize, Build, Clear };
ENUM_NAMES(VuzirizAction, Measure, Initialize, Build, Clear)

using VuzirizActionsDictionary = SerializableDictionary<VuzirizAction, Event<>>;

struct ComposableVuziriz {
  client::SequenceType SequenceType = client::SequenceType::Append;
  Ref<SceneObject> VuzirizObject;  // carries the animation: a sequence, a composer, a factory
  VuzirizActionsDictionary Actions;

  Ref<IVuzirizComposable> Vuziriz;
  bool hasValidationError = false;

  // Finds the animation on its object.
  void Validate();
  // The action of that phase, then this. Nothing where there is no animation.
  void Run(VuzirizAction phase, const std::function<void(IVuzirizComposable&)>& what) const;
};
FIELDS(ComposableVuziriz, SequenceType, VuzirizObject, Actions)

class VuzirizComposer : public Component, public IVuzirizComposable {
 public:
  std::vector<ComposableVuziriz> Harmonies;
  std::vector<VuzirizSetup> Setups;

  void Compose(bool isAutoplay);
  void Play(std::function<void()> onComplete = {});

  void Initialize() override;
  void Measure() override;
  Tween Build() override;
  void Clear() override;

  void OnDestroyed() override { dropUnplayed(); }
  static void Describe(Type<VuzirizComposer>& type);

 private:
  void dropUnplayed();

  std::optional<Tween> composedTween;

  friend FIELDS_OF(VuzirizComposer, Component, Harmonies, Setups)
};

}  // namespace client
