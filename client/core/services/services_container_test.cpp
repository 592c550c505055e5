/*
 * Checks the container with two small services that append a word to a shared string for the calls
 * they get, so that one comparison shows both which calls came and in what order. First can also
 * run a function from within its Update, which lets tests dispose of the container or register a
 * service in the middle of a walk. After each test the fixture frees what was retired.
 */
#include "client/core/services/services_container.h"

#include <gtest/gtest.h>

namespace client {
namespace {

std::string calls;

// Still abstract, as Activate has no body, so Register accepts it as an interface.
class IFirst : public IService {};
class ISecond : public IService {};
class IUnknown : public IService {};

class First : public IFirst, public IUpdateListener, public IAppFocusListener {
 public:
  std::function<void()> OnUpdate;
  void Activate() override { calls += "activate1 "; }
  void Dispose() override { calls += "dispose1 "; }
  void Update() override {
    calls += "update1 ";
    if (OnUpdate) OnUpdate();
  }
  void OnApplicationFocus(bool hasFocus) override { calls += hasFocus ? "focus1 " : "blur1 "; }
};

// Its listeners lie at other addresses than the service itself.
class Second : public IUpdateListener,
               public IAppFocusListener,
               public IAppPauseListener,
               public IAppStartListener,
               public IAppExitListener,
               public ISecond {
 public:
  void Activate() override { calls += "activate2 "; }
  void Dispose() override { calls += "dispose2 "; }
  void Update() override { calls += "update2 "; }
  void OnApplicationFocus(bool hasFocus) override { calls += hasFocus ? "focus2 " : "blur2 "; }
  void OnApplicationPause(bool isPaused) override { calls += isPaused ? "pause2 " : "resume2 "; }
  void OnApplicationStarted() override { calls += "start2 "; }
  void OnApplicationExited() override { calls += "exit2 "; }
};

// Gives the message of a base::Error, or an empty text when nothing was thrown, which then fails
// the comparison with the expected message.
template <class Call>
std::string ErrorOf(Call call) {
  try {
    call();
  } catch (const base::Error& error) {
    return error.what();
  }
  return {};
}

class ServicesContainerTest : public testing::Test {
 protected:
  void TearDown() override { engine::FreeRetired(); }  // no frame does it here
};

TEST_F(ServicesContainerTest, TellsAllInTheirOrderAndFindsThemByInterface) {
  calls.clear();
  auto container = Make<ServicesContainer>();
  auto& first = container->Register<IFirst>(Make<First>());
  auto& second = container->Register<ISecond>(Make<Second>());
  EXPECT_EQ(&container->Resolve<IFirst>(), &first);
  // ISecond comes last among Second's bases, so this also checks that the lookup returns the
  // pointer just as it was registered.
  EXPECT_EQ(&container->Resolve<ISecond>(), &second);

  container->ActivateAll();
  container->OnAppStarted();
  container->Update();
  container->OnAppFocus(false);
  container->OnAppPause(true);
  container->OnAppExited();
  container->Dispose();
  // First is missing for start, pause and exit, as it doesn't derive from those listeners.
  EXPECT_EQ(
      calls,
      "activate1 activate2 start2 update1 update2 blur1 blur2 pause2 exit2 dispose1 dispose2 ");
  EXPECT_EQ(&container->Resolve<IFirst>(), &first) << "it can still be called";
}

TEST_F(ServicesContainerTest, RefusesWhatItCantFindAgain) {
  auto container = Make<ServicesContainer>();
  container->Register<IFirst>(Make<First>());
  // First is a concrete class, so it is refused before it gets into the container.
  EXPECT_EQ(ErrorOf([&] { container->Register<First>(Make<First>()); }),
            "TServiceInterface must be an interface type");
  EXPECT_EQ(ErrorOf([&] { container->Register<IFirst>(Make<First>()); }),
            "Could not register dependency - dependency of type IFirst already exists");
  EXPECT_EQ(ErrorOf([&] { container->Resolve<IUnknown>(); }),
            "Could not resolve dependency of type IUnknown - dependency not found");
}

TEST_F(ServicesContainerTest, AWalkEndsWithTheContainer) {
  auto container = Make<ServicesContainer>();
  auto first = Make<First>();
  first->OnUpdate = [&] {
    container->Dispose();
    container.reset();  // as Main does when the app restarts
  };
  container->Register<IFirst>(std::move(first));
  container->Register<ISecond>(Make<Second>());
  calls.clear();
  container->Update();
  // Second's update was still to come, but the walk has ended by then; its dispose2 comes from
  // Dispose, which goes through the services itself.
  EXPECT_EQ(calls, "update1 dispose1 dispose2 ");
  FreeRetired();
}

TEST_F(ServicesContainerTest, WhoeverRegistersDuringAWalkEndsIt) {
  auto container = Make<ServicesContainer>();
  auto first = Make<First>();
  // Second listens to updates too, so registering it grows the very list being walked from one to
  // two. The error comes right after First's call, before any update2.
  first->OnUpdate = [&] { container->Register<ISecond>(Make<Second>()); };
  container->Register<IFirst>(std::move(first));
  calls.clear();
  EXPECT_EQ(ErrorOf([&] { container->Update(); }),
            "A service was registered while others were being called");
  EXPECT_EQ(calls, "update1 ");
}

}  // namespace
}  // namespace client
