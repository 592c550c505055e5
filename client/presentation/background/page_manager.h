// Pages of which one is shown at a time, by the name of its object. They fade into each other.
#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas_group.h"

namespace client {

class PageManager : public Component {
 public:
  std::vector<Ref<CanvasGroup>> Pages;

  void Show(const std::string& page);
  void ChangePage(CanvasGroup& page);
  void FadeInNextPage(CanvasGroup& page);

  void OnCreated() override;
  static void Describe(Type<PageManager>& type);

 private:
  Ref<CanvasGroup> current;

  friend FIELDS_OF(PageManager, Component, Pages)
};

}  // namespace client
