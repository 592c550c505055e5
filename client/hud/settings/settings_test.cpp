/*
 * Drives the volume slider, the concede button and the delete account button through the fakes of
 * HudTest, and checks what reaches the preferences, the mixer, the match and the screens. Popups
 * are never drawn: a test answers the dialog that was last handed to the screen manager.
 */
#include "base/test_folder.h"
#include "client/hud/hud_test.h"
#include "client/hud/settings/account_end_buttons.h"
#include "client/hud/settings/concede_button.h"
#include "client/hud/settings/volume_slider.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/data/preferences.h"

namespace client {
namespace {

class SettingsTest : public HudTest {
 protected:
  SettingsTest() { Preferences::SetProfileFolder(folder.Path()); }
  ~SettingsTest() override { Preferences::SetProfileFolder(""); }
  // The cast throws unless the last screen was opened with dialog properties, so a click that asks
  // nothing fails the test here.
  void Answer(bool isPositive) {
    const auto question = std::any_cast<ConfirmationPopup::DialogProperties>(screens.UserObject);
    isPositive ? question.OnPositive() : question.OnNegative();
  }

  // Built before the constructor's body asks for its path, and destroyed only after the
  // destructor's body has run.
  const base::TestFolder folder;
};

TEST_F(SettingsTest, AVolumeIsKeptAndHeardAtOnce) {
  SceneObject& row = SceneObject::New("Music");
  auto& volume = row.Add<VolumeSlider>();
  volume.ParameterName = "MusicVolume";
  volume.Mixer = Resources::Load<Mixer>("settings/mixer");
  auto& slider = static_cast<SceneObject&>(UiObject::New("Slider", &row)).Add<Slider>();
  // One frame lets OnStarted run, which puts the slider at its default and starts listening.
  Frames(1);
  EXPECT_EQ(slider.Value(), 1);
  EXPECT_FALSE(Preferences::Has("MusicVolume"));
  slider.SetValue(0.5f);
  EXPECT_FLOAT_EQ(Preferences::Float("MusicVolume"), 0.5f);
  // 30 * log10(0.5) is about -9.03.
  EXPECT_NEAR(*volume.Mixer->Get("MusicVolume"), -9.03f, 0.01f);
  // Zero has no logarithm, so silence needs a fixed floor.
  slider.SetValue(0);
  EXPECT_EQ(*volume.Mixer->Get("MusicVolume"), -80);
}

TEST_F(SettingsTest, ConcedingAsksFirstAndEndsTheMatch) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  SceneObject& object = UiObject::New("Concede");
  object.Add<DefaultButton>();
  auto& concede = object.Add<ConcedeButton>();
  concede.OnClick();
  Answer(false);
  EXPECT_EQ(screens.Shown, (std::vector{ScreenType::Dialog, ScreenType::Settings}));
  concede.OnClick();
  Answer(true);
  // The command has to pass through the simulation, so the end comes some frames later.
  EXPECT_TRUE(Until([&] { return F().Global().GameState == simulation::GameState::Ended; }));
  EXPECT_EQ(F().Global().GameResolutionState.Winner, opponent);

  lockstep::MatchRunner::ShutdownAll(true);
  Answer(true);  // a dialog that outlived the match
}

TEST_F(SettingsTest, OnlyADeletedAccountIsForgotten) {
  Preferences::SetInt("kept", 1);
  SceneObject& object = SceneObject::New("Delete");
  auto& button = object.Add<DeleteAccountButton>();
  button.OnClick();
  Answer(true);
  account.Refused();
  EXPECT_TRUE(Preferences::Has("kept"));
  EXPECT_EQ(screens.Hidden.back(), ScreenType::OutOfFocusCover);
  EXPECT_EQ(screens.Shown.back(), ScreenType::Error);
  EXPECT_EQ(account.Logouts, 0);

  button.OnClick();
  // The refusal must leave the button usable for a second try.
  Answer(true);
  account.Deleted();
  EXPECT_FALSE(Preferences::Has("kept"));
  EXPECT_EQ(account.Logouts, 1);
}

}  // namespace
}  // namespace client
