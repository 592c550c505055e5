#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/ui/canvas.h"

namespace client {

// Lifts parts of the interface by giving each a canvas with a sorting layer of its own, and puts
// them back.
class HighlightUISortingHandler {
 public:
  explicit HighlightUISortingHandler(const std::string& sortingLayerName);

  void HandleUISortingLayers(const std::vector<Ref<SceneObject>>& uiGroup);
  void RevertUISortingLayers();

 private:
  struct CanvasSortingDataContainer {
    int SortingLayerId;
    bool SortingLayerOverride;
  };

  void HandleExistingCanvas(Canvas& canvas);
  void HandleNewCanvas(SceneObject& uiObject);
  void Lift(Canvas& canvas) const;

  int sortingLayerId;
  std::vector<Ref<Canvas>> newCanvases;
  std::vector<Ref<Canvas>> existedCanvases;
  std::vector<CanvasSortingDataContainer> existedCanvasesData;  // one for each of those
};

}  // namespace client
