/*
 * Builds layouts, mostly from short templates, and compares the places and sizes they set with
 * numbers worked out by hand. An engine step between a change and its check lets the pending
 * layout pass run. Where a check follows with no step between, the component is expected to act at
 * once.
 */
#include "client/presentation/layouts/brackwen_aspect_ratio_fitter.h"
#include "client/presentation/layouts/brackwen_content_size_fitter.h"
#include "client/presentation/layouts/card_layouts.h"
#include "client/presentation/layouts/flexible_grid_layout.h"
#include "client/presentation/layouts/horizontal_rect_group.h"
#include "client/presentation/layouts/radial_group.h"
#include "client/presentation/layouts/relative_layouts.h"
#include "client/presentation/layouts/size_fitters.h"
#include "client/presentation/layouts/text_matchers.h"
#include "engine/data/template.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/row_group.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

class LayoutsTest : public UiTest {
 protected:
  // One with these fields, on a rectangle of its own.
  template <class T>
  T& New(const std::string& fields, Vector2 size, SceneObject* parent = nullptr) {
    base::JsonReader reader;
    const auto json =
        reader.Parse(R"({"name": "laid out", "rect": {}, "components": [{"class": ")" +
                         base::ClassName(typeid(T)) + "\"" + fields + "}]}",
                     "test");
    const auto tree = ReadTemplate(reader, *json);
    reader.ThrowFaults();
    // Sized while it is still a template, so the component finds this size when it is created.
    dynamic_cast<UiObject&>(*tree).SetSizeDelta(size);
    return *Instantiate(*tree, parent ? parent : &canvas).template Find<T>();
  }
  static UiObject& Child(const Component& parent, Vector2 size = {10, 10}) {
    UiObject& child = UiObject::New("child", &parent.Object());
    child.SetSizeDelta(size);
    return child;
  }
  static UiObject& At(const Component& parent, size_t index) {
    return dynamic_cast<UiObject&>(*parent.Object().Children()[index]);
  }
};

// Compares by distance, as many of the expected places come from sines and cosines.
void ExpectNear(Vector3 found, Vector3 expected) {
  EXPECT_LT((found - expected).Length(), 0.01f)
      << found.X << ", " << found.Y << ", " << found.Z << " instead of " << expected.X << ", "
      << expected.Y << ", " << expected.Z;
}

TEST_F(LayoutsTest, FansOfCards) {
  auto& fan = New<LayoutCardFan>(R"(, "baseCardScale": 1, "yOffsetPerCard": 2)", {});
  // The default spacing and its gain cancel out for one card: 10 - 10.
  EXPECT_NEAR(fan.CalculateCardSpacingDegrees(1), 0, 0.001);
  EXPECT_NEAR(fan.CalculateCardSpacingDegrees(2), 73.3, 0.05);
  // Radius and width are both 0 here, so there is no angle to measure.
  EXPECT_EQ(New<LayoutCardFan>(R"(, "circleRadius": 0, "cardSpacing": 0)", {})
                .CalculateCardSpacingDegrees(0),
            0);
  Child(fan);
  engine.Step(0);
  // One card stands at the top of the circle, lifted by 2 once. Its 90 degrees are the default
  // rotation.
  ExpectNear(At(fan, 0).Position(), {0, 2, 0});
  EXPECT_NEAR(At(fan, 0).Angles().Z, 90, 0.01);
  Child(fan);
  engine.Step(0);
  // Half of the step of 73.3 degrees. The first card gets the negative angle, which turns it to
  // the right, and the lift of 2 counts twice for two cards.
  const float half = 36.65f * ToRadians;
  ExpectNear(At(fan, 0).Position(), {3 * std::sin(half), 4 + 3 * (std::cos(half) - 1), 0});
  ExpectNear(At(fan, 1).Position(), {-3 * std::sin(half), 4 + 3 * (std::cos(half) - 1), 0});
}

TEST_F(LayoutsTest, RowsOfCards) {
  auto& row = New<LayoutCardHorizontal>(R"(, "baseCardScale": 1, "cardSpacingGainPerCard": 0)", {});
  for (int i = 0; i < 3; ++i) Child(row);
  engine.Step(0);
  // The row takes 3 times 20 and starts at -30, so the middles of the cards are at -20, 0 and 20.
  for (size_t i = 0; i < 3; ++i)
    ExpectNear(At(row, i).Position(), {static_cast<float>(i) * 20 - 20, 0, 0});
}

TEST_F(LayoutsTest, FractionsOfTheParent) {
  UiObject& parent = Box("parent", {{0, 0}, {400, 1000}});
  auto& x = New<LayoutRelativeX>(R"(, "ratio": 0.25)", {10, 10}, &parent);
  auto& inverted = New<LayoutRelativeX>(R"(, "ratio": 0.25, "invert": true)", {10, 10}, &parent);
  auto& y = New<LayoutRelativeY>(R"(, "Ratio": 0.75)", {10, 10}, &parent);
  auto& height = New<LayoutRelativeHeight>(R"(, "Ratio": 0.5)", {10, 10}, &parent);
  auto& width = New<LayoutRelativeWidth>(R"(, "Ratio": 0.5)", {10, 10}, &parent);
  engine.Step(0);
  // Measured from the parent's centre: (0.25 - 0.5) * 400 = -100, which becomes 100 when inverted,
  // and (0.75 - 0.5) * 1000 = 250 for Y.
  EXPECT_EQ(x.Rect().AnchoredPosition().X, -100);
  EXPECT_EQ(inverted.Rect().AnchoredPosition().X, 100);
  EXPECT_EQ(y.Rect().AnchoredPosition().Y, 250);
  EXPECT_EQ(height.Rect().Size(), Vector2(10, 500));
  EXPECT_EQ(width.Rect().Size(), Vector2(200, 10));
  // Set acts at once: (1 - 0.5) * 400 = 200.
  x.Set(1);
  EXPECT_EQ(x.Rect().AnchoredPosition().X, 200);
  parent.SetSizeDelta({600, 1000});
  Frames(3);  // asks again by itself
  EXPECT_EQ(width.Rect().Size(), Vector2(300, 10));
}

TEST_F(LayoutsTest, RowsBySpaceForTheirScales) {
  UiObject& parent = Box("parent", {{0, 0}, {400, 100}});
  auto& row = New<HorizontalRectGroup>(R"(, "Spacing": 50)", {10, 10}, &parent);
  engine.Step(0);
  // Without children it is the parent's 400, less three spacings of 50 and plus one.
  EXPECT_EQ(row.Rect().Size(), Vector2(300, 10));
  Child(row);
  Child(row).SetScale({0.5f, 0.5f, 1});
  engine.Step(0);
  // The row starts at -2.4 * 50 = -120. The first child has 50 to each side and the second 25, so
  // they stand 50 and 100 + 25 further on.
  EXPECT_EQ(At(row, 0).AnchoredPosition().X, -120 + 50);
  EXPECT_EQ(At(row, 1).AnchoredPosition().X, -120 + 125);
  // 400 - 150 from the parent, 150 for the room of the children and 50 more.
  EXPECT_EQ(row.Rect().Size().X, 450);
}

TEST_F(LayoutsTest, ChildrenOnACircleLookOutwards) {
  auto& object = SceneObject::New("circle");
  auto& circle = object.Add<RadialGroup>();
  circle.Spacing = 0.5f;
  circle.Radius = 2;
  for (int i = 0; i < 3; ++i) SceneObject::New("child", &object);
  circle.Apply();
  for (size_t i = 0; i < 3; ++i) {
    // Three children half a radian apart lie at -0.5, 0 and 0.5, centred on the X axis.
    const float angle = 0.5f * static_cast<float>(i) - 0.5f;
    const Vector3 out{std::cos(angle), 0, std::sin(angle)};
    ExpectNear(object.Children()[i]->Position(), out * 2);
    // Forward has to point the way that leads from the centre to the child.
    ExpectNear(object.Children()[i]->WorldRotation() * Forward, out);
  }
}

TEST_F(LayoutsTest, GridsFindTheirRowsAndColumns) {
  struct Case {
    const char* Fields;
    int Children, Rows, Columns;
  };
  for (const Case& test : {
           // 5 children need a side of 3, and so 2 of the other; Height swaps the two. 10 children
           // in 4 columns take 3 rows, the last one not full. Without children the written 7 and 8
           // remain, since Place returns before it counts.
           Case{R"(, "fitType": "Uniform")", 5, 2, 3},
           {R"(, "fitType": "Width")", 5, 2, 3},
           {R"(, "fitType": "Height")", 5, 3, 2},
           {R"(, "fitType": "FixedColumns", "columns": 4)", 10, 3, 4},
           {R"(, "fitType": "FixedRows", "rows": 4)", 10, 4, 3},
           {R"(, "fitType": "FixedColumns", "columns": 0)", 3, 3, 1},  // as 1
           {R"(, "fitType": "FixedBoth", "rows": 7, "columns": 8)", 3, 7, 8},
           {R"(, "fitType": "Uniform", "rows": 7, "columns": 8)", 0, 7, 8},  // keeps them
       }) {
    auto& grid = New<FlexibleGridLayout>(test.Fields, {300, 300});
    for (int i = 0; i < test.Children; ++i) Child(grid);
    engine.Step(0);
    EXPECT_EQ(grid.rows, test.Rows) << test.Fields;
    EXPECT_EQ(grid.columns, test.Columns) << test.Fields;
  }
}

TEST_F(LayoutsTest, GridsPlaceTheirCells) {
  struct Case {
    const char* Fields;
    size_t Child;
    engine::Rect Place;  // from the upper left corner
  };
  // Seven children in 300 by 300.
  for (
      const Case& test : {
          // Width gives 3 rows and 3 columns of 100, so child 4 is in row 1, column 1. Child 6 is
          // alone in the last row and moves by one cell. Gaps of 400 leave no width to share, so
          // the written 30 stays. A ratio of 0.5 makes rows 50 high. Fixed cells take 150 of 300,
          // and half of the rest is 75. In the vertical case 2 rows need 4 columns, and a cell is
          // (300 - 20) / 2 = 140 by (300 - 10) / 4 = 72.5.
          Case{R"(, "fitType": "Width")", 4, {{100, 100}, {100, 100}}},
          {R"(, "fitType": "Width", "reverseRows": true)", 0, {{0, 200}, {100, 100}}},
          {R"(, "fitType": "Width", "NudgeLastItemsOver": true)", 6, {{100, 200}, {100, 100}}},
          {R"(, "fitType": "Width", "spacing": [400, 0], "cellSize": [30, 1])",
           0,
           {{0, 0}, {30, 100}}},
          {R"(, "fitType": "Width", "cellPerspectiveRatioType": "WidthControlHeight",
                "cellPerspectiveRatioValue": 0.5)",
           3,
           {{0, 50}, {100, 50}}},
          {R"(, "fitType": "FixedBoth", "rows": 3, "columns": 3, "cellSize": [50, 50],
                "ChildAlignment": "MiddleCenter")",
           0,
           {{75, 75}, {50, 50}}},
          {R"(, "fitType": "FixedBoth", "rows": 3, "columns": 3, "cellSize": [50, 50],
                "ChildAlignment": "LowerRight")",
           0,
           {{250, 250}, {50, 50}}},
          {R"(, "fitType": "FixedRows", "rows": 2, "alignment": "Vertical", "Padding": [10, 0, 20, 0])",
           3,
           {{10 + 140, 20 + 72.5f}, {140, 72.5f}}},
      }) {
    auto& grid = New<FlexibleGridLayout>(test.Fields, {300, 300});
    for (int i = 0; i < 7; ++i) Child(grid);
    engine.Step(0);
    const UiObject& child = At(grid, test.Child);
    // The corner is relative to the grid's centre, with Y upwards. Adding half of 300 and turning
    // Y round measures it from the grid's own upper left corner, as the cases do.
    const Vector2 corner =
        child.Position().XY() + Vector2{child.Rect().Min.X, child.Rect().Max().Y};
    EXPECT_EQ(Vector2(corner.X + 150, 150 - corner.Y), test.Place.Min) << test.Fields;
    EXPECT_EQ(child.Size(), test.Place.Size) << test.Fields;
  }
}

TEST_F(LayoutsTest, SizesFromContentAndParent) {
  UiObject& parent = Box("parent", {{0, 0}, {1080, 1920}});
  auto& cover = New<LayoutFillParent>("", {}, &parent);
  engine.Step(0);
  // At the parent's full width of 1080 the expected cover is twice as high, and so reaches past
  // the 1920.
  EXPECT_EQ(cover.Rect().Size(), Vector2(1080, 2160));

  // Content that prefers 450 is cut to the maximum of 300, while 120 is below it and stays.
  for (const auto& [prefers, width] : {std::pair{450.0f, 300.0f}, {120.0f, 120.0f}}) {
    auto& fitter = New<ContentWidthFitter>(R"(, "MaxWidth": 300)", {10, 10});
    fitter.Object().Add<LayoutElement>().SetPreferred({prefers, 0});
    engine.Step(0);
    EXPECT_EQ(fitter.Rect().Size().X, width);
  }

  UiObject& square = Box("square", {{0, 0}, {100, 100}});
  auto& scaled = New<ScaleToFitInParent>("", {200, 100}, &square);
  // A width of 200 in 100 needs a half, though the height would fit as it is.
  EXPECT_EQ(scaled.Object().Scale(), Vector3(0.5f, 0.5f, 1));

  auto& content = New<BrackwenContentSizeFitter>(
      R"(, "m_HorizontalFit": "PreferredSize", "Padding": [16, 0, 0, 0])", {10, 10});
  content.Object().Add<LayoutElement>().SetPreferred({200, 500});
  engine.Step(0);
  // 200 preferred and 16 of padding. The height is unconstrained and stays at 10.
  EXPECT_EQ(content.Rect().Size(), Vector2(216, 10));
  // The setter just marks the rectangle for layout, so the new height shows after the next step,
  // with a padding of 0.
  content.SetVerticalFit(BrackwenContentSizeFitter::FitMode::PreferredSize);
  engine.Step(0);
  EXPECT_EQ(content.Rect().Size(), Vector2(216, 500));
}

TEST_F(LayoutsTest, IsSmallerOnLowScreens) {
  UiObject& screen = Box("screen", {{0, 0}, {1000, 1200}});
  auto& page = New<ShrinkOnLowScreens>(R"(, "Wanted": 1000, "Reserved": 200)", {0, 0}, &screen);
  page.Rect().SetAnchors({0, 0}, {1, 0});
  page.Rect().SetSizeDelta({-100, 300});
  // New built the page before these anchors and this size were set, so it is called by hand with
  // them in place.
  page.OnCreated();
  // 1200 less the reserved 200 is just the wanted 1000, so nothing shrinks. The width is 1000 -
  // 100.
  EXPECT_EQ(page.Rect().Size(), Vector2(900, 300));
  screen.SetSizeDelta({1000, 700});
  engine.Step(0);
  // (700 - 200) / 1000 is a half, and the visible width of 900 then takes 900 / 0.5 = 1800.
  EXPECT_EQ(page.Object().Scale(), Vector3(0.5f, 0.5f, 1));
  EXPECT_EQ(page.Rect().Size(), Vector2(1800, 300));  // as wide as before, to the eye
  auto& popup = New<ShrinkOnLowScreens>(R"(, "Reserved": 100)", {500, 1200}, &screen);
  // No Wanted is given here, and the half agrees with the popup's own height: (700 - 100) / 1200.
  // Its width of 500 isn't made up for.
  EXPECT_EQ(popup.Object().Scale(), Vector3(0.5f, 0.5f, 1));
  EXPECT_EQ(popup.Rect().Size(), Vector2(500, 1200));
}

TEST_F(LayoutsTest, KeepsItsShape) {
  using Mode = BrackwenAspectRatioFitter::AspectMode;
  UiObject& parent = Box("parent", {{0, 0}, {800, 600}});
  auto& fitter = New<BrackwenAspectRatioFitter>(R"(, "Padding": [0, 10])", {400, 100}, &parent);
  fitter.SetAspectRatio(2);
  fitter.SetAspectMode(Mode::WidthControlsHeight);
  // 400 / 2 and the padding of 10.
  EXPECT_EQ(fitter.Rect().Size(), Vector2(400, 210));
  fitter.SetAspectRatio(1);
  fitter.SetAspectMode(Mode::EnvelopeParent);
  // A square around 800 by 600 has a side of 800, which is 200 more than the parent's height.
  EXPECT_EQ(fitter.Rect().SizeDelta(), Vector2(0, 200));
  fitter.SetAspectMode(Mode::FitInParent);
  // The height of 600 bounds the square here, and the width of 500 after the next change, which
  // arrives through OnSizeChanged without a step.
  EXPECT_EQ(fitter.Rect().Size(), Vector2(600, 600));
  parent.SetSizeDelta({500, 600});
  EXPECT_EQ(fitter.Rect().Size(), Vector2(500, 500));

  // Not on what follows the screen.
  auto& onCanvas = canvas.Add<BrackwenAspectRatioFitter>();
  // OnStarted runs in this step and switches the component off.
  engine.Step(0);
  EXPECT_FALSE(onCanvas.IsEnabled());
}

TEST_F(LayoutsTest, GroundsOfTexts) {
  UiObject& text = Box("text", {{100, 300}, {600, 200}});
  auto& label = text.Add<Label>();
  label.SetText("Pop!");
  auto& height = New<StyledTextHeightMatcher>(R"(, "Padding": [0, 0, 0, 20])", {10, 10});
  auto& width = New<StyledTextWidthMatcher>(R"(, "Padding": [0, 0, 30, 0])", {10, 10});
  height.Text = width.Text = &label;
  engine.Step(0);
  // Compared with the label's own layout and not with fixed numbers, as the size of a text depends
  // on its font.
  EXPECT_NEAR(height.Rect().Size().Y, label.Layout().Area().Size.Y + 20, 0.01);
  EXPECT_NEAR(width.Rect().Size().X, label.Layout().Area().Size.X + 30, 0.01);
  // The width matcher has also moved to where its text is.
  ExpectNear(width.Object().WorldPosition(), text.WorldPosition());
}

// One pass is enough, though a group sets the grid's height and the grid its cells' width.
TEST_F(LayoutsTest, WhatIsInACellFindsItsSize) {
  UiObject& column = Box("column", {{0, 0}, {300, 300}});
  auto& group = column.Add<VerticalGroup>();
  // The group stretches the grid from 10 by 10 to the column's 300 by 300 in the same step in
  // which the grid sizes its cell.
  group.SetsWidth = group.SetsHeight = group.FillsWidth = group.FillsHeight = true;
  auto& grid = New<FlexibleGridLayout>(R"(, "fitType": "Width")", {10, 10}, &column);
  UiObject& cell = Child(grid);
  cell.Add<HorizontalGroup>().ChildAlignment = engine::Alignment::LowerRight;
  UiObject& icon = UiObject::New("icon", &cell);
  icon.SetSizeDelta({20, 20});
  engine.Step(0);
  EXPECT_EQ(cell.Size(), Vector2(300, 300));
  // The icon's centre is half its size away from the lower right corner of the cell: 150 - 10 =
  // 140 each way. Laid out for an older size of the cell, it would stand elsewhere.
  EXPECT_EQ(icon.Position(), Vector3(140, -140));
}

TEST_F(LayoutsTest, SquaresAsHighAsTheirGroup) {
  UiObject& line = Box("line", {{0, 0}, {300, 100}});
  auto& group = line.Add<HorizontalGroup>();
  group.SetsWidth = group.SetsHeight = true;
  auto& square = UiObject::New("square", &line);
  square.Add<LayoutElement>();
  square.Add<LayoutHeightByParent>();
  engine.Step(0);
  // The width follows the line's height of 100, not its width of 300, and follows again when the
  // line gets lower.
  EXPECT_EQ(square.Size(), Vector2(100, 100));
  line.SetSizeDelta({300, 60});
  engine.Step(0);
  EXPECT_EQ(square.Size(), Vector2(60, 60));
}

}  // namespace
}  // namespace client
