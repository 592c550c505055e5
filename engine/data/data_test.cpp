/*
 * Tests how described JSON files become objects, settings, scenes and preferences, using real
 * files in a temporary folder. The fixture points Resources at that folder and gathers every
 * logged text that reaches its listener in faults, so a test can check both what was loaded and
 * what was reported. Sign is the component that the templates describe: its operations change
 * Text, which makes it visible whether an event reached its target. Much of the tested state is
 * static, so the fixture and some of the tests put it back at their end.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "base/log.h"
#include "base/test_folder.h"
#include "engine/data/preferences.h"
#include "engine/data/theme.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/layers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/time/engine.h"

namespace engine {

// Has a field of each kind that templates can write.
class Sign : public Component {
 public:
  void Show(std::string text) { Text = std::move(text); }
  // Leaves an empty text, so a test can tell that the call arrived.
  void Hide() { Text = ""; }
  // Lets a test run code in the middle of an object's destruction. AtEnd may be empty, and calling
  // an empty function would throw.
  void OnDestroyed() override {
    if (AtEnd) AtEnd();
  }
  // The names given here are what "call" in a template refers to. A name that isn't registered,
  // such as "Fly" below, is a fault.
  static void Describe(Type<Sign>& type) {
    type.Operation("Show", &Sign::Show);
    type.Operation("Hide", &Sign::Hide);
  }

  std::string Text;
  // The type is qualified because the field of the same name hides it inside the class. Curve and
  // Gradient need the same.
  engine::Color Color;
  Vector3 Place;
  Quaternion Turn;
  engine::Curve Curve;
  engine::Gradient Gradient;
  Insets Padding;
  // This hides Component::Object(), so code that wants the owner of a Sign must write
  // sign.Component::Object().
  Ref<SceneObject> Object;
  std::vector<Ref<Sign>> Others;
  Asset<Sign> Template;
  Event<std::string> Changed;
  Event<> Clicked;
  std::function<void()> AtEnd;

 private:
  // Only what is listed can be written by a template. AtEnd is left out, as it is set by code.
  friend FIELDS_OF(Sign, Component, Text, Color, Place, Turn, Curve, Gradient, Padding, Object,
                   Others, Template, Changed, Clicked)
};
REGISTER_TYPE(Sign)

struct SignSettings {
  // A default that differs from the empty string shows whether the file was really read.
  std::string Text = "none";
  Asset<Sign> Template;
};
FIELDS(SignSettings, Text, Template)

namespace {

// The constructor's body runs when all members exist, and the destructor's body before any of them
// goes. So the listener, which holds this, is gone before faults is.
class DataTest : public testing::Test {
 protected:
  DataTest() {
    // This also empties the static store of loaded resources, so no test sees what an earlier one
    // loaded.
    Resources::SetFolder(folder / "assets");
    // The kind of the log line is ignored: a warning would count as a fault just like an error.
    base::Log::SetListener([this](base::LogKind, std::string_view text, std::string_view) {
      faults.emplace_back(text);
    });
  }
  ~DataTest() override {
    base::Log::SetListener({});
    Resources::SetFolder("assets");
  }

  // Takes a path as Resources does, without the ending: "ui/deep/bad" becomes
  // assets/ui/deep/bad.json. The folders are made first because a stream doesn't make them, and
  // the stream closes at the end of its statement, so the file can be read at once.
  void Write(const std::string& path, std::string_view text) {
    const std::string file = folder / "assets/" + path + ".json";
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    std::ofstream(file) << text;
  }

  const base::TestFolder folder;
  std::vector<std::string> faults;
  Engine engine;
};

TEST_F(DataTest, ATemplateHasAllKindsOfFields) {
  // The theme has to be there before the sign is loaded, because names such as "@ink" are resolved
  // while a document is being read.
  Write("theme", R"({"ink": "#FF0000"})");
  Theme::Load("theme");
  Write("small", R"({"components": [{"class": "Sign", "Text": "small"}]})");
  Write("sign", R"({
    "name": "Top", "rect": {"size": [400, 200]}, "layer": "Default",
    "components": [{
      "class": "Sign", "Text": "Hello", "Color": "@ink", "Place": [1, 2], "Turn": [0, 0, 90],
      "Curve": [[0, 0], [1, 1, 0, 0]], "Gradient": [[0, "#000000"], [1, "#FFFFFF"]], "Padding": 3,
      "Object": "Row/Last", "Others": [".", "Row"], "Template": "small",
      "Changed": [{"object": "Row", "call": "Show"}],
      "Clicked": [{"object": "Row", "call": "Show", "with": "clicked"}, {"call": "Hide"}]
    }],
    "children": [{
      "name": "Row", "active": false, "rect": {"low": [0, 0], "high": [1, 0.5], "size": [0, 0]},
      "components": [{"class": "Sign", "enabled": false}],
      "children": [{"name": "Last", "position": [1, 2, 3], "angles": [0, 0, 10], "scale": 2}]
    }]
  })");
  const Asset<Sign> original = Resources::Load<Sign>("sign");
  ASSERT_TRUE(original) << faults.front();
  EXPECT_EQ(original->Text, "Hello");  // can be asked before there is any copy
  // The loaded template itself belongs to no scene; only copies of it do.
  EXPECT_EQ(FindInScenes<Sign>(), nullptr);

  Sign& sign = Instantiate(original);
  EXPECT_EQ(sign.Color, (Color{1, 0, 0, 1}));
  // Two numbers are enough for a Vector3, and the third stays 0.
  EXPECT_EQ(sign.Place, Vector3(1, 2, 0));
  // A turn by 90 degrees about the z axis carries Right to Up. Rounding of the sine and cosine
  // forbids an exact comparison.
  EXPECT_NEAR((sign.Turn * Right - Up).Length(), 0, 1e-5f);
  EXPECT_EQ(sign.Curve.At(1), 1);
  EXPECT_EQ(sign.Gradient.Keys.size(), 2);
  EXPECT_EQ(sign.Padding.Top, 3);
  EXPECT_EQ(sign.Template->Text, "small");
  // The copy refers to the same asset as the original; assets aren't copied along with the object.
  EXPECT_EQ(sign.Template, original->Template);

  auto* row = dynamic_cast<UiObject*>(sign.Component::Object().FindByPath("Row"));
  ASSERT_TRUE(row);
  // The anchors span the parent's full width and half its height, and the size adds nothing: 400 *
  // 1 + 0 = 400 and 200 * 0.5 + 0 = 100.
  EXPECT_EQ(row->Size(), (Vector2{400, 100}));
  EXPECT_FALSE(row->IsActive());
  // References inside the template lead to the copy's own objects, not to those of the original.
  EXPECT_EQ(sign.Object, row->FindByPath("Last"));
  EXPECT_EQ(sign.Object->Scale(), Vector3(2, 2, 2));
  Sign& second = *row->Find<Sign>();
  EXPECT_FALSE(second.IsEnabled());
  // The path "." is the object that holds the component, so the first entry is the sign itself.
  EXPECT_EQ(sign.Others, (std::vector<Ref<Sign>>{sign, second}));

  // Row is inactive and its Sign disabled, yet the calls still reach it.
  sign.Changed.Raise("changed");
  EXPECT_EQ(second.Text, "changed");
  // Both calls of Clicked run: Show on Row with the fixed text, then Hide, which names no object
  // and so acts on the sign's own.
  sign.Clicked.Raise();
  EXPECT_EQ(second.Text, "clicked");
  EXPECT_EQ(sign.Text, "");
  EXPECT_EQ(original->Text, "Hello");
  EXPECT_EQ(faults, std::vector<std::string>{});
}

TEST_F(DataTest, ATemplateUsesAndChangesAnother) {
  Write("part", R"({
    "name": "Part", "rect": {"size": [10, 10]},
    "components": [{"class": "Sign", "Text": "part", "Place": 1}],
    "children": [{"name": "Deep", "components": [{"class": "Sign", "Text": "deep", "Place": 1}]}]
  })");
  // The first child changes its copy of "part", and the second uses it as it is, which shows that
  // changes to one copy don't leak into another.
  Write("whole", R"({
    "children": [{
      "uses": "part", "name": "Changed", "rect": {"size": [20, 10]},
      "components": [{"class": "Sign", "Text": "new"}],
      "changes": {"Deep": {"active": false, "components": [{"class": "Sign", "Object": ".."}]}}
    }, {"uses": "part"}]
  })");
  const auto whole = Resources::Load<SceneObject>("whole");
  ASSERT_TRUE(whole) << faults.front();
  SceneObject& changed = *whole->FindByPath("Changed");
  EXPECT_EQ(dynamic_cast<UiObject&>(changed).Size(), (Vector2{20, 10}));
  // An entry of a class that is already there changes that component instead of adding a second.
  EXPECT_EQ(changed.Components().size(), 1);
  EXPECT_EQ(changed.Find<Sign>()->Text, "new");
  EXPECT_EQ(changed.Find<Sign>()->Place, One);  // what isn't named stays
  const SceneObject& deep = *changed.FindByPath("Deep");
  EXPECT_FALSE(deep.IsActive());
  EXPECT_EQ(deep.Find<Sign>()->Text, "deep");
  // The path starts at the object of the component, here Deep, so ".." is the changed part above
  // it.
  EXPECT_EQ(deep.Find<Sign>()->Object, &changed);
  EXPECT_EQ(whole->FindByPath("Part")->Find<Sign>()->Text, "part");
}

TEST_F(DataTest, AFaultyTemplateNamesAllItsFaults) {
  Write("bad", R"({
    "layer": "Nowhere",
    "components": [
      {"class": "Sing"},
      {"class": "Sign", "Txt": "a", "Color": "red", "Object": "Nobody", "Others": ["Child"],
       "Place": "@nothing", "Template": "missing",
       "Clicked": [{"object": "Child", "call": "Hide"}], "Changed": [{"call": "Fly"}]}
    ],
    "children": [{"name": "Child", "rekt": {}, "components": [{}]}]
  })");
  // One fault is enough to get none, although reading goes on to the end to find the others.
  EXPECT_FALSE(Resources::Load<SceneObject>("bad"));
  std::string all;
  // Cuts off the temporary folder before the file name. A fault that doesn't name the file would
  // make substr throw, and so fail the test.
  for (const std::string& fault : faults) all += fault.substr(fault.find("bad.json")) + "\n";
  const auto expected = {
      "components[1].Place: the theme has no @nothing",
      "layer: there is no layer \"Nowhere\"",
      "components[0]: there is no class \"Sing\"",
      "components[1].Txt: there is no such field",
      "components[1].Color: a colour is expected",
      "components[1].Object: there is no object \"Nobody\"",
      "components[1].Others[0]: Child has no Sign",
      "components[1].Template: there is no Sign \"missing\"",
      "components[1].Clicked: nothing there can Hide",
      "components[1].Changed: nothing there can Fly",
      "children[0].rekt: there is no such field",
      "children[0].components[0]: a \"class\" is missing",
  };
  // The order of the faults isn't tested, since they come from several passes over the document.
  for (const char* fault : expected)
    EXPECT_NE(all.find(std::string("bad.json: ") + fault), std::string::npos)
        << fault << "\nis not in\n"
        << all;
  // Together with the search above this rules out extra faults, such as one reported twice.
  EXPECT_EQ(faults.size(), expected.size()) << all;
}

TEST_F(DataTest, FaultsOfAFolderShowAtTheStart) {
  // A theme has no components, children or uses, so it is passed over and not read as a template.
  Write("ui/theme", R"({"ink": "#FF0000"})");
  Write("ui/good", R"({"components": []})");
  EXPECT_TRUE(Resources::LoadTemplates("ui"));
  Write("ui/deep/bad", R"({"children": [{"nam": ""}, {"rect": {"size": 1, "at": true}}]})");
  // What can't be parsed counts as a template, so this file makes the folder fail too.
  Write("ui/deep/broken", "{");
  EXPECT_FALSE(Resources::LoadTemplates("ui"));
  EXPECT_EQ(faults.size(), 3);
}

TEST_F(DataTest, ResourcesAreSharedUntilNobodyHoldsThem) {
  Write("one", R"({"components": [{"class": "Sign"}]})");
  Write("settings", R"({"Text": "yes", "Template": "one"})");
  Asset<SignSettings> settings = Resources::Load<SignSettings>("settings");
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings->Text, "yes");
  EXPECT_EQ(Resources::Load<SignSettings>("settings"), settings);
  EXPECT_EQ(Resources::PathOf(settings.Get()), "settings");
  // Nothing may go here: the test holds the settings, and the settings hold the sign.
  Resources::DropUnused();
  EXPECT_EQ(Resources::Load<Sign>("one"), settings->Template);
  // A weak pointer, because a strong one would itself keep the sign alive.
  const std::weak_ptr<Sign> sign = settings->Template.Shared;
  settings = nullptr;
  // Takes two rounds. "one" sorts before "settings" and is still held when the first round passes
  // it; only when the settings are gone can the second round drop it.
  Resources::DropUnused();
  EXPECT_TRUE(sign.expired());

  // A missing file isn't a fault, so nothing is logged.
  EXPECT_FALSE(Resources::Load<SignSettings>("missing"));
  EXPECT_EQ(faults.size(), 0);
  // The first path would lead back into the folder, but any ".." is refused. Each of the three
  // logs one line.
  for (const char* path : {"../assets/one", "a/../../one", "/etc/passwd"})
    EXPECT_FALSE(Resources::Load<Sign>(path)) << path;
  EXPECT_EQ(faults.size(), 3);

  const Task<Asset<Sign>> later = Resources::LoadLater<Sign>("one");
  EXPECT_TRUE(later.IsPending());
  engine.Step(0.1f);
  EXPECT_EQ(later.Status(), TaskStatus::Succeeded);
  // The inner load finds its own path still being loaded and throws, which leaves the outer one
  // with none instead of recursing without end.
  Write("endless", R"({"children": [{"uses": "endless"}]})");
  EXPECT_FALSE(Resources::Load<SceneObject>("endless"));
}

TEST_F(DataTest, ScenesComeAndGo) {
  Write("scenes/Main", R"({"name": "main", "components": [{"class": "Sign"}]})");
  Write("scenes/Game", R"({"name": "game"})");
  std::string loaded;
  const Subscription id =
      Scenes::Loaded.Add([&](const std::string& name) { loaded += name + " "; });
  const Ref<SceneObject> atStart = SceneObject::New("start");
  const Ref<SceneObject> lasting = SceneObject::New("lasting", atStart);
  // It outlives the scene even though the object above it goes.
  lasting->OutliveScenes();

  EXPECT_EQ(Scenes::Load("Main").Status(), TaskStatus::Succeeded);  // no frame is under way
  EXPECT_FALSE(atStart);
  EXPECT_TRUE(lasting);
  const Ref<SceneObject> main = FindObject("main");
  ASSERT_TRUE(main);

  // From inside the scene that ends by it.
  Task<> change;
  // The handler sits on a component of the very scene that its call replaces.
  main->Find<Sign>()->Changed.Add([&](const std::string& name) { change = Scenes::Load(name); });
  // Runs within Step, so a frame is under way: the change has to wait, and main is still there
  // right after the call.
  Engine::CallLater([&] {
    main->Find<Sign>()->Changed.Raise("Game");
    EXPECT_TRUE(change.IsPending());
    EXPECT_TRUE(main);
  });
  engine.Step(0.1f);
  EXPECT_EQ(change.Status(), TaskStatus::Succeeded);
  EXPECT_FALSE(main);
  EXPECT_EQ(Scenes::ActiveName(), "Game");

  // The new scene comes in addition, and the active one stays the same.
  Scenes::LoadBeside("Main");
  EXPECT_EQ(Scenes::ActiveName(), "Game");
  EXPECT_TRUE(FindObject("game"));
  EXPECT_TRUE(FindObject("main"));
  // New objects go to the active scene, so here and saved now belong to Main and would end with
  // it.
  Scenes::SetActive("Main");
  const Ref<SceneObject> here = SceneObject::New("here");
  const Ref<SceneObject> saved = SceneObject::New("saved", here);
  // Moves saved to the top while the object above it is being destroyed, which has to be enough to
  // rescue it.
  here->Add<Sign>().AtEnd = [&] { saved->SetParent(nullptr); };
  Scenes::Unload("Main");
  EXPECT_FALSE(here);
  ASSERT_TRUE(saved);
  EXPECT_TRUE(saved->IsActiveInTree());
  EXPECT_FALSE(Scenes::IsLoaded("Main"));
  // When the active scene is unloaded, one that is left takes its place.
  EXPECT_EQ(Scenes::ActiveName(), "Game");
  EXPECT_TRUE(lasting);
  EXPECT_EQ(loaded, "Main Game Main ");
  // A failed load must not end the scene that is running.
  EXPECT_EQ(Scenes::Load("Nowhere").Status(), TaskStatus::Failed);
  EXPECT_TRUE(Scenes::IsLoaded("Game"));
  // The event is static and the handler refers to a local string, so it must not stay.
  Scenes::Loaded.Remove(id);
}

TEST_F(DataTest, PreferencesStay) {
  const std::string profile = folder / "profile/a";
  Preferences::SetProfileFolder(profile);
  EXPECT_EQ(Preferences::Int("Level", 5), 5);
  Preferences::SetInt("Level", -7);
  Preferences::SetFloat("Volume", 0.1f);
  Preferences::SetText("Name", "Zoë \"Z\"");
  Preferences::SetText("Gone", "x");
  Preferences::Delete("Gone");
  // The pause writes the file, without any call of Save.
  Engine::PauseChanged.Raise(true);
  Preferences::SetProfileFolder(folder / "profile/b");
  EXPECT_FALSE(Preferences::Has("Level"));
  Preferences::SetProfileFolder(profile);
  EXPECT_EQ(Preferences::Int("Level"), -7);
  EXPECT_EQ(Preferences::Float("Volume"), 0.1f);
  EXPECT_EQ(Preferences::Text("Name"), "Zoë \"Z\"");
  EXPECT_EQ(Preferences::Text("Gone", "none"), "none");
  // The value is a text, so asking for a number gives the fallback.
  EXPECT_EQ(Preferences::Int("Name", 3), 3);
  Preferences::DeleteAll();
  // Setting the same folder again saves first and then reads, so this shows that the emptied state
  // reached the disk.
  Preferences::SetProfileFolder(profile);
  EXPECT_FALSE(Preferences::Has("Level"));

  // A document cut off in the middle. Nothing is unsaved at this point, otherwise the next call
  // would write over it before reading.
  std::ofstream(profile + "/preferences.json") << "{\"Level\": ";
  Preferences::SetProfileFolder(profile);
  EXPECT_EQ(Preferences::Int("Level", 5), 5);
  EXPECT_EQ(faults.size(), 1);
  EXPECT_TRUE(std::filesystem::exists(profile + "/preferences.json.broken"));
  // With no folder Save does nothing, so the static state can't write into the test's folder
  // later.
  Preferences::SetProfileFolder("");
}

}  // namespace
}  // namespace engine
