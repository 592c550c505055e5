// For who makes figures: each booster's character in each of the poses that the face-off may show.
#pragma once

#include <vector>

#include "client/match/booster.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "engine/text/label.h"

namespace client {

struct BubbleConfig;

namespace PoseTester {

class VersusPoseTesterItem : public Component {
 public:
  Ref<Label> Title;
  Ref<client::Render3DAs2D> Render3DAs2D;

 private:
  friend FIELDS_OF(VersusPoseTesterItem, Component, Title, Render3DAs2D)
};

class VersusPoseTester : public Component {
 public:
  static constexpr const char* TestPose = "Catwalk_Test_1_Gizmo";  // an empty stage

  void OnStarted() override { showAll(); }

 private:
  Task<> showAll();
  void add(const BubbleConfig& character, BoosterAnimation pose);

  Ref<SceneObject> itemRoot;
  Asset<VersusPoseTesterItem> itemPrefab;
  std::vector<BoosterAnimation> poses;

  friend FIELDS_OF(VersusPoseTester, Component, itemRoot, itemPrefab, poses)
};

}  // namespace PoseTester
}  // namespace client
