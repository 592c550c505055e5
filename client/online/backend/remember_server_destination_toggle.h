#pragma once

#include "client/core/behaviours/bound_bool.h"

namespace client {

// Whether the next start has the same backend.
class RememberServerDestinationToggle : public BoundBool {
 public:
  bool GetValue() const override;
  void SetValue(bool value) override;
  void OnCreated() override { SetValue(GetValue()); }

 private:
  friend FIELDS_OF(RememberServerDestinationToggle, BoundBool)
};

}  // namespace client
