/*
 * Drives the outbox as a session would: Run takes what one run of a tick raised, and Delivered
 * returns what the handlers wrote down. The tests cover repeated ticks, changes to the listeners
 * during delivery, and a handler that throws.
 */
#include "lockstep/session/event_outbox.h"

#include <gtest/gtest.h>

#include <string>

#include "base/error.h"

namespace lockstep {
namespace {

struct EventHeal : EventOf<0> {
  int32_t Amount = 0;
};
FIELDS(EventHeal, Amount)
struct EventHit : EventOf<1> {};
FIELDS(EventHit)

struct EventOutboxTest : testing::Test {
  void Run(int32_t tick, bool isVerified, std::initializer_list<int32_t> heals) {
    EventQueue raised;
    for (const int32_t amount : heals) raised.Add(EventHeal{{}, amount})->Tick = tick;
    outbox.Take(raised, tick, isVerified);
  }
  std::string Delivered() {
    // Also drops what was heard in a delivery that ended in a throw.
    heard.clear();
    outbox.Deliver(events, *game);
    return heard;
  }
  void Hear(const EventHeal& heal) {
    heard += std::to_string(heal.Tick) + ":" + std::to_string(heal.Amount) + " ";
  }

  // Room for 10 ticks makes 11 slots, so ticks 4 and 15 share one.
  EventOutbox outbox{10};
  SimulationEvents events;
  MatchSimulation* game = reinterpret_cast<MatchSimulation*>(this);  // only handed through
  std::string heard;
};

TEST_F(EventOutboxTest, DeliversTheNthOfEqualEventsOnce) {
  events.Subscribe<EventHeal>({}, [this](const EventHeal& heal) { Hear(heal); });
  Run(4, false, {5, 5});
  Run(5, false, {1});
  EXPECT_EQ(Delivered(), "4:5 4:5 5:1 ");
  // Two of the fives are known from the first run. The 7 and the third 5 are new, and the count
  // for 5 rises to 3.
  Run(4, false, {5, 5, 7, 5});  // run again, with one more of the same
  Run(5, false, {});
  EXPECT_EQ(Delivered(), "4:7 4:5 ");
  Run(5, false, {1, 2});
  // Three fives were counted, so only the fourth is new. It is taken after tick 5's event but
  // delivered before it.
  Run(4, true, {5, 5, 5, 5});
  EXPECT_EQ(Delivered(), "4:5 5:2 ") << "in the order of ticks";
  Run(15, false, {5});  // has the place of tick 4
  EXPECT_EQ(Delivered(), "15:5 ");
}

// A listener added while an event is raised still hears that event, as "acnew" shows, and Once
// keeps it from the next. One that is unsubscribed or removed meanwhile stays silent.
TEST_F(EventOutboxTest, HandlersMayChangeWhoListens) {
  int owner = 0;
  bool isLive = true;
  EventSubscription second;
  events.Subscribe<EventHeal>({&owner}, [&](const EventHeal& heal) {
    heard += "a";
    second.Unsubscribe();
    if (heal.Amount == 1)
      events.Subscribe<EventHeal>({&owner}, [&](const EventHeal&) { heard += "new"; },
                                  {.Once = true});
    if (heal.Amount == 3) events.RemoveListener(&owner);
  });
  second = events.Subscribe<EventHeal>({}, [&](const EventHeal&) { heard += "never"; });
  events.Subscribe<EventHeal>({&isLive, [&] { return isLive; }},
                              [&](const EventHeal&) { heard += "c"; });
  events.Subscribe<EventHeal>({}, [&](const EventHeal&) { heard += "d"; },
                              {.Filter = [](const EventHeal& heal) { return heal.Amount == 2; }});
  events.Subscribe<EventHit>({}, [&](const EventHit&) { heard += "other"; });
  Run(1, true, {1, 2});
  EXPECT_EQ(Delivered(),
            "acnew"
            "acd");
  // Now the third listener drops out by its own check, and the first removes itself at the 3. The
  // filter lets only the 2 through to "d".
  isLive = false;
  Run(2, true, {3, 2});
  EXPECT_EQ(Delivered(),
            "a"
            "d");
}

TEST_F(EventOutboxTest, WhatAHandlerThrowsCostsNoOtherEvent) {
  events.Subscribe<EventHeal>({}, [this](const EventHeal& heal) {
    if (heal.Amount == 2) throw base::Error("a handler");
    Hear(heal);
  });
  Run(1, true, {1, 2, 3});
  EXPECT_THROW(Delivered(), base::Error);
  Run(2, true, {4});
  // The 2 was counted before its handler threw, so it isn't raised again. The 3 still waits and
  // comes ahead of the later tick.
  EXPECT_EQ(Delivered(), "1:3 2:4 ");
}

}  // namespace
}  // namespace lockstep
