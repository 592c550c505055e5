// What the gallery's page of the rewards screen puts on it: one page for each of these, round and
// round.
#pragma once

#include "client/presentation/vuziriz/vuziriz_composer.h"
#include "client/presentation/vuziriz/vuziriz_slide_show.h"
#include "engine/draw/sprite.h"

namespace game {

struct SampleReward {
  engine::Asset<engine::Sprite> Icon;
  std::string Quantity;
};
FIELDS(SampleReward, Icon, Quantity)

class SampleRewards : public client::VuzirizSlideShow {
 public:
  void OnStarted() override;
  void Bind(client::VuzirizSequence& newPage, int pageIndex) override;

 private:
  engine::Ref<client::VuzirizComposer> Composer;
  std::vector<SampleReward> rewards;
  engine::Asset<engine::SceneObject> card;

  friend FIELDS_OF(SampleRewards, VuzirizSlideShow, Composer, rewards, card)
};

}  // namespace game
