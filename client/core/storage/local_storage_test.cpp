/*
 * Checks the client's stored settings through the static accessors of LocalStorage and, where the
 * stored form matters, directly through Preferences. The cases share one store, which the fixture
 * empties around each of them, so none depends on what another wrote. They cover the defaults, the
 * number kept for a flag, the renaming of an old provider, which map id wins, and how a list
 * becomes one text.
 */
#include "client/core/storage/local_storage.h"

#include <gtest/gtest.h>

#include "client/core/services/test_services.h"
#include "client/online/game_data/test_game_data.h"
#include "engine/time/engine.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

class LocalStorageTest : public testing::Test {
 protected:
  // Cleared on both sides: what ran earlier can't change the defaults expected here, and nothing
  // is left for the tests that follow.
  LocalStorageTest() { LocalStorage::Clear(); }
  ~LocalStorageTest() override { LocalStorage::Clear(); }
};

TEST_F(LocalStorageTest, AFreshInstallHasItsDefaults) {
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "");
  EXPECT_EQ(LocalStorage::LastSelectedBooster(), BoosterType::Exploder);
  EXPECT_TRUE(LocalStorage::BotFallbackEnabled());
  EXPECT_FALSE(LocalStorage::CustomMmrEnabled());
  EXPECT_EQ(LocalStorage::CustomMmr(), 1337);
  EXPECT_TRUE(LocalStorage::AutoselectBubble());
  EXPECT_EQ(LocalStorage::LastUsedServerDestination(), -1);
  EXPECT_FALSE(LocalStorage::AppInstalled());
  EXPECT_TRUE(LocalStorage::CompletedActions().empty());
}

// The number that is stored, under the key that other versions know.
TEST_F(LocalStorageTest, EachFlagHasItsKeyAndItsTest) {
  // The last two columns hold three patterns for numbers other than 1. Both false fits a test for
  // exactly 1, true and false a test for above zero, both true a test for not zero.
  struct Case {
    const char* Key;
    bool (*Get)();
    void (*Set)(bool);
    bool IfTwo, IfMinusOne;
  };
  using S = LocalStorage;
  for (const Case& each : std::vector<Case>{
           {"BotFallbackEnabled", S::BotFallbackEnabled, S::SetBotFallbackEnabled, false, false},
           {"CustomMMREnabled", S::CustomMmrEnabled, S::SetCustomMmrEnabled, false, false},
           {"FakeData", S::FakeDataEnabled, S::SetFakeDataEnabled, false, false},
           {"ServerDestinationOverride", S::ServerDestinationOverride,
            S::SetServerDestinationOverride, true, false},
           {"SilentAuthPreviouslyAttempted", S::SilentAuthPreviouslyAttempted,
            S::SetSilentAuthPreviouslyAttempted, true, false},
           {"RememberUserOverride", S::RememberUserOverride, S::SetRememberUserOverride, true,
            true},
           {"UserSingleLogInOverride", S::UserLogInOverride, S::SetUserLogInOverride, true, true},
           {"AppInstalled", S::AppInstalled, S::SetAppInstalled, true, true}}) {
    each.Set(true);
    EXPECT_EQ(Preferences::Int(each.Key), 1) << each.Key;
    EXPECT_TRUE(each.Get()) << each.Key;
    // Written past the setter, which takes a bool and so can't be given a 2.
    Preferences::SetInt(each.Key, 2);
    EXPECT_EQ(each.Get(), each.IfTwo) << each.Key;
    Preferences::SetInt(each.Key, -1);
    EXPECT_EQ(each.Get(), each.IfMinusOne) << each.Key;
  }
}

TEST_F(LocalStorageTest, OldProviderIsRenamed) {
  LocalStorage::SetLastUsedProviderID("anonymous");
  LocalStorage::Migrate();
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "guest");
  // A name that isn't the old one has to come through the migration unchanged.
  LocalStorage::SetLastUsedProviderID("play");
  LocalStorage::Migrate();
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "play");
}

TEST_F(LocalStorageTest, OnlyDevelopersChooseTheMap) {
  Engine engine;
  TestServices services;
  auto& data = services.Add<IDynamicGameData, TestGameData>();
  // Asked before the modules are set: with no trophy road to take an id from, the answer is empty.
  EXPECT_EQ(LocalStorage::GetMapStringId(), "");
  data.Modules = std::make_shared<LegacyModulesData>();
  data.Modules->TrophyRoad = std::make_shared<TrophyRoadStateProtocol>();
  data.Modules->TrophyRoad->Matchmaking.emplace().MapId = "harbour";
  LocalStorage::SetDevArenaOverride("desert");
  // The override is stored by now, yet the id from the trophy road's matchmaking wins.
  EXPECT_EQ(LocalStorage::GetMapStringId(), "harbour");
}

TEST_F(LocalStorageTest, ListsAreJoined) {
  LocalStorage::SetCompletedActions({"a", "b"});
  EXPECT_EQ(Preferences::Text("CompletedActions"), "a,b");
  // Empty parts are dropped when reading: this text has five parts between its commas and gives
  // two actions.
  Preferences::SetText("CompletedActions", ",a,,b,");
  EXPECT_EQ(LocalStorage::CompletedActions(), (std::vector<std::string>{"a", "b"}));
}

}  // namespace
}  // namespace client
