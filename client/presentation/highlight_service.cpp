/*
 * Runs one highlight at a time through showing, fading out and undoing. Showing lifts objects and
 * interface parts, places the bright area and fades the darkness in. Replacing or clearing first
 * fades out, and only the end of that fade reverts the changes. A replacement then waits for the
 * next frame before it is shown by the same path as a first one.
 */
#include "client/presentation/highlight_service.h"

#include <cmath>

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/generic_extensions.h"
#include "client/presentation/camera/camera_utils.h"
#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(HighlightView)

HighlightService::HighlightService(const HighlightServiceConfig& settings)
    : config(settings),
      layerHandler(settings.highlightLayerName),
      sortingLayerHandler(settings.highlightSortingLayerName) {}

void HighlightService::Activate() {
  const auto prefab = Resources::Load<HighlightView>(config.viewPrefabPath);
  if (!prefab)
    throw base::Error("HighlightService Failed to load highlight view prefab from path: " +
                      config.viewPrefabPath);
  view = Instantiate(prefab);
  view->Object().Name = ViewName;
  view->Object().OutliveScenes();
}

// Without a view, requests to highlight and fades return early.
void HighlightService::Deactivate() {
  if (view) view->Object().Destroy();
  view = nullptr;
}

// --- Showing

void HighlightService::Highlight(std::shared_ptr<HighlightDefinition> definition,
                                 bool isUISpacePosition, bool animate) {
  if (!view) return;  // the app restarts
  if (currentHighlightDefinition || waiting.Definition)
    return ReplaceHighlight(std::move(definition), isUISpacePosition, animate);
  currentHighlightDefinition = definition;
  view->DimImage().SetEnabled(true);

  const HighlightType types = definition->HighlightType;
  if (Has(types, HighlightType::ObjectsGroup)) {
    layerHandler.CachePreviousLayers(*definition);
    view->ObjectsPicture().SetActive(true);
  }
  if (Has(types, HighlightType::UIGroup))
    sortingLayerHandler.HandleUISortingLayers(definition->HighlightUIGroup);
  if (Has(types, HighlightType::Area)) {
    // The result goes into the caller's own definition. Showing that definition again needs a new
    // position, or the flag that says it is already converted.
    if (!isUISpacePosition)
      definition->HighlightAreaPosition =
          CameraUtils::GameSpacePositionToUISpace(Vector3(definition->HighlightAreaPosition)).XY();
    view->HighlightMask().ApplyMask(*definition);
  }
  Fade(animate, true, {});
}

// A definition without type bits lifts nothing, yet counts as the current highlight and is cleared
// like one.
void HighlightService::DarkenScreen(bool) { Highlight(std::make_shared<HighlightDefinition>()); }

// --- Replacing and clearing

void HighlightService::ReplaceHighlight(std::shared_ptr<HighlightDefinition> newDefinition,
                                        bool isUISpacePosition, bool animate) {
  const Request next{std::move(newDefinition), isUISpacePosition, animate};
  // The old highlight is already undone here, so there is nothing to fade. The latest request
  // simply takes the place of the one that waits.
  if (waiting.Definition) {
    waiting = next;
    return;
  }
  if (!currentHighlightDefinition)
    return Brackwenlog::LogError("Failed to replace highlight, no highlight is currently active",
                                 {LogTag});
  Fade(animate, false, [this, next] { HandlePostFade(next); });
}

void HighlightService::ClearHighlight(bool animate, bool) {
  // Emptied first, so that a callback already set for the next frame finds nothing to show.
  waiting = {};
  if (!currentHighlightDefinition) return;
  Fade(animate, false, [this] { HandlePostFade({}); });
}

// Undoes what was done, also if the caller has written to the definition since.
void HighlightService::HandlePostFade(const Request& next) {
  layerHandler.RevertHighlightGroupLayers();
  view->ObjectsPicture().SetActive(false);
  view->HighlightMask().ClearMask();
  sortingLayerHandler.RevertUISortingLayers();
  view->DimImage().SetEnabled(false);  // it would cover the whole screen, unseen
  // Must be empty before the next highlight is shown, or that call would turn into another
  // replacement.
  currentHighlightDefinition = {};
  if (!next.Definition) return;
  waiting = next;
  GenericExtensions::NextFrame(*view, [this] {
    // Taken out before the call, since Highlight treats a filled request as a reason to replace
    // and would only store it again.
    const Request due = std::exchange(waiting, {});
    if (due.Definition) Highlight(due.Definition, due.IsUISpacePosition, due.Animate);
  });
}

// --- Fading

void HighlightService::Fade(bool animate, bool isIn, const Action& onComplete) {
  if (!view) return;
  // The completion of an earlier fade carries its own request. Dropping it lets the last call
  // decide what follows.
  KillTweens(&view->DimImage());  // without its completion
  if (animate) return AnimateFade(isIn, onComplete);
  InstantFade(isIn);
  if (onComplete) onComplete();
}

void HighlightService::AnimateFade(bool fadeIn, const Action& onComplete) {
  const float target = fadeIn ? config.fadeInValue : 0;
  const float way = std::abs(target - view->DimImage().Color().A);
  // The time shrinks with the distance, which keeps the pace even. With a duration of 0.4, going
  // from 0 to 0.65 takes 0.26 seconds, and from 0.325 only 0.13.
  Tween fade = FadeTo(view->DimImage(), target, config.fadeDuration * way);
  if (onComplete) fade.AddOnComplete(onComplete);
}

void HighlightService::InstantFade(bool fadeIn) {
  Image& image = view->DimImage();
  image.SetColor(image.Color().WithAlpha(fadeIn ? config.fadeInValue : 0));
}

}  // namespace client
