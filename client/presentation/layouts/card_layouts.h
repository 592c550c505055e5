// Cards in a hand. The more there are, the closer they lie and the smaller they get.
#pragma once

#include "client/presentation/layouts/layout_controller.h"

namespace client {

// On an arc around a point below the hand. The middle one stands upright.
class LayoutCardFan : public LayoutController {
 public:
  void SetLayout() override;
  // From one card to the next.
  float CalculateCardSpacingDegrees(int cardCount) const;

 private:
  float baseCardScale = 0;
  float baseCardRotation = 90;
  float scaleGainPerCard = 0;
  float yOffsetPerCard = 0;
  float circleRadius = 3;
  float cardSpacing = 10;
  float cardSpacingGainPerCard = -10;
  bool inverseChildOrder = false;  // each pass turns the order round

  friend FIELDS_OF(LayoutCardFan, LayoutController, baseCardScale, baseCardRotation,
                   scaleGainPerCard, yOffsetPerCard, circleRadius, cardSpacing,
                   cardSpacingGainPerCard, inverseChildOrder)
};

// Side by side.
class LayoutCardHorizontal : public LayoutController {
 public:
  void SetLayout() override;

 private:
  float baseCardScale = 0;
  float scaleGainPerCard = 0;
  float cardSpacing = 10;
  float cardSpacingGainPerCard = -10;
  bool inverseChildOrder = false;

  friend FIELDS_OF(LayoutCardHorizontal, LayoutController, baseCardScale, scaleGainPerCard,
                   cardSpacing, cardSpacingGainPerCard, inverseChildOrder)
};

}  // namespace client
