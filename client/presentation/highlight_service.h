/*
 * Joins the view and two lifting handlers into a service that shows a single highlight. Its state
 * lies in two places: the definition on show, and a request that waits for its turn. While either
 * is filled, a new highlight is treated as a replacement. Activation must come first, as it
 * creates the view that the rest draws with.
 */
#pragma once

#include <functional>
#include <string>

#include "client/presentation/highlight/highlight_layer_handler.h"
#include "client/presentation/highlight/highlight_ui_sorting_handler.h"
#include "client/presentation/highlight/highlight_view.h"

namespace client {

struct HighlightServiceConfig {
  std::string viewPrefabPath;
  std::string highlightLayerName;         // where lifted objects go
  std::string highlightSortingLayerName;  // and parts of the interface
  float fadeInValue = 0;                  // how dark it gets, from 0 to 1
  float fadeDuration = 0;                 // seconds from 0 to 1
};
FIELDS(HighlightServiceConfig, viewPrefabPath, highlightLayerName, highlightSortingLayerName,
       fadeInValue, fadeDuration)

class HighlightService : public IHighlightService {
 public:
  static constexpr const char* LogTag = "Highlight";
  static constexpr const char* ViewName = "[HighlightServiceView]";

  explicit HighlightService(const HighlightServiceConfig& settings);

  void Activate() override;
  void Deactivate() override;

  void Highlight(std::shared_ptr<HighlightDefinition> definition, bool isUISpacePosition = false,
                 bool animate = true) override;
  void ReplaceHighlight(std::shared_ptr<HighlightDefinition> newDefinition,
                        bool isUISpacePosition = false, bool animate = true) override;
  void ClearHighlight(bool animate = true, bool isUISpacePosition = false) override;
  void DarkenScreen(bool animate = true) override;

 private:
  using Action = std::function<void()>;
  // Without a definition it stands for no request at all.
  struct Request {
    std::shared_ptr<HighlightDefinition> Definition;
    bool IsUISpacePosition = false;
    bool Animate = true;
  };

  void HandlePostFade(const Request& next);
  void Fade(bool animate, bool isIn, const Action& onComplete);
  void AnimateFade(bool fadeIn, const Action& onComplete);
  void InstantFade(bool fadeIn);

  // Only a reference, so the settings must outlive the service.
  const HighlightServiceConfig& config;
  Ref<HighlightView> view;
  // Stays set during the fade out, until the changes are undone.
  std::shared_ptr<HighlightDefinition> currentHighlightDefinition;
  Request waiting;  // for the end of the frame in which the one before it went
  // Each handler remembers what it changed, so undoing doesn't depend on the definition.
  HighlightLayerHandler layerHandler;
  HighlightUISortingHandler sortingLayerHandler;
};

}  // namespace client
