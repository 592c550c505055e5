/*
 * Loads small JSON templates, makes entities from them and checks the components, log entries and
 * faults that come out. Ship and the types it uses bring together numbers, lists, a union, a short
 * text and nested entities. Load writes the JSON to a folder and reads it into Assets; MakeShip
 * and FaultsOf build on it. Harbour notes each new ship in `announced`, and the fixture's log
 * listener fills Logged.
 */
#include "lockstep/data/entity_template.h"

#include <gtest/gtest.h>

#include "base/log.h"
#include "base/test_folder.h"
#include "lockstep/data/sim_map.h"
#include "lockstep/physics/test_world.h"

namespace lockstep {
namespace {

enum class Rank : int32_t { Sailor, Captain };
ENUM_NAMES(Rank, Sailor, Captain)

struct ShortText {
  InlineArray<char, 4> Letters;
  bool TryAssign(std::string_view text) {
    // Copies what fits before it reports the rest, so "Albatross" leaves "Alba".
    for (size_t i = 0; i < std::min<size_t>(4, text.size()); ++i)
      Letters[static_cast<int>(i)] = text[i];
    return text.size() <= 4;
  }
};
FIELDS(ShortText, Letters)

// A union: its tag, and one payload for both alternatives.
struct Goal {
  int32_t Tag = 0;
  FixedVector2 Payload;
  // The comma sets the tag first and then gives a reference to Payload, so choosing an alternative
  // and reaching its fields are one step.
  FixedVector2& Place() { return Tag = 1, Payload; }
  FixedVector2& Course() { return Tag = 2, Payload; }
};
FIELDS(Goal, Tag, Payload)
void ReadJson(base::JsonReader& reader, const base::Json& json, Goal& goal) {
  ReadUnion(reader, json, goal, Alternative{"Place", &Goal::Place},
            Alternative{"Course", &Goal::Course});
}

// Serves both as a list item and as a plain field of Ship, so Mate has to be resolved inside each.
struct Watch {
  uint16_t Hours = 0;
  EntityHandle Mate;
};
LOCKSTEP_FIELDS(Watch, 347, Hours, Mate)

struct Ship {
  uint8_t Masts = 0;
  FrameBool IsAfloat;
  // The field hides the type of the same name, hence the `enum` in front; Goal below has its
  // namespace for the same reason.
  enum Rank Rank = Rank::Sailor;
  EntityHandle Flagship;
  FrameListHandle<EntityHandle> EscortPtr;
  FrameListHandle<Watch> WatchesPtr;
  FrameListHandle<int16_t> CargoPtr;
  InlineArray<uint16_t, 3> Guns;
  ShortText Name;
  lockstep::Goal Goal;
  Watch Night;
};
LOCKSTEP_FIELDS(Ship, 349, Masts, IsAfloat, Rank, Flagship, EscortPtr, WatchesPtr, CargoPtr, Guns,
                Name, Goal, Night)

// Remembers how many masts each new ship had when it was announced.
std::string announced;
class Harbour : public SignalSystem<FrameCore>, public Added<FrameCore, Ship> {
  void OnAdded(FrameCore& f, EntityHandle entity, Ship& ship) override {
    // The number shows that the values are in place by the time of the announcement, the plus that
    // a Pose2D was added earlier.
    announced += std::to_string(ship.Masts) + (f.Has<Pose2D>(entity) ? "+ " : " ");
  }
};

struct EntityTemplateTest : testing::Test {
  EntityTemplateTest() : World(std::make_unique<Harbour>()), F(*World.Frame) {
    // Has to come before any Load, which looks up "Ship" among these types.
    World.Components.Add<Ship>();
    base::Log::SetListener([this](base::LogKind, std::string_view text, std::string_view) {
      // Cuts off the path and keeps "json: ...". Without ".json" in the text, find gives npos, and
      // npos + 1 wraps to 0, so the whole text is kept.
      Logged.append(text.substr(text.find(".json") + 1)).append("\n");
    });
    // A global that the tests share, so each one starts with it empty.
    announced.clear();
  }
  // The listener holds `this` and must not outlive the fixture.
  ~EntityTemplateTest() override { base::Log::SetListener({}); }

  std::string FaultsOf(const std::string& components) {
    try {
      Load(components);
      return "";
    } catch (const base::Error& error) {
      const std::string text = error.what();
      // Drops everything through the first ": ", which leaves the place within the file and the
      // fault.
      return text.substr(text.find(": ") + 2);
    }
  }
  // The template belongs to Assets, which the next Load replaces; don't use a reference from an
  // earlier call after that.
  const EntityTemplate& Load(const std::string& components) {
    const base::TestFolder folder;
    folder.Write("ship.json", R"({"class": "EntityTemplate", "id": "0000000000000001",
                                  "Components": [)" +
                                  components + "]}");
    Assets = AssetDirectory::Load(folder.Path(), World.Components);
    return *Assets->Find<EntityTemplate>({1});
  }
  // Night is the one field of Ship that can't be left out, so it is supplied here. `fields`
  // follows it directly and has to begin with a comma.
  Ship& MakeShip(const std::string& fields) {
    return F.Get<Ship>(Create(F, Load(R"({"class": "Ship", "Night": {})" + fields + "}")));
  }

  // Must stay in front of F, which is bound to its frame during construction.
  TestWorld World;
  FrameCore& F;
  std::shared_ptr<AssetDirectory> Assets;
  std::string Logged;
};

TEST_F(EntityTemplateTest, EveryKindOfFieldComesOutOfTheFile) {
  const EntityTemplate& prototype = Load(R"(
      {"class": "Pose2D", "Position": {"X": 1.5, "Y": -2}},
      {"class": "Ship", "Masts": 3, "IsAfloat": true, "Rank": "Captain", "Flagship": 1,
       "Escort": [1, 0, 1], "Watches": [{"Hours": 4}, {"Hours": 8, "Mate": 1}], "Cargo": [],
       "Guns": [10, 20, 30], "Name": "Wren", "Night": {"Hours": 6, "Mate": 1},
       "Goal": {"Field": "COURSE", "Course": {"X": 1, "Y": 2}, "Place": {"X": 9, "Y": 9}}})");
  // The second round shows that making an entity doesn't use up the template: reference 1 now
  // means the new entity, in its fields and its lists.
  for (int round = 0; round < 2; ++round) {
    const EntityHandle entity = Create(F, prototype);
    EXPECT_EQ(F.Get<Pose2D>(entity).Position, FixedVector2(1.5_fp, -2));
    const Ship& ship = F.Get<Ship>(entity);
    EXPECT_EQ(ship.Masts, 3);
    EXPECT_TRUE(ship.IsAfloat);
    EXPECT_EQ(ship.Rank, Rank::Captain);
    EXPECT_EQ(ship.Flagship, entity);
    const auto escort = F.ListOf(ship.EscortPtr);
    ASSERT_EQ(escort.Count(), 3);
    EXPECT_EQ(escort[0], entity);
    EXPECT_EQ(escort[1], EntityHandle());
    EXPECT_EQ(F.ListOf(ship.WatchesPtr)[1].Hours, 8);
    EXPECT_EQ(F.ListOf(ship.WatchesPtr)[1].Mate, entity);
    EXPECT_FALSE(ship.CargoPtr.IsAllocated()) << "an empty list is none";
    EXPECT_EQ(ship.Guns[2], 30);
    EXPECT_EQ(ship.Name.Letters[3], 'n');
    // "COURSE" picks the second alternative; the values under "Place" are passed over.
    EXPECT_EQ(ship.Goal.Tag, 2);
    EXPECT_EQ(ship.Goal.Payload, FixedVector2(1, 2));
    EXPECT_EQ(ship.Night.Hours, 6);
    EXPECT_EQ(ship.Night.Mate, entity);
  }
  EXPECT_EQ(announced, "3+ 3+ ");
  EXPECT_EQ(Logged, "");
}

TEST_F(EntityTemplateTest, WhatDoesNotFitIsLoggedAndTheRestIsUsed) {
  // The two items are used and the third gun keeps its default. With four items, the last is
  // dropped.
  EXPECT_EQ(MakeShip(R"(, "Guns": [1, 2], "Masts": 2)").Guns[1], 2);
  EXPECT_EQ(MakeShip(R"(, "Guns": [1, 2, 3, 4])").Guns[2], 3);
  // Null counts as a list without items, so this is logged but is no fault.
  EXPECT_EQ(MakeShip(R"(, "Guns": null)").Guns[0], 0);
  EXPECT_EQ(MakeShip(R"(, "Name": "Albatross")").Name.Letters[3], 'a');
  // An empty "Field" leaves the union as it is and logs nothing, so seven ships make only six log
  // lines.
  EXPECT_EQ(MakeShip(R"(, "Goal": {"Field": ""})").Goal.Tag, 0);
  // The alternative has to be written in upper case, so "Course" matches none and the tag stays 0.
  EXPECT_EQ(MakeShip(R"(, "Goal": {"Field": "Course"})").Goal.Tag, 0);
  // The ship is made alone, where 1 is the only number that means an entity.
  EXPECT_EQ(MakeShip(R"(, "Flagship": 2)").Flagship, EntityHandle());
  EXPECT_EQ(Logged, R"(json: Components[0].Guns: 2 items instead of 3
json: Components[0].Guns: 4 items instead of 3
json: Components[0].Guns: 0 items instead of 3
json: Components[0]: 'Name' is too long and was cut
json: Components[0].Goal: there is no alternative 'Course'
An entity template refers to entity 2, which isn't made together with it
)");
}

TEST_F(EntityTemplateTest, MistakesAreFaultsOfTheFile) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"class": "Ship"})", "Components[0]: 'Night' is missing"},
      {R"({"class": "Ship", "Night": {}, "Sails": 1})", "Components[0]: there is no field 'Sails'"},
      {R"({"class": "Ship", "Night": {}, "CargoPtr": []})",
       "Components[0]: there is no field 'CargoPtr'"},
      {R"({"class": "Ship", "Night": {}, "Cargo": [1, "x"]})",
       "Components[0].Cargo[1]: a number is expected, not a text"},
      {R"({"class": "Boat"})", "Components[0]: there is no component 'Boat'"},
      {R"({"Masts": 1})", "Components[0]: \"class\" is missing"},
      {"null", "Components[0]: an object is expected, not null"},
  };
  // FaultsOf gives an empty text when loading succeeds, so a mistake that goes unnoticed fails
  // here too.
  for (const auto& [components, fault] : cases) EXPECT_EQ(FaultsOf(components), fault);
}

TEST_F(EntityTemplateTest, AComponentThatIsThereIsOverwritten) {
  const EntityTemplate& prototype = Load(R"({"class": "Ship", "Night": {}, "Masts": 5})");
  const EntityHandle entity = F.Create();
  F.Add<Ship>(entity);
  const uint32_t blocks = F.Memory().LiveBlocks();
  // False means that the entity already had a Ship, not that nothing was done: the masts change to
  // 5.
  EXPECT_FALSE(prototype.Components[0].AddToEntity(F, entity, {entity}));
  EXPECT_EQ(F.Get<Ship>(entity).Masts, 5);
  F.Destroy(entity);
  // Here false has the other cause: the entity no longer exists, so AddToEntity stops before it
  // makes a copy.
  EXPECT_FALSE(prototype.Components[0].AddToEntity(F, entity, {entity}));
  EXPECT_EQ(F.Memory().LiveBlocks(), blocks);
}

// They are made before the first OnInit and may name each other in any order.
TEST_F(EntityTemplateTest, AMapBringsItsEntities) {
  const base::TestFolder folder;
  folder.Write("sea.json", R"({"class": "SimMap", "id": "0000000000000001",
      "StaticColliders": [{"Center": {"X": 0, "Y": 9}, "Size": {"X": 12, "Y": 1}, "Asset": "sea"}],
      "Entities": [{"Components": [{"class": "Ship", "Night": {}, "Flagship": 2, "Masts": 1}]},
                   {"Components": [{"class": "Ship", "Night": {}, "Flagship": 3, "Masts": 2}]}]})");
  Assets = AssetDirectory::Load(folder.Path(), World.Components);
  // The map must be in the context before StartMatch, which brings its entities into the frame.
  World.Context.Map = Assets->Find<SimMap>({1});
  EXPECT_EQ(World.Context.Map->StaticColliders[0].Asset.Value, 1u);
  F.StartMatch();
  // Announced in the order of the file, and without a plus, as neither has a Pose2D.
  EXPECT_EQ(announced, "1 2 ");
  const EntityHandle first = F.First<Ship>();
  // The first ship's flagship is number 2, which stands after it in the file and is still found.
  EXPECT_EQ(F.Get<Ship>(F.Get<Ship>(first).Flagship).Masts, 2);
  // The second ship asks for number 3, but only two are made together, so that reference is
  // logged.
  EXPECT_NE(Logged, "") << "there is no third";
}

}  // namespace
}  // namespace lockstep
