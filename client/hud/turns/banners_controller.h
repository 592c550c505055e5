// Shows the banner of a mode, if it has one, once the players are ready.
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"

namespace client {

using GameTypeToBannerDictionary = SerializableDictionary<ObjectiveTrackerType, Asset<SceneObject>>;

class BannersController : public Component {
 public:
  void OnCreated() override;

 private:
  GameTypeToBannerDictionary banners;
  Ref<SceneObject> shown;

  friend FIELDS_OF(BannersController, Component, banners)
};

}  // namespace client
