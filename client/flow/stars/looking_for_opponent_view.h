// The whole screen while the star-levels menu searches an opponent: the character, and a way back.
#pragma once

#include "client/match/catwalk_collection.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/previews/render_3d_as_2d.h"

namespace client::LookingForOpponent {

class LookingForOpponentView : public Component {
 public:
  Event<> RequestCancel;  // once, until it listens again

  void Init(CatwalkCollection collection);
  void SetCatwalkView(CatwalkType catwalkType);
  void OnMatchFound() { SetCatwalkView(onMatchFoundCatwalkType); }
  void ListenToCancel();
  void OnCancelClick();

  void OnStarted() override { ListenToCancel(); }
  void OnDestroyed() override;

 private:
  Ref<DefaultButton> cancelButton;
  Ref<Render3DAs2D> boosterPreview;
  CatwalkType onMatchFoundCatwalkType = CatwalkType::Win;
  CatwalkCollection boosterCatwalkCollection;

  friend FIELDS_OF(LookingForOpponentView, Component, cancelButton, boosterPreview,
                   onMatchFoundCatwalkType)
};

}  // namespace client::LookingForOpponent
