/*
 * The canvas is a registered field and has to be set by OnCreated, which uses it at once.
 */
#pragma once

#include "base/fields.h"
#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/ui/canvas.h"

namespace client {

// The loading screen.
class AppPreloaderView : public Component {
 public:
  void OnCreated() override;

 private:
  Ref<Canvas> canvas;

  friend FIELDS_OF(AppPreloaderView, Component, canvas)
};

}  // namespace client
