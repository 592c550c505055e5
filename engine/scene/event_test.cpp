/*
 * Checks Event by the text that its handlers append to one string, so that both the calls and
 * their order show. The cases cover removal, changes during a raise, owners that have ended and
 * exceptions. The last test checks that a Ref reads as none from the End of its object on, also
 * through an interface.
 */
#include "engine/scene/event.h"

#include <gtest/gtest.h>

#include <string>

#include "base/error.h"

namespace engine {
namespace {

struct Listener : Tracked {
  std::string& Heard;
  explicit Listener(std::string& heard) : Heard(heard) {}
  void OnA(int value) { Heard += "a" + std::to_string(value); }
  void OnB(int) { Heard += "b"; }
};

class EventTest : public testing::Test {
 protected:
  // This body runs before heard and event are destroyed, so listeners freed here can still refer
  // to them.
  ~EventTest() override { FreeRetired(); }

  std::string heard;
  Event<int> event;
};

TEST_F(EventTest, RemovesTheLastOfTheSameHandler) {
  Listener listener(heard);
  event.Add(&listener, &Listener::OnA);
  event.Add(&listener, &Listener::OnB);
  event.Add(&listener, &Listener::OnA);
  event.Remove(&listener, &Listener::OnA);
  event.Raise(1);
  // Had the first OnA gone instead, this would be "ba1".
  EXPECT_EQ(heard, "a1b");
  event.Remove(&listener, &Listener::OnA);
  event.Remove(&listener, &Listener::OnA);  // not there any more
  event.Raise(2);
  EXPECT_EQ(heard, "a1bb");
}

TEST_F(EventTest, RaisesOverTheListAsItStood) {
  // Declared before the Add, since the handler needs an id that only the Add returns.
  Subscription own{};
  own = event.Add([&](int) {
    heard += "x";
    event.Remove(own);
    event.Add([&](int) { heard += "new"; });
  });
  event.Add([&](int) { heard += "y"; });
  event.Raise(0);
  // The first handler removes itself and adds another during the raise. Neither shows until the
  // next raise, which gives "y" and then "new".
  EXPECT_EQ(heard, "xy");
  heard.clear();
  event.Raise(0);
  EXPECT_EQ(heard, "ynew");
}

TEST_F(EventTest, SkipsHandlersWhoseOwnerHasEnded) {
  Owned<Listener> first = Make<Listener>(heard), second = Make<Listener>(heard);
  event.Add(first.get(), &Listener::OnA);
  event.Add(second.get(), [&](int) { heard += "second"; });
  // Comes last in the list, so second is heard once before it ends, and not in the next raise.
  event.Add([&](int) { second->End(); });
  first->End();
  event.Raise(0);
  EXPECT_EQ(heard, "second");
  event.Raise(0);
  EXPECT_EQ(heard, "second");
}

TEST_F(EventTest, HoldsNothingOfOwnersLongGone) {
  const auto picture = std::make_shared<int>();
  for (int i = 0; i < 1000; ++i) {
    const Owned<Listener> page = Make<Listener>(heard);
    event.Add(page.get(), [picture](int) {});
  }
  // One use is picture itself, the others are handlers still in the list. If those of ended pages
  // stayed, the count would be 1001.
  EXPECT_LT(picture.use_count(), 10);
}

TEST_F(EventTest, AnErrorEndsTheRaise) {
  event.Add([&](int) { throw std::runtime_error("no"); });
  event.Add([&](int) { heard += "late"; });
  EXPECT_THROW(event.Raise(0), std::runtime_error);
  EXPECT_EQ(heard, "");
}

// Not derived from Tracked, so a Ref<IName> has to learn of the end by way of the whole object.
struct IName {
  virtual ~IName() = default;
};
struct Named : Tracked, IName {};

TEST(Ref, ReadsAsNoneOnceItsObjectHasEnded) {
  Owned<Named> object = Make<Named>();
  Ref<Named> ref = object.get();
  const Ref<IName> byInterface = static_cast<IName*>(object.get());
  const Ref<IName> converted = ref;
  EXPECT_EQ(ref, object.get());
  EXPECT_EQ(converted, byInterface.Get());
  object->End();
  object->End();
  EXPECT_FALSE(ref);
  EXPECT_FALSE(byInterface);
  EXPECT_FALSE(converted);
  EXPECT_FALSE(Ref<Named>(*object));  // made too late
  EXPECT_THROW(*ref, base::Error);
  // The Ref is asked once more after its object has been given up and FreeRetired has run.
  object.reset();
  FreeRetired();
  EXPECT_FALSE(ref);
}

}  // namespace
}  // namespace engine
