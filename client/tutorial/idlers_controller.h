// The hints that wait or play.
//
//   idlers.StartIdler(config.FirstShotSlingSwipeIdler, SlingTriggers(), WhileBoosterCharged);
//   idlers.StopIdler(config.FirstShotSlingSwipeIdler);
#pragma once

#include <list>

#include "client/tutorial/idler.h"
#include "engine/math/vector.h"

namespace client {

class IdlersController : public Component {
 public:
  static constexpr const char* IdlersControllerContextName = "IdlersController";

  // Must come first. The hints stand under an object of their own in the context.
  void Init(SceneObject& context);
  void StartIdler(const IdlerConfig& config, IdlerTriggers triggers, IdlerUpdateFlags updateFlags);
  // The first one that was started with such a configuration, if there is any.
  void StopIdler(const IdlerConfig& config);
  void StopAll();
  void Dispose();

  // In front of the UI camera. An Error for a place that isn't there.
  static Vector2 IdlerLocationByType(IdlerLocationType type);

  void Update() override;

 private:
  std::list<Idler> activeIdlers;  // in order of start
  Ref<SceneObject> idlersContext;

  friend FIELDS_OF(IdlersController, Component)
};

}  // namespace client
