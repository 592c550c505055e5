/*
 * Tests a scroll view, and on top of it a recycling list, by moving a simulated finger, mouse and
 * wheel and letting frames pass. ScrollTest builds a window with longer content; ListTest adds a
 * list to the same window, with a source that counts how often it is asked for a cell. Most
 * expected numbers follow from these sizes, so a change to the fixtures changes them too.
 */
#include "engine/scene/instantiate.h"
#include "engine/ui/mask.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/ui_test.h"

namespace engine {

class NumberCell : public ListCell {
 public:
  int Number = -1;

 private:
  friend FIELDS_OF(NumberCell, ListCell)
};
REGISTER_TYPE(NumberCell)

// Every fifth cell is a heading.
class Numbers : public Component, public IRecyclingListSource {
 public:
  int Count = 1000;
  int Bound = 0;
  Ref<NumberCell> Row;
  Ref<NumberCell> Heading;

  int GetNumberOfCells(RecyclingList&) override { return Count; }
  float GetCellViewSize(RecyclingList&, int dataIndex) override {
    // Five cells are 100 + 4 * 50 = 300 long, so cell 500 begins at 30000 and all 1000 take 60000.
    return dataIndex % 5 == 0 ? 100 : 50;
  }
  ListCell& GetCellView(RecyclingList& list, int dataIndex, int) override {
    ++Bound;
    NumberCell& cell = list.TakeCell(dataIndex % 5 == 0 ? *Heading : *Row);
    cell.Number = dataIndex;
    return cell;
  }

 private:
  friend FIELDS_OF(Numbers, Component)
};
REGISTER_TYPE(Numbers)

namespace {

// A window of 300 by 300 onto a content of 300 by 1000.
class ScrollTest : public UiTest {
 protected:
  ScrollTest()
      : box(Box("view", {{0, 0}, {300, 300}})),
        content(Box("content", {{0, 0}, {300, 1000}}, &box)),
        view(box.Add<ScrollView>()) {
    // Held by its top edge, the content has an anchored Y that tells how far it is scrolled: 0 at
    // the top, 1000 - 300 = 700 at the bottom.
    content.SetAnchors({0, 1}, {1, 1});
    content.SetPivot({0.5f, 1});
    content.SetSizeDelta({0, 1000});
    content.SetAnchoredPosition({});
    view.Content = content;
    Frames(1);
  }
  float Place() const { return content.AnchoredPosition().Y; }

  UiObject& box;
  UiObject& content;
  ScrollView& view;
};

TEST_F(ScrollTest, FollowsTheFingerAndGoesOn) {
  std::vector<float> told;
  view.Scrolled.Add([&](Vector2 position) { told.push_back(position.Y); });
  EXPECT_EQ(view.NormalizedPosition(), (Vector2{0, 1}));
  Drag({150, 100}, {150, 200});
  EXPECT_EQ(Place(), 50);  // the drag begins with the first frame that is long enough
  EXPECT_EQ(told.size(), 1u);
  Finger(TouchPhase::Ended, {150, 200});
  Frames(3);
  const float thrown = Place();
  EXPECT_GT(thrown, 60);
  EXPECT_GT(told.size(), 3u);
  // A touch stops it.
  Finger(TouchPhase::Began, {150, 100});
  const float caught = Place();
  Frames(5);
  EXPECT_EQ(Place(), caught);
  Finger(TouchPhase::Ended, {150, 100});

  view.SetNormalizedPosition({0, 0});
  EXPECT_EQ(Place(), 700);
  told.clear();
  Frames(5);
  // Five frames but one call, since Scrolled is raised only when the position differs from the
  // last one told.
  EXPECT_EQ(told, std::vector<float>{0});
}

TEST_F(ScrollTest, SpringsBackFromBeyondItsEnds) {
  Drag({150, 100}, {150, -400});
  EXPECT_LT(Place(), -50);
  // Even the full 500 units of the finger would give only 300 * 0.917 / 1.917, about 143.
  EXPECT_GT(Place(), -250);  // reluctantly
  Finger(TouchPhase::Ended, {150, -400});
  Frames(60);
  EXPECT_NEAR(Place(), 0, 0.01f);
  content.SetAnchoredPosition({0, 900});  // also when code has put it there
  Frames(60);
  EXPECT_EQ(Place(), 700);
  view.IsLimited = false;
  content.SetAnchoredPosition({0, 900});
  Frames(60);
  EXPECT_EQ(Place(), 900);
  view.IsLimited = true;
  content.SetSizeDelta({0, 100});  // what fits stands at the top
  Frames(60);
  EXPECT_NEAR(Place(), 0, 0.01f);
  EXPECT_EQ(view.NormalizedPosition().Y, 1);
}

TEST_F(ScrollTest, WheelAndBarMoveIt) {
  UiObject& track = Box("track", {{300, 0}, {20, 300}});
  auto& bar = track.Add<ScrollBar>();
  UiObject& handle = Box("handle", {{0, 0}, {0, 0}}, &track);
  handle.SetAnchors({0, 0}, {1, 1});
  bar.Handle = handle;
  view.VerticalBar = bar;
  // The view begins to listen to its bars in OnCreated, so for a bar given this late it is called
  // by hand.
  view.OnCreated();
  Frames(1);
  // 300 of 1000 units are seen, so the handle takes 0.3 of the track's 300.
  EXPECT_FLOAT_EQ(handle.Size().Y, 90);
  Input::MoveMouse({150, 150});
  Input::TurnWheel({0, -1});
  Frames(1);
  EXPECT_EQ(Place(), 120);
  // Nine steps would be 1080 units, far past the top; the wheel stops at the end at once, without
  // springing back.
  Input::TurnWheel({0, 9});
  Frames(1);
  EXPECT_EQ(Place(), 0);
  // Near the lower end the bar goes to 0, and its Changed takes the view along to 700.
  Tap({310, 1});
  Frames(1);
  EXPECT_EQ(Place(), 700);
  EXPECT_EQ(bar.Value(), 0);
}

class ListTest : public ScrollTest {
 protected:
  ListTest() : list(box.Add<RecyclingList>()), numbers(SceneObject::New("numbers").Add<Numbers>()) {
    const auto cell = [this](const char* name) -> NumberCell& {
      UiObject& object = UiObject::New(name, &canvas);
      object.SetActive(false);
      return object.Add<NumberCell>();
    };
    numbers.Row = cell("row");
    numbers.Heading = cell("heading");
    list.SetSource(&numbers);
    list.Reload();
  }
  // The numbers of the cells, in order of the children.
  std::vector<int> Shown() const {
    std::vector<int> shown;
    for (SceneObject* child : content.Children()) {
      const auto* cell = child->Find<NumberCell>();
      EXPECT_EQ(cell->Number, cell->DataIndex());
      EXPECT_TRUE(cell->IsRunning());
      shown.push_back(cell->Number);
    }
    return shown;
  }

  RecyclingList& list;
  Numbers& numbers;
};

TEST_F(ListTest, OnlyWhatIsSeenExists) {
  EXPECT_EQ(list.Length(), 60000);
  // These five are exactly 300 long; cell 5 would begin at the window's lower edge.
  EXPECT_EQ(Shown(), (std::vector<int>{0, 1, 2, 3, 4}));
  numbers.Bound = 0;
  list.SetScrollPosition(30000 + 120);
  // The window reaches from 30120 to 30420. Cell 501 ends at 30150 and cell 506 begins at 30400,
  // so both are partly seen.
  EXPECT_EQ(Shown(), (std::vector<int>{501, 502, 503, 504, 505, 506}));
  const auto& second = *content.Children()[1]->Find<NumberCell>();
  EXPECT_EQ(second.Rect().Size(), (Vector2{300, 50}));
  // Cell 502 begins 30 below the window's top, and its middle is 25 further down: 245.
  EXPECT_EQ(second.Rect().WorldPosition().Y, 300 - (30150 - 30120) - 25);
  EXPECT_EQ(numbers.Bound, 6);

  // A little further: one goes, one comes.
  list.SetScrollPosition(30000 + 160);
  EXPECT_EQ(Shown(), (std::vector<int>{502, 503, 504, 505, 506, 507}));
  list.SetScrollPosition(30000 + 120);
  EXPECT_EQ(Shown(), (std::vector<int>{501, 502, 503, 504, 505, 506}));
  // Six from the jump, one for 507 and one for 501 when it came back.
  EXPECT_EQ(numbers.Bound, 8);
  // However far it goes, cells are used again.
  for (float place = 0; place < 60000; place += 333) list.SetScrollPosition(place);
  // The templates hang from the canvas, so a search from the box doesn't count them.
  EXPECT_LE(box.FindAllInChildren<NumberCell>(Include::All).size(), 9u);
}

TEST_F(ListTest, FollowsTheFinger) {
  Drag({150, 10}, {150, 250});
  Finger(TouchPhase::Ended, {150, 250});
  Frames(5);
  EXPECT_GT(Shown().front(), 0);
  EXPECT_GE(Shown().size(), 5u);
}

TEST_F(ListTest, JumpsToACell) {
  // Cell 500 is a heading from 30000 to 30100. The two numbers after the index choose a point in
  // the window and one in the cell, which are brought together.
  list.JumpTo(500, 0, 0);
  EXPECT_EQ(list.ScrollPosition(), 30000);
  list.JumpTo(500, 1, 1);  // its lower edge to that of the window
  EXPECT_EQ(list.ScrollPosition(), 30100 - 300);
  list.JumpTo(500, 0.5f, 0.5f);
  EXPECT_EQ(list.ScrollPosition(), 30050 - 150);
  list.JumpTo(999);  // as near as it goes
  EXPECT_EQ(list.ScrollPosition(), 60000 - 300);
  EXPECT_EQ(list.Part(), 1);

  bool isThere = false;
  list.ScrollTo(0, 0, 0, 0.1f).OnComplete([&] { isThere = true; });
  Frames(3);
  EXPECT_GT(list.ScrollPosition(), 0);
  EXPECT_FALSE(Shown().empty());
  Frames(5);
  EXPECT_TRUE(isThere);
  EXPECT_EQ(Shown().front(), 0);

  // Ten seconds, so that it is surely still under way when the touch comes.
  list.ScrollTo(999, 0, 0, 10);
  Frames(3);
  Finger(TouchPhase::Began, {150, 100});  // stops that too
  const float stopped = list.ScrollPosition();
  Frames(3);
  EXPECT_EQ(list.ScrollPosition(), stopped);
}

TEST_F(ListTest, ReloadsWhereItIsAsked) {
  list.Reload(1);
  EXPECT_EQ(Shown().back(), 999);
  numbers.Count = 2000;
  // The part is still 1, so the list stays at its end although that end has moved.
  list.Reload(list.Part());
  EXPECT_EQ(Shown().back(), 1999);
  const float place = 1234;
  list.Reload();
  list.SetScrollPosition(place);
  EXPECT_EQ(list.ScrollPosition(), place);
  numbers.Count = 2;
  // Two cells are 150 long and fit into the window, so even the end is at position 0.
  list.Reload(1);
  EXPECT_EQ(Shown(), (std::vector<int>{0, 1}));
  EXPECT_EQ(list.ScrollPosition(), 0);
  numbers.Count = 0;
  list.Reload();
  EXPECT_EQ(Shown(), std::vector<int>{});
  // The source goes first.
  numbers.Object().Destroy();
  Frames(1);
  // Nothing is expected of these calls but that they return without a source.
  list.Reload();
  list.SetScrollPosition(100);
}

}  // namespace
}  // namespace engine
