// A program rebuilds all of itself from inside what it takes down: the case that objects which end,
// memory that stays for the frame, tasks and tweens are made for.
#include <gtest/gtest.h>

#include "base/log.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"

namespace engine {
namespace {

int living = 0;  // services and screens

struct Service : Tracked {
  std::string Name = "a service with a name that needs memory of its own";
  Event<> Changed;
  Service() { ++living; }
  ~Service() override { --living; }

  // Restart ends this service while its coroutine is on the stack inside last(), so the write to
  // Name shows that the memory outlasts the end. The NextFrame after it must never resume.
  Task<> Work(std::function<void()> last) {
    for (int i = 0; i < 3; ++i) co_await NextFrame();
    last();
    Name += "!";  // the call goes on although this has ended
    co_await NextFrame();
    ADD_FAILURE() << "a step after the end";
  }
};

}  // namespace

class RestartingScreen : public Component {
 public:
  RestartingScreen() { ++living; }
  ~RestartingScreen() override { --living; }

  void Update() override {
    // The exchange empties OnUpdate before the call, so the function runs once, and a temporary
    // keeps it alive although the call may end this component. The write to Text afterwards relies
    // on the memory still being there.
    if (OnUpdate) std::exchange(OnUpdate, nullptr)();
    Text += IsRunning() ? "." : "!";
  }
  void OnDestroyed() override { KillTweens(this); }

  Event<> Clicked;
  std::function<void()> OnUpdate;
  std::string Text;

 private:
  friend FIELDS_OF(RestartingScreen, Component, Text)
};
REGISTER_TYPE(RestartingScreen)

namespace {

class Program {
 public:
  Program() { Build(); }

  void Restart() {
    // Services end first, then the topmost object "screen", and "inner" with it. Both have to be
    // reached before Build overwrites services and screen.
    for (const auto& service : services) service->End();
    screen->Object().Parent()->Destroy();
    Build();
    ++Restarts;
  }

  void Build() {
    // Work of one of these services may still be on the stack here.
    services.clear();
    for (int i = 0; i < 3; ++i) services.push_back(Make<Service>());
    SceneObject& top = SceneObject::New("screen");
    screen = SceneObject::New("inner", &top).Add<RestartingScreen>();
    // The handler belongs to services[0], and Restart ends both that owner and the event's own
    // component in the middle of the raise.
    screen->Clicked.Add(services[0].get(), [this] { Restart(); });
    ScaleTo(top, {}, 100).SetTarget(screen);
    MoveBy(screen->Object(), {1, 0}, 0.1f).SetLoops(-1, Loop::Yoyo);
  }

  std::vector<Owned<Service>> services;
  Ref<RestartingScreen> screen;
  int Restarts = 0;
};

TEST(Restart, WorksFromInsideWhatItEnds) {
  living = 0;
  {
    Engine engine;
    std::vector<std::string> failures;
    base::Log::SetListener([&](base::LogKind, std::string_view text, std::string_view) {
      failures.emplace_back(text);
    });
    Program program;
    const std::function<void()> restart = [&] { program.Restart(); };
    // Each way sets off the restart from another place: an event, a component's Update, a task,
    // the end of a tween and a step of a tween. They read program.screen when called, and so get
    // the screen of the current build.
    const std::function<void()> ways[] = {
        [&] { Engine::CallLater([&] { program.screen->Clicked.Raise(); }); },
        [&] { program.screen->OnUpdate = restart; },
        [&] { program.services[2]->Work(restart); },
        [&] { MoveTo(program.screen->Object(), One, 0).OnComplete(restart); },
        [&] { MoveTo(program.screen->Object(), One, 1).OnStep(restart).SetTarget("once"); },
    };
    for (int round = 0; round < 100; ++round)
      for (const auto& way : ways) {
        const int before = program.Restarts;
        way();
        // Work waits three frames before it calls restart, so a way gets up to five. The loop
        // stops at the first restart, and the check below also catches a second one in the same
        // frame.
        for (int frame = 0; frame < 5 && program.Restarts == before; ++frame) engine.Step(0.02f);
        EXPECT_EQ(program.Restarts, before + 1);
      }
    engine.Step(0.02f);
    // Three services and one screen.
    EXPECT_EQ(living, 4);  // as after the first start
    EXPECT_EQ(TopmostObjects().size(), 1);
    EXPECT_EQ(failures, std::vector<std::string>{});
    // The listener writes to failures, which is destroyed before the engine is, so it has to go
    // first.
    base::Log::SetListener({});
  }
  EXPECT_EQ(living, 0);
}

}  // namespace
}  // namespace engine
