/*
 * Lays out one item for each pair of booster and pose, so 3 boosters and 4 poses give 12. showAll
 * waits for the catalogue and walks through the boosters; add makes the item, puts the figure on
 * an empty stage and sets its pose.
 */
#include "client/flow/versus/versus_pose_tester.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/flow/versus/versus_scene_screen.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"

namespace client::PoseTester {

REGISTER_TYPE(VersusPoseTesterItem, "PoseTester.VersusPoseTesterItem")
REGISTER_TYPE(VersusPoseTester, "PoseTester.VersusPoseTester")

Task<> VersusPoseTester::showAll() {
  BubbleSet& catalogue = ServiceLocator::BubbleSetService().BubbleSet();
  // Awaited before the first BubbleDef, which reads from this catalogue.
  co_await catalogue.LoadBubblesConfig();
  for (const auto& booster : DescribeEnum(base::Of<BoosterType>{})) {
    // A booster with no definition or no prefab gets a warning instead of items, and the loop goes
    // on.
    const BubbleConfig* character = catalogue.BubbleDef(booster.Value);
    if (character && !character->Prefabs.empty())
      for (const BoosterAnimation pose : poses) add(*character, pose);
    else
      Brackwenlog::LogWarning(catalogue.BoosterPreviewConfig(booster.Value).SimpleName +
                              " has no template");
  }
}

void VersusPoseTester::add(const BubbleConfig& character, BoosterAnimation pose) {
  const VersusPoseTesterItem& item = Instantiate(itemPrefab, itemRoot);
  item.Title->SetText(character.SimpleName + " - " + base::NameOf(pose));
  const CatwalkPrefab* stage = item.Render3DAs2D->SetCatwalkPrefab(TestPose);
  // The item stays, with its title but no figure.
  if (!stage) return;
  // Index 0 exists, because showAll has ruled out an empty list.
  SceneObject& figure = Instantiate(*character.Prefabs[0], stage->RotationSubject);
  GenericExtensions::SetLayerRecursively(figure, stage->Object().Layer);
  // Comes after the figure is on the stage, as the pose is meant for it.
  VersusSceneScreen::SetupRenderTargetInstance(item.Render3DAs2D, pose);
}

}  // namespace client::PoseTester
