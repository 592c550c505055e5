// The part of the frame in which all cameras draw.
#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/card.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/program.h"
#include "engine/draw/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/time/engine.h"

namespace engine {

// Draws all cameras of a frame, target by target. The lists are members only so that their memory
// is reused; each is filled anew before use.
class CameraPass {
 public:
  void Run();

 private:
  void collectCameras();
  void draw(const Camera& camera);

  std::vector<Camera*> cameras;
  struct Seen {
    // Compared from left to right: sorting layer, order within it, the negative distance, so that
    // far things come first, then rank. The serial settles what is still equal.
    std::tuple<int, int, float, int, uint32_t> Order;
    Renderer* What;
  };
  std::vector<Seen> seen;
  DrawList list;
};

namespace {

// Whether a box may be in view.
bool IsInView(const Bounds& bounds, const Matrix& view, const CameraSettings& camera,
              float aspect) {
  const Bounds box = Transformed(bounds, view);
  if (box.Max.Z < camera.Near || box.Min.Z > camera.Far) return false;
  // Measured at the far end of the box, where a perspective view is widest. So a box may pass
  // without being seen, but a visible one isn't dropped.
  const float height = camera.IsOrthographic
                           ? camera.OrthographicSize
                           : std::tan(camera.FieldOfView * ToRadians / 2) * box.Max.Z;
  const float width = height * aspect;
  return box.Max.X >= -width && box.Min.X <= width && box.Max.Y >= -height && box.Min.Y <= height;
}

void Prepare(const CameraSettings& camera, Vector2 size, bool withColor) {
  // Clearing obeys this limit, so the window beside the screen keeps its colour.
  Limit(0, 0, static_cast<int>(size.X), static_cast<int>(size.Y));
  const Color color = camera.ClearsColor ? camera.ClearColor : Clear;
  // Colours on the card are already multiplied by their alpha, as in card.cpp.
  glClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
  glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | (withColor ? GL_COLOR_BUFFER_BIT : 0));
}

CameraPass pass;
const FrameHook drawing(Phase::Draw, [] {
  if (Window::IsOpen()) pass.Run();
});

}  // namespace

void CameraPass::collectCameras() {
  cameras.clear();
  // Cameras with a picture of their own always take part; those for the screen only while somebody
  // watches.
  for (Camera* camera : Camera::All())
    if (camera->IsRunning() && (camera->Settings.Target || Window::IsWatched()))
      cameras.push_back(camera);
  // An overlay of a running camera is drawn by that one. If its owner doesn't run, it draws by
  // itself like any other.
  const auto isOverlay = [](const Camera* camera) {
    for (const Camera* other : Camera::All())
      if (other->IsRunning())
        for (const Ref<Camera>& overlay : other->Overlays)
          if (overlay == camera) return true;
    return false;
  };
  std::erase_if(cameras, isOverlay);

  // Pictures come first: the screen shows them.
  std::sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) {
    const auto order = [](const Camera& camera) {
      // False sorts before true, so cameras with a target lead.
      return std::tuple(!camera.Settings.Target, camera.Settings.Depth, camera.serial);
    };
    return order(*a) < order(*b);
  });
  // What goes onto the same picture is drawn in one go.
  for (auto next = cameras.begin(); next != cameras.end();) {
    // Moves later cameras with the same target up behind this one and keeps the order otherwise:
    // targets A, B, A become A, A, B. Run relies on this to begin and end each target just once.
    const Texture* target = (*next++)->Settings.Target.Get();
    for (auto other = next; other != cameras.end(); ++other)
      if ((*other)->Settings.Target.Get() == target) std::rotate(next++, other, other + 1);
  }
}

void CameraPass::Run() {
  DrawFigures::Last = {};
  collectCameras();
  for (size_t i = 0; i < cameras.size(); ++i) {
    const CameraSettings& settings = cameras[i]->Settings;
    const Texture* target = settings.Target.Get();
    const auto isOnSame = [&](size_t other) {
      return other < cameras.size() && cameras[other]->Settings.Target == settings.Target;
    };
    // The first camera on a target clears its colour in any case, since old contents would show
    // through otherwise; without ClearsColor it clears to Clear.
    const bool isFirst = i == 0 || !isOnSame(i - 1);
    if (isFirst) BeginTarget(target, cameras[i]->Size());
    Prepare(settings, cameras[i]->Size(), isFirst || settings.ClearsColor);
    draw(*cameras[i]);
    for (const Ref<Camera>& overlay : cameras[i]->Overlays) {
      if (!overlay || !overlay->IsRunning()) continue;
      // Only depth and stencil are cleared, so the overlay lies in front of everything drawn
      // before and the picture stays.
      Prepare(overlay->Settings, overlay->Size(), false);
      draw(*overlay);
    }
    // Only after the last camera on it, because ending a target gives up its depth and samples.
    if (!isOnSame(i + 1)) EndTarget(target, cameras[i]->Size());
  }
  ForgetOldMaterials();
  TidyPages();
}

void CameraPass::draw(const Camera& camera) {
  // Time spent on the card is taken off at both ends, so that Seconds grows by the rest alone.
  const double start = SecondsOfWork() - DrawFigures::Last.SecondsOnCard;
  const View view{camera.View(), camera.Projection(), camera.Size()};
  seen.clear();
  for (Renderer* renderer : Renderer::All()) {
    // A renderer's layer is the number of a bit in the mask: layer 3 needs the bit of value 8.
    if (!renderer->IsRunning() ||
        !(camera.Settings.LayerMask >> renderer->Object().Layer & uint32_t{1}))
      continue;
    const Bounds bounds = renderer->WorldBounds();
    if (!IsInView(bounds, view.World, camera.Settings, view.Size.X / view.Size.Y)) continue;
    // Things that were put at one distance must not be torn apart by rounding.
    const float distance = std::round(view.World.Point(bounds.Center()).Z * 1024);
    // In steps of 1/1024: a thing at distance 10 gets -10240 and is drawn before one at 2 with
    // -2048.
    seen.push_back({{renderer->SortingLayer, renderer->SortingOrder, -distance, renderer->Rank(),
                     renderer->serial},
                    renderer});
  }
  std::sort(seen.begin(), seen.end(),
            [](const Seen& a, const Seen& b) { return a.Order < b.Order; });
  list.Commands.clear();
  for (const Seen& one : seen)
    World::Call(*one.What, "Draw", [&] { one.What->Draw(camera, list); });
  // The renderers have only filled the list; here it is drawn, in the sorted order.
  Paint(list, view);
  DrawFigures::Last.Seconds += SecondsOfWork() - DrawFigures::Last.SecondsOnCard - start;
}

}  // namespace engine
