/*
 * Follows badges between the parked parent and the markers of opened menus. CountedBadge counts
 * its OnShow and OnHide calls, so a test sees not just where a badge stands but also whether a
 * call was repeated or left out. Markers register when they start and deregister when they are
 * destroyed, which is why the tests let a frame pass after opening or destroying a menu.
 */
#include "base/log.h"
#include "client/core/services/test_services.h"
#include "client/presentation/indicator_service.h"
#include "client/presentation/indicators/base_indicator.h"
#include "client/presentation/indicators/indicator_placement.h"
#include "engine/data/template.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/ui_test.h"

namespace client {

class CountedBadge : public BaseIndicator {
 public:
  int Shown = 0, Hidden = 0;
  void OnShow() override { ++Shown; }
  void OnHide() override { ++Hidden; }

 private:
  friend FIELDS_OF(CountedBadge, BaseIndicator)
};
REGISTER_TYPE(CountedBadge)

namespace {

constexpr auto Right = PlacementType::MainMenuRight;

class IndicatorsTest : public UiTest {
 protected:
  IndicatorsTest() {
    base::JsonReader reader;
    const auto json = reader.Parse(R"({"name": "menu", "rect": {}, "children": [{
        "name": "marker", "rect": {"at": [300, 0]}, "components": [
          {"class": "IndicatorPlacement", "type": "MainMenuRight"}]}]})",
                                   "test");
    menu = ReadTemplate(reader, *json);
    reader.ThrowFaults();
  }
  // This body runs before the members are destroyed, so the service is still there to hear them.
  ~IndicatorsTest() override { canvas.DestroyNow(); }  // markers say goodbye to the service

  SceneObject& OpenMenu() {
    SceneObject& opened = Instantiate(Asset<SceneObject>(menu), &canvas);
    // The frame lets the marker's OnStarted run and register it.
    Frames(1);
    return opened;
  }
  void Expect(const CountedBadge& one, const SceneObject* parent, int shown, int hidden) {
    EXPECT_EQ(one.Object().Parent(), parent);
    // Parked and inactive go together, as do placed and active.
    EXPECT_EQ(one.Object().IsActive(), parent != FindObject("[InactiveIndicators]"));
    EXPECT_EQ(one.Shown, shown);
    EXPECT_EQ(one.Hidden, hidden);
  }

  TestServices services;
  IndicatorService& service = services.Add<IIndicatorService, IndicatorService>();
  // Found once the service has been added, so this member has to stand below it.
  const SceneObject* parked = FindObject("[InactiveIndicators]");
  std::shared_ptr<SceneObject> menu;
  UiObject& box = Box("badge", {{20, 10}, {50, 50}});
  CountedBadge& badge = box.Add<CountedBadge>();
};

TEST_F(IndicatorsTest, TheyComeWithTheirPlaceAndOutliveIt) {
  service.RegisterIndicator(badge, Right);
  Expect(badge, parked, 0, 1);
  service.RegisterIndicator(badge, Right);
  Expect(badge, parked, 0, 1);
  // The parking at the start counted one OnHide. Each visit adds one OnShow and then one OnHide: 1
  // and 1, then 1 and 2, then 2 and 2, then 2 and 3.
  for (int visit = 1; visit < 3; ++visit) {
    SceneObject& opened = OpenMenu();
    Expect(badge, opened.FindByPath("marker"), visit, visit);
    EXPECT_EQ(box.AnchoredPosition(), Vector2(20, 10));
    // By the screen, and by the marker itself.
    (visit == 1 ? opened : *opened.FindByPath("marker")).Destroy();
    Frames(1);
    Expect(badge, parked, visit, visit + 1);
  }
}

TEST_F(IndicatorsTest, ANewerPlaceTakesThemOver) {
  SceneObject& first = OpenMenu();
  service.RegisterIndicator(badge, Right);
  Expect(badge, first.FindByPath("marker"), 1, 0);
  SceneObject& second = OpenMenu();
  // Moved straight from the first marker to the second, with no OnHide between.
  Expect(badge, second.FindByPath("marker"), 2, 0);

  std::string warning;
  base::Log::SetListener([&](base::LogKind, std::string_view text, auto) { warning = text; });
  first.Destroy();
  Frames(1);
  base::Log::SetListener({});
  EXPECT_EQ(warning, "Tried de-registering placement marker but it is not registered.");
  Expect(badge, second.FindByPath("marker"), 2, 0);
}

TEST_F(IndicatorsTest, OwnersTakeThemBack) {
  OpenMenu();
  service.RegisterIndicator(badge, Right);
  service.DeregisterIndicator(badge, Right);
  // The second call finds nothing to erase, so OnHide is still at 1.
  service.DeregisterIndicator(badge, Right);
  Expect(badge, parked, 1, 1);
  service.DeregisterIndicator(badge);  // of all places: parked in any case
  Expect(badge, parked, 1, 2);

  service.RegisterIndicator(badge, Right);
  service.Deactivate();
  Expect(badge, parked, 2, 3);
  // Deactivate emptied the lists but kept the placement, so this is a new registration and shows
  // the badge at once.
  service.RegisterIndicator(badge, Right);
  EXPECT_EQ(badge.Shown, 3);

  try {
    service.RegisterIndicator(badge, PlacementType::None);
    FAIL();
  } catch (const base::Error& error) {
    EXPECT_STREQ(error.what(),
                 "PlacementType.None is not a valid placement type for RegisterIndicator");
  }
}

TEST_F(IndicatorsTest, OneThatWasDestroyedIsNoMoreExpected) {
  service.RegisterIndicator(badge, Right);
  CountedBadge& other = Box("other", {{0, 0}, {50, 50}}).Add<CountedBadge>();
  service.RegisterIndicator(other, Right);
  // The service still holds the badge's Ref when the menu opens, and must pass over it to reach
  // the other one.
  box.Destroy();
  SceneObject& opened = OpenMenu();
  Expect(other, opened.FindByPath("marker"), 1, 1);

  // Dispose drops the lists without hiding, so the counts stay at 1 and 1 and the badge stays on
  // its marker.
  service.Dispose();
  Frames(1);
  EXPECT_FALSE(FindObject("[InactiveIndicators]"));
  Expect(other, opened.FindByPath("marker"), 1, 1);
}

}  // namespace
}  // namespace client
