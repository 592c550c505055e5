// One item of the store. What it looks like, and what a tap does, a subclass says.
#pragma once

#include "client/names.h"
#include "engine/scene/type.h"
#include "protocol/store.h"

namespace client {

class StoreScreen;

class StoreItemView : public Component {
 public:
  virtual void OnClick();
  virtual void Bind(const StoreItem& item, StoreScreen* newParent);

  // Keeps the page from being used while the item works; modal also covers it.
  void SetParentBusy(bool busy, bool modal);
  static void Describe(Type<StoreItemView>& type);

 protected:
  StoreItem Item;
  Ref<StoreScreen> parent;  // none outside the store

 private:
  friend FIELDS_OF(StoreItemView, Component)
};

}  // namespace client
