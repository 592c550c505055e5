// Paints a platform in the colour of who has the turn. It stands beside the platform's renderer: the
// first material stays, the next two are painted.
#pragma once

#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/draw/material.h"
#include "engine/math/curve.h"
#include "engine/scene/component.h"

namespace client {

class PlatformBase : public Component {
 public:
  Asset<Material> BaseMaterial;
  engine::Gradient Gradient;  // from the local player's colour to the opponent's
  float Duration = 0;

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void show(float place) { material->SetColor(Gradient.At(place)); }

  Asset<Material> material;
  int currentPlayer = -1;  // the side: 0 is the local player's

  friend FIELDS_OF(PlatformBase, Component, BaseMaterial, Gradient, Duration)
};

}  // namespace client
