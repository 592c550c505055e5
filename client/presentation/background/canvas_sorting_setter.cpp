/*
 * Gives a canvas its own place in the drawing order, with the layer looked up by name. Creation
 * puts Apply off through NextFrame; it needs a Canvas on the same object.
 */
#include "client/presentation/background/canvas_sorting_setter.h"

#include "client/core/util/generic_extensions.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(CanvasSortingSetter)

void CanvasSortingSetter::OnCreated() {
  GenericExtensions::NextFrame(*this, [this] { Apply(); });
}

void CanvasSortingSetter::Apply() {
  const Ref<Canvas> canvas = Object().Find<Canvas>();
  canvas->HasOwnSorting = true;
  canvas->SortingLayer = Layers::FindSorting(SortingLayer);
  canvas->SortingOrder = OrderInLayer;
}

}  // namespace client
