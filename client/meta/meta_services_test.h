// For tests and benches of the meta game: the app's own templates and catalogue, game data that note
// what they are asked, and screens that close when somebody says so.
#pragma once

#include "client/core/analytics/analytics_manager.h"
#include "client/core/services/test_services.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/noted_services_test.h"
#include "client/presentation/screens/managed_screen.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/ui/canvas.h"
#include "protocol/leaderboard.h"
#include "protocol/reward.h"
#include "protocol/store.h"
#include "protocol/trophy_road.h"

namespace client {

// Claims, boards and stores stay unanswered until a test calls OnResult or OnFailure of the kept
// request, so it can look at the state in between and choose the outcome.
struct NotedGameData : TestGameData {
  template <class... Answer>
  struct Request {
    Callback<Answer...> OnResult;
    Callback<> OnFailure;
  };
  // Grows together with Claims: Claimed[i] is what the request Claims[i] asked for.
  std::vector<std::vector<Claimable>> Claimed;
  std::vector<Request<const std::vector<Claimable>&>> Claims;
  std::vector<Request<const LeaderboardData&>> Boards;
  std::vector<Request<const StoreData&>> Stores;
  std::vector<std::string> Read;

  void SetLegacyModules(std::shared_ptr<LegacyModulesData> data) override {
    Modules = std::move(data);
  }
  void ClaimRewards(const std::vector<Claimable>& rewards,
                    Callback<const std::vector<Claimable>&> onResult,
                    Callback<> onFailure) override {
    Claimed.push_back(rewards);
    Claims.push_back({std::move(onResult), std::move(onFailure)});
  }
  void GetLeaderboard(Callback<const LeaderboardData&> onResult, Callback<> onFailure) override {
    Boards.push_back({std::move(onResult), std::move(onFailure)});
  }
  void GetStoreOffers(Callback<const StoreData&> onResult, Callback<> onFailure) override {
    Stores.push_back({std::move(onResult), std::move(onFailure)});
  }
  // Unlike the others it succeeds at once, within the call, and drops the failure callback.
  void ReadMessage(const std::string& id, Callback<> onResult, Callback<>) override {
    Read.push_back(id);
    onResult();
  }
};

// The screens are there, but show nothing.
class StandInScreens : public NotedScreens {
 public:
  bool IsInteractable = true;

  // Notes the call, then makes a bare screen in place of the prefab. The pointer holds until the
  // screen is hidden or destroyed.
  ManagedScreen* ShowScreen(ScreenType type, const std::any& userObject, bool instant,
                            const Asset<ManagedScreen>& prefab) override {
    NotedScreens::ShowScreen(type, userObject, instant, prefab);
    auto& screen = UiObject::New("screen").Add<ManagedScreen>();
    // Set by hand, because HideScreen and Types go by it.
    screen.Type = type;
    there.push_back(screen);
    return &screen;
  }
  void HideScreen(ScreenType type, const std::any& userObject, bool instant,
                  const Asset<ManagedScreen>& prefab) override {
    NotedScreens::HideScreen(type, userObject, instant, prefab);
    // Takes away every screen of the type, not just the top one. Without one it is merely noted.
    std::erase_if(there, [type](const Ref<ManagedScreen>& screen) {
      if (screen->Type != type) return false;
      screen->Object().DestroyNow();
      return true;
    });
  }
  void DestroyAllScreens() override {
    // The list is emptied before the first screen goes, so code that runs during the destruction
    // finds no half-destroyed screens in it and cannot disturb the loop.
    for (const Ref<ManagedScreen>& screen : std::exchange(there, {})) screen->Object().DestroyNow();
  }
  void SetInteractable(bool interactable) override { IsInteractable = interactable; }

  // Those that are seen, the last one on top.
  std::vector<ScreenType> Types() const {
    std::vector<ScreenType> types;
    for (const Ref<ManagedScreen>& screen : there) types.push_back(screen->Type);
    return types;
  }

 private:
  std::vector<Ref<ManagedScreen>> there;
};

// The members below are made before the body of the constructor runs, so the catalogue is there to
// receive its bubble set.
struct MetaServices {
  MetaServices() {
    // Has to come before anything is loaded from the resources.
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    // A logger with no targets: events can be logged and go nowhere.
    AnalyticsManager::Instance = std::make_unique<CompositeAnalyticsLogger>(
        std::vector<std::unique_ptr<IAnalyticsEventLogger>>());
    catalogue.SetBubbleSet(Resources::Load<BubbleSet>("settings/bubble_set"));
  }
  // Runs before the members are destroyed, so the logger goes ahead of the services.
  ~MetaServices() { AnalyticsManager::Instance = nullptr; }

  // Must stay first, since the references below are initialised through it and point to what it
  // holds.
  TestServices services;
  NotedGameData& data = services.Add<IDynamicGameData, NotedGameData>();
  StandInScreens& screens = services.Add<IScreenManager, StandInScreens>();
  NotedSounds& sounds = services.Add<ISfxService, NotedSounds>();
  // The app's own service, not a noting one, so that tests see the real icons and prefabs.
  BubbleSetService& catalogue = services.Add<IBubbleSetService, BubbleSetService>();
};

}  // namespace client
