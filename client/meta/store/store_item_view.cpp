/*
 * Holds what the store's entries share: a copy of the item and the page they report to. Unless a
 * subclass overrides it, a tap blocks that page without covering it.
 */
#include "client/meta/store/store_item_view.h"

#include "client/meta/store/store_screen.h"

namespace client {

REGISTER_TYPE(StoreItemView)

void StoreItemView::Describe(Type<StoreItemView>& type) {
  type.Operation("OnClick", &StoreItemView::OnClick);
}

void StoreItemView::OnClick() { SetParentBusy(true, false); }

void StoreItemView::Bind(const StoreItem& item, StoreScreen* newParent) {
  Item = item;
  parent = newParent;
}

void StoreItemView::SetParentBusy(bool busy, bool modal) {
  if (parent) parent->SetBusy(busy, modal);
}

}  // namespace client
