// What the app's templates promise, seen and touched in the gallery.
#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "apps/game/gallery.h"
#include "base/log.h"
#include "base/test_folder.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/managed_screen.h"
#include "client/presentation/screens/screen_manager_view.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/data/resources.h"
#include "engine/device/program.h"
#include "engine/device/script.h"
#include "engine/device/window.h"
#include "engine/draw/image.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas_group.h"

namespace game {
namespace {

using namespace engine;
using client::ManagedScreen;
using client::ScreenType;

// A file that can't be opened gives an empty text, which Replace then reports.
std::string Read(const std::string& file) {
  std::ifstream in(file);
  return {std::istreambuf_iterator<char>(in), {}};
}

// Changes the first place only. Where the old text is missing, the test fails but goes on with the
// text unchanged, since the assertion leaves just this function.
void Replace(std::string& text, const std::string& old, const std::string& with) {
  const size_t at = text.find(old);
  ASSERT_NE(at, std::string::npos) << old;
  text.replace(at, old.size(), with);
}

Task<Texture> Look() {
  // Watching has to be on before the frame ends, as the picture is taken from that frame.
  Window::SetWatched(true);
  co_await EndOfFrame();
  Texture picture = Window::Picture();
  Window::SetWatched(false);
  co_return picture;
}

// The pixels that are nearly of that colour.
int Count(const Texture& picture, Color color) {
  int count = 0;
  for (size_t at = 0; at < picture.Pixels.size(); at += 4) {
    // Within 0.02, or five steps of 255: a part of 1 is matched by 250 but not by 249. The fourth
    // byte of a pixel isn't compared.
    const auto isNear = [&](size_t part, float value) {
      return std::abs(static_cast<float>(picture.Pixels[at + part]) / 255 - value) < 0.02f;
    };
    count += isNear(0, color.R) && isNear(1, color.G) && isNear(2, color.B);
  }
  return count;
}

// Null where no such screen exists, which is how the tests see that one has closed. The screen
// manager itself must be there.
const ManagedScreen* Find(ScreenType type) {
  for (const ManagedScreen* screen :
       FindObject("[ScreenManager]")->FindAllInChildren<ManagedScreen>())
    if (screen->Type == type) return screen;
  return nullptr;
}

// Gives each test its own tree of assets, made of real folders and links to the built files, so
// that Write can change one without touching the others. Whatever is logged above the plain kind
// while the test runs makes it fail at the end.
class TemplatesTest : public testing::Test {
 protected:
  TemplatesTest() {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(BUILT_ASSETS)) {
      const auto copy = assets / entry.path().lexically_relative(BUILT_ASSETS);
      if (entry.is_directory())
        std::filesystem::create_directories(copy);
      else
        std::filesystem::create_symlink(entry.path(), copy);
    }
    base::Log::SetListener([&](base::LogKind kind, std::string_view text, std::string_view) {
      if (kind != base::LogKind::Log) faults.emplace_back(text);
    });
  }
  ~TemplatesTest() override {
    // The listener holds this object, so it has to go before the object does.
    base::Log::SetListener({});
    EXPECT_EQ(faults, std::vector<std::string>());
  }

  // One of the assets, as somebody would write it anew.
  void Write(const std::string& file, const std::string& text) const {
    // The link goes first. Opening it for writing would write through it into the built assets.
    std::filesystem::remove(assets / file);
    std::ofstream(assets / file) << text;
  }
  // Runs the gallery without a visible window until the task is done. The folder is set before the
  // page is shown, so that its templates come from the test's copy. A test may call this several
  // times, with other sizes or changed files.
  void Play(const std::string& page, Vector2 size, const std::function<Task<>()>& play) const {
    const auto start = [&] {
      Resources::SetFolder(assets);
      ShowGallery(page);
      return play();
    };
    EXPECT_EQ(RunHidden({}, size, start), 0);
  }

  const base::TestFolder folder;
  const std::filesystem::path assets = folder / "assets";
  std::vector<std::string> faults;
};

// --- Popups

Task<> OpenSettings() {
  co_await PlayScript("tap Settings");
  // Both popups exist from the start, but only the settings come in. The dialog's transition has
  // to stay out until they are closed.
  const ManagedScreen* settings = Find(ScreenType::Settings);
  const ManagedScreen* dialog = Find(ScreenType::Dialog);
  const auto* frame = dynamic_cast<UiObject*>(settings->Object().FindByPath("Frame"));
  const auto* backdrop = FindInScenes<client::Modal>()->Object().Find<CanvasGroup>();
  // Taken before the frame has moved far. The loop then keeps the highest point, since the
  // overshoot is over by the time the frame rests.
  const float start = frame->AnchoredPosition().Y;
  float highest = start;
  for (int i = 0; i < 30; ++i) {
    co_await NextFrame();
    highest = std::max(highest, frame->AnchoredPosition().Y);
  }
  EXPECT_LT(start, -50);
  EXPECT_GT(highest, 3);  // it springs beyond its place
  EXPECT_EQ(frame->AnchoredPosition(), Vector2());
  EXPECT_FALSE(dialog->Transition->IsIn);

  // The settings are gone after this, so their pointers, frame among them, must not be used again.
  co_await PlayScript("tap CloseButton\nwait 0.6");
  EXPECT_FALSE(Find(ScreenType::Settings));
  EXPECT_TRUE(dialog->Transition->IsIn);
  EXPECT_EQ(dialog->Object().Find<CanvasGroup>()->Alpha(), 1);
  // Both popups share one backdrop. It stays while the second takes over, and fades only after the
  // last has closed.
  EXPECT_EQ(backdrop->Alpha(), 1);

  co_await PlayScript("tap Close\nwait 0.6");
  EXPECT_FALSE(Find(ScreenType::Dialog));
  EXPECT_EQ(backdrop->Alpha(), 0);
}

TEST_F(TemplatesTest, SettingsSpringOpenAndADialogWaitsItsTurn) {
  Play("screens", {270, 480}, OpenSettings);
}

Task<> OpenNews() {
  client::ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::ArenaSelection);
  co_await PlayScript("wait 0.4");
  const ManagedScreen* news = Find(ScreenType::ArenaSelection);
  EXPECT_TRUE(news && news->Object().Find<CanvasGroup>()->Alpha() == 1);
  co_await PlayScript("tap MainButton\nwait 0.6");
  EXPECT_FALSE(Find(ScreenType::ArenaSelection));
}

// Somebody has read dialog.json, and writes the next one.
TEST_F(TemplatesTest, ANewPopupIsAFileAndAnEntry) {
  // The button lies three levels below the screen's root, so "../../.." leads to the root, where
  // HideScreenButton takes the click and closes the screen of its type.
  Write("ui/screens/news.json", R"({
    "uses": "ui/parts/popup_screen",
    "components": [
      {"class": "ManagedScreen", "Type": "ArenaSelection", "IsModal": true, "TransitionType": "Fade", "Transition": ".", "Duration": "@popIn"},
      {"class": "HideScreenButton", "ScreenType": "ArenaSelection"}
    ],
    "changes": {
      "Frame/TitleBar/TitleBarText": {"components": [{"class": "Label", "text": "What's new"}]},
      "Frame/MainButtonContainer/MainButton": {
        "components": [{"class": "DefaultButton", "ClickAction": [{"object": "../../..", "call": "OnClick"}]}],
        "changes": {"Face/Text": {"components": [{"class": "Label", "text": "Nice"}]}}
      }
    }
  })");
  std::string table = Read(assets / "settings/screen_manager.json");
  // The type and the template's path are each put right after those of the settings, so that both
  // lists keep the same order.
  Replace(table, R"("Settings", )", R"("Settings", "ArenaSelection", )");
  Replace(table, R"("ui/screens/settings",)", R"("ui/screens/settings", "ui/screens/news",)");
  Write("gallery/screens.json", table);
  Play("screens", {270, 480}, OpenNews);
}

// --- The menu

Task<> HideAndShowBars() {
  for (const auto& [bar, path] : {std::pair{"top_bar", "Bar"}, {"bottom_bar", "Safe/Bar"}}) {
    SCOPED_TRACE(bar);
    const SceneObject& strip = *FindObject(bar)->FindByPath(path);
    const SceneObject& content = *strip.FindByPath("Content");
    // Compared exactly at the end, so a bar that comes back even slightly off its place fails.
    const Vector3 place = content.Position();
    strip.FindByPath("SequenceHide")->Find<client::VuzirizSequence>()->Play();
    co_await PlayScript("wait 0.5");
    EXPECT_GT(std::abs(content.Position().Y - place.Y), 300);
    strip.FindByPath("SequenceShow")->Find<client::VuzirizSequence>()->Play();
    co_await PlayScript("wait 0.5");
    EXPECT_EQ(content.Position(), place);
  }
}

TEST_F(TemplatesTest, TheBarsComeBackToTheirPlace) { Play("menu", {270, 480}, HideAndShowBars); }

// --- Scene transitions

Task<> CoverWithStar() {
  const Texture before = co_await Look();
  co_await PlayScript("tap Star\nwait 2");
  const Texture covered = co_await Look();
  // Laid into the page beneath the transition. If the cover had a hole or were partly clear, the
  // white would change the picture. The cover must also stand still between the two looks.
  UiObject& sheet = UiObject::New("White sheet", FindObject("Keys")->Parent());
  sheet.Stretch();
  sheet.Add<Image>();
  EXPECT_EQ((co_await Look()).Pixels, covered.Pixels);  // nobody sees it
  sheet.Destroy();
  co_await PlayScript("wait 4");
  EXPECT_EQ((co_await Look()).Pixels, before.Pixels);
}

// Two shapes of screen, 0.45 and 0.75 as wide as high, as a star that fills one might leave
// corners open on the other.
TEST_F(TemplatesTest, TheStarCoversTheScreenAndUncoversIt) {
  Play("screens", {270, 600}, CoverWithStar);
  Play("screens", {384, 512}, CoverWithStar);
}

// --- The theme

Task<> LookForAccent(Color accent) {
  EXPECT_GT(Count(co_await Look(), accent), 100);  // on the buttons that lead on
  FindInScenes<Gallery>()->Show("screens");
  // Looks while the star is still moving, when its rim can be seen.
  co_await PlayScript("tap Star\nwait 0.7");
  EXPECT_GT(Count(co_await Look(), accent), 20);  // along the rim
}

TEST_F(TemplatesTest, AnotherAccentColourShowsAtTheNextStart) {
  const std::string theme = Read(assets / "ui/theme.json");
  // The first colour is the theme's own and shows that the count works without a change. Each
  // round starts from the text as it was read, because Replace looks for that first colour.
  for (const std::string accent : {"#FFC93C", "#20E0FF"}) {
    SCOPED_TRACE(accent);
    std::string changed = theme;
    Replace(changed, R"("accent": "#FFC93C")", R"("accent": ")" + accent + "\"");
    Write("ui/theme.json", changed);
    Play("buttons", {540, 960}, [&] { return LookForAccent(*ParseColor(accent)); });
  }
}

// Else the theme would reach only some of them.
TEST_F(TemplatesTest, HaveNoLookOfTheirOwn) {
  // Finds a colour in hex, an ease called by its own name, and a plain number for a duration,
  // delay or size. "Duration": 0.3 is caught, "Duration": "@popIn" is not.
  const std::regex own(
      R"re("#[0-9A-Fa-f]{6}|[Ee]ase\w*": "[A-Z]|(Duration|Delay|size|minSize)": [0-9])re");
  for (const auto& file : std::filesystem::recursive_directory_iterator(assets / "ui")) {
    if (file.path().extension() != ".json" || file.path().filename() == "theme.json") continue;
    const std::string text = Read(file.path());
    std::smatch found;
    EXPECT_FALSE(std::regex_search(text, found, own))
        << file.path() << ": " << found.str() << ". Name what assets/ui/theme.json has for it.";
  }
}

}  // namespace
}  // namespace game
