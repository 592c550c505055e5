/*
 * Checks the frame's core through three small component types and listeners that append to one
 * shared string, so that both the resulting state and the order of notifications can be compared.
 * The fixture builds a fresh frame with listener a, a group holding b, a null entry, and c. The
 * tests then cover overwriting and removing components, reuse of entities after a tick, iteration
 * under change, a disabled group and replay from a saved copy, and last the hash values, which
 * need no frame.
 */
#include "lockstep/frame/frame_core.h"

#include <gtest/gtest.h>

#include <string>

#include "lockstep/game.h"

namespace lockstep {
namespace {

struct Ball {
  int32_t Size = 0;
};
LOCKSTEP_FIELDS(Ball, 647, Size)
struct Fuse {
  // Declared order is the reverse of name order, so the hash test can tell which of the two is
  // used.
  uint16_t Ticks = 0;
  FrameListHandle<int32_t> MarksPtr;
};
LOCKSTEP_FIELDS(Fuse, 659, Ticks, MarksPtr)
struct Tag {};
LOCKSTEP_FIELDS(Tag, 643)

struct ISignalPopped {
  virtual ~ISignalPopped() = default;
  // Raise supplies the frame itself; its callers pass only the size.
  virtual void Popped(FrameCore& f, int32_t size) = 0;
};

std::string heard;  // what the systems below were told, in order

class Listener : public SignalSystem<FrameCore>,
                 public Added<FrameCore, Ball>,
                 public Removed<FrameCore, Ball>,
                 public ISignalPopped {
 public:
  explicit Listener(char nameIn) : name(nameIn) {}
  void OnAdded(FrameCore&, EntityHandle, Ball& ball) override { note("+", ball.Size); }
  void OnRemoved(FrameCore& f, EntityHandle entity, Ball& ball) override {
    // When a removal is told, the entity has already lost the component, though its value can
    // still be read through ball.
    EXPECT_FALSE(f.Has<Ball>(entity));
    note("-", ball.Size);
  }
  void Popped(FrameCore&, int32_t size) override { note("!", size); }

 private:
  void note(const char* what, int32_t size) {
    // The std::string is needed: a char plus a const char* would be pointer arithmetic.
    heard += name + std::string(what) + std::to_string(size) + " ";
  }
  char name;
};

struct FrameTest : testing::Test {
  FrameTest() {
    // The string is global and would otherwise carry over what an earlier test heard.
    heard.clear();
    types.Add<Ball>();
    types.Add<Fuse>();
    types.Add<Tag>();
    context.Components = &types;
    context.GameStateSize = 8;
    context.Config = std::make_shared<RuntimeConfigBase>();
    std::vector<std::unique_ptr<SystemCore>> children;
    children.push_back(std::make_unique<Listener>('b'));
    std::vector<std::unique_ptr<SystemCore>> roots;
    roots.push_back(std::make_unique<Listener>('a'));
    roots.push_back(std::make_unique<SystemGroup>("group", std::move(children)));
    // The list has to cope with a null entry, and c behind it must still be told everything.
    roots.push_back(nullptr);
    roots.push_back(std::make_unique<Listener>('c'));
    context.Systems = std::make_unique<SystemList>(std::move(roots));
    frame = std::make_unique<FrameCore>(context);
  }

  // Declared before context, which points to it: members are destroyed in reverse order, so the
  // types go last.
  ComponentTypes types;
  MatchContext context;
  std::unique_ptr<FrameCore> frame;
};

TEST_F(FrameTest, AnExistingComponentStaysAsItIs) {
  FrameCore& f = *frame;
  const EntityHandle e = f.Create();
  EXPECT_TRUE(f.Add(e, Ball{1}));
  EXPECT_FALSE(f.Add(e, Ball{2}));
  EXPECT_EQ(f.Get<Ball>(e).Size, 1);
  // Overwriting returns false and notifies nobody, while adding, as with the Fuse below, returns
  // true.
  EXPECT_FALSE(f.Set(e, Ball{3}));
  EXPECT_EQ(f.Get<Ball>(e).Size, 3);
  EXPECT_TRUE(f.Set(e, Fuse{4, {}}));
  EXPECT_EQ(heard, "a+1 b+1 c+1 ");
  EXPECT_THROW(f.Get<Tag>(e), base::Error);
}

TEST_F(FrameTest, WhatIsDestroyedIsGoneAtOnceButReadableUntilTheTickEnds) {
  FrameCore& f = *frame;
  const EntityHandle e = f.Create();
  f.Add(e, Ball{5});
  Ball& ball = f.Get<Ball>(e);
  f.Destroy(e);
  // The repeated call must have no effect: heard holds a single round of -5.
  f.Destroy(e);
  EXPECT_FALSE(f.Exists(e));
  EXPECT_FALSE(f.Set(e, Ball{9}));
  const EntityHandle next = f.Create();
  f.Add(next, Ball{6});
  ball.Size += 1;
  // 5 + 1, so the refused Set left no 9 behind.
  EXPECT_EQ(ball.Size, 6);
  EXPECT_EQ(f.Get<Ball>(next).Size, 6);
  // Both balls read 6 by now, so only a write to the old one shows whether they share bytes.
  ball.Size = 0;
  EXPECT_EQ(f.Get<Ball>(next).Size, 6) << "the slot was handed out too early";
  // The end of the tick releases the index. It comes back with a higher version, which keeps the
  // old handle dead.
  f.RunTick();
  const EntityHandle reborn = f.Create();
  EXPECT_EQ(reborn.Index, e.Index);
  EXPECT_GT(reborn.Version, e.Version);
  EXPECT_FALSE(f.Exists(e));
  EXPECT_EQ(heard, "a+5 b+5 c+5 a-5 b-5 c-5 a+6 b+6 c+6 ");
}

TEST_F(FrameTest, AComponentAddedAnewInTheSameTickDoesNotTakeTheOldBytes) {
  FrameCore& f = *frame;
  const EntityHandle e = f.Create();
  f.Add(e, Ball{1});
  const Ball& old = f.Get<Ball>(e);
  f.Remove<Ball>(e);
  f.Add(e, Ball{2});
  // old is a reference, so reusing its slot within the tick would make it read 2.
  EXPECT_EQ(old.Size, 1);
  EXPECT_EQ(f.Get<Ball>(e).Size, 2);
}

TEST_F(FrameTest, APassLeavesOutWhatComesInAndWhatWentMeanwhile) {
  FrameCore& f = *frame;
  EntityHandle e[5];
  for (int i = 0; i < 5; ++i) {
    e[i] = f.Create();
    f.Add(e[i], Ball{i});
    if (i != 2) f.Add<Tag>(e[i]);
  }
  std::string seen;
  f.ForEach<Ball, Tag>([&](EntityHandle entity, Ball& ball, Tag&) {
    seen += std::to_string(ball.Size);
    if (ball.Size == 0) {
      f.Add<Tag>(e[2]);                                          // comes in
      for (int i = 0; i < 300; ++i) f.Add(f.Create(), Ball{7});  // the entity table moves
      f.Destroy(e[3]);                                           // went
    }
    // Reads ball after the 300 additions, so the reference has to survive them.
    EXPECT_EQ(entity, e[ball.Size]);
  });
  // Entity 2 gained its Tag too late and 3 was destroyed before its turn. The 300 new balls have
  // no Tag and don't match.
  EXPECT_EQ(seen, "014");
  EXPECT_EQ((f.First<Ball, Tag>()), e[0]);
}

TEST_F(FrameTest, ADisabledGroupSilencesItsChildren) {
  FrameCore& f = *frame;
  f.Raise(&ISignalPopped::Popped, 3);
  f.Disable(*context.Systems->Flattened()[1]);
  f.Raise(&ISignalPopped::Popped, 4);
  EXPECT_EQ(heard, "a!3 b!3 c!3 a!4 c!4 ");
}

TEST_F(FrameTest, ATickRunAgainHandsOutTheVerySame) {
  FrameCore& f = *frame;
  const EntityHandle host = f.Create();
  f.Add<Fuse>(host);
  auto marks = f.AllocateList(f.Get<Fuse>(host).MarksPtr, 2);
  marks.Add(11);
  FrameCore saved(context);
  saved.CopyFrom(f);

  // Touches what a copy must restore for a replay: entity slots, the random state and the frame
  // heap.
  const auto play = [&](FrameCore& g) {
    g.BeginTick();
    g.Destroy(g.Create());
    const EntityHandle e = g.Create();
    g.Add(e, Ball{g.Random().NextInt(0, 1000)});
    auto list = g.ListOf(g.Get<Fuse>(host).MarksPtr);
    // One mark plus 20 makes 21, so a capacity of 4 doubles to 8, 16 and 32. The items move each
    // time, but the handle stays.
    for (int i = 0; i < 20; ++i) list.Add(i);
    g.RunTick();
    return std::pair(e, g.Get<Fuse>(host).MarksPtr);
  };
  const auto first = play(f);
  const std::vector<std::byte> image = f.Memory().Image();
  f.CopyFrom(saved);
  EXPECT_EQ(f.ListOf(f.Get<Fuse>(host).MarksPtr).Count(), 1);
  EXPECT_EQ(play(f), first);
  // Comparing raw memory also covers what the returned pair leaves out, such as the random number
  // in the Ball.
  EXPECT_EQ(f.Memory().Image(), image);
  f.Remove<Fuse>(host);
  EXPECT_GT(f.Memory().LiveBlocks(), saved.Memory().LiveBlocks())
      << "removing a component frees no list";
}

TEST(FrameHash, FollowsNamesAndSeeds) {
  // 647 * 31 = 20057, then the field is added.
  EXPECT_EQ(HashOf(Ball{5}), 20057u + 5u);
  EXPECT_EQ(HashOf(Tag{}), 643u);
  EXPECT_EQ(HashOf(Fuse{2, {3}}), (659u * 31 + 3) * 31 + 2);  // MarksPtr before Ticks
  EXPECT_EQ(HashOf(int16_t{-1}), 0xFFFFFFFFu);
  // Tells doubled bits from sign extension, which would give 0xFFFF8000; for -1 both give the same
  // result.
  EXPECT_EQ(HashOf(int16_t{-32768}), 0x80008000u);
  EXPECT_EQ(EventSeed(4), 53u);
  EXPECT_EQ(EventSeed(32), 193u);
  EXPECT_EQ(EventSeed(54), 317u);
}

}  // namespace
}  // namespace lockstep
