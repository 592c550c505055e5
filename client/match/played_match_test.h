// For tests and benches of what shows a match: a person at this device plays a real one against a bot,
// in step with the engine's frames. The camera looks at the board from the front; a unit of the world is 80
// pixels.
#pragma once

#include "client/core/services/test_services.h"
#include "client/match/match_frames.h"
#include "client/match/match_views.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/i_camera_rig.h"
#include "client/presentation/noted_services_test.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/device/screen.h"
#include "engine/time/engine.h"
#include "engine/ui/input.h"
#include "lockstep/session/match_runner.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/bubble_shooter.h"

namespace client {

class TestCameraRig : public ICameraRig {
 public:
  void Activate() override {
    SceneObject& object = SceneObject::New("camera");
    object.SetPosition({0, 0, -20});
    camera = object.Add<Camera>();
    camera->Settings.IsOrthographic = true;
    camera->Settings.OrthographicSize = 12;
  }
  void CreateMiniGameOverlayCamera() override {}
  void DestroyMiniGameOverlayCamera() override {}
  Camera* UI() const override { return camera; }
  Camera* Game() const override { return camera; }
  client::CameraShake* GameCameraShake() const override { return nullptr; }
  Camera* Transition() const override { return camera; }
  Camera* TopUI() const override { return camera; }

 private:
  Ref<Camera> camera;
};

class PlayedMatch {
 public:
  PlayedMatch() {
    Screen::Set({1080, 1920});
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    catalogue.SetBubbleSet(Resources::Load<BubbleSet>("settings/bubble_set"));
    catalogue.BubbleSet().LoadBubblesConfig();
    Frames(2);
  }
  ~PlayedMatch() {
    Resources::SetFolder("assets");
    lockstep::MatchRunner::ShutdownAll(true);
    lockstep::SimulationCallbacks::Default().RemoveListener(this);
  }

  // The person sits at seat 0, unless the bot does.
  void Start(BoosterType booster = BoosterType::Exploder, const std::string& mode = "score",
             int personSeat = 0) {
    std::array<simulation::SeatSetup, 2> seats;
    seats[static_cast<size_t>(personSeat)] = {.Name = "Mila", .Booster = booster};
    seats[static_cast<size_t>(1 - personSeat)] = {.Booster = booster, .Bot = "easy"};
    simulation::MatchSetup usual = simulation::SetUpMatch(*MatchAssets(), mode, 7, seats);
    for (simulation::RuntimePlayer& player : usual.Players)
      player.BubblesToFullyCharge = bubblesToCharge;
    StartWith(std::move(usual));
  }
  // Any other match. A link leads to the one who plays at another device.
  void StartWith(simulation::MatchSetup itsSetup,
                 std::shared_ptr<lockstep::RelayLink> link = nullptr) {
    setup = std::move(itsSetup);
    auto& callbacks = lockstep::SimulationCallbacks::Default();
    callbacks.RemoveListener(this);  // of the match before
    callbacks.Subscribe<lockstep::CallbackGameStarted>({this}, [this](const auto& started) {
      for (const int seat : started.Game->GetLocalPlayers())
        started.Game->SendPlayerData(seat, setup.Players[static_cast<size_t>(seat)]);
    });
    lockstep::MatchRunner::StartGame("me", {.Game = &simulation::BubbleShooter::Instance(),
                                            .Config = setup.Config,
                                            .Assets = MatchAssets(),
                                            .LocalPlayerCount = link ? 1 : 2,
                                            .Link = std::move(link)});
  }
  simulation::Frame& F() const { return *PredictedFrame(); }

  void Frames(int count) {
    for (int i = 0; i < count; ++i) Engine::Step(1 / 60.0f);
  }
  // False if it doesn't come within a minute of the match.
  template <class Condition>
  bool Until(Condition condition) {
    for (int i = 0; i < 3600; ++i) {
      if (PredictedFrame() && condition()) return true;
      Frames(1);
    }
    return false;
  }

  // A finger at a point of the board. Each call is a frame.
  void Finger(TouchPhase phase, Vector2 place) {
    Input::MoveFinger(7, phase, Vector2{540, 960} + place * 80);
    Frames(1);
  }
  void Tap(Vector2 place) {
    Finger(TouchPhase::Began, place);
    Finger(TouchPhase::Ended, place);
  }

  Engine engine;
  TestServices services;
  NotedSounds& sounds = services.Add<ISfxService, NotedSounds>();
  TestCameraRig& cameras = services.Add<ICameraRig, TestCameraRig>();
  BubbleSetService& catalogue = services.Add<IBubbleSetService, BubbleSetService>();
  uint16_t bubblesToCharge = 1000;  // until a booster is ready: never, unless a test says so
  simulation::MatchSetup setup;
};

}  // namespace client
