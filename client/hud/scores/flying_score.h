// A number that floats where points were earned. What it does there are the behaviours beside it.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "lockstep/frame/handles.h"

namespace client {

class FlyingScore : public Component {
 public:
  int Score = 0;
  int Id = 0;  // of what earned the points

  virtual void Init(int id, lockstep::PlayerHandle scoreOwner, int score, Color color,
                    Asset<Sprite> newIcon, bool showParticleEffect);
  void UpdateScore(int score);

 private:
  Ref<Label> label;
  Ref<SceneObject> particleEffect;
  Ref<Image> icon;
  std::string format = "{0}";

  friend FIELDS_OF(FlyingScore, Component, label, particleEffect, icon, format)
};

// In a battle: the blow that a player deals.
class BattleFlyingScore : public FlyingScore {
 public:
  void Init(int id, lockstep::PlayerHandle scoreOwner, int score, Color color,
            Asset<Sprite> newIcon, bool showParticleEffect) override;

 private:
  Asset<Sprite> localPlayerSprite, remotePlayerSprite;
  Ref<Image> punchImage;

  friend FIELDS_OF(BattleFlyingScore, FlyingScore, localPlayerSprite, remotePlayerSprite,
                   punchImage)
};

// With what the player's points are multiplied by.
class MultiplierFlyingScore : public FlyingScore {
 public:
  void Init(int id, lockstep::PlayerHandle scoreOwner, int score, Color color,
            Asset<Sprite> newIcon, bool showParticleEffect) override;

 private:
  Ref<Label> multiplierLabel;
  std::string multiplierLabelFormat = "x{0}";

  friend FIELDS_OF(MultiplierFlyingScore, FlyingScore, multiplierLabel, multiplierLabelFormat)
};

}  // namespace client
