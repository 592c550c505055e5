/*
 * A component that keeps the choice of a bubble's sound and its delay, and plays it when Play is
 * called or, with PlayOnAwake set, as soon as it is created.
 */
#pragma once

#include "client/match/bubble_config.h"
#include "engine/scene/component.h"

namespace client {

// Plays one of the catalogue's sounds.
class BubbleSfxPlayer : public Component {
 public:
  // The field takes the type's name, so the type is written with its namespace.
  client::BubbleType BubbleType = client::BubbleType::Normal;
  BubbleSfxSlot SfxSlot = BubbleSfxSlot::MenuSelected;
  float Delay = 0;  // seconds
  bool PlayOnAwake = false;

  void Play();
  void OnCreated() override {
    if (PlayOnAwake) Play();
  }
  static void Describe(Type<BubbleSfxPlayer>& type);

 private:
  friend FIELDS_OF(BubbleSfxPlayer, Component, BubbleType, SfxSlot, Delay, PlayOnAwake)
};

}  // namespace client
