/*
 * Raises parts of the interface to the highlight's sorting layer and puts them back. An object
 * with a canvas has its settings recorded and changed, while one without gets a canvas that is
 * destroyed on reverting. The two kinds are kept in separate lists, since they are undone
 * differently.
 */
#include "client/presentation/highlight/highlight_ui_sorting_handler.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/presentation/highlight_service.h"
#include "engine/scene/layers.h"

namespace client {

HighlightUISortingHandler::HighlightUISortingHandler(const std::string& sortingLayerName)
    : sortingLayerId(Layers::FindSorting(sortingLayerName)) {}

void HighlightUISortingHandler::HandleUISortingLayers(
    const std::vector<Ref<SceneObject>>& uiGroup) {
  if (uiGroup.empty())
    Brackwenlog::LogWarning("Failed UI group highlight, given highlight UI group is empty.",
                            {HighlightService::LogTag});
  for (const auto& uiObject : uiGroup) {
    if (!uiObject) continue;
    if (auto* canvas = uiObject->Find<Canvas>())
      HandleExistingCanvas(*canvas);
    else
      HandleNewCanvas(*uiObject);
  }
}

void HighlightUISortingHandler::HandleExistingCanvas(Canvas& canvas) {
  const auto isIn = [&canvas](const std::vector<Ref<Canvas>>& canvases) {
    return std::find(canvases.begin(), canvases.end(), &canvas) != canvases.end();
  };
  // An object named twice has a canvas by its second turn, perhaps one added here. Recording it
  // again would save the lifted values as the former ones.
  if (isIn(newCanvases) || isIn(existedCanvases)) return;  // named twice
  existedCanvases.push_back(canvas);
  // Pushed together with the canvas, so that one index serves both lists.
  existedCanvasesData.push_back({canvas.SortingLayer, canvas.HasOwnSorting});
  Lift(canvas);
}

void HighlightUISortingHandler::HandleNewCanvas(SceneObject& uiObject) {
  Canvas& canvas = uiObject.Add<Canvas>();
  newCanvases.push_back(canvas);
  Lift(canvas);
}

void HighlightUISortingHandler::Lift(Canvas& canvas) const {
  canvas.HasOwnSorting = true;
  canvas.SortingLayer = sortingLayerId;
}

void HighlightUISortingHandler::RevertUISortingLayers() {
  for (const auto& canvas : std::exchange(newCanvases, {}))
    if (canvas) canvas->Destroy();
  for (size_t i = 0; i < existedCanvases.size(); ++i) {
    // A canvas destroyed meanwhile is skipped but keeps its place, so later ones still meet their
    // own data.
    if (!existedCanvases[i]) continue;
    existedCanvases[i]->SortingLayer = existedCanvasesData[i].SortingLayerId;
    existedCanvases[i]->HasOwnSorting = existedCanvasesData[i].SortingLayerOverride;
  }
  existedCanvases.clear();
  existedCanvasesData.clear();
}

}  // namespace client
