// For tests of the display of a match: that of the game itself, over a match that runs.
#pragma once

#include "client/hud/launcher/launcher_rig.h"
#include "client/hud/launcher/two_step_confirmation_service.h"
#include "client/hud/player_ui.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/launcher/local_input.h"
#include "client/match/running_match_test.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/test_host.h"
#include "engine/scene/instantiate.h"
#include "simulation/rules/input_handling.h"

namespace client {

// Answers a request to delete the account as the test wants it.
struct TestAccount : TestGameData {
  Callback<> Deleted, Refused;
  int Logouts = 0;

  void DeleteAccount(Callback<> onResult, Callback<> onFailure) override {
    Deleted = std::move(onResult);
    Refused = std::move(onFailure);
  }
  void Logout() override { ++Logouts; }
};

class HudTest : public RunningMatchTest {
 protected:
  // The person at this device has that seat.
  void Play(const std::string& mode = "score", int personSeat = 0) {
    host.Start->GameConfigurationType = GameConfigurationType::LocalDev;
    if (mode == "battle") host.Start->ScoreboardType = ScoreboardType::Battle;
    scene = SceneObject::New("scene");
    scene->Add<LocalInput>();
    hud = Instantiate(Resources::Load<PlayerUI>("ui/hud/hud"), scene);
    scene->Add<LauncherControllerContainer>().LauncherRig =
        hud->Object().FindInChildren<LauncherRig>();
    Frames(2);
    Start(booster, mode, personSeat);
    host.Start->Config = setup.Config;
    me = lockstep::PlayerHandle::OfSeat(personSeat);
    opponent = lockstep::PlayerHandle::OfSeat(1 - personSeat);
  }
  bool UntilMyTurn() {
    return Until([&] {
      return F().HasActivePlayer() && F().ActivePlayerRef() == me &&
             simulation::InputHelper::IsWaitingForPlayer(F());
    });
  }

  // The display fits the camera to its ground.
  void TapOn(Vector3 place) {
    const Vector2 point = cameras.Game()->WorldToScreen(place).XY();
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      Input::MoveFinger(7, phase, point);
      Frames(1);
    }
  }

  // What the match tells, without waiting for it to happen.
  template <class Message>
  void Raise(Message message) {
    message.Game = RunningMatch();
    if constexpr (std::derived_from<Message, lockstep::FrameEvent>)
      lockstep::SimulationEvents::Default().Raise(message);
    else
      lockstep::SimulationCallbacks::Default().Raise(message);
  }

  TestHost& host = services.Add<IGameHostService, TestHost>();
  TestAccount& account = services.Add<IDynamicGameData, TestAccount>();
  NotedScreens& screens = services.Add<IScreenManager, NotedScreens>();
  TwoStepConfirmationService& popups =
      services.Add<ITwoStepConfirmationService, TwoStepConfirmationService>(catalogue.BubbleSet());
  BoosterType booster = BoosterType::Exploder;  // of both
  Ref<SceneObject> scene;
  Ref<PlayerUI> hud;
  lockstep::PlayerHandle me, opponent;
};

}  // namespace client
