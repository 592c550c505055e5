/*
 * Tests the screen manager, and transitions by themselves, on a real engine that is stepped by
 * hand. The fixture builds small templates from JSON, configures a manager with them and records
 * which screens are logged as shown. Screens() writes the state as a short string, which most
 * checks on screens compare before and after a step of time.
 */
#include "client/core/analytics/analytics_manager.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/test_services.h"
#include "client/flow/bars/bottom_bar_display.h"
#include "client/online/game_data/test_game_data.h"
#include "client/presentation/camera_rig.h"
#include "client/presentation/screen_manager.h"
#include "client/presentation/theme/load_theme.h"
#include "client/presentation/transitions/simple_scene_screen_transition.h"
#include "client/presentation/transitions/slide_transition.h"
#include "engine/data/template.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/ui_test.h"

namespace client {

// A screen that can be told apart by the number it was shown with.
class NumberedScreen : public ManagedScreen {
 public:
  int Number = 0;
  void SetUserObject(const std::any& userObject) override {
    // The data has to arrive while the screen is still hidden.
    EXPECT_FALSE(Transition->IsIn);
    // Shown without a number, the screen keeps 0: the cast of an empty value gives null.
    if (const int* number = std::any_cast<int>(&userObject)) Number = *number;
  }

 private:
  friend FIELDS_OF(NumberedScreen, ManagedScreen)
};
// The templates below name this class.
REGISTER_TYPE(NumberedScreen)

namespace {

// Reads a one-object template with the given components and returns its component T.
template <class T>
Asset<T> Template(const std::string& components) {
  base::JsonReader reader;
  const auto json = reader.Parse(
      R"({"name": "screen", "rect": {"low": [0, 0], "high": [1, 1], "size": [0, 0]},
          "components": [)" +
          components + "]}",
      "test");
  const auto tree = ReadTemplate(reader, *json);
  reader.ThrowFaults();
  // Points to the component but owns the whole tree, so the tree lives as long as the asset.
  return Asset<T>(std::shared_ptr<T>(tree, tree->Find<T>()));
}

// Global, since the logger belongs to AnalyticsManager and the tests don't hold it. The fixture
// empties it before each test.
std::string counted;
struct CountedScreens : IAnalyticsEventLogger {
  void LogEvent(const AnalyticsEvent& shown) override {
    // Takes it that each event has a ScreenType, as those of the screen manager do.
    counted += std::get<AnalyticsEnum>(*shown.CustomParameters.Find("ScreenType")).Name + " ";
  }
  void SetUserProperties(const AnalyticsParameters&) override {}
};

class ScreensTest : public UiTest {
 protected:
  ScreensTest() {
    counted = "";
    AnalyticsManager::Instance = std::make_unique<CountedScreens>();
    services.Add<IDynamicGameData, TestGameData>();
    // Before the theme and the camera rig, which are loaded from there.
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    services.Add<ICameraRig, CameraRig>(*Resources::Load<CameraRigConfig>("settings/camera_rig"));
    config.screenManagerView = "ui/services/screen_manager";
    // Two plain screens that slide and three popups that fade. Other types have no prefab, which a
    // test uses.
    for (const ScreenType type : {ScreenType::Store, ScreenType::TrophyRoadMain})
      config.prefabs.Add(type, screen(type, R"("TransitionType": "Slide")"));
    for (const ScreenType type : {ScreenType::Settings, ScreenType::Dialog, ScreenType::Error})
      config.prefabs.Add(type, screen(type, R"("TransitionType": "Fade", "IsModal": true)"));
    config.sceneTransitionPrefabs.Add(
        SceneTransitionType::Simple,
        Template<SceneScreenTransition>(
            R"({"class": "CanvasGroup"}, {"class": "SimpleSceneScreenTransition", "background": "."})"));
    manager = Make<ScreenManager>(config);
    manager->Activate();
    // The name is ScreenManager::GameObjectName, which CreateView gives to the view.
    view = FindObject("[ScreenManager]");
    backdrop = view->FindInChildren<Modal>()->Object().Find<CanvasGroup>();
  }
  ~ScreensTest() override {
    AnalyticsManager::Instance = nullptr;
    // The folder is global, so it is set back for the tests that follow.
    Resources::SetFolder("assets");
  }
  static Asset<ManagedScreen> screen(ScreenType type, const std::string& fields) {
    return Template<ManagedScreen>(R"({"class": "Canvas"}, {"class": "PointerReceiver"},
        {"class": "NumberedScreen", "Type": ")" +
                                   base::NameOf(type) + R"(", )" + fields + "}");
  }

  // The screens that are there, from back to front; those that are shown or on their way have a
  // star.
  std::string Screens() const {
    // "9* | 1* 2 " reads: screen 9 is shown behind the backdrop, popup 1 is shown over it, and
    // popup 2 exists but waits. A child that is no NumberedScreen becomes the bar.
    std::string all;
    for (SceneObject* child : view->Children())
      if (auto* one = child->Find<NumberedScreen>())
        all += std::to_string(one->Number) + (one->Transition->IsIn ? "* " : " ");
      else
        all += "| ";
    return all;
  }

  TestServices services;
  // Declared before the manager, which keeps a reference to it: members are destroyed in reverse
  // order.
  ScreenManagerConfig config;
  Owned<ScreenManager> manager;
  Ref<SceneObject> view;
  Ref<CanvasGroup> backdrop;
};

TEST_F(ScreensTest, ScreensTakeEachOthersPlace) {
  EXPECT_EQ(manager->CurrentScreen(), ScreenType::None);
  EXPECT_THROW(manager->ShowScreen(ScreenType::None), base::Error);
  const Ref<ManagedScreen> first = manager->ShowScreen(ScreenType::Store, 1);
  // Unlock has no prefab, and the attempt must leave Store in place.
  EXPECT_EQ(manager->ShowScreen(ScreenType::Unlock), nullptr);
  EXPECT_EQ(manager->CurrentScreen(), ScreenType::Store);
  const float width = canvas.Size().X;
  EXPECT_FLOAT_EQ(first->Object().Position().X, width);  // it comes from the right
  engine.Step(0.3f);
  EXPECT_EQ(first->Object().Position(), Vector3());

  // The new screen is there at once, but the old one still takes its 0.3 seconds to slide out:
  // halfway it is left of the middle, then it is gone.
  manager->ShowScreen(ScreenType::TrophyRoadMain, 2, true);
  EXPECT_EQ(Screens(), "2* 1 | ");
  engine.Step(0.15f);
  EXPECT_LT(first->Object().Position().X, 0);
  engine.Step(0.15f);
  EXPECT_EQ(Screens(), "2* | ");

  // With tabs, content moves against the way that they go.
  auto& bar = SceneObject::New("bar").Add<BottomBarDisplay>();
  bar.SetEnabled(false);  // it has no real tabs
  // Store has tab 0 and TrophyRoadMain tab 2.
  bar.Buttons = {{ScreenType::Store}, {}, {ScreenType::TrophyRoadMain}};
  // Sets the last tab to 2, so that Store, at 0, then comes from the left.
  manager->ShowScreen(ScreenType::TrophyRoadMain, 3);
  const auto fromLeft = manager->ShowScreen(ScreenType::Store, 4);
  EXPECT_FLOAT_EQ(fromLeft->Object().Position().X, -width);
  const auto fromRight = manager->ShowScreen(ScreenType::TrophyRoadMain, 5);
  EXPECT_FLOAT_EQ(fromRight->Object().Position().X, width);
}

TEST_F(ScreensTest, PopupsWaitInLine) {
  manager->ShowScreen(ScreenType::Store, 9, true);
  manager->ShowScreen(ScreenType::Settings, 1);
  EXPECT_TRUE(backdrop->BlocksPointer);  // from its first moment
  manager->ShowScreen(ScreenType::Dialog, 2);
  manager->ShowScreen(ScreenType::Error, 3);
  manager->ShowScreen(ScreenType::Dialog, 4);
  // One popup is shown, and the others wait in the order of their calls.
  EXPECT_EQ(Screens(), "9* | 1* 2 3 4 ");
  EXPECT_EQ(manager->CurrentScreen(), ScreenType::Store);
  // Both waiting dialogs go, 2 and 4, and the popup that is shown isn't touched.
  manager->HideScreen(ScreenType::Dialog);
  EXPECT_EQ(Screens(), "9* | 1* 3 ");
  engine.Step(0.3f);
  manager->HideScreen(ScreenType::Settings);
  // Must neither start the hiding again nor take popup 3 along.
  manager->HideScreen(ScreenType::Settings);  // a double tap
  engine.Step(0.2f);
  // After 0.2 of 0.3 seconds popup 1 is on its way out, and 3 still waits for it.
  EXPECT_EQ(Screens(), "9* | 1 3 ");
  engine.Step(0.1f);
  EXPECT_EQ(Screens(), "9* | 3* ");
  // It didn't fade between the popups, as one was waiting when the first was hidden.
  EXPECT_EQ(backdrop->Alpha(), 1);
  engine.Step(0.3f);
  manager->HideScreen(ScreenType::Error);
  engine.Step(0.3f);
  EXPECT_EQ(Screens(), "9* | ");
  EXPECT_FALSE(backdrop->BlocksPointer);
  // Each event is logged at the moment of showing, so the two dialogs that were called off are
  // missing.
  EXPECT_EQ(counted, "Store Settings Error ");  // none that was never seen
}

// Else it would take all touches for ever.
TEST_F(ScreensTest, TheBackdropGoesWhenThoseThatItStayedForAreCalledOff) {
  manager->ShowScreen(ScreenType::Settings, 1);
  manager->ShowScreen(ScreenType::Dialog, 2);
  engine.Step(0.3f);
  manager->HideScreen(ScreenType::Settings);
  // Settings is already going, and the backdrop was told to stay for this dialog.
  manager->HideScreen(ScreenType::Dialog);
  EXPECT_EQ(Screens(), "| 1 ");
  // The backdrop starts to go only after the popup has gone, so it takes more than one step.
  for (int i = 0; i < 3; ++i) engine.Step(0.3f);
  EXPECT_EQ(Screens(), "| ");
  EXPECT_FALSE(backdrop->BlocksPointer);
}

TEST_F(ScreensTest, AllScreensCanBeDestroyed) {
  manager->ShowScreen(ScreenType::Settings, 1);
  manager->ShowScreen(ScreenType::Dialog, 2);
  engine.Step(0.3f);
  manager->DestroyAllScreens();
  // The waiting popup goes at once, while the one that was shown fades out first.
  EXPECT_EQ(Screens(), "| 1 ");
  engine.Step(0.3f);
  EXPECT_EQ(Screens(), "| ");
  EXPECT_FALSE(backdrop->BlocksPointer);

  manager->ShowScreen(ScreenType::Store);
  manager->Dispose();
  // A second time must do no harm, and neither must hiding a screen that went with the view.
  manager->Dispose();
  manager->HideScreen(ScreenType::Store);
  EXPECT_EQ(manager->ShowScreen(ScreenType::Settings), nullptr);  // until the app has restarted
  EXPECT_FALSE(view);
}

TEST_F(ScreensTest, ATransitionIsAwaitedUntilItCovers) {
  int covered = 0;
  const auto data = std::make_shared<ScreenTransitionData>();
  data->ShowComplete = [&] { ++covered; };
  // Each start uses the same record, so covered counts over the whole test.
  const auto start = [&](CancelToken token = {}) {
    return manager->ShowSceneTransitionAwaitable(SceneTransitionType::Simple, data, token);
  };
  Task<> wait = start();
  // Not yet covered after 0.2 seconds, but covered after 0.4.
  engine.Step(0.2f);
  EXPECT_TRUE(wait.IsPending());
  engine.Step(0.2f);
  EXPECT_EQ(wait.Status(), TaskStatus::Succeeded);
  EXPECT_EQ(covered, 1);
  // The wait is over, but the transition stays until the game scene is ready.
  EXPECT_TRUE(FindInScenes<SceneScreenTransition>());
  EventBus::OnGameSceneReady.Raise();
  engine.Step(0.1f);
  EventBus::OnGameSceneReady.Raise();  // and once more
  engine.Step(0.3f);
  engine.Step(0.1f);
  EXPECT_FALSE(FindInScenes<SceneScreenTransition>());

  // The next one tells the same record again.
  wait = start();
  engine.Step(0.4f);
  // The record now holds a wrapper around the first wrapper, and still the action ran just once
  // more.
  EXPECT_EQ(covered, 2);
  // The app restarts while the screen is covered: nobody else would uncover it.
  manager->Deactivate();
  // Deactivate finds the transition in covering and hides it, without any event from a scene.
  for (int i = 0; i < 5; ++i) engine.Step(0.1f);
  EXPECT_FALSE(FindInScenes<SceneScreenTransition>());
  manager->Activate();

  // One that ends without a word is waited for no longer.
  wait = start();
  // It never calls ShowComplete, so the wait has to notice that the object has gone.
  FindInScenes<SceneScreenTransition>()->Object().Destroy();
  engine.Step(0.1f);
  EXPECT_EQ(wait.Status(), TaskStatus::Succeeded);

  // Who calls it off, or restarts the app, uncovers the screen.
  CancelSource source;
  wait = start(source.Token());
  engine.Step(0.1f);
  // The wait ends as cancelled, and its guard hides the transition that was only halfway.
  source.Cancel();
  engine.Step(0.1f);
  EXPECT_EQ(wait.Status(), TaskStatus::Cancelled);
  engine.Step(0.3f);
  engine.Step(0.1f);
  EXPECT_FALSE(FindInScenes<SceneScreenTransition>());
  wait = start();
  // This transition hasn't covered the screen yet, so it isn't in covering and the loop in
  // Deactivate alone would miss it.
  manager->End();
  for (int i = 0; i < 6; ++i) engine.Step(0.1f);
  EXPECT_FALSE(FindInScenes<SceneScreenTransition>());
}

// --- Elements of their own

struct TransitionCase {
  const char* Name;
  const char* Components;
  // How long hiding takes. Showing takes 0.3 seconds in each case.
  float OutSeconds;
};
const TransitionCase TransitionCases[] = {
    {"slide", R"({"class": "Transitionable", "TransitionType": "Slide"})", 0.3f},
    {"pop", R"({"class": "Transitionable", "TransitionType": "Pop"})", 0},
    {"authored pop", R"({"class": "Transitionable", "Transition": "."},
                        {"class": "PopTransition", "OutDuration": 0.2})",
     0.2f},
    {"fade", R"({"class": "Transitionable", "TransitionType": "Fade"})", 0.3f},
    {"fade and slide", R"({"class": "CanvasGroup"},
        {"class": "FadeAndSlideTransition", "canvasGroup": ".", "rootAnimation": ".",
         "OutDuration": 0.2},
        {"class": "Transitionable", "Transition": "."})",
     0.2f},
};

TEST_F(ScreensTest, ElementsComeAndGoAndSaySo) {
  for (const TransitionCase& one : TransitionCases) {
    SCOPED_TRACE(one.Name);
    const auto element = Template<Transitionable>(one.Components);
    auto& shown = Instantiate(element, &canvas);
    const auto& object = dynamic_cast<const UiObject&>(shown.Object());
    // Gathers what a transition may change. An element without a CanvasGroup counts as opaque and
    // as blocking touches.
    const auto look = [&] {
      const auto* group = object.Find<CanvasGroup>();
      return std::tuple(object.Position().X, object.Position().Y, object.Scale().X,
                        group ? group->Alpha() : 1, !group || group->BlocksPointer);
    };
    int calls = 0;
    const auto hidden = look();
    // Hiding what is hidden does nothing, and its action isn't called.
    shown.Hide([&] { ++calls; });  // it is hidden
    shown.Show(false, [&] { ++calls; });
    // The action of a second Show is dropped; if it ran, the count would jump by 100.
    shown.Show(false, [&] { calls += 100; });  // it is on its way
    engine.Step(0.29f);
    EXPECT_EQ(calls, 0);
    engine.Step(0.01f);
    EXPECT_EQ(calls, 1);
    EXPECT_NE(look(), hidden);
    shown.Hide([&] { ++calls; });
    // For "pop" this is a step of no time, and the element has to be gone after it.
    engine.Step(one.OutSeconds);
    EXPECT_EQ(calls, 2);
    // Hidden again, it must look just as it did before it was first shown.
    EXPECT_EQ(look(), hidden);
    shown.Show(true, [&] { ++calls; });
    engine.Step(0);
    // The action of Hide itself calls Show, which has to work from within the callback.
    shown.Hide([&] { shown.Show(false, [&] { ++calls; }); });  // back again at its end
    // One second is enough for the longest way out and the way back, 0.3 each.
    for (int i = 0; i < 10; ++i) engine.Step(0.1f);
    // One for the first Show, one for the Hide, one for the instant Show and one for the Show at
    // the end.
    EXPECT_EQ(calls, 4);
    EXPECT_TRUE(shown.Transition->IsIn);
    // At once, so the next case starts with an empty canvas.
    shown.Object().DestroyNow();
  }
  UiObject& away = UiObject::New("away", &canvas);
  // Inactive before the component is added, so Hide meets an element that was never active.
  away.SetActive(false);
  away.Add<Transitionable>().Hide();  // it never was there
}

}  // namespace
}  // namespace client
