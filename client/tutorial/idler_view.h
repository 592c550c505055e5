// What a hint looks like. A hint (idler.h) owns a copy of such a template, and shows it when the
// player has hesitated for long enough.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

class IdlerView : public Component {
 public:
  virtual void PlayAnimation() = 0;
  virtual void StopAnimation() = 0;

 private:
  friend FIELDS_OF(IdlerView, Component)
};

}  // namespace client
