// The tutorial, played by somebody who does what the screen shows, and disturbed at each of its
// moments.
#include <algorithm>
#include <set>

#include "apps/game/inside_server.h"
#include "apps/game/whole_way_test.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/hud/trays/split_tray.h"
#include "client/hud/trays/tray_slot.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/online/backend/comm.h"
#include "client/presentation/camera/camera_rig_view.h"
#include "client/presentation/highlight/highlight_view.h"
#include "client/startup/i_app_services.h"
#include "client/tutorial/idler_view.h"
#include "client/tutorial/presenter_view.h"
#include "engine/text/label.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"
#include "simulation/rules/chains.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"
#include "simulation/schema/commands.h"

namespace game {
namespace {

using simulation::Frame;

// What is said, the hints that are there, and whether time is slow.
std::string Moment() {
  // Each piece is followed by a space, so a slow moment with one speech and one hint reads like
  // "slow Ouch hint_health ". Callers therefore search in it for a part instead of comparing the
  // whole.
  std::string moment = Time::Scale() < 1 ? "slow " : "";
  const SceneObject* director = FindObject("TutorialDirector");
  // Without a director only the slowness can be told. An empty result thus means that time runs
  // normally and that nothing of the lesson is said or hinted at.
  if (!director) return moment;
  for (const auto* speech : director->FindAllInChildren<client::PresenterView>())
    moment += speech->Object().FindInChildren<Label>()->Text() + " ";
  for (const auto* hint : director->FindAllInChildren<client::IdlerView>(Include::All))
    moment += hint->Object().Name + " ";
  return moment;
}

// Each entry is looked for inside Moment(), so it can be part of a speech, part of a hint's name
// or the "slow" in front. The tests that go through them begin the lesson afresh for every entry,
// so an entry only has to turn up once on the way from the beginning.
constexpr const char* Moments[] = {
    "Hi!",     "Pull back", "Now pick", "arrival",  "fight",           "You against me",
    "slow",    "Every pop", "Ouch",     "See that", "now I'm charged", "hint_confirm",
    "best hat"};

// Alpha up to 0.01 counts as bright, so the faint rest of a fade doesn't matter. A HighlightView
// has to be in the scenes, since the result of the search is used unchecked.
bool IsDark() { return FindInScenes<client::HighlightView>()->DimImage().Color().A > 0.01f; }

// An object that exists but is switched off, itself or through a parent, counts as not shown.
bool IsShown(const char* name) {
  const SceneObject* object = FindObject(name);
  return object && object->IsActiveInTree();
}

// ---- the person

enum class Aim { Well, Badly };

// Goes through the camera of the match, so it fits bubbles, launcher and trays, but not what the
// interface's camera draws.
Vector2 OnScreen(Vector3 place) {
  return FindInScenes<client::CameraRigView>()->Game()->WorldToScreen(place).XY();
}

// Press and release each get a frame of their own; within a single frame the tap could go
// unnoticed by code that looks at the mouse once per frame.
Task<> TapAt(Vector2 place) {
  Input::MoveMouse(place);
  Input::PressMouse();
  co_await NextFrame();
  Input::ReleaseMouse();
  co_await NextFrame();
}

// The angle for the largest match, or for none at all.
float AngleFor(const Frame& f, Aim aim) {
  const auto up = lockstep::FixedMath::HalfPi;
  auto shots = simulation::MatchHelper::FindAllChains(f, 20, up, up, false);
  const uint8_t loaded = f.Global().PlayerSelectionState.SlingState.SelectedBubbleSubType;
  // Only the loaded bubble can be shot now, so chains of other subtypes are no choice.
  std::erase_if(shots, [&](const auto& shot) { return shot.Subtype != loaded; });
  // With no chain for this bubble the shot goes straight up, whichever aim is asked for.
  if (shots.empty()) return lockstep::ToFloat(up);
  // With chains of 2, 3 and 5, aiming well takes the angle of the 5 and aiming badly that of the
  // 2. The list isn't empty here, so both iterators can be dereferenced.
  const auto [least, most] =
      std::ranges::minmax_element(shots, {}, &simulation::MatchHelper::Chain::Size);
  return lockstep::ToFloat((aim == Aim::Well ? most : least)->Angle);
}

// Drags from the launcher against the direction of the shot, as with a real sling: for an angle of
// half pi the pointer goes straight down and the bubble is meant to fly up.
Task<> Shoot(float angle) {
  const auto launcher = FindInScenes<client::LauncherRig>()->LauncherPosition();
  const Vector3 from{lockstep::ToFloat(launcher.X), lockstep::ToFloat(launcher.Y)};
  Input::MoveMouse(OnScreen(from));
  Input::PressMouse();
  co_await NextFrame();
  // The pull grows by 0.4 per frame up to 2, in six steps, so that it arrives as a drag and not as
  // one jump.
  for (float pull = 0; pull <= 2; pull += 0.4f) {
    Input::MoveMouse(OnScreen(from - Vector3{std::cos(angle), std::sin(angle)} * pull));
    co_await NextFrame();
  }
  Input::ReleaseMouse();
  co_await NextFrame();
}

// One deed, if there is anything to do.
Task<> Act(Aim aim) {
  // The button is looked for twice, because it can vanish during the second of waiting. That
  // second is real time, so slow motion doesn't stretch it.
  if (IsShown("Continue")) {
    co_await Delay(1, Clock::Real);
    if (IsShown("Continue")) co_await PlayScript("tap Continue");
    co_return;
  }
  const Frame* f = client::PredictedFrame();
  if (!f) co_return;
  // Has to come before the question of whose turn it is: such a hint can be there when the player
  // has no turn, and nothing would go on without the tap.
  if (Moment().find("hint_continue") != std::string::npos) co_return co_await TapAt({135, 20});
  // On the rival's turn, or while the match isn't waiting for input, the person does nothing and
  // is asked again in the next frame.
  if (!client::PlayerUtils::IsActivePlayerLocalHuman(*f) ||
      !simulation::InputHelper::IsWaitingForPlayer(*f))
    co_return;
  const auto& sling = f->Global().PlayerSelectionState.SlingState;
  if (sling.IsLoaded && sling.SelectedBubbleType == client::BubbleType::Normal)
    co_return co_await Shoot(AngleFor(*f, aim));
  // Something other than a normal bubble is loaded: it is aimed by a tap on the board and then
  // confirmed, if there is an "Ok" to confirm it with.
  if (sling.IsLoaded) {
    co_await TapAt({100, 350});  // a bubble high on the board
    co_await Delay(0.2f);
    if (IsShown("Ok")) co_await PlayScript("tap Ok\nwait 0.2");
    co_return;
  }
  // Nothing is loaded yet, so the first slot that still holds something is tapped; the co_return
  // ends the search there.
  for (const auto& slot :
       client::PlayerUI::Instance->GetPlayerSplitTrayUI(f->ActivePlayerRef()).Row->Slots)
    if (slot->Count() > 0) co_return co_await TapAt(OnScreen(slot->Object().WorldPosition()));
}

// The wait at the top of each round matters: Act() often returns without waiting, and the loop
// would then never let a frame pass.
Task<> KeepActing(Aim aim) {
  while (true) {
    co_await NextFrame();
    co_await Act(aim);
  }
}

// Runs a person beside the condition and checks the condition once per frame. If it holds from the
// start, nothing is done, because the person begins by waiting for a frame.
Task<> PlayUntil(std::function<bool()> isReached, Aim aim = Aim::Well) {
  // The limit is 1500 seconds of real time, so neither slow motion nor a halted match can push it
  // away.
  const double end = Time::Now(Clock::Real) + 1500;
  const Task<> person = KeepActing(aim);
  while (!isReached()) {
    // KeepActing() has no end of its own, so a person who is no longer pending has failed.
    // Awaiting the task brings the error into the test.
    if (!person.IsPending()) co_await person;
    if (Time::Now(Clock::Real) > end) throw base::Error("nothing comes after: " + Moment());
    co_await NextFrame();
  }
  // The person may be stopped between press and release, or in the middle of a pull. Without
  // letting go here, the button would stay down for whatever the test does next.
  person.Stop();
  Input::ReleaseMouse();
  co_await NextFrame();
}
// The condition keeps only the pointer, so the text has to live until the task is done.
Task<> PlayUntil(const char* moment) {
  return PlayUntil([moment] { return Moment().find(moment) != std::string::npos; });
}
bool IsInMenu() { return State() == "LegacyMenuState"; }

// For use after the lesson: a director, a dimmed screen or slow time that outlives it would spoil
// the menu or the next match.
void ExpectNothingLeft() {
  EXPECT_FALSE(FindObject("TutorialDirector"));
  EXPECT_FALSE(IsDark());
  EXPECT_EQ(Time::Scale(), 1);
}

class Tutorial : public WholeWay {
 protected:
  Tutorial() { isNewPlayer = true; }
  // Not every shot can match.
  void Log(const std::string& message, client::LogSeverity severity,
           const client::LogTags& tags) override {
    // Only this message is swallowed; all others go on to the base class.
    if (message.find("No chains found") == std::string::npos)
      WholeWay::Log(message, severity, tags);
  }
};

// ---- its players

// The phone is put away at each moment, and looked at for a minute when it is taken up again.
Task<> TakeTime() {
  co_await PlayScript("wait 4");
  std::set<std::string> seen;
  while (!IsInMenu()) {
    const std::string before = Moment();
    // A moment is interrupted only when it is met for the first time, and only in a match.
    // Otherwise words that come back would cost another minute each.
    if (seen.insert(before).second && State() == "GameplayState") {
      Engine::PauseChanged.Raise(true);
      Engine::PauseChanged.Raise(false);
      // Nobody acts during this minute, so the lesson has to wait by itself.
      co_await Delay(60, Clock::Real);
    }
    const auto changes = [before] { return IsInMenu() || Moment() != before; };
    // From here the person plays on until the words, the hints or the speed of time change, and
    // the loop looks at what came.
    const Task<> next = PlayUntil(changes);
    co_await next;
  }
  ExpectNothingLeft();
}
TEST_F(Tutorial, WaitsForWhoTakesTime) { Play(TakeTime); }

Task<> MissEverything() {
  co_await PlayScript("wait 4");
  co_await PlayUntil(IsInMenu, Aim::Badly);
  ExpectNothingLeft();
}
TEST_F(Tutorial, EndsForWhoMissesEverything) { Play(MissEverything); }

// ---- interrupted

// Nothing of the lesson stands over the result or is left in the menu.
Task<> ConcedeReplays() {
  co_await PlayScript("until Play/Button\nwait 1.5");
  for (const char* moment : Moments) {
    SCOPED_TRACE(moment);
    PlayTutorialAgain();
    co_await PlayScript("wait 4");
    co_await PlayUntil(moment);
    // Compared as a string, since two char pointers would only compare addresses. This one moment
    // is given up through the match's own settings, the others by a command sent straight to the
    // simulation.
    if (moment == std::string("Now pick"))  // as a player does it
      co_await PlayScript("tap 0.5 0.93\nwait 1\ntap Concede\nwait 1\ntap Positive");
    else
      client::RunningMatch()->SendCommand(simulation::ConcedeCommand());
    const Task<> result = PlayUntil([] { return IsShown("Continue"); });
    co_await result;
    co_await Delay(0.5f, Clock::Real);
    // Empty also means that time isn't slow, so a match given up during slow motion is covered.
    EXPECT_EQ(Moment(), "");
    EXPECT_FALSE(IsDark());
    co_await PlayUntil(IsInMenu);
    co_await PlayScript("wait 1");
    ExpectNothingLeft();
  }
}
TEST_F(Tutorial, CanBeGivenUpWhenPlayedAgain) {
  // The fixture makes every player new; here the app has to open in the menu, from which the
  // lesson is started again.
  isNewPlayer = false;
  Play(ConcedeReplays);
}

// Empty cells give null and aren't counted. A predicted frame has to exist, so this is only for
// use during a match.
int CountBubbles() {
  const Frame& f = *client::PredictedFrame();
  int count = 0;
  for (int index = 0; index < f.Board().Count; ++index) count += f.Board().Get(f, index) != nullptr;
  return count;
}

// Pulls as the hand does.
Task<> CopyTheHand() {
  co_await PlayScript("wait 4");
  for (const std::string hint : {"hint_sling", "hint_sling_energy"}) {
    SCOPED_TRACE(hint);
    co_await PlayUntil(hint.c_str());
    co_await PlayScript("until " + hint + "/Hand\nwait 0.4");
    const Vector3 from = FindObject(hint)->FindByPath("Hand")->WorldPosition();
    co_await PlayScript("wait 0.5");
    // The hand moves the way one pulls, so its earlier place minus its later one gives the
    // direction of the shot. From (0, 1) to (0, 0) that is (0, 1), and atan2 makes half pi of it:
    // straight up.
    const Vector3 back = from - FindObject(hint)->FindByPath("Hand")->WorldPosition();
    const int before = CountBubbles();
    co_await Shoot(std::atan2(back.Y, back.X));
    co_await PlayScript("wait 1.5");
    // With 40 bubbles before, at most 38 may be left: the shot has to clear more than itself.
    EXPECT_LE(CountBubbles(), before - 2);
  }
  EXPECT_FALSE(FindObject("hint_sling_energy")) << "no energy was reached";
}
TEST_F(Tutorial, IsLearntByCopyingTheHand) { Play(CopyTheHand); }

// The first blow is what the darkness is for.
Task<> FollowTheFirstBlow() {
  co_await PlayScript("wait 4");
  const Task<> blow = PlayUntil([] { return IsShown("blow"); });
  co_await blow;
  EXPECT_TRUE(IsDark());
  EXPECT_EQ(FindObject("blow")->FindByPath("Canvas/Pivot/Punch")->Layer, Layers::Find("Highlight"));
}
TEST_F(Tutorial, ShowsTheFirstBlowInTheDark) { Play(FollowTheFirstBlow); }

// Who taps while the rival speaks means the words, not the match below them.
Task<> TapOnTheRivalsWords() {
  co_await PlayScript("wait 4");
  for (const char* words : {"Ouch", "See that"}) {
    co_await PlayUntil(words);
    co_await TapAt({135, 200});
    co_await PlayScript("wait 0.3");
    // The reproach stays in the scene and is merely transparent, so its alpha is checked and not
    // its existence.
    const SceneObject& reproach = *FindObject("OpponentsTurn")->FindByPath("Place/Message");
    EXPECT_EQ(reproach.Find<CanvasGroup>()->Alpha(), 0) << words;
  }
}
TEST_F(Tutorial, TellsNobodyOffWhoTapsToGoOn) { Play(TapOnTheRivalsWords); }

// Screens of other shapes have it at another place.
Task<> LookAtTheRivalsHealth() {
  co_await PlayScript("wait 4");
  co_await PlayUntil("Every pop");
  co_await PlayScript("wait 2");
  // Ends the test with a clear message; the lookup below would otherwise use a hint that isn't
  // there.
  if (!IsShown("hint_health")) throw base::Error("no hint comes");
  const auto* rig = FindInScenes<client::CameraRigView>();
  const Vector2 hint = rig->UI()->WorldToScreen(FindObject("hint_health")->WorldPosition()).XY();
  const auto& bar = *client::PlayerUI::Instance->Boosters[1]->HealthBar();
  // Hint and bar are seen by different cameras, so their world positions can't be compared. Each
  // is taken to the screen by its own camera, and there they may be less than 2 apart.
  EXPECT_LT((hint - OnScreen(bar.Object().WorldPosition())).Length(), 2);
}
TEST_F(Tutorial, PointsAtTheRivalsHealth) { Play(LookAtTheRivalsHealth); }

// Who hasn't finished it gets it again.
Task<> RestartApp() {
  for (const char* moment : Moments) {
    SCOPED_TRACE(moment);
    co_await PlayScript("wait 4");
    co_await PlayUntil(moment);
    // The restart is put off instead of being called from within this coroutine, which goes on to
    // check what is left.
    Engine::CallLater([] { client::ServiceLocator::AppServices().RestartApp(); });
    co_await PlayScript("wait 0.2");  // the next one hasn't begun
    ExpectNothingLeft();
  }
}
TEST_F(Tutorial, BeginsAnewWithTheApp) { Play(RestartApp); }

// Hands the moment to CloseAtMoment(), which takes no arguments; it has to be set before each
// Play().
const char* closedAt;
Task<> CloseAtMoment() {
  co_await PlayScript("wait 4");
  co_await PlayUntil(closedAt);
}
TEST_F(Tutorial, BeginsAnewAfterTheGameWasClosed) {
  for (const char* moment : Moments) {
    SCOPED_TRACE(moment);
    closedAt = moment;
    // Each round opens the game again. If an unfinished lesson counted as done, PlayUntil() would
    // find no such moment and run into its limit.
    Play(CloseAtMoment);
  }
}

// A hint that isn't there makes the script fail as the match begins.
Task<> PlayWithoutLesson() {
  co_await PlayScript("wait 4");
  co_await PlayUntil("You against me");
  // Waits for silence, not for the end of the lesson's director: "What a match" below is again
  // read from underneath one.
  const Task<> failure = PlayUntil([] { return Moment().empty(); });
  co_await failure;
  co_await Delay(0.5f);
  EXPECT_FALSE(IsDark());
  co_await PlayUntil("What a match");
  co_await PlayUntil(IsInMenu);
  ExpectNothingLeft();
}
TEST_F(Tutorial, LeavesAMatchWhenItsScriptFails) {
  Play(PlayWithoutLesson,
       ChangedAssets(
           folder / "assets", "settings/tutorial.json",
           R"("PlayerFirstTurnSlingSwipeIdler": \{"AnimationDelay": [\d.]+, "IdlerView": "[^"]+")",
           R"("PlayerFirstTurnSlingSwipeIdler": {"AnimationDelay": 2, "IdlerView": "")"));
  // The failure has to be reported, and it is expected here, so the list is emptied after the
  // check.
  EXPECT_FALSE(faults.empty());
  faults.clear();
}

Task<> FinishWithoutServer() {
  co_await PlayScript("wait 4");
  co_await PlayUntil("What a match");
  // From here on the app talks to a local port instead of the inside server, so the end of the
  // lesson can't be reported there.
  client::Comm::Uri = "http://127.0.0.1:9";
  co_await PlayUntil(IsInMenu);
  co_await PlayScript("wait 5");
  // The address is shared by the whole process and would otherwise still be wrong in the second
  // Play().
  client::Comm::Uri = InsideAddress;
  ExpectNothingLeft();
}
Task<> ExpectMenu() {
  co_await PlayScript("until Play/Button\nwait 0.5");
  EXPECT_TRUE(IsInMenu());
}
TEST_F(Tutorial, IsDoneWithoutTheServerToo) {
  Play(FinishWithoutServer);
  // Opens the app once more: it has to know that the lesson is over although the server was out of
  // reach when it ended.
  Play(ExpectMenu);
}

}  // namespace
}  // namespace game
