// What it costs the frame in which a hint of the tutorial begins to search the board for a shot.
#include <benchmark/benchmark.h>

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/played_match_test.h"
#include "client/presentation/i_highlight_service.h"
#include "client/tutorial/idler_views.h"
#include "engine/scene/instantiate.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

// Times two searches on the board of a running match: a hint's animation, and the search for an
// energy bubble to pop. FullBoard brings the match to the person's move with a chosen pattern of
// bubbles, and each benchmark builds one before its loop, so that this stays out of the figures.
// The highlight service shows nothing and just keeps the number of groups it was last asked to
// lift.
struct NoHighlight : IHighlightService {
  void Activate() override {}
  void Highlight(std::shared_ptr<HighlightDefinition> definition, bool, bool) override {
    Lifted = definition->HighlightObjectsGroups->size();
  }
  void ReplaceHighlight(std::shared_ptr<HighlightDefinition>, bool, bool) override {}
  void ClearHighlight(bool, bool) override {}
  void DarkenScreen(bool) override {}
  size_t Lifted = 0;
};

struct FullBoard : PlayedMatch {
  explicit FullBoard(int pattern) {
    Instantiate(Resources::Load<SceneObject>("Bubbles/board"));
    Start(BoosterType::Exploder, "tutorial");
    Until([&] { return LauncherAim::IsPersonsMove(F()); });
    simulation::ReplacePatternsCommand replace;
    replace.PatternIndex = pattern;
    RunningMatch()->SendCommand(replace);
    // These frames have to come before the second wait: its condition has just been true for the
    // old board, so alone it could end before the command has had its effect.
    Frames(180);
    Until([&] { return LauncherAim::IsPersonsMove(F()); });
  }
};

void BestMatch(benchmark::State& state) {
  FullBoard match(0);
  auto& highlight = match.services.Add<IHighlightService, NoHighlight>();
  IdlerView& hint = Instantiate(Resources::Load<IdlerView>("ui/tutorial/hint_match"));
  for (auto _ : state) hint.PlayAnimation();
  // Lifted stays 0 if the hint never asks for a highlight, and a single group doesn't count as a
  // match either. Without this check a search that fails early would pass for a fast one.
  if (highlight.Lifted < 2) state.SkipWithError("no match was found");
  state.SetLabel("goal: 2 ms");
}
BENCHMARK(BestMatch)->Unit(benchmark::kMicrosecond);

void EnergyBubble(benchmark::State& state) {
  FullBoard match(1);
  EntityVisual* found = nullptr;
  for (auto _ : state) found = FindEnergyBubbleToPop(match.F(), 20);
  if (!found) state.SkipWithError("no energy was found");
  state.SetLabel("goal: 2 ms");
}
BENCHMARK(EnergyBubble)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
