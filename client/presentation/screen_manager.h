/*
 * Declares the manager of screens, popups and scene transitions, with the settings that it reads.
 * Activate creates the view on which all screens stand, so it comes before any showing; Deactivate
 * takes the view down, and Activate may follow again. Screens are held by Ref and can vanish on
 * their own, which is why the code tests them before use.
 */
#pragma once

#include <string>
#include <vector>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/managed_screen.h"
#include "client/presentation/screens/screen_manager_view.h"
#include "client/presentation/transitions/scene_screen_transition.h"

namespace client {

// assets/settings/screen_manager.json: a new screen is a template and an entry in `prefabs`.
struct ScreenManagerConfig {
  std::string screenManagerView;  // the template's path
  SerializableDictionary<ScreenType, Asset<ManagedScreen>> prefabs;
  SerializableDictionary<SceneTransitionType, Asset<SceneScreenTransition>> sceneTransitionPrefabs;
};
FIELDS(ScreenManagerConfig, screenManagerView, prefabs, sceneTransitionPrefabs)

class ScreenManager : public IScreenManager {
 public:
  static constexpr const char* GameObjectName = "[ScreenManager]";

  // Keeps a reference to the settings, which therefore have to outlive the manager.
  explicit ScreenManager(const ScreenManagerConfig& settings) : config(settings) {}

  void Activate() override { CreateView(); }
  void Deactivate() override;

  // Popups don't count: with Settings open over Store, this is Store.
  ScreenType CurrentScreen() const override { return current ? current->Type : ScreenType::None; }
  // Null if there is no view or no prefab. A popup that has to wait is returned too, though still
  // hidden.
  ManagedScreen* ShowScreen(ScreenType type, const std::any& userObject = {}, bool instant = false,
                            const Asset<ManagedScreen>& prefabOverride = {}) override;
  // Goes by the type alone; the data and the override are ignored.
  void HideScreen(ScreenType type, const std::any& userObject = {}, bool instant = false,
                  const Asset<ManagedScreen>& prefabOverride = {}) override;
  void DestroyAllScreens() override;
  // The task ends when the screen is covered, not when the transition has gone.
  Task<> ShowSceneTransitionAwaitable(SceneTransitionType type,
                                      std::shared_ptr<ScreenTransitionData> userObject,
                                      CancelToken cancellationToken) override;
  void SetInteractable(bool interactable) override;

 private:
  void CreateView();
  ManagedScreen* GetOrCreate(ScreenType type, const std::any& userObject,
                             const Asset<ManagedScreen>& prefabOverride);
  void ShowScreenAsModal(ManagedScreen& screen, bool instant);
  void UpdateSlideDirection(ScreenType type);
  void HideCurrentScreen(bool instant);
  void HideCurrentModal(bool instant);
  void OnModalHideComplete();
  void TryShowNextModalScreen();

  const ScreenManagerConfig& config;
  // Null as soon as its hiding begins.
  Ref<ManagedScreen> current;
  Ref<ManagedScreen> currentModal;  // until it has gone
  // Keeps its last value while there is no bottom bar.
  bool isSlideRight = false;
  int lastIndex = 0;  // of the last screen's tab
  Ref<ScreenManagerView> view;
  std::vector<Ref<ManagedScreen>> modalQueueList;    // created and hidden, the oldest first
  std::vector<Ref<SceneScreenTransition>> covering;  // until they have gone
};

}  // namespace client
