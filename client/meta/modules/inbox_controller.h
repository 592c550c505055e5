#pragma once

#include "client/meta/modules/base_module_controller.h"
#include "protocol/module_data.h"

namespace client {

// Messages from the backend, one after the other: whenever new ones come, and with the menu.
class InboxController : public BaseModuleController<InboxConfigProtocol, InboxStateProtocol> {
 public:
  InboxController();

  void Dispose() override;
  Task<> PreloadAssets() override { return {}; }
  void OnStateSet() override;

 private:
  void ShowOnTransition() { ShowMessages(); }
  void ShowMessages();
};

}  // namespace client
