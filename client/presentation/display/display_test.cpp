/*
 * Builds display components and checks what their labels show while frames, time and taps are fed
 * in by hand. New puts a component on an object of its own below the canvas and points label at
 * that object's Label; a test then sets values, steps the engine and compares texts. The time, the
 * version and the backend addresses are static, and the tests that need them set them.
 */
#include "client/core/logging/brackwenlog.h"
#include "client/online/backend/comm.h"
#include "client/presentation/display/animate_loading_text.h"
#include "client/presentation/display/circular_styled_text.h"
#include "client/presentation/display/countdown.h"
#include "client/presentation/display/quantity_display.h"
#include "client/presentation/display/styled_text_links_dispatcher.h"
#include "client/presentation/display/time_remaining_display.h"
#include "client/presentation/display/user_views.h"
#include "client/presentation/display/version_display.h"
#include "engine/data/template.h"
#include "engine/device/device.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

class DisplayTest : public UiTest {
 protected:
  // On an object with a label and an image, as large as the screen.
  template <class T>
  T& New(const std::string& fields = "") {
    // What fields holds goes into the JSON right after the class name, so it begins with a comma.
    // The reference "." in it means the object itself.
    base::JsonReader reader;
    const auto json = reader.Parse(
        R"({"name": "display", "rect": {"low": [0, 0], "high": [1, 1], "size": [0, 0]},
            "components": [{"class": "Label"}, {"class": "Image"}, {"class": ")" +
            base::ClassName(typeid(T)) + "\"" + fields + "}]}",
        "test");
    const auto tree = ReadTemplate(reader, *json);
    reader.ThrowFaults();
    T& display = *Instantiate(*tree, &canvas).template Find<T>();
    // After a second call it belongs to the newer display.
    label = display.Object().template Find<Label>();
    return display;
  }

  Label* label = nullptr;
};

TEST_F(DisplayTest, QuantitiesCountToTheirValue) {
  auto& coins =
      New<QuantityDisplay>(R"(, "Quantity": ".", "AddCoinSprite": false, "format": "x{0}")");
  coins.SetValue(12345);
  EXPECT_EQ(label->Text(), "x12,345");
  coins.AnimateValue(12445);
  // Ten frames end within the half second of the animation, so the value is still in between.
  Frames(10);
  const int onTheWay = coins.Value();
  EXPECT_GT(onTheWay, 12345);
  EXPECT_LT(onTheWay, 12445);
  coins.AnimateValue(0);  // from there
  EXPECT_EQ(coins.Value(), onTheWay);
  Frames(30);
  EXPECT_EQ(label->Text(), "x0");
  // The value has to be there without any further frame.
  coins.Object().SetActive(false);
  coins.AnimateValue(5);
  EXPECT_EQ(coins.Value(), 5);
}

TEST_F(DisplayTest, CountdownsEndWithACall) {
  Time::SetUtc(1'000'000);
  auto& left = New<CountdownLabel>(R"(, "text": ".")");
  // This one has no countdownLabel, which the controller allows. Without a timer it starts
  // disabled.
  auto& countdown = left.Object().Add<CountdownController>();
  EXPECT_FALSE(countdown.IsEnabled());
  int calls = 0;
  countdown.Set(1'000'000 + 90'000, [&] { ++calls; });
  EXPECT_TRUE(countdown.IsEnabled());
  Frames(5);
  EXPECT_EQ(calls, 0);
  // Ten seconds past the goal of 1,090,000. Five frames still bring one call, since the component
  // disables itself with it.
  Time::SetUtc(1'000'000 + 100'000);
  Frames(5);
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(countdown.IsEnabled());
  countdown.Set(5, [&] { ++calls; });  // in the past
  Frames(1);
  EXPECT_EQ(calls, 2);

  // It runs also when it was set before anybody had seen it.
  SceneObject& hidden = SceneObject::New("hidden");
  hidden.SetActive(false);
  hidden.Add<CountdownController>().Set(5, [&] { ++calls; });
  hidden.SetActive(true);
  Frames(1);
  EXPECT_EQ(calls, 3);

  left.SetTemplate("Opens in {0}");
  // 90,000 ms are a minute and 30 seconds; above a minute the seconds are hidden.
  left.Set(90'000);
  EXPECT_EQ(label->Text(), "Opens in <sprite name=timer> 1M");
  for (const int64_t over : {0, -5}) {
    left.Set(over);
    EXPECT_EQ(label->Text(), "Ready!");
  }
}

TEST_F(DisplayTest, RemainingTimeIsABarAndAText) {
  auto& display = New<TimeRemainingDisplay>(R"(, "FillImage": ".", "Text": ".")");
  display.SetValue(30'000, 120'000);
  EXPECT_EQ(display.FillImage->FillAmount(), 0.25f);
  EXPECT_EQ(label->Text(), "30s");
  display.SetValue(0, 120'000);  // changes nothing
  EXPECT_EQ(label->Text(), "30s");
}

TEST_F(DisplayTest, LoadingTextsTakeOneStepAFrame) {
  New<AnimateLoadingText>(R"(, "StyledText": ".")");
  label->SetText("authored");
  engine.Step(0.4f);
  EXPECT_EQ(label->Text(), "authored");
  // Makes 2 seconds in all, enough for four steps of 0.5: one is taken here, and one in each of
  // the next three frames, though no time passes in them.
  engine.Step(1.6f);
  for (const char* text : {"Loading.", "Loading..", "Loading...", "Loading"}) {
    EXPECT_EQ(label->Text(), text);
    engine.Step(0);
  }
}

TEST_F(DisplayTest, VersionsNameTheirBackend) {
  Device::AppVersion = "1.5";
  Comm::Uri = "https://a.test";
  New<VersionDisplay>();
  EXPECT_EQ(label->Text(), "v1.5 \n ");
  Comm::URI_STAGING = "https://a.test";
  // A new display is made because the first has already written its text.
  New<VersionDisplay>();
  EXPECT_EQ(label->Text(), "v1.5 \n Staging");
  Comm::URI_STAGING = Comm::Uri = "";
}

TEST_F(DisplayTest, LinksCanBeTapped) {
  auto& text = New<StyledTextLinksDispatcher>(R"(, "content": ".")");
  std::string clicked;
  text.AddListener([&](const std::string& id) { clicked = id; });
  text.Set("The <link=terms>terms</link>");
  // Lays out the text, so that its links have areas to tap.
  engine.Step(0);
  ASSERT_EQ(label->Layout().Links.size(), 1u);
  const engine::Rect area = label->Layout().Links[0].Areas[0];
  // The area is in the label's own space, and the tap needs a point in the world.
  Tap(text.Object().ToWorld(area.Center()).XY());
  EXPECT_EQ(clicked, "terms");

  struct Sink : ILogger {
    std::string Last;
    void Log(const std::string& message, LogSeverity, const LogTags&) override { Last = message; }
  } sink;
  Brackwenlog::AddLogger(sink, LogSeverity::Error);
  clicked = "";
  // On the label, which fills the screen, but away from the link.
  Tap({20, 20});
  // The sink is local, so it has to be taken out before the test ends.
  Brackwenlog::RemoveLogger(sink);
  EXPECT_EQ(clicked, "");
  EXPECT_EQ(sink.Last, StyledTextLinksDispatcher::LogMessageNoLinkFound);
}

TEST_F(DisplayTest, TextsBendAlongACircle) {
  auto& bent = New<CircularStyledText>(R"(, "m_radius": 300, "m_offset": [0, 50])");
  label->SetText("ooooooooooooooooooooo");  // one stands in the middle
  TextLayout placed;
  // Added after the component's own listener, so it copies the text already bent.
  label->Placed.Add([&](const TextLayout& layout) { placed = layout; });
  const auto middleOf = [](const PlacedCharacter& character) {
    Vector2 sum;
    for (const Vector2& corner : character.Corners) sum += corner;
    return sum / 4;
  };
  label->Shape();
  const auto& bentOnes = placed.Characters;
  const Vector2 top = middleOf(bentOnes[10]), last = middleOf(bentOnes[20]);
  EXPECT_NEAR(top.X, 0, 2);
  EXPECT_GT(last.X, 50);
  EXPECT_LT(last.Y, top.Y - 10);
  const float radius = 300 + placed.Lines[0].Baseline;
  // The top of the circle is at the offset, so its center lies one radius below.
  const Vector2 center{0, 50 - radius};
  EXPECT_NEAR((last - center).Length(), (top - center).Length(), 1);
  // The first character leans to the left, the last one to the right.
  const auto& corners = bentOnes[20].Corners;
  EXPECT_LT(corners[2].Y, corners[1].Y);

  bent.SetEnabled(false);
  label->Shape();
  // With its listener removed the component bends nothing, and both middles are equally high.
  EXPECT_EQ(middleOf(placed.Characters[20]).Y, middleOf(placed.Characters[10]).Y);
}

TEST_F(DisplayTest, TitlesHideWhileThereIsNone) {
  auto& title = New<UserTitleView>(R"(, "titleText": ".")");
  title.Set("");
  EXPECT_FALSE(title.Object().IsActive());
  // Set works on the inactive object too, and makes it active again.
  title.Set("Bubble King");
  EXPECT_TRUE(title.Object().IsActive());
  EXPECT_EQ(label->Text(), "Bubble King");
}

}  // namespace
}  // namespace client
