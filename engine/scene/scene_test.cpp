/*
 * Exercises scene objects, components, Refs, copies and UI rectangles against a real Engine, whose
 * frames the tests advance by hand with Step. Tellers append one "name hook" line per hook to the
 * shared list told, and Told() hands that list over and empties it, so a comparison sees only what
 * came since the previous call. Through Teller::Do a test acts from inside a running hook. Both
 * are static and outlast a single test, so the fixture resets them.
 */
#include <gtest/gtest.h>

#include "base/log.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

using Lines = std::vector<std::string>;
Lines told;
// Called without using the result, it drops the lines that the setup produced.
Lines Told() { return std::exchange(told, {}); }

}  // namespace

// Tells its hooks, and does what a test asks of it in one of them.
class Teller : public Component {
 public:
  // Shared by all Tellers, so a test picks its moment by comparing the line. It runs after the
  // line was recorded: hooks that it sets off are listed behind the one that caused them, and a
  // throw doesn't lose the line.
  static inline std::function<void(Teller&, const std::string& line)> Do;

  void OnCreated() override { tell("created"); }
  void OnEnabled() override { tell("enabled"); }
  void OnStarted() override { tell("started"); }
  void Update() override { tell("update"); }
  void AfterUpdate() override { tell("after"); }
  void OnDisabled() override { tell("disabled"); }
  void OnDestroyed() override { tell("destroyed"); }
  void OnSizeChanged() override { tell("size"); }
  void OnParentChanged() override { tell("parent"); }
  void OnChildrenChanged() override { tell("children"); }

 private:
  void tell(const char* hook) {
    // The name is read anew for each hook, so renaming an object changes its later lines.
    const std::string line = Object().Name + " " + hook;
    told.push_back(line);
    if (Do) Do(*this, line);
  }

  friend FIELDS_OF(Teller, Component)
};
REGISTER_TYPE(Teller)

// Does nothing each frame.
class Silent : public Component {
  friend FIELDS_OF(Silent, Component)
};
REGISTER_TYPE(Silent)

struct Choice : base::Registered {
  int Value = 0;
};
FIELDS(Choice, Value)
REGISTER_TYPE(Choice)

class Links : public Component {
 public:
  void Open(int times) { opened += times; }
  static void Describe(Type<Links>& type) { type.Operation("Open", &Links::Open); }

  Ref<SceneObject> Inside;
  Ref<Links> Outside;
  std::vector<Ref<Component>> Many;
  std::map<std::string, std::unique_ptr<Choice>> Held;
  Event<int> Opened;
  // Not among the listed fields below; tests read it to see which object an event reached.
  int opened = 0;

 private:
  friend FIELDS_OF(Links, Component, Inside, Outside, Many, Held, Opened)
};
REGISTER_TYPE(Links)

namespace {

class SceneTest : public testing::Test {
 protected:
  SceneTest() {
    told.clear();
    // The listener captures this, so it must be taken off again before failures is gone.
    base::Log::SetListener([this](base::LogKind kind, std::string_view text, std::string_view) {
      if (kind == base::LogKind::Exception) failures.emplace_back(text);
    });
  }
  // This body runs before the members are destroyed. Hooks or log entries during the engine's
  // teardown therefore can't reach a lambda whose captured locals have gone, or the list of
  // failures.
  ~SceneTest() override {
    Teller::Do = nullptr;
    base::Log::SetListener({});
  }

  static SceneObject& Telling(std::string name, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::New(std::move(name), parent);
    object.Add<Teller>();
    return object;
  }

  Lines failures;
  Engine engine;
};

TEST_F(SceneTest, HooksComeInOrder) {
  SceneObject& parent = SceneObject::New("parent");
  // Inactive from the start, so even the created hooks wait until the tree is activated.
  parent.SetActive(false);
  parent.Add<Teller>();
  Telling("child", &parent);
  EXPECT_EQ(Told(), Lines{});
  parent.SetActive(true);
  // Created runs through the whole tree before the first enabled; parents come before children in
  // both.
  EXPECT_EQ(Told(), (Lines{"parent created", "child created", "parent enabled", "child enabled"}));
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"parent started", "child started", "parent update", "child update",
                           "parent after", "child after"}));
  // Off and on again within one go: both changes are told at once, and neither created nor started
  // is repeated later.
  parent.SetActive(false);
  parent.SetActive(true);
  EXPECT_EQ(Told(),
            (Lines{"parent disabled", "child disabled", "parent enabled", "child enabled"}));
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"parent update", "child update", "parent after", "child after"}));
  // Destroy only marks the tree here. The hooks come with the next step, which gives it no more
  // updates, and the parent is through with both of its hooks before the child begins.
  parent.Destroy();
  EXPECT_EQ(Told(), Lines{});
  engine.Step(0.1f);
  EXPECT_EQ(Told(),
            (Lines{"parent disabled", "parent destroyed", "child disabled", "child destroyed"}));
}

TEST_F(SceneTest, WhatSwitchesItselfOffWhenCreatedGetsNoSteps) {
  Teller::Do = [](Teller& teller, const std::string& line) {
    // Switching off inside created also holds back enabled and started. They are made up for when
    // it is enabled again, while created isn't repeated.
    if (line.ends_with("created")) teller.SetEnabled(false);
  };
  Teller& teller = SceneObject::New("a").Add<Teller>();
  engine.Step(0.1f);
  EXPECT_EQ(Told(), Lines{"a created"});
  teller.SetEnabled(true);
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"a enabled", "a started", "a update", "a after"}));
}

TEST_F(SceneTest, WhatIsMadeInAFrameHasStartedBeforeItIsDrawn) {
  Teller::Do = [](Teller&, const std::string& line) {
    // b is born during the update phase: too late for its own update, but started in time for the
    // after phase. c is born in that after phase and gets nothing more than its start in this
    // frame.
    if (line == "a update") Telling("b");
    if (line == "b after") Telling("c");
  };
  Telling("a");
  Told();
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"a started", "a update", "b created", "b enabled", "b started",
                           "a after", "b after", "c created", "c enabled", "c started"}));
}

TEST_F(SceneTest, AnErrorInAHookStopsNothingElse) {
  Teller::Do = [](Teller&, const std::string& line) {
    // Each throw is logged and caught per hook. A failed created or enabled doesn't take the
    // component out of the later steps.
    if (line.starts_with("bad")) throw std::runtime_error("broken");
  };
  Telling("bad");
  Telling("good");
  Told();
  engine.Step(0.1f);
  engine.Step(0.1f);
  EXPECT_EQ(std::count(told.begin(), told.end(), "good update"), 2);
  EXPECT_EQ(std::count(told.begin(), told.end(), "bad update"), 2);
  ASSERT_EQ(failures.size(), 7);  // created, enabled, started, and twice both steps
  EXPECT_TRUE(failures[0].starts_with("broken"));
}

TEST_F(SceneTest, ObjectsAreFoundByNameAndPath) {
  // This top-level Play comes first, so the search for "Play/Button" must go on to the next Play
  // when the rest of the path fails here.
  SceneObject::New("Play");  // has no button
  SceneObject& play = SceneObject::New("Play", &SceneObject::New("Menu"));
  SceneObject& button = SceneObject::New("Button", &play);
  EXPECT_EQ(FindObject("Play/Button"), &button);
  EXPECT_EQ(FindObject("Menu/Play"), &play);
  // A path may begin at any depth, but each further part must be a direct child; Button is a
  // grandchild of Menu.
  EXPECT_EQ(FindObject("Menu/Button"), nullptr);
  button.SetActive(false);
  EXPECT_EQ(FindObject("Play/Button"), nullptr);
}

TEST_F(SceneTest, WhatIsDestroyedIsGoneAtOnceForEverybodyElse) {
  SceneObject& parent = SceneObject::New("parent");
  const Ref<SceneObject> child = Telling("child", &parent);
  const Ref<Teller> teller = child->Find<Teller>();
  EXPECT_EQ(FindObject("child"), child.Get());
  // Each Destroy takes the child out of the very list being walked; the view keeps the list as it
  // was when the loop began.
  for (SceneObject* each : parent.Children()) each->Destroy();
  EXPECT_FALSE(child);
  EXPECT_FALSE(teller);
  EXPECT_TRUE(parent.Children().empty());
  EXPECT_EQ(FindObject("child"), nullptr);
  Told();
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"child disabled", "child destroyed"}));  // and no step
}

TEST_F(SceneTest, AHookMaySaveChildrenOfADyingTree) {
  SceneObject& top = Telling("top");
  SceneObject& middle = SceneObject::New("middle", &top);
  const Ref<SceneObject> saved = Telling("saved", &middle);
  const Ref<SceneObject> lost = Telling("lost", &middle);
  Teller::Do = [&](Teller&, const std::string& line) {
    // At this point middle hasn't had its turn, so its children can still be reached through their
    // Refs. Once moved to the top, saved gets no disabled hook and lives on with its first start
    // still ahead.
    if (line == "top destroyed") saved->SetParent(nullptr);
  };
  Told();
  top.DestroyNow();
  EXPECT_EQ(Told(), (Lines{"top disabled", "top destroyed", "lost disabled", "lost destroyed"}));
  EXPECT_FALSE(lost);
  ASSERT_TRUE(saved);
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"saved started", "saved update", "saved after"}));
}

TEST_F(SceneTest, DestroysAfterScaledTimeAndComponentsAlone) {
  const Ref<SceneObject> object = SceneObject::New("a");
  const Ref<Teller> component = object->Add<Teller>();
  Told();
  object->Destroy(1);
  component->Destroy();
  EXPECT_EQ(object->Find<Teller>(), nullptr);
  // At half speed a step of 1 second counts as 0.5, so the delay of 1 is reached with the second
  // step, not the first.
  Time::SetScale(0.5f);
  engine.Step(1);
  EXPECT_EQ(Told(), (Lines{"a disabled", "a destroyed"}));
  EXPECT_TRUE(object);
  engine.Step(1);
  EXPECT_FALSE(object);
}

TEST_F(SceneTest, AnObjectMayEndItselfInEachOfItsHooks) {
  const auto hooks = {"created", "enabled", "started", "update", "after", "disabled", "destroyed"};
  for (const bool now : {false, true})
    for (const std::string hook : hooks) {
      Teller::Do = [&](Teller& teller, const std::string& line) {
        // The renaming below keeps this from matching a second time, as later lines begin with
        // "still there".
        if (line != "a " + hook) return;
        now ? teller.Object().DestroyNow() : teller.Object().Destroy();
        teller.Object().Name = "still there";  // its memory stays
      };
      const Ref<SceneObject> object = Telling("a");
      engine.Step(0.1f);
      // Brings on the disabled and destroyed hooks for the rounds that wait for them; in the
      // others the object has ended by now. The Ref is asked again before Destroy because
      // SetActive may have ended it.
      if (object) object->SetActive(false);
      if (object) object->Destroy();
      engine.Step(0.1f);
      EXPECT_FALSE(object) << hook;
      // Either name may stand in the line, depending on whether the renaming came before the last
      // hook. Together they must count one: destroyed is never told twice.
      EXPECT_EQ(std::count(told.begin(), told.end(), "a destroyed") +
                    std::count(told.begin(), told.end(), "still there destroyed"),
                1)
          << hook;
      told.clear();
    }
}

TEST_F(SceneTest, ParentsKeepTheWorldPlaceWhereAsked) {
  SceneObject& parent = SceneObject::New("parent");
  parent.SetPosition({10, 0, 0});
  parent.SetAngles({0, 0, 90});
  parent.SetScale({2, 2, 2});
  SceneObject& child = SceneObject::New("child");
  child.SetPosition({0, 4, 0});
  child.SetParent(&parent, Keep::WorldPlace);
  // Seen from the parent, (0, 4) lies at (-10, 4). Turned back by 90 degrees that is (4, 10), and
  // halved by the scale (2, 5). The scale becomes 1 / 2, and the angle 0 - 90 reads as 270.
  EXPECT_NEAR((child.WorldPosition() - Vector3(0, 4, 0)).Length(), 0, 1e-5f);
  EXPECT_NEAR((child.Position() - Vector3(2, 5, 0)).Length(), 0, 1e-5f);
  EXPECT_NEAR(child.Scale().X, 0.5f, 1e-5f);
  EXPECT_NEAR(child.Angles().Z, 270, 1e-3f);
  // Without WorldPlace the numbers stay, so the former local (2, 5, 0) is now the place in the
  // world.
  child.SetParent(nullptr);
  EXPECT_NEAR((child.WorldPosition() - Vector3(2, 5, 0)).Length(), 0, 1e-5f);
  parent.SetParent(&child);
  // Would close a circle, since parent has just become a child of child.
  EXPECT_THROW(child.SetParent(&parent), base::Error);
}

TEST_F(SceneTest, SiblingsHaveAnOrder) {
  SceneObject& parent = SceneObject::New("parent");
  for (const char* name : {"a", "b", "c"}) SceneObject::New(name, &parent);
  const auto order = [&] {
    std::string names;
    for (const SceneObject* child : parent.Children()) names += child->Name;
    return names;
  };
  parent.FindByPath("a")->MoveToLast();
  EXPECT_EQ(order(), "bca");
  parent.FindByPath("c")->MoveToFirst();
  EXPECT_EQ(order(), "cba");
  // The index counts after the object was taken out: "cba" without a is "cb", and a put at 1 gives
  // "cab".
  parent.FindByPath("a")->SetIndex(1);
  EXPECT_EQ(order(), "cab");
  EXPECT_EQ(parent.FindByPath("b")->Index(), 2);
  EXPECT_EQ(parent.FindByPath("b/../a")->Name, "a");
  EXPECT_EQ(parent.FindByPath("b/c"), nullptr);
}

TEST_F(SceneTest, FindsComponentsInTheTree) {
  SceneObject& top = SceneObject::New("top");
  Links& own = top.Add<Links>();
  SceneObject& off = SceneObject::New("off", &top);
  off.SetActive(false);
  Links& hidden = off.Add<Links>();
  SceneObject& last = SceneObject::New("last", &top);
  Silent& silent = last.Add<Silent>();
  EXPECT_EQ(top.FindInChildren<Silent>(), &silent);
  EXPECT_EQ(top.FindAllInChildren<Links>(), std::vector{&own});
  EXPECT_EQ(top.FindAllInChildren<Links>(Include::All), (std::vector{&own, &hidden}));
  // Looking upwards doesn't ask for activity, so the inactive object finds its own component.
  EXPECT_EQ(off.FindInParents<Links>(), &hidden);
  EXPECT_EQ(last.FindInParents<Links>(), &own);
  EXPECT_EQ(FindInScenes<Silent>(), &silent);
  EXPECT_EQ(FindObject("off"), nullptr);
}

TEST_F(SceneTest, CopiesAreDeep) {
  Links& elsewhere = SceneObject::New("elsewhere").Add<Links>();
  SceneObject& original = SceneObject::New("original");
  SceneObject& child = SceneObject::New("child", &original);
  Links& links = original.Add<Links>();
  links.Inside = child;
  links.Outside = elsewhere;
  // One target within the copied tree and one outside it: the first must be redirected to the
  // copy, the second kept.
  links.Many = {links, elsewhere};
  links.Held["one"] = std::make_unique<Choice>();
  links.Held["one"]->Value = 7;
  // A wired handler names its target and operation as data, so it is copied, and its target
  // redirected like any other Ref.
  links.Opened.Wired.Change().push_back({links, FindOperation(links, "Open"), nullptr});
  // A handler added by code stays with the original. Had the copy taken it along, raising the
  // copy's event would set links.opened to 1000.
  links.Opened.Add([&](int) { links.opened = 1000; });

  // Given a component, it copies the whole object and returns the matching component of the copy.
  Links& copy = Instantiate(links, &elsewhere.Object());
  EXPECT_EQ(copy.Object().Parent(), &elsewhere.Object());
  EXPECT_EQ(copy.Inside, copy.Object().FindByPath("child"));
  EXPECT_EQ(copy.Outside, &elsewhere);
  EXPECT_EQ(copy.Many[0], &copy);
  EXPECT_EQ(copy.Many[1], &elsewhere);
  copy.Held["one"]->Value = 8;
  EXPECT_EQ(links.Held["one"]->Value, 7);
  copy.Opened.Raise(3);
  EXPECT_EQ(copy.opened, 3);
  EXPECT_EQ(links.opened, 0);
  EXPECT_THROW(Instantiate(Asset<Links>()), base::Error);
}

TEST_F(SceneTest, HooksOfACopyHaveRunBeforeItIsHandedOver) {
  SceneObject& original = Telling("a");
  Told();
  SceneObject& copy = Instantiate(original);
  copy.Name = "copy";
  // The lines still say "a", since both hooks ran inside Instantiate, before the renaming.
  EXPECT_EQ(Told(), (Lines{"a created", "a enabled"}));
  original.DestroyNow();
  Told();
  engine.Step(0.1f);
  EXPECT_EQ(Told(), (Lines{"copy started", "copy update", "copy after"}));
}

// --- UI rectangles

TEST_F(SceneTest, RectanglesFollowTheirParent) {
  UiObject& parent = UiObject::New("parent");
  parent.SetSizeDelta({400, 200});
  // With the pivot in the upper left corner the parent spans x from 0 to 400 and y from -200 to 0
  // in its own space.
  parent.SetPivot({0, 1});
  UiObject& child = UiObject::New("child", &parent);
  struct Case {
    Vector2 Low, High, Pivot, At, Delta;  // what is set
    Vector2 Size;
    Vector3 Position;  // what follows
  };
  // In the last row the anchors span x 100 to 300 and y -200 to -100, which gives the size (200,
  // 100) with no delta. The pivot is the low corner (100, -200), moved by (5, 6) to (105, -194).
  // In the second row the delta shrinks the full (400, 200) to (360, 180).
  const Case cases[] = {
      {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {}, {100, 50}, {100, 50}, {200, -100}},
      {{0, 0}, {1, 1}, {0.5f, 0.5f}, {}, {-40, -20}, {360, 180}, {200, -100}},
      {{0, 1}, {1, 1}, {0.5f, 1}, {0, -10}, {0, 60}, {400, 60}, {200, -10}},
      {{0.25f, 0}, {0.75f, 0.5f}, {0, 0}, {5, 6}, {}, {200, 100}, {105, -194}},
  };
  for (const Case& test : cases) {
    child.SetAnchors(test.Low, test.High);
    child.SetPivot(test.Pivot);
    child.SetAnchoredPosition(test.At);
    child.SetSizeDelta(test.Delta);
    EXPECT_EQ(child.Size(), test.Size);
    EXPECT_EQ(child.Position(), test.Position);
    EXPECT_EQ(child.Rect().Min, -test.Pivot * test.Size);
  }
  // The same state from the other side.
  child.SetPosition({110, -194, 3});
  // Measured from the anchor point (100, -200): 110 - 100 = 10 and -194 + 200 = 6.
  EXPECT_EQ(child.AnchoredPosition(), (Vector2{10, 6}));
  // Moving the anchors keeps the anchored position, not the place: the anchor point is now (0,
  // -200), so x falls from 110 to 10.
  child.SetAnchors({0, 0}, {0, 0});
  EXPECT_EQ(child.AnchoredPosition(), (Vector2{10, 6}));
  EXPECT_EQ(child.Position(), (Vector3{10, -194, 3}));
  child.SetSize(0, 77);
  // The anchors coincide and the delta was zero, so the height is 0 and only axis 0 was set.
  EXPECT_EQ(child.Size(), (Vector2{77, 0}));
}

TEST_F(SceneTest, RectanglesAreToldOfChanges) {
  UiObject& parent = UiObject::New("parent");
  parent.Add<Teller>();
  UiObject& child = UiObject::New("child", &parent);
  child.Add<Teller>();
  child.Stretch();
  Told();
  Vector2 childSize;
  Teller::Do = [&](Teller&, const std::string& line) {
    if (line == "parent size") childSize = child.Size();
  };
  parent.SetSizeDelta({300, 300});
  EXPECT_EQ(Told(), (Lines{"parent size", "child size"}));
  EXPECT_EQ(childSize, (Vector2{300, 300}));  // right before anybody is told
  // Moving without resizing tells nobody.
  parent.SetAnchoredPosition({5, 5});
  EXPECT_EQ(Told(), Lines{});
  child.SetActive(false);
  EXPECT_EQ(Told(), (Lines{"child disabled", "parent children"}));
  child.SetActive(true);
  Told();
  // A stretched child takes its size from the parent, so leaving it changes the size as well.
  child.SetParent(nullptr);
  EXPECT_EQ(Told(), (Lines{"child size", "child parent", "parent children"}));
}

}  // namespace
}  // namespace engine
