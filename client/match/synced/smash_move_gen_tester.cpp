/*
 * Turns the bot's list of throws into coloured balls, one child object for each option, when the
 * "Test" operation is run. The options come from the predicted frame, and their quality picks the
 * colour.
 */
#include "client/match/synced/smash_move_gen_tester.h"

#include "client/match/match_frames.h"
#include "client/match/views/entity_pose.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/shape.h"
#include "engine/scene/type.h"
#include "simulation/bot/booster_moves.h"
#include "simulation/bot/generators.h"
#include "simulation/rules/board.h"

namespace client {

REGISTER_TYPE(SmashMoveGenTester)
void SmashMoveGenTester::Describe(Type<SmashMoveGenTester>& type) {
  type.Operation("Test", &SmashMoveGenTester::Test);
}

void SmashMoveGenTester::Test() {
  // Old marks go before the check for a match, so a run without one still clears the scene.
  for (SceneObject* mark : Object().Children()) mark->Destroy();
  simulation::Frame* f = PredictedFrame();
  if (!f || !f->HasActivePlayer()) return;
  for (const simulation::BallisticBotMoveOption& option :
       simulation::SmashAIMovesGen::GetMoveOptions(*f)) {
    // Quality is clamped to 0..1: 0.5 gives the colour halfway between both, and 3 counts as 1.
    const Color color =
        Lerp(badMoveColor, goodMoveColor, Clamp01(lockstep::ToFloat(option.Quality)));
    Sphere ball;
    ball.Radius = sphereRadius;
    auto mesh = MakeAsset<Mesh>();
    ball.Build(*mesh);
    for (Vertex& vertex : mesh->Vertices) vertex.Color = color;
    SceneObject& mark = SceneObject::New("Move", &Object());
    mark.Add<MeshRenderer>().Mesh = mesh;
    mark.SetWorldPosition(ToWorld(f->Board().GetWorldCoord(*f, option.BoardIndex)) +
                          Vector3{0, 0, zOffset});
  }
}

}  // namespace client
