/*
 * Shows one plain screen at a time, and popups one after another over a common backdrop.
 * ShowScreen creates the screen, then either swaps it with the current one or makes it a popup,
 * which waits in modalQueueList while another is up. The end of a popup's hiding leads through
 * OnModalHideComplete to the next in line. Scene transitions run beside this: they are awaited
 * until they cover the screen, then kept in covering so that Deactivate can still uncover it.
 */
#include "client/presentation/screen_manager.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/logging/brackwenlog.h"
#include "client/flow/bars/bottom_bar_display.h"
#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

void DestroyScreen(const Ref<ManagedScreen>& screen) {
  if (screen) screen->Object().Destroy();
}

// Errors are logged and go no further: this runs in a destructor, where an exception would end the
// program, and in a loop that has to reach the other transitions.
void Uncover(const Ref<SceneScreenTransition>& transition) {
  try {
    if (transition) transition->Hide();
  } catch (const std::exception& error) {
    Brackwenlog::LogError(error.what());
  }
}

// Uncovers the screen when nobody waits for the transition any more: nothing else would.
struct HideUnlessAwaited {
  Ref<SceneScreenTransition> Transition;
  ~HideUnlessAwaited() { Uncover(Transition); }
};

}  // namespace

// --- The view

void ScreenManager::CreateView() {
  view = Instantiate(Resources::Load<ScreenManagerView>(config.screenManagerView));
  view->Object().Name = GameObjectName;
  view->Object().OutliveScenes();
}

void ScreenManager::Deactivate() {
  if (view) view->Object().Destroy();
  // Without a view ShowScreen returns null, and with both screens null the hiding methods return
  // before they touch the view. So a second call does no harm.
  view = nullptr;
  current = currentModal = nullptr;  // they go with it
  modalQueueList.clear();
  // Transitions outlive scenes, but who would have uncovered the screen may be gone.
  for (const auto& transition : std::exchange(covering, {})) Uncover(transition);
}

void ScreenManager::SetInteractable(bool interactable) {
  if (view) view->raycaster->SetEnabled(interactable);
}

// --- Showing

ManagedScreen* ScreenManager::ShowScreen(ScreenType type, const std::any& userObject, bool instant,
                                         const Asset<ManagedScreen>& prefabOverride) {
  if (type == ScreenType::None) throw base::Error("Can't call Show with ScreenType.None");
  if (!view) return nullptr;  // the app restarts
  // Created before the current screen is hidden: if there is no prefab, the current screen stays.
  const Ref<ManagedScreen> screen = GetOrCreate(type, userObject, prefabOverride);
  if (!screen) return nullptr;
  if (!screen->IsModal) {
    // Comes first, since the outgoing and the incoming screen both slide by isSlideRight.
    UpdateSlideDirection(type);
    HideCurrentScreen(false);
    current = screen;
    // Behind its siblings, so the outgoing screen and the backdrop lie over it.
    screen->Object().MoveToFirst();
    screen->SlideShow(isSlideRight, instant, {});
    AnalyticsManager::LogEvent(ScreenShownAnalyticsEvent(type));
  } else if (currentModal) {
    // It exists and has its data, but stays hidden. Its event is logged when its turn comes.
    modalQueueList.push_back(screen);
  } else {
    ShowScreenAsModal(*screen, instant);
  }
  return screen;
}

ManagedScreen* ScreenManager::GetOrCreate(ScreenType type, const std::any& userObject,
                                          const Asset<ManagedScreen>& prefabOverride) {
  Asset<ManagedScreen> prefab = prefabOverride;
  // An override wins over the configured prefab, and works for a type that has none.
  if (const auto* configured = config.prefabs.Find(type); configured && !prefab)
    prefab = *configured;
  if (!prefab) {
    Brackwenlog::LogError("ScreensManager.GetOrCreate - Could not find screen prefab for type: " +
                          base::NameOf(type));
    return nullptr;
  }
  ManagedScreen& screen = Instantiate(prefab, &view->Object());
  screen.SetUserObject(userObject);
  return &screen;
}

void ScreenManager::ShowScreenAsModal(ManagedScreen& screen, bool instant) {
  currentModal = screen;
  view->modal->Show();
  screen.Object().SetParent(view->modal->Object().Parent());
  // The last child is drawn on top, over the backdrop and over popups that wait.
  screen.Object().MoveToLast();
  screen.Show(instant);
  AnalyticsManager::LogEvent(ScreenShownAnalyticsEvent(screen.Type));
}

// Content moves against the way that the tabs go. Screens without a tab stand left of all.
void ScreenManager::UpdateSlideDirection(ScreenType type) {
  if (!BottomBarDisplay::Instance) return;
  const int index = BottomBarDisplay::Instance->GetButtonIndex(type);
  // With Store at tab 0 and TrophyRoadMain at tab 2, going to TrophyRoadMain gives 2 < 0, false,
  // so content moves left. Going back gives 0 < 2, so it moves right.
  isSlideRight = index < lastIndex;
  lastIndex = index;
}

// --- Hiding

void ScreenManager::HideScreen(ScreenType type, const std::any&, bool instant,
                               const Asset<ManagedScreen>&) {
  if (current && current->Type == type) return HideCurrentScreen(instant);
  if (!currentModal) return;
  // Clears all waiting popups of the type, and references whose screen has gone. This precedes the
  // hiding below, which keeps the backdrop if the queue still holds something.
  std::erase_if(modalQueueList, [type](const Ref<ManagedScreen>& screen) {
    if (screen && screen->Type != type) return false;
    DestroyScreen(screen);
    return true;
  });
  if (currentModal->Type == type) HideCurrentModal(instant);
}

void ScreenManager::DestroyAllScreens() {
  HideCurrentScreen(true);
  // Before the popup goes: the backdrop stays only for those that wait.
  for (const auto& screen : std::exchange(modalQueueList, {})) DestroyScreen(screen);
  HideCurrentModal(true);
}

void ScreenManager::HideCurrentScreen(bool instant) {
  if (!current) return;
  // current is free for the next screen at once, while the callback holds on to the old one until
  // it has slid out.
  const Ref<ManagedScreen> outgoing = std::exchange(current, nullptr);
  outgoing->SlideHide(
      isSlideRight, [outgoing] { DestroyScreen(outgoing); }, instant);
  view->modal->Hide({}, instant);
}

void ScreenManager::HideCurrentModal(bool instant) {
  if (!currentModal) return;
  // currentModal stays set while the popup goes, so one shown meanwhile joins the queue instead of
  // overlapping it.
  currentModal->Hide([this] { OnModalHideComplete(); });
  if (modalQueueList.empty()) view->modal->Hide({}, instant);
}

void ScreenManager::OnModalHideComplete() {
  DestroyScreen(std::exchange(currentModal, nullptr));
  TryShowNextModalScreen();
  // It had stayed for others, and those may have been called off meanwhile.
  if (!currentModal) view->modal->Hide();
}

void ScreenManager::TryShowNextModalScreen() {
  // Waiting popups may have been destroyed elsewhere, and a dead one must not be shown.
  std::erase_if(modalQueueList, [](const Ref<ManagedScreen>& screen) { return !screen; });
  if (modalQueueList.empty()) return;
  const Ref<ManagedScreen> next = modalQueueList.front();
  modalQueueList.erase(modalQueueList.begin());
  ShowScreenAsModal(*next, false);
}

// --- Scene transitions

Task<> ScreenManager::ShowSceneTransitionAwaitable(SceneTransitionType type,
                                                   std::shared_ptr<ScreenTransitionData> userObject,
                                                   CancelToken cancellationToken) {
  if (!userObject) userObject = std::make_shared<ScreenTransitionData>();
  // Shared, since the record's callback can outlive this coroutine, for instance after a
  // cancellation.
  const auto transitionPointReached = std::make_shared<bool>(false);
  // Wraps the caller's action instead of replacing it. A record that is used again gets a wrapper
  // around the earlier wrapper, and the caller's action still runs once per transition.
  userObject->ShowComplete = [first = std::move(userObject->ShowComplete), transitionPointReached] {
    if (first) first();
    *transitionPointReached = true;
  };
  const Ref<SceneScreenTransition> transition = Instantiate(config.sceneTransitionPrefabs.At(type));
  transition->Init(userObject, true);

  // A cancelled wait leaves through an exception, and the guard then hides the transition.
  HideUnlessAwaited guard{transition};
  // One that was hidden before it covered the screen never says that it did. The task has a name
  // since g++ 12 destroys twice what a closure within a co_await holds.
  const Task<> isCovered = WaitUntil([=] { return *transitionPointReached || !transition; });
  co_await isCovered.CancelledBy(cancellationToken);
  // From here on the transition has to stay until the new scene is ready, so the guard lets go and
  // covering takes over.
  guard.Transition = nullptr;
  // Drops those that have gone, so the list doesn't grow with each change of scene.
  std::erase_if(covering, [](const auto& earlier) { return !earlier; });
  covering.push_back(transition);
}

}  // namespace client
