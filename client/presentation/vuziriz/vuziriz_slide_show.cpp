#include "client/presentation/vuziriz/vuziriz_slide_show.h"

#include "client/core/util/generic_extensions.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/layout.h"

namespace client {

void VuzirizSlideShow::OnCreated() {
  if (Container) GenericExtensions::DestroyAllChildren(*Container);
}

void VuzirizSlideShow::Next() {
  if (page) page->Object().Destroy();
  page = Instantiate(Prefab, Container);
  if (auto* rectangle = dynamic_cast<UiObject*>(&page->Object())) RebuildNow(*rectangle);
  page->Play();
  Bind(*page, index++);
}

}  // namespace client
