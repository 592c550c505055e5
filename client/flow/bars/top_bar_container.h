#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Shows its object in some scenes only.
class TopBarContainer : public Component {
 public:
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void onSceneLoaded(const std::string& name);

  std::vector<std::string> VisibleInScenes;

  friend FIELDS_OF(TopBarContainer, Component, VisibleInScenes)
};

}  // namespace client
