#pragma once

#include <memory>

#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/time/task.h"

namespace client {

// The badge that says that there is a chest to open.
class CollectiblesCounter : public Component {
 public:
  void Show();
  void Hide();
  void UpdateState();

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void HandleUserDataUpdated(std::shared_ptr<UserData>) { UpdateState(); }
  Task<> watch();

  Ref<VuzirizSequence> ShowEffect, HideEffect;
  bool isShowing = false;

  friend FIELDS_OF(CollectiblesCounter, Component, ShowEffect, HideEffect)
};

}  // namespace client
