/*
 * Plays small animations on a stepped clock and checks when their events come and where the
 * objects end up. Steps are written as JSON, as in a template, and a diary component notes each
 * event with its time, so one string shows order and timing together. The tests cover sequences,
 * nesting, copies, the properties of a step, composers, and the pages of slide shows and
 * factories.
 */
#include "client/presentation/vuziriz/vuziriz_composer.h"
#include "client/presentation/vuziriz/vuziriz_factory.h"
#include "client/presentation/vuziriz/vuziriz_slide_show.h"
#include "client/presentation/vuziriz/vuziriz_test.h"
#include "engine/time/clock.h"

namespace client {

// Notes what the events of animations call.
class Diary : public Component {
 public:
  void Note(std::string text) {
    // Four characters give two decimals below ten seconds: 0.5 is written as 0.500000 and noted as
    // 0.50.
    Text += text + "@" + std::to_string(Time::Now()).substr(0, 4) + " ";
  }
  // Makes Note callable by name, which the "call" entries in the JSON rely on.
  static void Describe(Type<Diary>& type) { type.Operation("Note", &Diary::Note); }
  std::string Text;

 private:
  friend FIELDS_OF(Diary, Component)
};
REGISTER_TYPE(Diary)

class Pages : public VuzirizSlideShow {
 public:
  std::vector<int> Bound;
  void Bind(VuzirizSequence&, int pageIndex) override { Bound.push_back(pageIndex); }

 private:
  friend FIELDS_OF(Pages, VuzirizSlideShow)
};
REGISTER_TYPE(Pages)

class Prizes : public VuzirizFactory<std::string> {
 public:
  void Bind(VuzirizSequence& page, const std::string& prize) override {
    // The name lets a test find the page of an item by its path.
    page.Object().Name = prize;
  }

 private:
  friend FIELDS_OF(Prizes, VuzirizFactory<std::string>)
};
REGISTER_TYPE(Prizes)

namespace {

// Writes a step that notes its name when it starts and the name after a slash when it completes.
// The calls name no object, so the diary sits on the object that carries the sequence.
std::string Noted(const std::string& kind, const std::string& properties, const std::string& name) {
  return R"({"type": ")" + kind + R"(", "Properties": {)" + properties +
         R"(}, "Events": {"OnStart": [{"call": "Note", "with": ")" + name +
         R"("}], "OnComplete": [{"call": "Note", "with": "/)" + name + R"("}]}})";
}

TEST_F(VuzirizTest, StepsFollowOrJoinEachOther) {
  SceneObject& object = SceneObject::New("object");
  auto& diary = object.Add<Diary>();
  // Step a waits 0.5 and runs until 1.5. Step b joins where a starts after its delay, not at 0, so
  // its own 0.25 puts it at 0.75 to 1.75. Step c is appended at 1.75 and lasts 0.25, which makes 2
  // seconds in all.
  VuzirizSequence& sequence = AddSteps(
      object, Noted("MoveTo", R"("SequenceType": "Join", "Duration": 1, "Delay": 0.5)", "a") + "," +
                  Noted("Scale", R"("SequenceType": "Join", "Duration": 1, "Delay": 0.25)", "b") +
                  "," + Noted("MoveTo", R"("Duration": 0.25)", "c"));
  sequence.Events.OnComplete.Add([&] { diary.Note("end"); });
  Tween run = sequence.Play();
  EXPECT_EQ(run.Duration(), 2);
  // Ten steps of 0.25 bring the clock to 2.5, past the end of the run.
  for (int i = 0; i < 10; ++i) engine.Step(0.25f);
  EXPECT_EQ(diary.Text, "a@0.50 b@0.75 /a@1.50 /b@1.75 c@1.75 /c@2.00 end@2.00 ");

  // A caller's own completion takes the place of the sequence's event.
  diary.Text = "";
  sequence.Definitions.clear();
  // Without this the next play would reuse the builders of the three old steps. After it the
  // timeline is empty and completes on the next step, at 2.75.
  sequence.Clear();
  sequence.Play().OnComplete([&] { diary.Note("mine"); });
  engine.Step(0.25f);
  EXPECT_EQ(diary.Text, "mine@2.75 ");
}

TEST_F(VuzirizTest, ASequenceCanBeAStepOfAnother) {
  SceneObject& object = SceneObject::New("object");
  SceneObject& child = SceneObject::New("child", &object);
  VuzirizSequence& inner =
      AddSteps(child, R"({"type": "MoveTo", "Properties": {"To": [4, 0], "Duration": 1}})");
  inner.Loops = 2;
  VuzirizSequence& outer =
      AddSteps(object, R"({"type": "FromComponent", "Properties": {"Sequence": "child"}},
                          {"type": "MoveTo", "Properties": {"To": [1, 0], "Duration": 1}})");
  // Two loops of one second for the inner sequence, then one second for the outer move.
  EXPECT_EQ(outer.Play().Duration(), 3);
  engine.Step(3);
  // Still 4 although the parent has moved by 1: positions are relative to the parent.
  EXPECT_EQ(child.Position(), Vector3(4, 0));
  EXPECT_EQ(object.Position(), Vector3(1, 0));
  outer.Clear();
  EXPECT_EQ(child.Position(), Vector3());
  // Clearing the outer sequence has cleared the inner one as well, so it no longer counts as set
  // up and Build throws.
  EXPECT_THROW(inner.Build(), base::Error);
}

TEST_F(VuzirizTest, ACopyHasStepsOfItsOwn) {
  SceneObject& original = SceneObject::New("original");
  SceneObject::New("child", &original);
  AddSteps(original, R"({"type": "MoveToOffset",
                         "Properties": {"Target": "child", "Duration": 1, "Offset": [1, 0]}})");
  SceneObject& copy = Instantiate(original);
  auto& sequence = *copy.Find<VuzirizSequence>();
  // Definitions are held by shared pointers. If the copy only shared them, this change would reach
  // the original too and both children would end at 5.
  sequence.Definitions[0]->PropertiesAs<OffsetProperties>().Offset = {5, 0};
  sequence.Play().Complete();
  original.Find<VuzirizSequence>()->Play().Complete();
  EXPECT_EQ(copy.FindByPath("child")->Position(), Vector3(5, 0));
  EXPECT_EQ(original.FindByPath("child")->Position(), Vector3(1, 0));
}

TEST_F(VuzirizTest, AStepKeepsThePropertiesOfEachKind) {
  VuzirizDefinition step;
  step.SetType(TweenType::ShakeScale);
  step.PropertiesAs<ShakeVuzirizProperties>().Strength = 7;
  EXPECT_EQ(step.target(), "Self");
  SceneObject& object = SceneObject::New("object");
  step.PropertiesAs<ShakeVuzirizProperties>().Target = object;
  EXPECT_EQ(step.target(), "object");
  step.SetType(TweenType::Text);
  // The target of a text step is a label, which the step does not report by name.
  EXPECT_EQ(step.target(), "");
  step.SetType(TweenType::Fade);
  EXPECT_THROW(step.PropertiesAs<ShakeVuzirizProperties>(), base::Error);
  // ImageFill is 20, so 21 is the first value past the table. The step stays a Fade.
  EXPECT_THROW(step.SetType(TweenType(21)), base::Error);
  step.SetType(TweenType::ShakeScale);
  // The 7 set before the two changes of kind, not the default of 1.
  EXPECT_EQ(step.PropertiesAs<ShakeVuzirizProperties>().Strength, 7);
}

// A composer's timeline goes on when its sequences have forgotten their steps.
TEST_F(VuzirizTest, ARunKeepsWhatItNeeds) {
  UiObject& object = UiObject::New("object");
  SceneObject& child = SceneObject::New("child", &object);
  // The return takes the first second. The toggle then waits one more and switches the child off
  // at 2 seconds.
  VuzirizSequence& sequence = AddSteps(child, R"(
      {"type": "ReturnFromOffset", "Properties": {"Duration": 1, "Offset": 5}},
      {"type": "ToggleGameObject", "Properties": {"Delay": 1}})");
  auto& composer = Add<VuzirizComposer>(object, R"({"Harmonies": [{"VuzirizObject": "child"}]})");
  composer.Compose(true);
  engine.Step(0.5f);
  // Half way through the return. The sequence drops its builders here and its definitions on the
  // next line, so the running timeline has to hold what it still needs.
  composer.Clear();
  sequence.Definitions.clear();
  // The clock is now at 1.1: the return is over, the toggle still waiting. The next step leads to
  // 2.1, past the switch.
  engine.Step(0.6f);
  EXPECT_EQ(child.Position(), Vector3());
  engine.Step(1);
  EXPECT_FALSE(child.IsActive());
  composer.Compose(true);
  child.DestroyNow();
  // Nothing is checked afterwards; the step only has to get through with the child destroyed.
  engine.Step(1);
}

TEST_F(VuzirizTest, AComposerPutsAllOnOneTimeline) {
  UiObject& object = UiObject::New("object");
  SceneObject& first = SceneObject::New("first", &object);
  SceneObject& second = SceneObject::New("second", &object);
  SceneObject::New("empty", &object);
  auto& diary = object.Add<Diary>();
  const std::string step = R"({"type": "MoveTo", "Properties": {"To": [4, 0], "Duration": 1}})";
  AddSteps(first, step);
  AddSteps(second, step);
  auto& composer = Add<VuzirizComposer>(object, R"({
      "Harmonies": [
        {"VuzirizObject": "first"}, {"VuzirizObject": "empty"}, {},
        {"VuzirizObject": "second", "Actions": {
          "serializedKeys": ["Measure", "Initialize", "Build", "Clear"],
          "serializedValues": [[{"call": "Note", "with": "m"}], [{"call": "Note", "with": "i"}],
                               [{"call": "Note", "with": "b"}], [{"call": "Note", "with": "c"}]]}}],
      "Setups": [{"type": "GameObjectActive", "Properties": {"Target": "empty"}}]})");
  EXPECT_THROW(composer.Play(), base::Error);
  // No entry has been looked up yet, so the Clear action of the last one is not called and no c is
  // noted here.
  composer.Clear();
  EXPECT_TRUE(object.FindByPath("empty")->IsActive());  // nothing was set up yet
  composer.Compose(false);
  // The timeline is paused, so this second moves nothing; the setup, however, has already switched
  // off the object named empty.
  engine.Step(1);
  EXPECT_EQ(first.Position(), Vector3());
  EXPECT_FALSE(object.FindByPath("empty")->IsActive());
  composer.Play([&] { diary.Note("end"); });
  // Played from 1.0, the clock is now at 2.5: the first move is complete and the second half way.
  engine.Step(1.5f);
  EXPECT_EQ(first.Position(), Vector3(4, 0));
  EXPECT_GT(second.Position().X, 0);
  engine.Step(0.5f);
  composer.Clear();
  EXPECT_EQ(second.Position(), Vector3());
  EXPECT_TRUE(object.FindByPath("empty")->IsActive());
  // The first three share a time because one Compose call runs all these phases. The end comes at
  // 3, one idle second plus two moves of a second each.
  EXPECT_EQ(diary.Text, "i@0.00 m@0.00 b@0.00 end@3.00 c@3.00 ");
}

TEST_F(VuzirizTest, TheActionOfAnEntryMayMakeWhatTheNextOnePlays) {
  SceneObject& object = SceneObject::New("object");
  // Has no steps and so takes no time: the move made below begins at once and one second is enough
  // for it.
  SceneObject::New("first", &object).Add<VuzirizSequence>();
  auto& composer =
      Add<VuzirizComposer>(object, R"({"Harmonies": [{"VuzirizObject": "first"}, {}]})");
  Event<> action;
  action.Add([&] {
    SceneObject& made = SceneObject::New("made", &object);
    AddSteps(made, R"({"type": "MoveTo", "Properties": {"To": [4, 0], "Duration": 1}})");
    // Entry 1 was empty when Compose began. It is looked up only after this action has run, so the
    // new object is found.
    composer.Harmonies[1].VuzirizObject = made;
  });
  composer.Harmonies[0].Actions.Add(VuzirizAction::Initialize, action);
  composer.Compose(true);
  engine.Step(1);
  EXPECT_EQ(object.FindByPath("made")->Position(), Vector3(4, 0));
}

TEST_F(VuzirizTest, PagesAreMadeOfATemplate) {
  const Asset<VuzirizSequence> page(std::shared_ptr<VuzirizSequence>(
      &AddSteps(SceneObject::New("page"), R"({"type": "Scale", "Properties": {"Duration": 1}})"),
      [](auto*) {}));
  SceneObject& object = SceneObject::New("object");
  SceneObject& container = SceneObject::New("container", &object);

  auto& show = object.Add<Pages>();
  show.Prefab = page;
  show.Container = container;
  show.Next();
  show.Next();
  EXPECT_EQ(show.Bound, (std::vector<int>{0, 1}));
  // Two calls of Next have bound two pages, but only one is left in the container.
  ASSERT_EQ(container.Children().size(), 1);
  // Removed so that the container is empty before the factory fills it.
  container.Children()[0]->DestroyNow();

  auto& factory = object.Add<Prizes>();
  factory.Prefab = page;
  factory.Container = container;
  factory.SetData({"coin", "star"});
  factory.Initialize();
  factory.Measure();
  // One page for each of the two items, one second each, appended one after the other.
  EXPECT_EQ(factory.Build().Duration(), 2);
  EXPECT_TRUE(container.FindByPath("star"));
  factory.Clear();
  EXPECT_TRUE(container.Children().empty());
}

}  // namespace
}  // namespace client
