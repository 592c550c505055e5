#pragma once

#include "client/names.h"
#include "engine/ui/drop_down.h"

namespace client {

// A drop-down by which developers choose the backend. Another one restarts the app.
class SetServerDestination : public Component {
 public:
  void SetServer(int index);

  void OnCreated() override;
  void OnStarted() override;
  static void Describe(Type<SetServerDestination>& type);

 private:
  Ref<DropDown> dropdown;

  friend FIELDS_OF(SetServerDestination, Component, dropdown)
};

}  // namespace client
