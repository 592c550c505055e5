// The developers' menu: for accounts of developers, and for those who want to become one. Two
// fingers, one swiping up and one down, open it, or a key.
#pragma once

#include "client/core/dev/dev_menu_service_config.h"

namespace client {

class DevMenuService : public IDevMenuService, public IUpdateListener {
 public:
  explicit DevMenuService(const DevMenuServiceConfig& settings)
      : config(settings), gestureTracker(settings.GestureTracker) {}
  void Activate() override;
  void Deactivate() override;
  void Update() override;

  void OpenDevMenu() override;
  void SetDesiredState(DevMenuState state) override { desiredState = state; }

 private:
  void showDevMenu(DevMenuState state);  // None: the desired one
  void ask(const std::string& question, std::function<void()> onYes);
  void closeDevMenuScreen();

  const DevMenuServiceConfig config;
  GestureTrackerUpAndDown gestureTracker;
  bool isDevMenuOpen = false;  // or one of its questions
  bool isEnabled = false;
  DevMenuState desiredState = DevMenuState::None;
};

}  // namespace client
