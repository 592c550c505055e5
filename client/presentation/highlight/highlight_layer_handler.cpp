/*
 * Moves objects to the highlight layer and later gives them back the layers they had. Lifting
 * fills a list in which a parent stands before its children, and reverting walks that list once,
 * front to back, and empties it.
 */
#include "client/presentation/highlight/highlight_layer_handler.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/presentation/highlight_service.h"
#include "engine/scene/layers.h"

namespace client {

HighlightLayerHandler::HighlightLayerHandler(const std::string& layerName)
    : highlightLayer(Layers::Find(layerName)) {}

void HighlightLayerHandler::CachePreviousLayers(const HighlightDefinition& definition) {
  const auto& groups = definition.HighlightObjectsGroups;
  if (!groups)
    return Brackwenlog::LogError("Failed object highlight, given highlight group is null.",
                                 {HighlightService::LogTag});
  if (groups->empty())
    return Brackwenlog::LogWarning("Failed object highlight, given highlight group is empty.",
                                   {HighlightService::LogTag});
  // Old entries are dropped without being restored, so a revert has to come before the next group
  // is lifted.
  groupPreviousLayersCache.clear();
  for (const auto& object : *groups)
    if (object) Lift(*object, -1, definition.Recursive);
}

void HighlightLayerHandler::Lift(SceneObject& object, int above, bool recursive) {
  auto& cache = groupPreviousLayersCache;
  // A second entry would record the highlight layer as the object's former one, and reverting
  // would leave it there.
  if (std::any_of(cache.begin(), cache.end(),
                  [&](const PreviousLayer& one) { return one.Object == &object; }))
    return;  // groups may overlap
  const auto place = static_cast<int>(cache.size());
  cache.push_back({object, object.Layer, above});
  object.Layer = highlightLayer;
  if (!recursive) return;
  for (SceneObject* child : object.Children()) Lift(*child, place, true);
}

void HighlightLayerHandler::RevertHighlightGroupLayers() {
  const auto cache = std::exchange(groupPreviousLayersCache, {});
  std::vector<bool> hasLeft(cache.size());
  // A parent's result is ready before its children need it. If a child was moved from the
  // highlight layer to 0, it keeps 0 and its descendants keep what they have. Objects with -1 skip
  // this test and get their old layer back regardless.
  for (size_t i = 0; i < cache.size(); ++i) {
    const auto& [object, layer, above] = cache[i];
    if (above >= 0)
      hasLeft[i] =
          hasLeft[static_cast<size_t>(above)] || (object && object->Layer != highlightLayer);
    if (object && !hasLeft[i]) object->Layer = layer;
  }
}

}  // namespace client
