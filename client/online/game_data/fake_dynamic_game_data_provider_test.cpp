/*
 * Runs the offline provider on a stepped engine and checks its records and answers. The fixture
 * builds the engine, a host for the delays and the provider; tests call it and step time where an
 * answer is late. Activate is not called, as nothing here needs the trophy road.
 */
#include "client/online/game_data/fake_dynamic_game_data_provider.h"

#include <gtest/gtest.h>

#include "client/core/behaviours/lock_rotation.h"
#include "client/meta/modules/modules_service.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"
#include "lockstep/frame/handles.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

class OfflineData : public testing::Test {
 protected:
  // Advances in steps of a tenth of a second, so 1.2 gives at least twelve steps and passes the
  // provider's delay of 1 second.
  void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.1f) Engine::Step(0.1f);
  }

  // Members are built in this order and destroyed in reverse, so the engine outlives all that runs
  // on it.
  Engine engine;
  Owned<ModulesService> modules = Make<ModulesService>();
  LockRotation& host = SceneObject::New("host").Add<LockRotation>();
  Owned<FakeDynamicGameDataProvider> data = Make<FakeDynamicGameDataProvider>(*modules, host);
};

TEST_F(OfflineData, ServesAMatchWithEveryBooster) {
  for (const auto& type : DescribeEnum(base::Of<BoosterType>{})) {
    const BoosterConfig* config = data->GetBoosterConfig(type.Value);
    // ASSERT stops the test here, as the lines below dereference the pointer.
    ASSERT_TRUE(config) << type.Name;
    EXPECT_GT(config->Behaviour.BubblesToFullyCharge, 0) << type.Name;
    EXPECT_TRUE(lockstep::ParseAssetUid(config->AIConfig)) << type.Name;
    EXPECT_EQ(data->GetBoosterUltimateLevel(type.Value), 1) << type.Name;
  }
  const std::pair<GameOverResolutionType, int> coins[] = {{GameOverResolutionType::Victory, 30},
                                                          {GameOverResolutionType::Defeat, 5},
                                                          {GameOverResolutionType::Draw, 0}};
  for (const auto& [resolution, paid] : coins) {
    const int before = data->UserData()->coins;
    // No Wait is needed, as the coins change before the call returns. Empty callbacks must be
    // accepted too.
    data->ReportGameEnd({.resolution = resolution}, {}, {});
    EXPECT_EQ(data->UserData()->coins, before + paid);
  }
}

TEST_F(OfflineData, AProfileChangesOnlyInWhatIsSent) {
  std::vector<bool> results;
  const auto update = [&](ProfileData profile) {
    data->UpdatePlayerProfile(std::move(profile), [&](bool isGood) { results.push_back(isGood); });
    Wait(1.2f);
  };
  // The name is refused in capitals as well, and the valid avatar sent with it must not get
  // through.
  update({{"DisplayName", "FAIL"}, {"Avatar", "Bee1"}});
  EXPECT_EQ(data->UserData()->AvatarId, "Bomb1");
  update({{"DisplayName", "Mila"}});
  EXPECT_EQ(data->UserData()->AvatarId, "Bomb1");
  EXPECT_EQ(data->UserData()->TitleId, "Title1");
  // An empty title clears the old one, while the name, not sent this time, stays "Mila".
  update({{"Avatar", "Bee1"}, {"Title", std::nullopt}});
  EXPECT_EQ(data->UserData()->displayName, "Mila");
  EXPECT_EQ(data->UserData()->ProfileImage, "Bee1");
  EXPECT_EQ(data->UserData()->TitleId, "");
  EXPECT_EQ(results, (std::vector<bool>{false, true, true}));
}

}  // namespace
}  // namespace client
