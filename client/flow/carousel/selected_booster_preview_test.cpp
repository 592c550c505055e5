/*
 * Checks on the real menu page that the character faces the player during a change of booster,
 * turns away under a dragging finger and comes back after its release. The fixture loads the built
 * assets and theme and registers the sound and bubble set services that the preview asks for.
 */
#include "client/flow/carousel/selected_booster_preview.h"

#include "client/core/services/test_services.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/noted_services_test.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

class MenuFigureTest : public UiTest {
 protected:
  MenuFigureTest() {
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    services.Add<ISfxService, NotedSounds>();
    services.Add<IBubbleSetService, BubbleSetService>().SetBubbleSet(
        Resources::Load<BubbleSet>("settings/bubble_set"));
  }
  ~MenuFigureTest() override { Resources::SetFolder("assets"); }

  // 1 where he faces the player, -1 where he turns his back.
  float Facing() const {
    // For a turn about the vertical this is the cosine of the angle, so 0.99 allows about 8
    // degrees.
    const auto& shown = *canvas.FindInChildren<Render3DAs2D>()->RenderTarget;
    return (shown.RotationSubject->Rotation() * Forward).Z;
  }

  TestServices services;
};

// Many a finger only means the cards below him.
TEST_F(MenuFigureTest, FacesThePlayerWheneverNoFingerTurnsHim) {
  const auto menu = Resources::Load<SceneObject>("ui/menu/page");
  const auto& place = menu->FindInChildren<SelectedBoosterPreview>(Include::All)->Object();
  auto& figure = *Instantiate(place, &canvas).Find<SelectedBoosterPreview>();
  figure.SetBooster(BoosterType::Exploder, true);
  // The preview has to start first, since Play does nothing before that and the next change would
  // show no one new.
  Frames(2);
  figure.SetBooster(BoosterType::Piercer, false);
  for (int frame = 0; frame < 50; ++frame) {
    Frames(1);
    EXPECT_GT(Facing(), 0.99f) << frame;
  }

  Drag({600, 100}, {100, 100});
  // The resting finger keeps him from turning back while the speed from the drag carries him on.
  for (int frame = 0; frame < 50; ++frame) Finger(TouchPhase::Stationary, {100, 100});
  EXPECT_LT(Facing(), 0);
  Finger(TouchPhase::Ended, {100, 100});
  Frames(100);
  EXPECT_GT(Facing(), 0.99f);
}

}  // namespace
}  // namespace client
