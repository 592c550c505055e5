/*
 * Tests previews from the template to the picture: where they film, when their cameras run, what
 * is left after they go, and how figures are mirrored and placed. Most tests build small templates
 * from JSON text and show them through Render3DAs2D on the fixture's canvas. Errors collects what
 * is logged, and AssetFolder swaps the resource folder where a test loads assets by name. Both
 * undo their change when they leave scope, so their place within a test matters.
 */
#include <fstream>

#include "base/test_folder.h"
#include "client/core/logging/brackwenlog.h"
#include "client/flow/menu/main_menu_view.h"
#include "client/match/booster.h"
#include "client/presentation/previews/animator_delay.h"
#include "client/presentation/previews/catwalk_tester.h"
#include "client/presentation/previews/render_character_to_texture.h"
#include "client/presentation/previews/store_stage_catwalk_prefab.h"
#include "engine/data/template.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

// The reader gathers faults while it reads, so ThrowFaults has to come after ReadTemplate. A
// mistake in a test's JSON then fails that test rather than giving a half-read tree.
std::shared_ptr<SceneObject> Template(const std::string& text) {
  base::JsonReader reader;
  const auto json = reader.Parse(text, "test");
  auto tree = ReadTemplate(reader, *json);
  reader.ThrowFaults();
  return tree;
}

// Parts that change sides, one of them switched off.
constexpr const char* CatwalkText = R"({
    "name": "Sample", "components": [{"class": "CatwalkPrefab", "Camera": "Camera"}],
    "children": [
      {"name": "Camera", "components": [{"class": "Camera"}]},
      {"name": "Left", "scale": [2, 3, 4], "components": [{"class": "FlipTransform", "flipX": true}]},
      {"name": "Hidden", "active": false,
       "components": [{"class": "FlipTransform", "flipY": true, "flipZ": true}]},
      {"name": "Figure", "position": [0, 1], "components": [{"class": "Booster", "Floor": "Floor"}],
       "children": [{"name": "Floor", "position": [0, -0.5]}]}
    ]})";

// The asset points at the component but shares ownership of the whole tree. Without that, the tree
// would die with the local variable when this returns.
Asset<CatwalkPrefab> Catwalk() {
  const auto tree = Template(CatwalkText);
  return Asset<CatwalkPrefab>(std::shared_ptr<CatwalkPrefab>(tree, tree->Find<CatwalkPrefab>()));
}

// Listens for errors from its construction to its destruction. Tests create it after the steps
// whose messages don't count.
struct Errors : ILogger {
  std::vector<std::string> Lines;
  Errors() { Brackwenlog::AddLogger(*this, LogSeverity::Error); }
  ~Errors() override { Brackwenlog::RemoveLogger(*this); }
  void Log(const std::string& message, LogSeverity, const LogTags&) override {
    Lines.push_back(message);
  }
};

// Assets of one test.
class AssetFolder {
 public:
  explicit AssetFolder(const std::map<std::string, std::string>& files) {
    for (const auto& [name, text] : files) {
      // Opening a file for writing doesn't create its folders, so a name such as
      // "Catwalk/Stage.json" needs its parent first.
      std::filesystem::create_directories(std::filesystem::path(folder / name).parent_path());
      std::ofstream(folder / name) << text;
    }
    Resources::SetFolder(folder.Path());
  }
  ~AssetFolder() { Resources::SetFolder(before); }

 private:
  const base::TestFolder folder;
  // Read before the constructor's body changes the folder. The destructor's body puts it back
  // before the test folder itself is destroyed.
  const std::string before = Resources::Folder();
};

class PreviewTest : public UiTest {
 protected:
  Render3DAs2D& Preview() { return UiObject::New("Preview", &canvas).Add<Render3DAs2D>(); }
  const Asset<CatwalkPrefab> catwalk = Catwalk();
};

// One preview more than PlacementWindow, so that the places have to wrap around once.
TEST_F(PreviewTest, EachFilmsAtItsOwnPlaceUntilFiftyAreThere) {
  std::vector<Vector3> places;
  for (int i = 0; i < 51; ++i) {
    Render3DAs2D& preview = Preview();
    preview.SetCatwalkPrefab(catwalk);
    places.push_back(preview.Container->WorldPosition());
  }
  std::vector<float> across;
  for (size_t i = 0; i < 50; ++i) {
    EXPECT_EQ(places[i].Y, 100);
    across.push_back(places[i].X);
  }
  // Sorted, the places must be 0, 6, 12 and so on up to 294, whichever of them the first preview
  // got.
  std::sort(across.begin(), across.end());
  for (size_t i = 0; i < 50; ++i) EXPECT_EQ(across[i], static_cast<float>(i) * 6);
  // The index counts modulo 50, so the fifty-first preview films where the first does.
  EXPECT_EQ(places[50], places[0]);
}

TEST_F(PreviewTest, TheNextFigureTakesTheSamePicture) {
  Render3DAs2D& preview = Preview();
  auto& image = *preview.Object().Find<Image>();
  // The image stays off until there is a picture, or it would show without one.
  EXPECT_FALSE(image.IsEnabled());

  const Ref<CatwalkPrefab> first = preview.SetCatwalkPrefab(catwalk);
  EXPECT_TRUE(image.IsEnabled());
  const Asset<Texture> picture = first->Camera->Settings.Target;
  EXPECT_EQ(picture->Width, 1024);
  EXPECT_EQ(image.Material->Get("_MainTex", Asset<Texture>()), picture);

  PreviewProperties small;
  // The picture was made for the first figure, so this size has no effect: the second camera films
  // into the same 1024 pixel texture.
  small.RenderTexture.Size = 64;
  const Ref<SceneObject> container = preview.Container;
  const Ref<CatwalkPrefab> second = preview.SetCatwalkPrefab(catwalk, &small);
  // The Ref is empty as soon as the figure is replaced, with no frame in between.
  EXPECT_FALSE(first);
  EXPECT_EQ(preview.RenderTarget, second);
  EXPECT_EQ(second->Camera->Settings.Target, picture);
  EXPECT_EQ(preview.Container, container);
  EXPECT_EQ(container->Children().size(), 1);

  preview.Object().Destroy();
  // The container isn't a child of the preview but goes in its destructor, so frames have to pass
  // before it is gone.
  Frames(2);
  EXPECT_FALSE(container);
  EXPECT_FALSE(second);
}

TEST_F(PreviewTest, HiddenOnesFilmNothingAndLeaveNothing) {
  UiObject& page = UiObject::New("Page", &canvas);
  page.SetActive(false);
  auto& preview = UiObject::New("Preview", &page).Add<Render3DAs2D>();
  // The figure is made although the page is off, but its camera stays off until the page, and with
  // it the preview, is switched on.
  const Ref<engine::Camera> camera = preview.SetCatwalkPrefab(catwalk)->Camera;
  EXPECT_FALSE(camera->IsRunning());
  page.SetActive(true);
  EXPECT_TRUE(camera->IsRunning());
  EXPECT_TRUE(preview.Object().Find<Image>()->IsEnabled());
  page.SetActive(false);
  EXPECT_FALSE(camera->IsRunning());

  // This preview is destroyed without ever having been active. Its container must go all the same,
  // which is why the clean-up stands in the destructor.
  auto& never = UiObject::New("Never shown", &page).Add<Render3DAs2D>();
  never.SetCatwalkPrefab(catwalk);
  const Ref<SceneObject> container = never.Container;
  page.Destroy();
  Frames(2);
  EXPECT_FALSE(container);
}

TEST_F(PreviewTest, MissingOnesAreToldAndLeaveAnEmptyStage) {
  Render3DAs2D& preview = Preview();
  preview.SetCatwalkPrefab(catwalk);
  const Errors errors;
  // Loading by name clears the stage before it looks for the template, so the former figure is
  // gone even though no new one comes.
  EXPECT_EQ(preview.SetCatwalkPrefab("Nobody"), nullptr);
  EXPECT_EQ(errors.Lines,
            std::vector<std::string>{"Could not find catwalk prefab with name Nobody"});
  EXPECT_FALSE(preview.RenderTarget);
}

TEST_F(PreviewTest, MarkedPartsAreMirrored) {
  Render3DAs2D& preview = Preview();
  SceneObject& shown = preview.SetCatwalkPrefab(catwalk, nullptr, true)->Object();
  // Only flipX is set here, so (2, 3, 4) becomes (-2, 3, 4).
  EXPECT_EQ(shown.FindByPath("Left")->Scale(), Vector3(-2, 3, 4));
  // Switched-off parts are mirrored too. Otherwise they would face the wrong way once something
  // switches them on.
  EXPECT_EQ(shown.FindByPath("Hidden")->Scale(), Vector3(1, -1, -1));
  // The root has no FlipTransform, so it keeps its scale: parts are mirrored one by one, not the
  // whole.
  EXPECT_EQ(shown.Scale(), One);
  preview.FlipByFlags();
  EXPECT_EQ(shown.FindByPath("Left")->Scale(), Vector3(2, 3, 4));
}

TEST_F(PreviewTest, PlainModelsStandOnTheDefaultCatwalk) {
  // Has to come before the template is read, since that names assets of this folder.
  const AssetFolder files(
      {{"Catwalk/Stage.json", CatwalkText}, {"toy.json", R"({"name": "toy"})"}});
  const auto made = Template(R"({"rect": {}, "components": [
    {"class": "Render3DAs2D", "targetPrefab": "toy", "defaultCatwalkPrefab": "Catwalk/Stage"}]})");
  // Nothing is called on the preview here: targetPrefab alone makes OnCreated show the toy.
  const auto& preview = *Instantiate(*made, &canvas).Find<Render3DAs2D>();
  ASSERT_TRUE(preview.RenderTarget);
  EXPECT_EQ(preview.RenderTarget->RotationSubject->Name, "toy");
  EXPECT_EQ(preview.RenderTarget->RotationSubject->Parent(), &preview.RenderTarget->Object());
}

TEST_F(PreviewTest, ItsOwnCameraLooksAtTheFigure) {
  Render3DAs2D& preview = Preview();
  PreviewProperties properties;
  properties.Subject = {.Offset = {1, 0, 0}, .Rotation = {0, 90, 0}, .Scale = 2};
  properties.Camera = {.Distance = 4, .Offset = {1, 0, 0}, .Rotation = {0, 0, 90}, .FOV = 40};
  // The camera has to be made first, because SetPrefabInternal moves it.
  preview.Initialize(properties, true);
  // With a prefab given, the task has nothing to wait for, so its work is done when the call
  // returns.
  preview.SetPrefabInternal(catwalk, properties);

  const SceneObject& subject = preview.RenderTarget->Object();
  EXPECT_EQ(subject.Position(), Vector3(1, 0, 0));
  EXPECT_EQ(subject.Scale(), One * 2);
  const auto* camera = preview.Container->FindByPath("Camera")->Find<engine::Camera>();
  EXPECT_EQ(camera->Settings.FieldOfView, 40);
  // The offset (1, 0, 0) less four units forward gives (1, 0, -4), straight behind the figure at
  // (1, 0, 0).
  EXPECT_EQ(camera->Object().Position(), Vector3(1, 0, -4));
  const Vector3 seen = camera->WorldToView(subject.WorldPosition() + Up * 0.5f);
  // Half the view is 4 * tan(20°), about 1.456 units, at the figure's distance. Half a unit up is
  // 0.343 of that, or 0.172 of the whole picture. The camera's roll of 90 degrees moves it from Y
  // to X, at about 0.672.
  EXPECT_NEAR(seen.X, 0.5f + 0.5f / 4 / std::tan(20 * ToRadians) / 2, 0.001f);  // up lies right
  EXPECT_NEAR(seen.Y, 0.5f, 0.001f);
}

TEST_F(PreviewTest, AnimatorsMayStartLater) {
  const auto made = Template(R"({"components": [
    {"class": "Animator"}, {"class": "AnimatorDelay", "delay": 0.5, "animator": "."}]})");
  SceneObject& figure = Instantiate(*made);
  const auto* animator = figure.Find<Animator>();
  // Two steps of 0.25 add up to exactly 0.5 in floating point, and a time equal to the delay is
  // enough to start the animator.
  engine.Step(0.25f);
  EXPECT_FALSE(animator->IsEnabled());
  engine.Step(0.25f);
  EXPECT_TRUE(animator->IsEnabled());
  EXPECT_EQ(figure.Find<AnimatorDelay>(), nullptr);
}

TEST_F(PreviewTest, FiguresAreFilmedOntoModels) {
  const AssetFolder files({{"toy.json", R"({"name": "toy"})"},
                           {"camera.json", R"({"components": [{"class": "Camera"}]})"}});
  const auto made = Template(R"({
    "components": [{"class": "RenderCharacterToTexture", "characterLayerMask": 5,
                    "materialIndex": 1, "canvasToRender": "Canvas",
                    "canvasCameraPrefab": "camera"}],
    "children": [{"name": "Canvas", "rect": {}, "components": [{"class": "Canvas", "Space": "World"}],
      "children": [{"name": "Picture", "rect": {}, "components": [{"class": "RawImage"}]}]}]})");
  auto& display = *Instantiate(*made).Find<RenderCharacterToTexture>();
  auto& model = SceneObject::New("Model").Add<MeshRenderer>();
  // With materialIndex 1, only the second slot may be filled; the first is checked to stay empty.
  model.Materials.resize(2);
  OffscreenPositioner positioner(SceneObject::New("Root"));
  const Errors errors;
  // Without a figure, Init must log one error and take no place: the next call still gets
  // localRoot_0.
  display.Init({}, {}, positioner, &model);
  EXPECT_EQ(errors.Lines, std::vector<std::string>{
                              "RenderCharacterToTexture: Missing references! Did you forget to "
                              "initialize?"});

  const RawImage* picture = display.Object().FindInChildren<RawImage>();
  display.Init(Resources::Load<SceneObject>("toy"), {0, 1, -4}, positioner, &model);
  EXPECT_EQ(errors.Lines.size(), 1);
  EXPECT_FALSE(model.Materials[0]);
  const SceneObject* root = FindObject("localRoot_0");
  // The positioner raises its count between naming and placing, so number 0 stands at 2000, clear
  // of the origin.
  EXPECT_EQ(root->WorldPosition(), Vector3(2000, 0));
  const auto* figureCamera =
      root->FindByPath("CharacterContainer/CharacterCamera")->Find<engine::Camera>();
  // Layer 5 as a mask is 1 << 5, which is 32.
  EXPECT_EQ(figureCamera->Settings.LayerMask, 32u);
  EXPECT_EQ(root->FindByPath("CharacterContainer/toy")->Layer, 5);
  // Two pictures in a chain: the figure's camera films into the one on the canvas, and the
  // canvas's camera films into the one on the model.
  EXPECT_EQ(picture->Texture(), figureCamera->Settings.Target);
  const auto* canvasCamera = root->FindByPath("CanvasContainer")->FindInChildren<engine::Camera>();
  EXPECT_EQ(model.Materials[1]->Get("_MainTex", Asset<Texture>()), canvasCamera->Settings.Target);
}

TEST_F(PreviewTest, TheMenuTellsOfClicksAndShowsTheBooster) {
  const auto made = Template(R"({"rect": {}, "components": [
      {"class": "MainMenuView", "starsGalleryButton": "Gallery", "playButton": "Play",
       "boosterPreview": "Preview", "boosterNameText": "Name"}],
    "children": [
      {"name": "Gallery", "rect": {}, "components": [{"class": "DefaultButton"}]},
      {"name": "Play", "rect": {}, "components": [{"class": "PlayButton"}]},
      {"name": "Preview", "rect": {}, "components": [{"class": "Render3DAs2D"}]},
      {"name": "Name", "rect": {}, "components": [{"class": "Label"}]}]})");
  auto& menu = *Instantiate(*made, &canvas).Find<MainMenuView>();
  BoosterPreviewConfig config;
  config.SimpleName = "Rodiv";
  config.CatwalkCollection.Catwalks[CatwalkType::Menu] = {"One", "Other"};
  const Errors errors;
  // Neither catwalk exists, so each Init leaves one error with the name it picked. The thirty
  // errors thus tell how often each was chosen.
  for (int i = 0; i < 30; ++i) menu.Init(config);
  const auto has = [&](const char* name) {
    return std::count(errors.Lines.begin(), errors.Lines.end(),
                      std::string("Could not find catwalk prefab with name ") + name);
  };
  EXPECT_GT(has("One"), 0);
  EXPECT_EQ(has("One") + has("Other"), 30);
  EXPECT_EQ(menu.Object().FindByPath("Name")->Find<Label>()->Text(), "Rodiv");

  auto* gallery = menu.Object().FindByPath("Gallery")->Find<DefaultButton>();
  auto* play = menu.Object().FindByPath("Play")->Find<PlayButton>();
  gallery->ClickAction.Raise();  // nobody listens yet
  play->OnClick.Raise(PlayButton::State::Buy);
  int asked = 0;
  std::vector<PlayButton::State> clicked;
  menu.RequestStarGallery.Add([&] { ++asked; });
  menu.PlayButtonClicked.Add([&](PlayButton::State state) { clicked.push_back(state); });
  gallery->ClickAction.Raise();
  play->OnClick.Raise(PlayButton::State::NeedCoins);
  EXPECT_EQ(asked, 1);
  // Clicks raised before anybody listened are lost, not kept: the earlier Buy doesn't turn up
  // here.
  EXPECT_EQ(clicked, std::vector{PlayButton::State::NeedCoins});
}

}  // namespace
}  // namespace client
