#include "client/presentation/vuziriz/vuziriz_test.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/ui/canvas_group.h"

namespace client {
namespace {

struct Pose {
  Vector3 Position, Angles, Scale = One;

  static Pose Of(const SceneObject& object) {
    return {object.Position(), object.Angles(), object.Scale()};
  }
  bool IsLike(const Pose& other) const {
    return (Position - other.Position).Length() < 1e-3f &&
           (Angles - other.Angles).Length() < 1e-2f && (Scale - other.Scale).Length() < 1e-3f;
  }
  friend void PrintTo(const Pose& pose, std::ostream* out) {
    for (const Vector3 v : {pose.Position, pose.Angles, pose.Scale})
      *out << "(" << v.X << ", " << v.Y << ", " << v.Z << ") ";
  }
};

// Each takes a second.
struct PoseCase {
  const char* Kind;
  const char* Properties;
  Pose End;
};
const Pose Start{{1, 2}, {0, 0, 30}, One * 2};
const PoseCase PoseCases[] = {
    {"MoveFromTo", R"("From": [5, 0], "To": [7, 0])", {{7, 0}, Start.Angles, Start.Scale}},
    {"MoveTo", R"("To": [3, 0])", {{3, 0}, Start.Angles, Start.Scale}},
    {"MoveToObject", R"("To": "../goal")", {{0, 9}, Start.Angles, Start.Scale}},
    {"MoveToObjectByName", R"("MoveToName": "goal")", {{0, 9}, Start.Angles, Start.Scale}},
    {"ReturnToStartPosition", R"("Target": ".")", Start},
    {"MoveToOffset", R"("Offset": [4, 0])", {{5, 2}, Start.Angles, Start.Scale}},
    {"ReturnFromOffset", R"("Offset": [4, 0])", Start},
    {"Scale", R"("From": 9, "To": 3, "Ease": "OutBack")", {Start.Position, Start.Angles, One * 3}},
    {"Rotate", R"("Rotations": [0, 0, 2.25])", {Start.Position, {0, 0, 90}, Start.Scale}},
    {"ShakePosition", R"("Strength": 3)", Start},
    {"ShakeRotation", R"("Strength": 30)", Start},
    {"ShakeScale", R"("FadeOut": true)", Start},
    {"PunchPosition", R"("Punch": [3, 0])", Start},
    {"PunchRotation", R"("Punch": [0, 0, 30])", Start},
    {"PunchScale", R"("Punch": 1)", Start},
};

TEST_F(VuzirizTest, PosesMoveAsToldAndCanBeGivenBackAtAnyTime) {
  for (const PoseCase& one : PoseCases) {
    SCOPED_TRACE(one.Kind);
    SceneObject& parent = SceneObject::New("parent");
    parent.SetPosition({100, 0});
    SceneObject::New("goal", &parent).SetPosition({0, 9});
    SceneObject& object = SceneObject::New("object", &parent);
    object.SetPosition(Start.Position);
    object.SetAngles(Start.Angles);
    object.SetScale(Start.Scale);
    VuzirizSequence& sequence =
        AddSteps(object, std::string(R"({"type": ")") + one.Kind +
                             R"(", "Properties": {"Duration": 1, )" + one.Properties + "}}");
    Tween cutShort = sequence.Play();
    engine.Step(0.55f);
    EXPECT_EQ(Pose::Of(object).IsLike(Start), std::string(one.Kind) == "ReturnToStartPosition");
    cutShort.Kill();
    sequence.Clear();
    EXPECT_PRED_FORMAT2(([](auto, auto, const Pose& is, const Pose& expected) {
                          return is.IsLike(expected)
                                     ? testing::AssertionSuccess()
                                     : testing::AssertionFailure() << testing::PrintToString(is);
                        }),
                        Pose::Of(object), Start);

    for (int run = 0; run < 3; ++run) {
      sequence.Play();
      engine.Step(0.5f);
      engine.Step(0.6f);
      EXPECT_TRUE(Pose::Of(object).IsLike(one.End))
          << "run " << run << ": " << testing::PrintToString(Pose::Of(object));
    }
    parent.DestroyNow();
  }
}

// However the last run ended, the next one comes back to the place where the first began.
TEST_F(VuzirizTest, ReturnFromOffsetKeepsItsPlace) {
  const std::pair<const char*, void (*)(VuzirizSequence&, Tween)> endings[] = {
      {"finished", [](VuzirizSequence&, Tween run) { run.Complete(); }},
      {"cut short", [](VuzirizSequence&, Tween) {}},
      {"killed", [](VuzirizSequence& sequence, Tween) { sequence.SetupAndBuild(); }},
      {"moved back", [](VuzirizSequence&, Tween run) { run.GoTo(0.1f, true); }},
      {"taken back", [](VuzirizSequence&, Tween run) { run.Rewind(); }},
  };
  for (const auto& [name, end] : endings) {
    SCOPED_TRACE(name);
    SceneObject& object = SceneObject::New("object");
    object.SetPosition({1, 2});
    VuzirizSequence& sequence = AddSteps(
        object,
        R"({"type": "ReturnFromOffset", "Properties": {"Duration": 1, "Delay": 0.2, "Offset": 5}})");
    for (int i = 0; i < 3; ++i) {
      const Tween run = sequence.Play();
      engine.Step(0.1f);
      EXPECT_EQ(object.Position(), Vector3(6, 7, 5));
      engine.Step(0.5f);
      end(sequence, run);
    }
    sequence.Play().Complete();
    EXPECT_EQ(object.Position(), Vector3(1, 2));
    object.DestroyNow();
  }
}

TEST_F(VuzirizTest, FadesLendUiObjectsACanvasGroup) {
  UiObject& object = UiObject::New("object");
  VuzirizSequence& sequence = AddSteps(object, R"(
      {"type": "Fade", "Properties": {"From": 0.5, "To": 1, "Duration": 1, "Ease": "Linear"}},
      {"type": "Fade", "Properties": {"From": 0.2, "To": 0, "Duration": 1, "Ease": "Linear"}})");
  sequence.Play();
  EXPECT_FLOAT_EQ(object.Find<CanvasGroup>()->Alpha(), 0.2f);  // the last one that measured
  engine.Step(0.5f);
  EXPECT_FLOAT_EQ(object.Find<CanvasGroup>()->Alpha(), 0.6f);  // from there, without UseFrom
  sequence.Initialize();  // within the same frame: the old group must not be taken for an own one
  engine.Step(0);
  EXPECT_TRUE(object.Find<CanvasGroup>());
  sequence.Clear();
  EXPECT_FALSE(object.Find<CanvasGroup>());

  auto& own = object.Add<CanvasGroup>();
  own.SetAlpha(0.7f);
  sequence.Play().Complete();
  EXPECT_EQ(own.Alpha(), 0);
  sequence.Clear();
  EXPECT_FLOAT_EQ(own.Alpha(), 0.7f);
}

TEST_F(VuzirizTest, FadesOfOtherObjectsAreThoseOfTheirSprite) {
  SceneObject& object = SceneObject::New("object");
  VuzirizSequence& sequence = AddSteps(object, R"(
      {"type": "Fade", "Properties": {"From": 0.5, "To": 0, "Duration": 1, "Ease": "Linear"}})");
  sequence.Play().Complete();  // without a sprite nothing happens
  sequence.Clear();
  auto& sprite = SceneObject::New("child", &object).Add<SpriteRenderer>();
  sprite.SetColor({1, 0, 0, 0.9f});
  sequence.Play();
  EXPECT_EQ(sprite.Color(), (Color{1, 0, 0, 0.5f}));  // already when it is built
  engine.Step(0.5f);
  EXPECT_EQ(sprite.Color(), (Color{1, 0, 0, 0.25f}));
  sequence.Clear();
  EXPECT_EQ(sprite.Color(), (Color{1, 0, 0, 0.9f}));
}

TEST_F(VuzirizTest, FillsAndTextsComeBitByBit) {
  UiObject& object = UiObject::New("object");
  auto& image = object.Add<Image>();
  image.SetFillAmount(0.9f);
  auto& label = UiObject::New("label", &object).Add<Label>();
  label.SetText("old");
  VuzirizSequence& sequence = AddSteps(object, R"(
      {"type": "ImageFill", "Properties": {"From": 0.5, "To": 1, "Duration": 1, "Ease": "Linear"}},
      {"type": "Text", "Properties": {"SequenceType": "Join", "Target": "label", "Text": "Hello",
                                      "Duration": 1}})");
  sequence.Play();
  EXPECT_EQ(label.Text(), "");
  engine.Step(0.5f);
  EXPECT_FLOAT_EQ(image.FillAmount(), 0.75f);
  EXPECT_EQ(label.Text(), "Hel");  // it slows down
  engine.Step(0.5f);
  EXPECT_EQ(label.Text(), "Hello");
  sequence.Clear();
  EXPECT_EQ(label.Text(), "old");
  EXPECT_FLOAT_EQ(image.FillAmount(), 0.9f);
}

TEST_F(VuzirizTest, ComponentsAreSwitchedAtTheBeginningAndObjectsAtTheEndOfTheirDelay) {
  SceneObject& object = SceneObject::New("object");
  SceneObject& lamp = SceneObject::New("lamp", &object);
  auto& light = lamp.Add<SpriteRenderer>();
  VuzirizSequence& sequence = AddSteps(object, R"(
      {"type": "ToggleComponent", "Properties": {"Delay": 2,
       "TargetComponent": {"object": "lamp", "component": "SpriteRenderer"}}},
      {"type": "ToggleGameObject", "Properties": {"Delay": 2, "Target": "lamp"}})");
  sequence.Play();
  engine.Step(0.1f);
  EXPECT_FALSE(light.IsEnabled());
  engine.Step(3.8f);
  EXPECT_TRUE(lamp.IsActive());
  engine.Step(0.1f);
  EXPECT_FALSE(lamp.IsActive());
  sequence.Clear();
  EXPECT_TRUE(light.IsEnabled());
  EXPECT_TRUE(lamp.IsActive());
}

TEST_F(VuzirizTest, SetupsPutOnePropertyAndKeepTheOldOne) {
  SceneObject& parent = SceneObject::New("parent");
  parent.SetPosition({10, 0});
  SceneObject::New("goal").SetPosition({3, 3});
  UiObject& object = UiObject::New("object", &parent);
  auto& group = object.Add<CanvasGroup>();
  auto& image = object.Add<Image>();
  const auto apply = [&](const std::string& kind, const std::string& properties) {
    VuzirizSetup setup;
    ReadingFor place{&object};
    base::JsonReader reader;
    reader.Provide(place);
    reader.Read(
        *reader.Parse(R"({"type": ")" + kind + R"(", "Properties": {)" + properties + "}}", "test"),
        setup);
    reader.ThrowFaults();
    setup.Apply(object);
    return setup;
  };
  apply("Position", R"("Value": [1, 1])");
  EXPECT_EQ(object.Position(), Vector3(-9, 1));
  apply("PositionByObjectName", R"("TargetObject": "goal")");
  EXPECT_EQ(object.WorldPosition(), Vector3(3, 3));
  EXPECT_EQ(apply("PositionByObject", R"("TargetObject": "..")")
                .PropertiesAs<PositionByObjectDefinition>()
                .InitialValue,
            Vector3(3, 3));
  EXPECT_EQ(object.Position(), Vector3());
  apply("Scale", R"("Value": 3)");
  EXPECT_EQ(object.Scale(), One * 3);
  apply("Rotation", R"("Value": [0, 0, -90])");
  const VuzirizSetup turned = apply("Rotation", R"("Value": 0)");
  EXPECT_NEAR(turned.PropertiesAs<SetupVectorDefinition>().InitialValue.Z, 270, 1e-3f);
  apply("CanvasGroupAlpha", R"("Value": 0.5)").Reset();
  EXPECT_EQ(group.Alpha(), 0.5f);  // stays
  VuzirizSetup off =
      apply("ComponentActive", R"("TargetComponent": {"component": "Image"}, "Value": false)");
  EXPECT_FALSE(image.IsEnabled());
  off.Reset();
  EXPECT_TRUE(image.IsEnabled());
  off = apply("GameObjectActive", R"("Value": false)");
  EXPECT_FALSE(object.IsActive());
  off.Reset();
  EXPECT_TRUE(object.IsActive());
}

}  // namespace
}  // namespace client
