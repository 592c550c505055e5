// What single kinds of bubbles do on the screen.
#include <gtest/gtest.h>

#include "client/match/played_match_test.h"
#include "client/match/views/bubble_view.h"
#include "client/match/views/bubbles/bomb.h"
#include "client/match/views/bubbles/normal.h"
#include "client/match/views/bubbles/stone.h"
#include "client/match/views/entity_visual_updater.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/scene/instantiate.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"

namespace client {
namespace {

// Runs a match beside a board scene, so that tests can change the simulation's frame and look at
// the views that follow from it. Views lag behind the frame, so tests let some frames pass before
// they look.
class BubblesOnBoard : public testing::Test {
 protected:
  BubblesOnBoard() {
    SceneObject& scene = Instantiate(Resources::Load<SceneObject>("Bubbles/board"));
    scene.FindByPath("Effects")->Destroy();  // they want a whole display
    scene.FindByPath("Synced")->Destroy();
    views = scene.FindInChildren<EntityVisualUpdater>();
    match.Start();
    // Placing bubbles and asking for the active player's colour both need a match that is under
    // way.
    match.Until([&] { return match.F().HasActivePlayer(); });
    match.Frames(240);
    while (!match.F().Board().Get(match.F(), cell)) ++cell;
  }

  // Puts it onto the board, and answers what is shown of it.
  BubbleView& Place(BubbleType type, uint8_t subType = 0) {
    // The pointer is used just for the handle, before more frames run.
    const simulation::Bubble* bubble =
        simulation::BubbleHelper::PlaceBubble(match.F(), cell, type, subType, false, false);
    entity = bubble->entity;
    // Gives the updater time to make the view, which FindView needs below.
    match.Frames(2);
    return dynamic_cast<BubbleView&>(*views->FindView(entity));
  }
  template <class Event>
  void Raise(Event event) {
    // Handlers reach the frame through the event's Game, so it has to be set before they are
    // called.
    event.Game = RunningMatch();
    lockstep::SimulationEvents::Default().Raise(event);
  }

  PlayedMatch match;
  Ref<EntityVisualUpdater> views;
  // Moved on from 0 to the first cell that holds a bubble; this relies on the board not being
  // empty.
  int cell = 0;
  // What Place put down last; a test may point it at another entity.
  lockstep::EntityHandle entity;
};

TEST_F(BubblesOnBoard, AreShownAsWhatTheyBecome) {
  BubbleView& view = Place(BubbleType::Normal, 2);
  // The reference turns empty once its object is destroyed, which shows that the old marble was
  // replaced and not repainted.
  const Ref<Bubbles::Bubble> before = view.Bubble->Bubble;
  match.F().Get<simulation::Bubble>(entity).SubType = 3;
  match.Frames(2);
  EXPECT_FALSE(before);
  EXPECT_EQ(view.Bubble->Subtype, 3);
  // A single child means that the new marble isn't laid over the old one.
  EXPECT_EQ(view.Bubble->AnimationTransform().Children().size(), 1u);

  const auto isLit = [&] {
    return view.Object().FindInChildren<MeshRenderer>()->SharedMaterial()->IsOn("_HIGHLIGHT_ON");
  };
  match.F().Get<simulation::Bubble>(entity).highlight = true;
  match.Frames(1);
  EXPECT_TRUE(isLit());
  match.F().Get<simulation::Bubble>(entity).highlight = false;
  match.Frames(1);
  EXPECT_FALSE(isLit());
}

// Half a turn each time, also when the next turn begins before they are through.
TEST_F(BubblesOnBoard, MarblesOfThePlayersColorTurnOver) {
  const auto color = match.F().ActivePlayer().BoosterColor;
  for (const bool isTheirs : {true, false}) {
    // The next of four colours, going round: 3 becomes 0.
    const auto other = static_cast<uint8_t>((color + 1) % 4);
    BubbleView& view = Place(BubbleType::Normal, isTheirs ? color : other);
    SceneObject& pivot = *view.Bubble->Bubble->Object().FindByPath("Pivot");
    // This is 1 at rest and after half a turn, and 0 when seen from the side. Below 0.9 it is more
    // than about 25 degrees away from either.
    const auto turned = [&] { return std::fabs((pivot.Rotation() * Forward).Z); };
    Raise(simulation::EventTurnStarted{{}, match.F().ActivePlayerRef()});
    match.Frames(30);
    EXPECT_EQ(turned() < 0.9f, isTheirs);
    // Comes while the first turn is still going on. That one is completed at 180 degrees, so the
    // second ends at 360 and the marble faces along the axis again.
    Raise(simulation::EventTurnStarted{{}, match.F().ActivePlayerRef()});
    match.Frames(90);
    EXPECT_NEAR(turned(), 1, 0.001f);
  }
}

TEST_F(BubblesOnBoard, StonesShowWhetherTheyAreWhole) {
  SceneObject& stone = Place(BubbleType::Stone).Bubble->Bubble->Object();
  // Lets two frames pass at each call, so that a changed count can reach the view, and checks that
  // exactly one of the two looks is active.
  const auto isWhole = [&] {
    match.Frames(2);
    EXPECT_NE(stone.FindByPath("Whole")->IsActive(), stone.FindByPath("Damaged")->IsActive());
    return stone.FindByPath("Whole")->IsActive();
  };
  EXPECT_TRUE(isWhole());
  --match.F().Get<simulation::HitPoints>(entity).Value;
  EXPECT_FALSE(isWhole());
  // Going back up shows that the look follows the count and isn't fixed by the first hit.
  ++match.F().Get<simulation::HitPoints>(entity).Value;
  EXPECT_TRUE(isWhole());
}

TEST_F(BubblesOnBoard, GrowingBombsTellTheirStrength) {
  const auto* label = Place(BubbleType::ImprovingBomb).Object().FindInChildren<Label>();
  EXPECT_EQ(label->Text(), "x1");
  // A handle that isn't the placed bomb's, so the label must not change.
  Raise(simulation::EventBombUpdated{{}, {7, 7}, 5});  // another one
  EXPECT_EQ(label->Text(), "x1");
  Raise(simulation::EventBombUpdated{{}, entity, 3});
  EXPECT_EQ(label->Text(), "x3");
}

// Being lit shakes it, which shows it anew; what falls is a copy, and no bomb any more.
TEST_F(BubblesOnBoard, GrownBombsKeepTheirStrengthUntilTheyFall) {
  // Looks the view up anew at each call, since the label may have been replaced and entity is
  // changed further down.
  const auto told = [&] {
    return views->FindView(entity)->Object().FindInChildren<Label>()->Text();
  };
  BubbleView& view = Place(BubbleType::ImprovingBomb);
  // Written into the frame without an event, so the label can learn of it just by reading the
  // component.
  match.F().Get<simulation::ImprovingBombComponent>(entity).Value = 3;
  simulation::EventRequestBubbleShake shake{{}, static_cast<uint16_t>(cell)};
  // Set by hand, as this event goes straight to the view and not through Raise.
  shake.Game = RunningMatch();
  view.AnimateBubbleShake(shake);
  match.Frames(2);
  EXPECT_EQ(told(), "x3");

  match.F().Board().DetachBubble(match.F(), cell, false);
  match.Frames(2);
  // Leaves the falling copy in entity, so that told asks for its view.
  match.F().Scan<simulation::DetachedBubble>(
      [&](lockstep::EntityHandle falling, const simulation::DetachedBubble&) { entity = falling; });
  // The type is kept, so the empty label below comes from the falling and not from a change of
  // type.
  EXPECT_EQ(match.F().Get<simulation::Bubble>(entity).Type, BubbleType::ImprovingBomb);
  EXPECT_EQ(told(), "");
}

}  // namespace
}  // namespace client
