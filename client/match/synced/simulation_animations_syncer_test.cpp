/*
 * Drives a SimulationAnimationsSyncer in a real running match and checks the order in which it
 * makes, poses and drops views. Providers with the ids "one" and "two" hand out TestViews, which
 * write what happens to them into one shared list. A test changes the SyncedAnimation of an entity
 * in the frame, lets the engine take one step through Update(), and compares the list with what it
 * expects.
 */
#include "client/match/synced/simulation_animations_syncer.h"

#include "base/log.h"
#include "client/match/running_match_test.h"
#include "client/match/synced/animator_synced_animation.h"
#include "engine/scene/type.h"

namespace client {
namespace {

using lockstep::EntityHandle;
using simulation::Frame;
using simulation::SyncedAnimation;

class TestView : public BaseSyncedAnimation {
 public:
  // Shared by all views of the test, so the order between different views can be seen too;
  // Update() empties it before each step.
  static inline std::vector<std::string> Calls;

  void SetUp(const Frame&, EntityHandle) override { Calls.push_back("made"); }
  void Set(const Frame&, EntityHandle, const std::string& name, const simulation::Timer&) override {
    // Thrown before the name is noted, so a failed pose shows up as "made" with no name after it.
    if (name == "bad") throw base::Error("bad");
    Calls.push_back(name);
  }
  void OnDestroyed() override { Calls.push_back("gone"); }

 private:
  friend FIELDS_OF(TestView, BaseSyncedAnimation)
};
REGISTER_TYPE(TestView)

class TestProvider : public BaseSyncedAnimationProvider {
 public:
  BaseSyncedAnimation& CreateAnimationInstance(const Frame&, EntityHandle,
                                               const std::string&) const override {
    return SceneObject::New("view").Add<TestView>();
  }

 private:
  friend FIELDS_OF(TestProvider, BaseSyncedAnimationProvider)
};

std::shared_ptr<TestProvider> ProviderNamed(const std::string& id) {
  auto provider = std::make_shared<TestProvider>();
  // The id comes in as a field read from JSON; it is pasted in unescaped, so it must not hold
  // quotes.
  base::ReadFields(base::Json::Parse("{\"id\": \"" + id + "\"}"), *provider);
  return provider;
}

class SyncerTest : public RunningMatchTest {
 protected:
  SyncerTest() {
    TestView::Calls.clear();
    SceneObject& object = SceneObject::New("syncer");
    // Inactive until the config and the parent are set, and active again before Start(), so the
    // syncer is ready when the match begins.
    object.SetActive(false);
    syncer = object.Add<SimulationAnimationsSyncer>();
    syncer->ProvidersConfig = MakeAsset<AnimationProvidersConfig>();
    syncer->ProvidersConfig->providers = {ProviderNamed("one"), ProviderNamed("two")};
    syncer->AnimationsParent = object;
    object.SetActive(true);
    Start();
    Frames(30);
  }

  using Calls = std::vector<std::string>;
  Calls Update() {
    TestView::Calls.clear();
    Engine::Step(0);
    return TestView::Calls;
  }
  EntityHandle Animate(const char* provider, const char* name) {
    const EntityHandle entity = F().Create();
    Change(entity, provider, name);
    return entity;
  }
  void Change(EntityHandle entity, const char* provider, const char* name) {
    auto& animation = F().AddOrGet<SyncedAnimation>(entity);
    animation.AssetGUID.TryAssign(provider);
    animation.AnimationName.TryAssign(name);
  }

  Ref<SimulationAnimationsSyncer> syncer;
};

TEST_F(SyncerTest, KeepsAViewForEachAnimationOfTheMatch) {
  const EntityHandle entity = Animate("one", "a");
  EXPECT_EQ(Update(), (Calls{"made", "a"}));
  Change(entity, "one", "b");
  EXPECT_EQ(Update(), (Calls{"b"}));
  Change(entity, "two", "b");
  // The new view is made and posed before the old one's OnDestroyed is heard.
  EXPECT_EQ(Update(), (Calls{"made", "b", "gone"}));
  EXPECT_EQ(syncer->Object().Children().size(), 1u);
  F().Destroy(entity);
  EXPECT_EQ(Update(), (Calls{"gone"}));
}

TEST_F(SyncerTest, GoesOnWhenOneOfThemFails) {
  const EntityHandle unknown = Animate("nobody", "a"), bad = Animate("one", "bad");
  Animate("two", "good");
  // "nobody" has no provider and makes nothing; "bad" is made, fails and goes at the end; "good"
  // is posed in between, undisturbed.
  EXPECT_EQ(Update(), (Calls{"made", "made", "good", "gone"}));
  EXPECT_EQ(Update(), (Calls{"made", "good", "gone"})) << "it is tried again";
  Change(unknown, "one", "a");
  Change(bad, "one", "b");
  EXPECT_EQ(Update(), (Calls{"made", "a", "made", "b", "good"}));
  EXPECT_EQ(syncer->Object().Children().size(), 3u);
  lockstep::MatchRunner::ShutdownAll(true);
  Frames(1);
  EXPECT_EQ(syncer->Object().Children().size(), 0u);
}

}  // namespace
}  // namespace client
