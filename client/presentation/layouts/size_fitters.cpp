/*
 * Two of these set a size during layout; the other two change the scale in every Update, and so
 * follow a parent that changes. ShrinkOnLowScreens also rewrites its size delta, working from the
 * one it stored on creation.
 */
#include "client/presentation/layouts/size_fitters.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ContentWidthFitter)
REGISTER_TYPE(LayoutFillParent)
REGISTER_TYPE(ScaleToFitInParent)
REGISTER_TYPE(ShrinkOnLowScreens)

void ContentWidthFitter::SetLayout() {
  Rect().SetSize(0, std::min(PreferredSize(Rect(), 0), MaxWidth));
}

void LayoutFillParent::SetLayout() {
  const Vector2 parent = ParentSize(*this);
  // At Ratio 0.5 a parent of 300 by 400 gives 300 by 600, and one of 100 by 400 gives 200 by 400.
  Rect().SetSize(parent.X / parent.Y < Ratio ? Vector2{parent.Y * Ratio, parent.Y}
                                             : Vector2{parent.X, parent.X / Ratio});
}

void ScaleToFitInParent::OnCreated() {
  Object().SetScale(One);
  Update();
}

void ScaleToFitInParent::Update() {
  const UiObject* parent = Rect().ParentRect();
  const Vector2 own = Rect().Size();
  if (!parent || own.X == 0 || own.Y == 0) return;
  // Where there is no room yet, it would stand on its head.
  if (parent->Size().X <= 0 || parent->Size().Y <= 0) return;
  const Vector2 fit = parent->Size() / own;
  // The smaller factor wins, so neither side sticks out.
  const float scale = std::min(fit.X, fit.Y);
  Object().SetScale({scale, scale, 1});
}

void ShrinkOnLowScreens::OnCreated() {
  // Has to be stored before the first Update, which overwrites the size delta; reading it back
  // later would compound the change.
  size = Rect().SizeDelta();
  Update();
}

void ShrinkOnLowScreens::Update() {
  const UiObject* parent = Rect().ParentRect();
  if (!parent || parent->Size().Y <= Reserved) return;
  const float wanted = Wanted > 0 ? Wanted : Rect().Size().Y;
  if (wanted <= 0) return;
  const float scale = std::min(1.0f, (parent->Size().Y - Reserved) / wanted);
  Object().SetScale({scale, scale, 1});
  // Along a stretched side the room that there is, in its own units.
  const Vector2 stretched = (Rect().AnchorHigh() - Rect().AnchorLow()) * parent->Size();
  // Stretched over 1000 with a delta of -100, at scale 0.5: 900 / 0.5 - 1000 = 800. The side is
  // then 1800 units long and still covers 900 of the parent.
  const auto along = [&](int axis) {
    return stretched[axis] > 0 ? (stretched[axis] + size[axis]) / scale - stretched[axis]
                               : Rect().SizeDelta()[axis];
  };
  Rect().SetSizeDelta({along(0), along(1)});
}

}  // namespace client
