#pragma once

#include "client/core/services/not_built.h"
#include "client/presentation/i_highlight_service.h"

namespace client {

struct HighlightServiceConfig {};
FIELDS(HighlightServiceConfig)

class HighlightService : public IHighlightService {
 public:
  explicit HighlightService(const HighlightServiceConfig&) {}

  void Activate() override {}
  void Highlight(std::shared_ptr<HighlightDefinition>, bool, bool) override {
    NotBuiltYet("HighlightService.Highlight");
  }
  void ReplaceHighlight(std::shared_ptr<HighlightDefinition>, bool, bool) override {
    NotBuiltYet("HighlightService.ReplaceHighlight");
  }
  void ClearHighlight(bool, bool) override { NotBuiltYet("HighlightService.ClearHighlight"); }
  void DarkenScreen(bool) override { NotBuiltYet("HighlightService.DarkenScreen"); }
};

}  // namespace client
