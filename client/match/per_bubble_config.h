// A value for each colour that bubbles have: a colour, a material, a sprite. The first two are those
// of the players, so each device shows its own player's with the same one.
//
//   renderer->SetSprite(paints->Get(f, BubbleType::Normal, 2));
#pragma once

#include "client/core/services/service_locator.h"
#include "client/names.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/data/values.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"

namespace client {

// A subclass supplies the value for each kind of bubble, and Get() alone decides which one
// applies. T is returned by value, so it should be cheap to copy, like a colour or an asset's
// holder.
template <class T>
class BasePerBubbleColorConfig {
 public:
  virtual ~BasePerBubbleColorConfig() = default;
  virtual T RemotePlayer() const = 0;
  virtual T LocalPlayer() const = 0;
  virtual T Green() const = 0;
  virtual T Yellow() const = 0;
  virtual T Purple() const = 0;
  virtual T Invalid() const = 0;  // for what has no colour
  virtual T Joker() const = 0;

  // Types without a colour are answered before the switch, so their subtype plays no part: a joker
  // gets Joker(), the others Invalid().
  T Get(const simulation::Frame&, BubbleType bubbleType, uint8_t bubbleSubtype) const {
    if (!simulation::BubbleHelper::IsColoredBubbleType(bubbleType))
      return bubbleType == BubbleType::Joker ? Joker() : Invalid();
    // The cases are meant as seen from this device, not by seat, so the subtype has to go through
    // the service first. After that 0 is the other player and 1 the player here; a result of 2
    // gives Green(), and one of 7 falls to Invalid().
    switch (ServiceLocator::BubbleSetService().InvertSubtype(bubbleSubtype)) {
      case 0:
        return RemotePlayer();
      case 1:
        return LocalPlayer();
      case 2:
        return Green();
      case 3:
        return Yellow();
      default:
        return Invalid();
    }
  }
  // A place without a bubble gives Invalid(), the same as a bubble that has no colour, so the
  // result can't tell the two apart.
  T GetFromBubbleOnBoard(const simulation::Frame& f, int bubbleBoardIndex) const {
    const simulation::Bubble* bubble = f.Board().Get(f, bubbleBoardIndex);
    return bubble ? Get(f, bubble->Type, bubble->SubType) : Invalid();
  }
};

// Six of the colours are fixed. Whoever needs a joker to keep its colour must store the result,
// since asking again draws again.
class ColorPerBubbleConfig : public BasePerBubbleColorConfig<Color> {
 public:
  Color RemotePlayer() const override { return remotePlayerColor; }
  Color LocalPlayer() const override { return localPlayerColor; }
  Color Green() const override { return greenColor; }
  Color Yellow() const override { return yellowColor; }
  Color Purple() const override { return purpleColor; }
  Color Invalid() const override { return invalidColor; }
  Color Joker() const override;  // any of its gradient, another one each time

 private:
  Color localPlayerColor, remotePlayerColor, yellowColor, purpleColor, greenColor, invalidColor;
  Gradient joker;

  // A friend, since it has to reach the private fields.
  friend FIELDS(ColorPerBubbleConfig, localPlayerColor, remotePlayerColor, yellowColor, purpleColor,
                greenColor, invalidColor, joker)
};

// T is the kind of asset, and Get() returns an Asset<T>. The joker has one fixed asset here, so
// unlike the colour it stays the same from call to call.
template <class T>
class AssetPerBubbleConfig : public BasePerBubbleColorConfig<Asset<T>> {
 public:
  Asset<T> RemotePlayer() const override { return remotePlayer; }
  Asset<T> LocalPlayer() const override { return localPlayer; }
  Asset<T> Green() const override { return green; }
  Asset<T> Yellow() const override { return yellow; }
  Asset<T> Purple() const override { return purple; }
  Asset<T> Invalid() const override { return invalid; }
  Asset<T> Joker() const override { return joker; }

 private:
  Asset<T> remotePlayer, localPlayer, green, yellow, purple, invalid, joker;

  friend FIELDS(AssetPerBubbleConfig, remotePlayer, localPlayer, green, yellow, purple, invalid,
                joker)
};
using MaterialPerBubbleConfig = AssetPerBubbleConfig<Material>;
using SpritePerBubbleConfig = AssetPerBubbleConfig<Sprite>;

}  // namespace client
