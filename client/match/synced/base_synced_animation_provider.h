// Makes the views of synced animations. The match's steps name one by its id.
#pragma once

#include <string>

#include "base/class_registry.h"
#include "client/match/synced/base_synced_animation.h"

namespace client {

// Data that is found by a text.
class IdentifiableDataAsset : public base::Registered {
 public:
  const std::string& Id() const { return id; }

 private:
  std::string id;

  friend FIELDS(IdentifiableDataAsset, id)
};

class BaseSyncedAnimationProvider : public IdentifiableDataAsset {
 public:
  // A new one, on an object of its own.
  virtual BaseSyncedAnimation& CreateAnimationInstance(const simulation::Frame& f,
                                                       lockstep::EntityHandle contextEntity,
                                                       const std::string& animationName) const = 0;

 private:
  friend FIELDS_OF(BaseSyncedAnimationProvider, IdentifiableDataAsset)
};

}  // namespace client
