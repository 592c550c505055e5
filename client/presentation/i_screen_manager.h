// Shows and hides screens and popups: one screen at a time, and over it one popup at a time, while
// others wait in line.
//
//   ServiceLocator::ScreenManagerService().ShowScreen(
//       ScreenType::ForcedConfirmation, ForcedConfirmationPopup::Properties{text, action});
#pragma once

#include <any>
#include <memory>

#include "client/core/services/service.h"
#include "client/presentation/screen_transition_data.h"
#include "client/presentation/screen_type.h"
#include "engine/data/asset.h"
#include "engine/time/task.h"

namespace client {

class ManagedScreen;

class IScreenManager : public IService {
 public:
  // Popups don't count.
  virtual ScreenType CurrentScreen() const = 0;
  // Always a new screen. It gets the user object, a record of its own type held by value, before it
  // is shown. None when there is no template for it; keep the result as a Ref.
  virtual ManagedScreen* ShowScreen(ScreenType type, const std::any& userObject = {},
                                    bool instant = false,
                                    const Asset<ManagedScreen>& prefabOverride = {}) = 0;
  // Also takes waiting popups of that type out of the line. Only type and `instant` count.
  virtual void HideScreen(ScreenType type, const std::any& userObject = {}, bool instant = false,
                          const Asset<ManagedScreen>& prefabOverride = {}) = 0;
  virtual void DestroyAllScreens() = 0;
  // Ends when the transition covers the screen.
  virtual Task<> ShowSceneTransitionAwaitable(SceneTransitionType type,
                                              std::shared_ptr<ScreenTransitionData> userObject,
                                              CancelToken cancellationToken) = 0;
  // Whether anything that it shows takes touches.
  virtual void SetInteractable(bool interactable) = 0;
};

}  // namespace client
