/*
 * Gives the image its own material when created, then lets the shader scroll, told the speed once,
 * or moves the texture's offset at each update.
 */
#include "client/presentation/background/image_scroller.h"

#include "engine/scene/type.h"
#include "engine/time/clock.h"

namespace client {

REGISTER_TYPE(ImageScroller)

void ImageScroller::OnCreated() {
  image = Object().Find<RawImage>();
  image->Material = materials ? MakeAsset<Material>(*materials) : MakeAsset<Material>();
  if (!useTexture) image->Material->Set(PatternSpeed, Color{Speed.X, Speed.Y, 0, 0});
}

void ImageScroller::Update() {
  // Taken from the whole time, not summed up: a speed of 0.5 gives an offset of 1 after two
  // seconds.
  if (useTexture) image->Material->SetOffset(MainTex, Speed * static_cast<float>(Time::Now()));
}

}  // namespace client
