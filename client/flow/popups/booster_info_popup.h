#pragma once

#include "client/presentation/previews/render_3d_as_2d.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/text/label.h"
#include "simulation/schema/enums.h"

namespace client {

struct BoosterInfoPopupProperties {
  BoosterType Type = BoosterType::Exploder;
};

// What a booster's character does.
class BoosterInfoPopup : public ManagedScreen {
 public:
  void SetUserObject(const std::any& userObject) override;

 private:
  Ref<Label> Description, Name;
  Ref<Render3DAs2D> Preview;

  friend FIELDS_OF(BoosterInfoPopup, ManagedScreen, Description, Name, Preview)
};

// What a row of victories brings. All of it is authored.
class OnFirePopup : public ManagedScreen {
 private:
  friend FIELDS_OF(OnFirePopup, ManagedScreen)
};

}  // namespace client
