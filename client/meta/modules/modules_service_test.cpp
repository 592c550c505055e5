/*
 * Checks the service through what its controllers are told. NotedModules replaces the real
 * controllers with ones that write each call into a shared list, and the fixture's Update sends
 * one answer and returns what that list then holds. The texts read as type, config and state, with
 * a dash for a missing value and "new" at the end when the state came with that answer.
 */
#include "client/meta/modules/modules_service.h"

#include <gtest/gtest.h>

#include "base/test_folder.h"
#include "engine/time/engine.h"

namespace client {
namespace {

using base::Json;
using testing::Test;

// Shared by all the controllers and not tied to a test, so it has to be cleared before a new round
// is noted.
std::vector<std::string> told;

// Notes what it gets.
class NotedController : public BaseModuleController<> {
 public:
  explicit NotedController(ModuleType moduleType) : type(moduleType) {}
  void SetProtocol(const ModuleProtocol& protocol) override {
    const auto textOf = [](const std::optional<Json>& json) { return json ? json->ToText() : "-"; };
    told.push_back(base::NameOf(type) + " " + textOf(protocol.ConfigToken) + " " +
                   textOf(protocol.StateToken) + (protocol.HasNewState ? " new" : ""));
    // Thrown after the call has been noted, so the list shows that the controller was reached.
    if (protocol.StateToken == Json("bad")) throw base::Error("a bad state");
  }
  void Dispose() override { told.push_back(base::NameOf(type) + " ends"); }
  Task<> PreloadAssets() override { return {}; }

 private:
  ModuleType type;
};

class NotedModules : public ModulesService {
  Owned<BaseModuleController<>> CreateController(ModuleType type) override {
    return Make<NotedController>(type);
  }
};

class ModulesTest : public Test {
 protected:
  struct Part {
    ModuleType Type;
    std::optional<bool> IsEnabled;
    std::optional<Json> Config, State;
  };
  // If the service throws, nothing is returned, but told still holds what was noted up to then.
  std::vector<std::string> Update(const std::vector<Part>& parts) {
    told.clear();
    ModulesProtocol all;
    for (const Part& part : parts)
      all.Add(part.Type, {part.Type, part.IsEnabled, part.Config, part.State});
    modules.UpdateFromProtocol(all);
    return told;
  }
  using Told = std::vector<std::string>;

  engine::Engine engine;    // frees what has ended
  base::TestFolder folder;  // of the preferences
  // Declared last, so it is made after the engine and the folder and destroyed before them.
  NotedModules modules;
};

TEST_F(ModulesTest, KeepsWhatAnAnswerLeavesOut) {
  EXPECT_EQ(Update({{ModuleType::Inbox, true, Json(1), Json(2)}}), Told{"Inbox 1 2 new"});
  EXPECT_EQ(Update({{ModuleType::Inbox, {}, {}, Json(3)}}), Told{"Inbox 1 3 new"});
  // The state is still 3 from the answer before, and since this one brought none it isn't marked
  // as new.
  EXPECT_EQ(Update({{ModuleType::Inbox, {}, Json(4), {}}}), Told{"Inbox 4 3"});
  // An absent answer returns at once, so the single entry of the last round is still there.
  modules.UpdateFromProtocol(std::nullopt);
  EXPECT_EQ(told.size(), 1u);
}

TEST_F(ModulesTest, TellsTheNewsFirstAndEndsWhatIsSwitchedOff) {
  // Inbox is sent first, yet WhatIsNew is told first.
  EXPECT_EQ(Update({{ModuleType::Inbox, true, {}, Json(1)}, {ModuleType::WhatIsNew, true, {}, {}}}),
            (Told{"WhatIsNew - -", "Inbox - 1 new"}));
  EXPECT_EQ(Update({{ModuleType::Inbox, false, {}, {}}, {ModuleType::RateUs, false, {}, {}}}),
            Told{"Inbox ends"});  // the other one was never there
  // The config and state outlive the controller: the new one gets the old state 1, without "new"
  // because this answer carried none.
  EXPECT_EQ(Update({{ModuleType::Inbox, true, {}, {}}}), Told{"Inbox - 1"});
}

TEST_F(ModulesTest, OneThatFailsLeavesTheOthersAlone) {
  EXPECT_THROW(
      Update({{ModuleType::RateUs, true, {}, Json("bad")}, {ModuleType::Inbox, true, {}, Json(1)}}),
      base::Error);
  // RateUs throws first, and Inbox still gets its state before the error comes out.
  EXPECT_EQ(told.back(), "Inbox - 1 new");
}

TEST_F(ModulesTest, DevelopersOverrideTheBackend) {
  Update({{ModuleType::Inbox, true, {}, Json(1)}});
  told.clear();
  modules.SetModuleEnabledOverride(ModuleType::Inbox, false);
  EXPECT_EQ(told, Told{"Inbox ends"});
  // The backend says on, but the override holds. State 2 is stored without anybody being told.
  EXPECT_EQ(Update({{ModuleType::Inbox, true, {}, Json(2)}}), Told{});
  modules.SetModuleEnabledOverride(ModuleType::Inbox, std::nullopt);
  // With the override gone the backend's value counts again, and the new controller gets the state
  // that came while it was off.
  EXPECT_EQ(told, Told{"Inbox - 2 new"});
  EXPECT_EQ(modules.GetModuleEnabledOverride(ModuleType::Inbox), std::nullopt);
}

}  // namespace
}  // namespace client
