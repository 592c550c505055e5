// What the highlight service draws with: assets/ui/services/highlight.json.
#pragma once

#include "client/presentation/highlight/highlight_mask.h"

namespace client {

class HighlightView : public Component {
 public:
  Image& DimImage() const { return *dimImage; }
  client::HighlightMask& HighlightMask() const { return *highlightMask; }
  // Above the darkness, with the lifted objects; see highlight_picture.h.
  SceneObject& ObjectsPicture() const { return *objectsPicture; }

 private:
  Ref<Image> dimImage;  // the alpha of its colour is the darkness
  Ref<client::HighlightMask> highlightMask;
  Ref<SceneObject> objectsPicture;

  friend FIELDS_OF(HighlightView, Component, dimImage, highlightMask, objectsPicture)
};

}  // namespace client
