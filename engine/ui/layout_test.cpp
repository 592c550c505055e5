/*
 * Checks layout through whole passes: scenes are built from plain rectangles, groups and two small
 * components made for the purpose, then laid out by a frame or by RebuildNow, and the resulting
 * places are compared. Places are measured from the parent's upper left corner, downwards, as
 * groups count them. Several tests also count calls to a fitter, to show that layout comes to
 * rest, does no double work and doesn't spread further up than it must.
 */
#include <gtest/gtest.h>

#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/aspect_fitter.h"
#include "engine/ui/canvas.h"
#include "engine/ui/grid_group.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/row_group.h"
#include "engine/ui/ui_test.h"

namespace engine {

// As high as it needs to be for its area, like a text that wraps.
class Wrapping : public Component, public ILayoutElement {
 public:
  static inline int Asked = 0;
  // The area is 60000, so a width of 200 asks for a height of 300. The height is right only if the
  // width has been set before.
  LayoutSizes SizesAlong(int axis) override {
    ++Asked;
    return {0, axis == 0 ? 1000 : 60000 / Rect().Size().X, -1};
  }

 private:
  friend FIELDS_OF(Wrapping, Component)
};
REGISTER_TYPE(Wrapping)

// Is as high as what is on it, and counts its calls.
class HeightOfContent : public Component, public ILayoutController {
 public:
  int Calls = 0;
  void SetLayoutHorizontal() override { ++Calls; }
  void SetLayoutVertical() override {
    ++Calls;
    // The preferred size comes from the other components on the object, such as a group, which
    // must have been measured for this axis already.
    Rect().SetSize(1, PreferredSize(Rect(), 1));
    MarkForLayout(Rect());  // as a careless one does: must not go on for ever
  }

 private:
  friend FIELDS_OF(HeightOfContent, Component)
};
REGISTER_TYPE(HeightOfContent)

namespace {

// A child's rectangle within its parent, from the upper left corner, as groups see it.
Rect PlaceOf(const UiObject& child) {
  const Rect outer = child.ParentRect()->Rect();
  // Heights grow upwards here, so the child's upper edge is its Max, and its distance downwards is
  // the parent's upper edge less that.
  const Vector2 corner = child.Position().XY() + Vector2{child.Rect().Min.X, child.Rect().Max().Y};
  return {{corner.X - outer.Min.X, outer.Max().Y - corner.Y}, child.Size()};
}

class LayoutTest : public testing::Test {
 protected:
  static UiObject& Sized(std::string name, SceneObject* parent, Vector2 size) {
    UiObject& object = UiObject::New(std::move(name), parent);
    object.SetSizeDelta(size);
    return object;
  }
  // Each vector holds width and height. The default share of -1 says nothing, so such a child asks
  // for none of the room that is left.
  static UiObject& Wishing(SceneObject* parent, Vector2 minimum, Vector2 preferred,
                           Vector2 flexible = {-1, -1}) {
    UiObject& object = UiObject::New("child", parent);
    auto& element = object.Add<LayoutElement>();
    element.SetMinimum(minimum);
    element.SetPreferred(preferred);
    element.SetFlexible(flexible);
    return object;
  }

  Engine engine;
};

TEST_F(LayoutTest, RowsShareTheirRoom) {
  struct Case {
    const char* What;
    float Width;
    bool Sets, Fills;
    std::vector<Rect> Places;
  };
  // Two children: one wants 100 (at least 50) by 40, the other 200 (at least 100) by 80 and a share
  // of what is left. Their own sizes are 100 by 100.
  const Case cases[] = {
      {"what they want, the rest to who asks",
       500,
       true,
       false,
       {{{10, 20}, {100, 40}}, {{120, 20}, {370, 80}}}},
      {"less than that: both give way",
       255,
       true,
       false,
       {{{10, 20}, {75, 40}}, {{95, 20}, {150, 80}}}},
      {"less than the minimum: over the edge",
       100,
       true,
       false,
       {{{10, 20}, {50, 40}}, {{70, 20}, {100, 80}}}},
      {"all share alike", 500, true, true, {{{10, 20}, {185, 150}}, {{205, 20}, {285, 150}}}},
      {"own sizes", 500, false, false, {{{10, 20}, {100, 100}}, {{120, 20}, {100, 100}}}},
      {"own sizes, spread out",
       500,
       false,
       true,
       {{{10, 20}, {100, 100}}, {{255, 20}, {100, 100}}}},
  };
  // Of 500, padding and spacing leave 470, which is 170 more than the 300 wanted; the second child
  // takes it and gets 370. Of 255 they leave 225, halfway between the minimum of 150 and 300, so
  // both children stand halfway: 75 and 150. When all fill, the 170 is split into 85 each. Own
  // sizes that are spread out get 235 of room each, so the second starts at 10 + 235 + 10 = 255.
  for (const Case& c : cases) {
    UiObject& row = Sized("row", nullptr, {c.Width, 200});
    auto& group = row.Add<HorizontalGroup>();
    group.Padding = {10, 10, 20, 30};
    group.Spacing = 10;
    group.SetsWidth = group.SetsHeight = c.Sets;
    group.FillsWidth = group.FillsHeight = c.Fills;
    const UiObject* children[] = {&Wishing(&row, {50, 0}, {100, 40}),
                                  &Wishing(&row, {100, 0}, {200, 80}, {1, -1})};
    // No explicit rebuild: adding the components has marked the row, and the frame lays it out.
    engine.Step(0);
    for (int i : {0, 1})
      EXPECT_EQ(PlaceOf(*children[i]), c.Places[static_cast<size_t>(i)])
          << c.What << ", child " << i << ": " << testing::PrintToString(PlaceOf(*children[i]).Min)
          << testing::PrintToString(PlaceOf(*children[i]).Size);
  }
}

TEST_F(LayoutTest, ChildrenStandAsAligned) {
  const std::pair<Alignment, Vector2> cases[] = {
      {Alignment::UpperLeft, {0, 0}},       {Alignment::UpperRight, {200, 0}},
      {Alignment::MiddleCenter, {100, 50}}, {Alignment::LowerLeft, {0, 100}},
      {Alignment::LowerRight, {200, 100}},
  };
  // The column leaves 200 by 100 free around the child, so the middle is at 100, 50. The uneven
  // pivots and anchors are there to show that the place doesn't depend on them.
  for (const auto& [alignment, place] : cases) {
    UiObject& column = Sized("column", nullptr, {300, 200});
    column.SetPivot({0.25f, 0.75f});
    column.Add<VerticalGroup>().ChildAlignment = alignment;
    UiObject& child = Sized("child", &column, {100, 100});
    child.SetPivot({0, 1});
    child.SetAnchors({0.3f, 0.1f}, {0.8f, 0.5f});
    // Set after the anchors, because with anchors apart the size depends on the parent as well.
    child.SetSize({100, 100});
    RebuildNow(column);
    EXPECT_EQ(PlaceOf(child).Min, place) << base::NameOf(alignment);
    EXPECT_EQ(child.Size(), (Vector2{100, 100}));
  }
}

// Widths are settled before heights are asked for, through all levels: a list that is as high as
// its texts, which are as high as their width makes them.
TEST_F(LayoutTest, HeightsFollowWidths) {
  UiObject& list = Sized("list", nullptr, {300, 0});
  list.Add<HeightOfContent>();
  auto& outer = list.Add<VerticalGroup>();
  outer.SetsWidth = outer.SetsHeight = true;
  std::vector<UiObject*> texts;
  for (int i = 0; i < 2; ++i) {
    UiObject& row = UiObject::New("row", &list);
    auto& inner = row.Add<HorizontalGroup>();
    inner.SetsWidth = inner.SetsHeight = true;
    Wishing(&row, {100, 0}, {100, 20});
    texts.push_back(&UiObject::New("text", &row));
    texts.back()->Add<Wrapping>();
  }
  // Each row is 300 wide and its first child keeps 100, so the text gets 200 and needs 60000 / 200
  // = 300 in height. The second row thus starts at 300, and the list ends at 600.
  RebuildNow(list);
  EXPECT_EQ(texts[1]->Size(), (Vector2{200, 300}));
  EXPECT_EQ(PlaceOf(*texts[1]->ParentRect()).Min, (Vector2{0, 300}));
  EXPECT_EQ(list.Size(), (Vector2{300, 600}));
}

TEST_F(LayoutTest, GridsFillRows) {
  UiObject& grid = Sized("grid", nullptr, {340, 500});
  auto& group = grid.Add<GridGroup>();
  group.CellSize = {100, 50};
  group.Spacing = {20, 10};
  for (int i = 0; i < 4; ++i) Wishing(&grid, {}, {});
  const auto place = [&](size_t i) {
    return PlaceOf(dynamic_cast<UiObject&>(*grid.Children()[i])).Min;
  };
  // Three cells and two gaps take 3 * 100 + 2 * 20 = 340, which just fits. The fourth cell starts
  // a second row at 50 + 10 = 60, and two rows want 110.
  RebuildNow(grid);
  EXPECT_EQ(place(2), (Vector2{240, 0}));
  EXPECT_EQ(place(3), (Vector2{0, 60}));
  EXPECT_EQ(PreferredSize(grid, 1), 110);
  group.Columns = 2;
  // Columns is a plain field that marks nothing, so the grid is rebuilt by hand. Two columns want
  // 2 * 100 + 20 = 220.
  RebuildNow(grid);
  EXPECT_EQ(place(2), (Vector2{0, 60}));
  EXPECT_EQ(PreferredSize(grid, 0), 220);
}

TEST_F(LayoutTest, OnlyWhatTakesPartIsPlaced) {
  UiObject& row = Sized("row", nullptr, {500, 100});
  row.Add<HorizontalGroup>();
  UiObject* children[4];
  for (UiObject*& child : children) child = &Sized("child", &row, {100, 100});
  // Each child is 100 wide, so the last one's place tells how many before it take part.
  const auto last = [&] { return PlaceOf(*children[3]).Min.X; };
  engine.Step(0);
  EXPECT_EQ(last(), 300);
  children[0]->SetActive(false);
  engine.Step(0);
  EXPECT_EQ(last(), 200);
  auto& element = children[1]->Add<LayoutElement>();
  element.SetIgnoresLayout(true);
  engine.Step(0);
  EXPECT_EQ(last(), 100);
  children[2]->Destroy();
  engine.Step(0);
  EXPECT_EQ(last(), 0);
  // A disabled element no longer takes its object out. With the first child active again, two
  // stand before the last; the destroyed one stays gone.
  element.SetEnabled(false);
  children[0]->SetActive(true);
  engine.Step(0);
  EXPECT_EQ(last(), 200);
}

// Within one call: clear, fill and measure.
TEST_F(LayoutTest, SizesAreRightAtOnce) {
  UiObject& list = Sized("list", nullptr, {300, 0});
  auto& group = list.Add<VerticalGroup>();
  auto& fitter = list.Add<HeightOfContent>();
  for (int i = 0; i < 3; ++i) Sized("row", &list, {300, 50});
  UpdateCanvases();
  EXPECT_EQ(list.Size().Y, 150);
  for (SceneObject* child : list.Children()) child->Destroy();
  Sized("row", &list, {300, 70});
  // No frame has passed since the old rows were destroyed. If they still counted, the height would
  // be 220 and not 70.
  RebuildNow(list);
  EXPECT_EQ(list.Size().Y, 70);

  // It comes to rest, and then costs nothing.
  engine.Step(0);
  fitter.Calls = 0;
  engine.Step(0);
  EXPECT_EQ(fitter.Calls, 0);
  // Once for each axis, however often it was marked.
  group.Padding.Top = 5;
  for (int i = 0; i < 3; ++i) MarkForLayout(list);
  Sized("row", &list, {300, 20});
  engine.Step(0);
  // One call for the width and one for the height. The new height is 5 of padding and rows of 70
  // and 20.
  EXPECT_EQ(fitter.Calls, 2);
  EXPECT_EQ(list.Size().Y, 95);
}

// What sizes itself does so after the group has placed it, and what is beside it.
TEST_F(LayoutTest, GroupsFollowWhatFitsItself) {
  UiObject& list = Sized("list", nullptr, {100, 300});
  list.Add<VerticalGroup>();
  UiObject& box = Sized("box", &list, {100, 0});
  auto& fitter = box.Add<HeightOfContent>();
  auto& content = box.Add<LayoutElement>();
  UiObject& below = Sized("below", &list, {100, 10});
  // Growing and shrinking are both tried. The list first places the box at its old height; only
  // the round that follows the fitter moves what is below.
  for (const float height : {80.0f, 30.0f}) {
    content.SetPreferred({100, height});
    engine.Step(0);
    EXPECT_EQ(PlaceOf(below).Min.Y, height);
  }
  fitter.Calls = 0;
  // The rounds must leave no marks behind, or the fitter would be called again here.
  engine.Step(0);
  EXPECT_EQ(fitter.Calls, 0);
}

// A change deep down reaches the top through an unbroken chain of groups, and not further.
TEST_F(LayoutTest, StartsFromTheTopmostGroup) {
  UiObject& page = Sized("page", nullptr, {400, 400});
  auto& beyond = page.Add<HeightOfContent>();
  UiObject& list = Sized("list", &page, {400, 400});
  list.Add<VerticalGroup>().SetsHeight = true;
  UiObject& row = Sized("row", &list, {400, 0});
  row.Add<VerticalGroup>().SetsHeight = true;
  // The child now has two elements, and the largest answer counts, so 80 from this one outweighs
  // the 30 of the first.
  auto& text = Wishing(&row, {}, {0, 30}).Add<LayoutElement>();
  UiObject& below = Sized("below", &list, {400, 0});
  engine.Step(0);
  EXPECT_EQ(PlaceOf(below).Min.Y, 30);
  beyond.Calls = 0;
  text.SetPreferred({0, 80});
  engine.Step(0);
  EXPECT_EQ(PlaceOf(below).Min.Y, 80);
  // The page has a fitter but no group, so the climb from the text stops at the list and the
  // page's fitter is left alone.
  EXPECT_EQ(beyond.Calls, 0);
  // What lies in each other is laid out together.
  auto& inner = list.Add<HeightOfContent>();
  inner.Calls = 0;
  // The list lies within the page, so its own mark is dropped and the page's pass covers it: two
  // calls, one for each axis, and not four.
  MarkForLayout(list);
  MarkForLayout(page);
  engine.Step(0);
  EXPECT_EQ(inner.Calls, 2);
}

TEST_F(LayoutTest, KeepsAShape) {
  const std::tuple<AspectMode, Vector2, Vector2> cases[] = {
      {AspectMode::WidthControlsHeight, {400, 10}, {400, 200}},
      {AspectMode::HeightControlsWidth, {10, 100}, {200, 100}},
      {AspectMode::FitInParent, {1, 1}, {800, 400}},
      {AspectMode::CoverParent, {1, 1}, {1200, 600}},
  };
  // With a ratio of 2, a width of 400 gives a height of 200, and a height of 100 a width of 200.
  // In a parent of 800 by 600, the largest shape that fits is 800 by 400, and the smallest that
  // covers is 1200 by 600.
  for (const auto& [mode, start, size] : cases) {
    UiObject& parent = Sized("parent", nullptr, {80, 60});
    UiObject& child = Sized("child", &parent, start);
    auto& fitter = child.Add<AspectFitter>();
    fitter.SetRatio(2);
    fitter.SetMode(mode);
    // No frame follows, so the child's size must already be right when this call returns.
    parent.SetSizeDelta({800, 600});  // followed at once
    EXPECT_EQ(child.Size(), size) << base::NameOf(mode);
  }
}

}  // namespace
}  // namespace engine
