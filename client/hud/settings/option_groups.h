// Parts of a menu that are there at some times only. They look once, when they are made.
#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Only during a match.
class GameOptions : public Component {
 public:
  bool ShowDuringTutorial = false;
  bool ShowDuringReplayTutorial = false;  // by somebody who has finished it before

  void OnEnabled() override;

 private:
  bool ShouldShow() const;

  friend FIELDS_OF(GameOptions, Component, ShowDuringTutorial, ShowDuringReplayTutorial)
};

// Only in some scenes.
class SceneSpecificOptions : public Component {
 public:
  std::vector<std::string> SceneNames;

  void OnCreated() override;

 private:
  friend FIELDS_OF(SceneSpecificOptions, Component, SceneNames)
};

}  // namespace client
