/*
 * Drives the profile editor as players would: each test sets up a user, opens the player_profile
 * prefab, types or clicks, and saves. What the editor sends lands in a list in place of a server,
 * and the tests compare that list with the exact records they expect. User data is shared through
 * the fixture, so a test changes it before it opens the editor.
 */
#include "client/flow/popups/player_profile_editor.h"

#include "client/core/services/test_services.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/noted_services_test.h"
#include "client/presentation/screens/managed_screen.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

// Answers within the call itself, so a test can look at Sent right after SaveProfile. IsAccepted
// is what the editor hears back.
struct ProfileGameData : TestGameData {
  std::vector<ProfileData> Sent;
  bool IsAccepted = true;

  ProfileGameData() { titles = {{"Title1", "Bubbler"}, {"Title2", "Sharpshooter"}}; }
  void UpdatePlayerProfile(ProfileData profile, Callback<bool> onResult) override {
    Sent.push_back(std::move(profile));
    if (onResult) onResult(IsAccepted);
  }
};

class ProfileEditorTest : public UiTest {
 protected:
  ProfileEditorTest() {
    // The folder has to be set first, because the theme and the bubble set are loaded from it. The
    // destructor sets it to "assets" again for the tests that follow.
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    bubbles.SetBubbleSet(Resources::Load<BubbleSet>("settings/bubble_set"));
    data = &services.Add<IDynamicGameData, ProfileGameData>();
    data->User = std::make_shared<UserData>();
    data->User->displayName = "Mila";
    data->User->TitleId = "Title1";
  }
  ~ProfileEditorTest() override { Resources::SetFolder("assets"); }

  PlayerProfileEditor& Open() {
    Instantiate(*Resources::Load<SceneObject>("ui/screens/player_profile"), &canvas);
    // One frame passes between making the prefab and the search for its editor and Init.
    Frames(1);
    auto& editor = *FindInScenes<PlayerProfileEditor>();
    editor.Init(false, false);
    return editor;
  }

  // Stands before the references below, which are initialized from it: members are initialized in
  // the order of their declaration.
  TestServices services;
  NotedSounds& sounds = services.Add<ISfxService, NotedSounds>();
  NotedScreens& screens = services.Add<IScreenManager, NotedScreens>();
  BubbleSetService& bubbles = services.Add<IBubbleSetService, BubbleSetService>();
  ProfileGameData* data = nullptr;
};

TEST_F(ProfileEditorTest, SendsOnlyWhatTheyChanged) {
  PlayerProfileEditor& editor = Open();
  // Nothing has been edited yet, so nothing may be sent.
  editor.SaveProfile();
  EXPECT_TRUE(data->Sent.empty());

  auto& name = *editor.Object().FindInChildren<TextInput>();
  // In turn: no text, two letters, a single emoji, three no-break spaces, and a name that ends in
  // a right-to-left override. None of them may reach the server.
  for (const char* bad : {"", "Jo", "\U0001F600", "\u00A0\u00A0\u00A0", "Mila\u202E"}) {
    name.SetText(bad);
    editor.SaveProfile();
    EXPECT_TRUE(data->Sent.empty()) << bad;
  }
  // Without titles to choose from, the one that is worn stays.
  name.SetText("Theo");
  editor.SaveProfile();
  EXPECT_EQ(data->Sent, (std::vector<ProfileData>{{{"DisplayName", "Theo"}}}));
}

TEST_F(ProfileEditorTest, ACapitalDoesntStopWhoIsTyping) {
  auto& name = *Open().Object().FindInChildren<TextInput>();
  // Showing the screen runs Init once more, now with the screen's own settings.
  FindInScenes<ManagedScreen>()->Show(true);
  name.Edit();
  // Home puts the caret before "Mila". The first letter is then made a capital, and "v" and "a"
  // must still land right behind it, not at the end of the text.
  Input::PressKey(Key::Home);
  Frames(1);
  for (const char* letter : {"é", "v", "a"}) {
    Input::Type(letter);
    Frames(1);
  }
  EXPECT_EQ(name.Text(), "ÉvaMila");
}

TEST_F(ProfileEditorTest, TakesATitleOff) {
  data->User->inventory.titles = {"Title1", "Title2"};
  PlayerProfileEditor& editor = Open();
  // One step back from "Title1" reaches the entry without a title. It is sent as an explicit null,
  // which differs from leaving Title out, and the unchanged name goes with it.
  editor.Object().FindInChildren<PlayerTitleSelector>()->ClickPrevious();
  editor.SaveProfile();
  EXPECT_EQ(data->Sent,
            (std::vector<ProfileData>{{{"DisplayName", "Mila"}, {"Title", std::nullopt}}}));
}

TEST_F(ProfileEditorTest, ARefusedNameCanBeMended) {
  data->IsAccepted = false;
  PlayerProfileEditor& editor = Open();
  editor.Object().FindInChildren<TextInput>()->SetText("Rude");
  editor.SaveProfile();
  Frames(50);
  EXPECT_TRUE(editor.Object().Find<CanvasGroup>()->IsInteractable);
  const auto& caption = *editor.Object().FindByPath("MainButtonContainer/MainButton/Face/Text");
  EXPECT_EQ(caption.Find<Label>()->Color().A, 1);
  EXPECT_TRUE(screens.Hidden.empty());
}

}  // namespace
}  // namespace client
