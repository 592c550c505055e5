#pragma once

#include <string>
#include <vector>

#include "client/presentation/i_highlight_service.h"

namespace client {

// Lifts objects by moving them to a layer of their own, and gives them their former layers back.
class HighlightLayerHandler {
 public:
  explicit HighlightLayerHandler(const std::string& layerName);

  void CachePreviousLayers(const HighlightDefinition& definition);
  // Leaves out what has got another layer meanwhile, with all below it.
  void RevertHighlightGroupLayers();

 private:
  struct PreviousLayer {
    Ref<SceneObject> Object;
    int Layer;
    int Above;  // the place of its parent in the list; -1 for those that the definition names
  };

  void Lift(SceneObject& object, int above, bool recursive);

  int highlightLayer;
  std::vector<PreviousLayer> groupPreviousLayersCache;  // parents before children
};

}  // namespace client
