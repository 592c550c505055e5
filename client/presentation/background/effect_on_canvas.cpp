/*
 * At its start, gives the renderers below its object, inactive ones too, the layer of the canvas
 * that decides the page's sorting, and an order one higher.
 */
#include "client/presentation/background/effect_on_canvas.h"

#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(EffectOnCanvas)

void EffectOnCanvas::OnStarted() {
  const Canvas* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return;
  // A nested canvas without sorting of its own follows one further up, so the climb ends at one
  // that has it or at the topmost.
  while (!canvas->HasOwnSorting && &canvas->Topmost() != canvas)
    canvas = canvas->Object().Parent()->FindInParents<Canvas>();
  for (Renderer* effect : Object().FindAllInChildren<Renderer>(Include::All)) {
    effect->SortingLayer = canvas->SortingLayer;
    effect->SortingOrder = canvas->SortingOrder + 1;
  }
}

}  // namespace client
