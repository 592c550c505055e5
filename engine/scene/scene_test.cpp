#include <gtest/gtest.h>

#include "base/log.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::vector<std::string> told;
std::vector<std::string> Told() { return std::exchange(told, {}); }
using Lines = std::vector<std::string>;

}  // namespace

// Tells its hooks, and does what a test asks of it in one of them.
class Teller : public Component {
 public:
  std::function<void(Teller&, std::string_view hook)> Do;
  std::string Id;
  Ref<SceneObject> Friend;

  void OnCreated() override { tell("created"); }
  void OnEnabled() override { tell("enabled"); }
  void OnStarted() override { tell("started"); }
  void Update() override { tell("update"); }
  void AfterUpdate() override { tell("after"); }
  void OnDisabled() override { tell("disabled"); }
  void OnDestroyed() override { tell("destroyed"); }

 private:
  friend FIELDS_OF(Teller, Component, Id, Friend) void tell(const char* hook) {
    told.push_back((Id.empty() ? Object().Name : Id) + " " + hook);
    if (Do) Do(*this, hook);
  }
};
REGISTER_TYPE(Teller)

namespace {

class SceneTest : public testing::Test {
 protected:
  SceneTest() { told.clear(); }
  Engine engine;
};

TEST_F(SceneTest, HooksComeInOrder) {
  SceneObject& parent = SceneObject::New("parent");
  parent.SetActive(false);
  parent.Add<Teller>();
  SceneObject::New("child", &parent).Add<Teller>();
  EXPECT_EQ(Told(), Lines{});
  parent.SetActive(true);
  EXPECT_EQ(Told(), (Lines{"parent created", "child created", "parent enabled", "child enabled"}));
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"parent started", "child started", "parent update", "child update",
                           "parent after", "child after"}));
  parent.Destroy();
  EXPECT_EQ(Told(), Lines{});
  engine.Step(0.1f);
  EXPECT_EQ(Told(),
            (Lines{"parent disabled", "parent destroyed", "child disabled", "child destroyed"}));
}

}  // namespace
}  // namespace engine
