/*
 * Checks the display of a match against one that really runs. The tests call Play and, before they
 * act, wait for the turn of `me`. Taps and commands go through the simulation, so their effects
 * are waited for with Until or some frames. Raise hands an event to the display alone, which shows
 * its reaction while the state of the match stays as it was.
 */
#include "client/hud/hud_test.h"

#include "client/core/events/event_bus.h"
#include "client/hud/notices/skip_turn_button_control.h"
#include "client/hud/player_knick_knacks.h"
#include "client/hud/pods/booster_fill_display.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/trays/split_tray.h"
#include "client/hud/trays/tray_slot.h"
#include "client/hud/turns/scoreboard_player_ui.h"
#include "client/presentation/camera/dynamic_viewport_perspective.h"
#include "engine/effects/animator.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

using simulation::BubbleClearReason;
using simulation::EventPlayersReady;

TEST_F(HudTest, EachPartBelongsToItsPlayer) {
  int ready = 0;
  const auto counting = EventBus::OnGameSceneReady.Add([&] { ++ready; });
  Play();
  ASSERT_TRUE(UntilMyTurn());
  // The scene must be announced once only, so the count stays at 1.
  Raise(EventPlayersReady{});  // it may come again
  EventBus::OnGameSceneReady.Remove(counting);

  EXPECT_EQ(ready, 1);
  EXPECT_EQ(hud->Boosters[0]->Handle(), me);
  for (const auto player : {me, opponent}) {
    EXPECT_EQ(hud->GetPlayerBoosterUI(player).Handle(), player);
    EXPECT_EQ(hud->GetPlayerSplitTrayUI(player).PlayerIndex, player.Seat());
    EXPECT_EQ(hud->GetScoreboardPlayerUI(player)->Handle(), player);
  }
  // The static instance must not outlast the display.
  scene->DestroyNow();
  EXPECT_FALSE(PlayerUI::Instance);
}

TEST_F(HudTest, ATapOnAColourLoadsItOnceAlsoAfterALostConnection) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  // Raised a second time in a match that runs, as after a reconnection. Handlers added twice would
  // count the tap below twice.
  Raise(lockstep::CallbackGameStarted{});
  Frames(90);  // the tray has come in
  SplitTray& tray = hud->GetPlayerSplitTrayUI(me);
  TraySlot* slot = nullptr;
  for (const auto& each : tray.Row->Slots)
    if (each->Count() > 0) slot = each;
  ASSERT_TRUE(slot);
  const int before = slot->Count();

  int taps = 0;
  const auto counting = EventBus::GameEvents::BubbleSelectedByPlayer.Add([&] { ++taps; });
  TapOn(slot->Object().WorldPosition());
  EventBus::GameEvents::BubbleSelectedByPlayer.Remove(counting);

  EXPECT_EQ(taps, 1);
  EXPECT_TRUE(Until([&] { return F().Global().PlayerSelectionState.SlingState.IsLoaded; }));
  // The place of a slot among its siblings is the colour that it selects.
  EXPECT_EQ(F().Global().PlayerSelectionState.SlingState.SelectedBubbleSubType,
            slot->Object().Index());
  Frames(2);
  EXPECT_EQ(slot->Count(), before - 1);  // it lies in the launcher
}

TEST_F(HudTest, ATrayThatIsSentOutBeforeItHasComeInStaysOut) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  SplitTray& tray = hud->GetPlayerSplitTrayUI(me);
  GameUIConfig none;
  none.Trays = {false, false};
  // Sent while the tray is still on its way in; the slide that began first must not win.
  EventBus::Tutorial::SetUiConfig.Raise(none);
  Frames(120);
  EXPECT_EQ(tray.Object().Position(), tray.Offset);
}

TEST_F(HudTest, KnickKnacksThatComeAndGoWithinTheirSlideFindTheirPlace) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  PlayerKnickKnacks& bar = hud->GetPlayerKnickKnackUI(me);
  const SceneObject& mover = *bar.Object().FindByPath("Mover");
  ASSERT_TRUE(bar.IsVisible());
  const Vector3 place = mover.Position();
  // Eight frames are too few for a slide to end, so each one starts in the middle of the last. The
  // final value is true, so the bar must be back at its first place, without any drift.
  for (const bool isVisible : {false, true, false, true}) {
    bar.SetVisible(isVisible, true);
    Frames(8);
  }
  Frames(60);
  EXPECT_EQ(mover.Position(), place);
  bar.SetVisible(false, true);
  Frames(60);
  // Hidden means 1000 units below that place.
  EXPECT_EQ(mover.Position(), place + Vector3(0, -1000, 0));
}

TEST_F(HudTest, ASlotWithoutAColourIsNeverSeen) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  const SceneObject& last = hud->GetPlayerSplitTrayUI(me).Row->Slots.at(4)->Object();
  // Until watches the scale over its whole wait, so even a short appearance would fail the test.
  EXPECT_FALSE(Until([&] { return last.Scale() != Vector3(); }));
}

TEST_F(HudTest, ATapOnTheChargedCharacterLoadsItsShot) {
  bubblesToCharge = 8;
  Play();
  ASSERT_TRUE(UntilMyTurn());
  Frames(60);
  PlayerBoosterUI& pod = hud->GetPlayerBoosterUI(me);
  const Vector3 character = pod.Object().ToWorld(Up);
  // The character isn't charged yet, so this tap must load nothing.
  TapOn(character);
  Frames(5);
  EXPECT_FALSE(simulation::BubbleHelper::IsBoosterLoaded(F()));

  // Fills the charge at once, without any bubbles being cleared.
  RunningMatch()->SendCommand(me.Seat(), simulation::BoosterCheatCommand{});
  ASSERT_TRUE(Until([&] { return F().ActivePlayer().IsBoosterFullyCharged(F()); }));
  Frames(2);
  EXPECT_TRUE(pod.BoosterFullEffect->IsActive());
  for (const auto& marker : pod.BoosterFillDisplay->Markers())
    EXPECT_EQ(marker->Shown(), BoosterFillMarker::State::Flashing);
  TapOn(character);
  EXPECT_TRUE(Until([&] { return simulation::BubbleHelper::IsBoosterLoaded(F()); }));
  // The effect goes while the shot lies in the sling, though it was shown a moment ago.
  Frames(2);
  EXPECT_FALSE(pod.BoosterFullEffect->IsActive());

  // A colour instead: the character stays charged.
  uint8_t color = 0;
  while (F().ActivePlayer().BubbleTray(F())[color] == 0) ++color;
  // A colour takes the place of the shot in the sling, and the effect must come back.
  LocalInput::Instance->SetInputCommand(me.Seat(), simulation::InputCommand::SelectBubble, color);
  ASSERT_TRUE(Until([&] { return !simulation::BubbleHelper::IsBoosterLoaded(F()); }));
  Frames(2);
  EXPECT_TRUE(pod.BoosterFullEffect->IsActive());
}

// An opponent's selection is shown at once, the start of his turn only when it is certain.
TEST_F(HudTest, ABoosterLeavesThePodOfWhoeverLoadsIt) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  // The turn goes to the opponent, but the selection names `me`. The pod has to be found by the
  // player in the event and not by whose turn it is.
  Raise(simulation::EventTurnStarted{{}, opponent});
  Raise(simulation::EventBoosterSelected{{}, BubbleType::ExploderBooster, me});
  EXPECT_FALSE(hud->GetPlayerBoosterUI(me).BoosterPivot->IsActive());
  EXPECT_TRUE(hud->GetPlayerBoosterUI(opponent).BoosterPivot->IsActive());
}

// The next bubble lies in the sling before he is done.
TEST_F(HudTest, ACharacterEndsThePoseAfterItsShot) {
  // Set before Play, which passes it on to Start.
  booster = BoosterType::Engineer;
  bubblesToCharge = 8;
  Play();
  ASSERT_TRUE(UntilMyTurn());
  const auto& figure =
      *hud->GetPlayerBoosterUI(me).BoosterBubble->Object().FindInChildren<Animator>();
  RunningMatch()->SendCommand(me.Seat(), simulation::BoosterCheatCommand{});
  ASSERT_TRUE(Until([&] { return F().ActivePlayer().IsBoosterFullyCharged(F()); }));
  LocalInput::Instance->SetInputCommand(me.Seat(), simulation::InputCommand::SelectBooster);
  ASSERT_TRUE(Until([&] { return figure.State() == "PostLaunch"; }));
  ASSERT_TRUE(UntilMyTurn());
  uint8_t color = 0;
  while (F().ActivePlayer().BubbleTray(F())[color] == 0) ++color;
  LocalInput::Instance->SetInputCommand(me.Seat(), simulation::InputCommand::SelectBubble, color);
  ASSERT_TRUE(Until([&] { return F().Global().PlayerSelectionState.SlingState.IsLoaded; }));
  // The loaded sling must not cut the pose short; it then returns to Idle by itself.
  Frames(10);
  EXPECT_EQ(figure.State(), "PostLaunch");
  EXPECT_TRUE(Until([&] { return figure.State() == "Idle"; }));
}

// With equal points somebody is named the winner all the same.
TEST_F(HudTest, NobodyCheersAtADraw) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  simulation::EventGameOver over;
  over.Winner = opponent;
  over.Loser = me;
  // Takes `over` by reference, so each call raises it with the IsDraw set just before. The result
  // is in the order of the seats: `me` first, then the opponent.
  const auto poses = [&] {
    Raise(over);
    Frames(60);
    std::vector<std::string> shown;
    for (const auto& pod : hud->Boosters)
      shown.push_back(pod->BoosterBubble->Object().FindInChildren<Animator>()->State());
    return shown;
  };
  // Winner and Loser stay filled in both rounds, so only this flag can make the difference.
  over.IsDraw = true;
  EXPECT_EQ(poses(), (std::vector<std::string>{"Defeat", "Defeat"}));
  over.IsDraw = false;
  EXPECT_EQ(poses(), (std::vector<std::string>{"Defeat", "Victory"}));
}

// Below the table there is more room on long screens.
TEST_F(HudTest, AHiddenTrayIsBelowAllScreens) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  const SplitTray& hidden = hud->GetPlayerSplitTrayUI(opponent);
  for (const float height : {1440.0f, 1920.0f, 2640.0f}) {
    Screen::Set({1080, height});
    const Bounds ground = DynamicViewportPerspective::GetBound(*hud->Object().FindByPath("Ground"));
    // The highest point of each part is compared with the lower edge of the ground, since a single
    // part that sticks out would be seen.
    for (const Renderer* part : hidden.Object().FindAllInChildren<Renderer>())
      EXPECT_LT(part->WorldBounds().Max.Y, ground.Min.Y) << height;
  }
}

// The rules may take it back while it still comes in.
TEST_F(HudTest, ASkipButtonThatIsHiddenAtOnceStaysHidden) {
  account.Config = std::make_shared<Models::GameConfig>();
  account.Config->User.EnableSkipTurn = true;
  Play();
  auto* button = hud->Object().FindInChildren<SkipTurnButtonView>(Include::All);
  ASSERT_TRUE(button);
  // Shown by the test and not by the rules, which must hide it again within the 60 frames.
  button->SetVisible(true);
  Frames(60);
  EXPECT_FALSE(button->IsVisible());
  EXPECT_EQ(button->Object().Find<CanvasGroup>()->Alpha(), 0);
}

// Pressed in the picture after the turn's end. The rooms take that for help from the bot.
TEST_F(HudTest, NobodySkipsTheTurnOfAnother) {
  account.Config = std::make_shared<Models::GameConfig>();
  account.Config->User.EnableSkipTurn = true;
  Play();
  auto* button = hud->Object().FindInChildren<SkipTurnButtonControl>(Include::All);
  ASSERT_TRUE(button);
  // Waits until the simulation itself expects input from the opponent, so that a skip that got
  // through would end his turn.
  ASSERT_TRUE(Until([&] {
    return F().HasActivePlayer() && F().ActivePlayerRef() == opponent &&
           simulation::InputHelper::IsWaitingForPlayer(F());
  }));
  button->SkipTurn();
  Frames(60);
  EXPECT_EQ(F().ActivePlayerRef(), opponent);
  ASSERT_TRUE(UntilMyTurn());
  // The same call in one's own turn does pass it on. This proves that the first one was ignored
  // for its moment, and not because skipping doesn't work at all.
  button->SkipTurn();
  Frames(60);
  EXPECT_NE(F().ActivePlayerRef(), me);
}

// All the room that a long screen has goes to the thumb, and the launcher stays.
TEST_F(HudTest, TheTableFillsScreensOfAllShapes) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  const SceneObject& launcher = hud->Object().FindInChildren<LauncherRig>()->Object();
  cameras.Game()->Settings = {.FieldOfView = 30};  // as in the game
  const auto& band = dynamic_cast<UiObject&>(*hud->Object().FindByPath("Canvas/Band"));
  // Taken before the screen changes; every shape is compared with this one place.
  const Vector3 itsPlace = launcher.WorldPosition();
  float size = 0;
  for (const float height : {1440.0f, 1920.0f, 2340.0f}) {
    Screen::Set({1080, height});
    Frames(3);
    // The band may be between 180 and 300 high.
    EXPECT_NEAR(band.Size().Y, 240, 60) << height;
    EXPECT_EQ(launcher.WorldPosition(), itsPlace);
    // Each longer screen must make the character larger than the one before. The first is compared
    // with 0.
    EXPECT_GT(hud->Boosters[0]->Object().Scale().X, size);
    size = hud->Boosters[0]->Object().Scale().X;
  }
}

// The player shoots while the chosen bubble is still on its way: it must not arrive afterwards.
TEST_F(HudTest, WhatIsShotInFlightDoesntLieInTheLauncherAgain) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  Frames(90);  // one was loaded by itself
  SceneObject& preview = hud->PreviewBubblePrefab->Object();
  // Only the display hears of this selection and of the launch that follows. Three frames later
  // the bubble is still flying.
  Raise(simulation::EventBubbleSelectedInTray{{}, me, BubbleType::Normal, 0});
  Frames(3);
  Raise(simulation::EventClearBubbleSelection{{}, me, BubbleClearReason::Launch, false});
  // Time enough for the flight to end, had it not been stopped.
  Frames(90);
  EXPECT_FALSE(preview.IsActive());
}

}  // namespace
}  // namespace client
