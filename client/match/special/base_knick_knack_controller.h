// One slot of a player's knick-knacks: makes its button, keeps it in step with the match, turns a tap
// into a choice, and asks "OK?" while the match waits for that.
#pragma once

#include "client/match/special/knick_knack_button_view.h"
#include "simulation/schema/events.h"

namespace simulation {
class Frame;
}

namespace client {

struct BaseKnickKnackConfigAsset;

class BaseKnickKnackController : public Component {
 public:
  // `ownerSeat` is the owner's, `kkIndex` the slot.
  virtual void Init(int ownerSeat, int kkIndex, const BaseKnickKnackConfigAsset& config,
                    bool isLocalPlayer);
  virtual bool IsExhausted() const;  // the slot is used up
  virtual void OnSelected() {}
  virtual void OnDeselected() {}
  virtual void OnActivated() {}

  void PointerUp();  // wired in the button's template
  static void Describe(Type<BaseKnickKnackController>& type);

  void Update() override;
  void OnDestroyed() override;

 private:
  void CreateView(const Asset<KnickKnackButtonView>& button);
  void ResyncPopup(const simulation::Frame& f);
  void ResyncButton(const simulation::Frame& f);
  void StartPlayerConfirmationProcess(const simulation::Frame& f);
  void CancelPlayerConfirmationProcess();
  void RequestShowTwoStepConfirmationPopup();
  bool OnTwoStepConfirmationPopupResolved(bool confirmed);
  void HandleKnickKnackEvent(const simulation::EventKnickKnack& e);

  Ref<SceneObject> viewContainer;
  int knickKnackIndex = -1;
  int playerIndex = 0;
  bool isInteractable = false;
  Ref<KnickKnackButtonView> view;
  bool isSelected = false;

  friend FIELDS_OF(BaseKnickKnackController, Component, viewContainer)
};

}  // namespace client
