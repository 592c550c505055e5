// Where the question "OK?" stands: a tap too many answers it by chance if a button comes up where the
// player has just tapped, and nobody can aim at what a plate covers.
#include "client/hud/hud_test.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/hud/trays/split_tray.h"
#include "client/hud/trays/tray_slot.h"
#include "client/match/special/base_knick_knack_controller.h"
#include "engine/ui/hit_area.h"

namespace client {
namespace {

using simulation::InputCommand;

// One special shot to try: who plays, and what is selected.
struct Question {
  const char* Name;
  BoosterType Booster;
  int KnickKnack;  // its slot; -1: the character's own shot
};

// GoogleTest finds this by its name and prints the case with it when a test fails.
void PrintTo(const Question& question, std::ostream* out) { *out << question.Name; }

// Rects that only touch don't overlap: the common part needs a width and a height above zero.
bool Overlap(Rect a, Rect b) {
  const Vector2 common = Intersection(a, b).Size;
  return common.X > 0 && common.Y > 0;
}

class QuestionTest : public HudTest, public testing::WithParamInterface<Question> {
 protected:
  QuestionTest() { services.Add<IHighlightService, TestHighlights>(); }

  // On the screen.
  Rect AreaOf(const SceneObject& object, Vector3 center, Vector3 size) const {
    // Only two opposite corners go through the camera. That is enough for what faces it upright;
    // the box of a turned object would come out wrong.
    const Vector2 low = cameras.Game()->WorldToScreen(object.ToWorld(center - size / 2)).XY();
    const Vector2 high = cameras.Game()->WorldToScreen(object.ToWorld(center + size / 2)).XY();
    return {low, high - low};
  }
  Rect AreaOf(const SceneObject& object) const {
    // The cast is to a reference, so it throws for an object that has no rect of its own.
    const Rect own = dynamic_cast<const UiObject&>(object).Rect();
    return AreaOf(object, own.Center(), own.Size);
  }
  // The slots, and how the players are.
  std::vector<Rect> WhatStaysInSight() const {
    std::vector<Rect> all;
    for (const auto& pod : hud->Boosters) all.push_back(AreaOf(pod->HealthBar()->Object()));
    for (const auto* slot : hud->Object().FindAllInChildren<BaseKnickKnackController>())
      all.push_back(AreaOf(slot->Object()));
    // A slot counts by its hit area, which is what a finger can reach, and only while there is
    // something in it.
    for (const auto& slot : hud->GetPlayerSplitTrayUI(me).Row->Slots)
      if (const auto* area = slot->Object().Find<HitArea>(); slot->Count() > 0)
        all.push_back(AreaOf(slot->Object(), area->Center, area->Size));
    return all;
  }
};

// Selects the shot in a running battle, waits for the popup, and measures it at three screen
// heights. Each plate must lie below the board, wholly on the screen, and clear of the slots, the
// health bars and the other plates.
TEST_P(QuestionTest, CoversNeitherWhatIsTappedNorWhereOneAims) {
  booster = GetParam().Booster;
  // The character's own shot has to be ready in the first turn, so it needs no bubbles then.
  bubblesToCharge = GetParam().KnickKnack < 0 ? 0 : 1000;
  Play("battle");
  cameras.Game()->Settings = {.FieldOfView = 30};  // as in the game
  ASSERT_TRUE(UntilMyTurn());
  Frames(90);  // the trays have come in
  if (GetParam().KnickKnack < 0)
    LocalInput::Instance->SetInputCommand(me.Seat(), InputCommand::SelectBooster);
  else
    LocalInput::Instance->SetInputCommand(me.Seat(), InputCommand::SelectKnickKnack,
                                          static_cast<uint8_t>(GetParam().KnickKnack));
  // The command goes through the match's input, so the popup isn't there at once.
  ASSERT_TRUE(Until([] { return FindInScenes<TwoStepConfirmationPopup>() != nullptr; }));
  // The popup grows from a scale of zero. Measured too early, its plates would be too small, and
  // would pass for that reason alone.
  Frames(60);

  // This stays valid for all the heights, as the popup is arranged anew and not created anew.
  const SceneObject& shown =
      *FindInScenes<TwoStepConfirmationPopup>()->Object().FindByPath("Canvas/View/Shown");
  // With a width of 1080 these are 1.33, 1.78 and 2.33 times as high as wide.
  for (const float height : {1440.0f, 1920.0f, 2520.0f}) {
    SCOPED_TRACE(height);
    Screen::Set({1080, height});  // while it asks
    // The popup arranges itself after each update, so the new size takes effect only once frames
    // have run.
    Frames(5);
    const std::vector<Rect> inSight = WhatStaysInSight();
    // With too short a list, the loop over it below would pass without having checked much.
    ASSERT_GE(inSight.size(), 7u);
    std::vector<Rect> plates{AreaOf(*shown.FindByPath("Buttons/Ok")),
                             AreaOf(*shown.FindByPath("Buttons/Cancel"))};
    // The tip goes by one of two names. With OK and Cancel, exactly one of them has to be found to
    // make three plates.
    for (const char* tip : {"Tip", "Caption"})
      if (const SceneObject* object = FindObject(tip)) plates.push_back(AreaOf(*object));
    EXPECT_EQ(plates.size(), 3u);

    const Bounds board = hud->Object().FindByPath("Ground/Board")->Find<Renderer>()->WorldBounds();
    // The board's lower edge: screen heights count upwards here, so a plate below it has a smaller
    // Y.
    const float boardsEdge = cameras.Game()->WorldToScreen(board.Min).Y;
    for (size_t i = 0; i < plates.size(); ++i) {
      SCOPED_TRACE(i);
      EXPECT_LT(plates[i].Max().Y, boardsEdge);
      EXPECT_EQ(Intersection(plates[i], {{}, Screen::Size()}), plates[i]);  // all of it is seen
      for (const Rect& other : inSight) EXPECT_FALSE(Overlap(plates[i], other));
      // Compares only with the plates before it, so each pair is checked once and none with
      // itself.
      for (size_t other = 0; other < i; ++other) EXPECT_FALSE(Overlap(plates[i], plates[other]));
    }
  }
}

// The last argument makes each Name a part of its test's name, so it must be unique, and have no
// spaces.
INSTANTIATE_TEST_SUITE_P(, QuestionTest,
                         testing::Values(Question{"Scissors", BoosterType::Exploder, 0},
                                         Question{"Laser", BoosterType::Exploder, 1},
                                         Question{"Captain", BoosterType::Exploder, -1},
                                         Question{"Riziv", BoosterType::BouncingBooster, -1},
                                         Question{"Gunner", BoosterType::Gunner, -1},
                                         Question{"Vizodo", BoosterType::BubblesChanger, -1},
                                         Question{"Zezizur", BoosterType::DadorovArarezez, -1}),
                         [](const auto& test) { return std::string(test.param.Name); });

}  // namespace
}  // namespace client
