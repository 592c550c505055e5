/*
 * Keeps a slide show of rewards going: OnStarted composes the screen and asks for the first page,
 * Bind puts a card into the new page, and the end of that page's outro calls Next for the
 * following one.
 */
#include "apps/game/sample_rewards.h"

#include "engine/draw/image.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace game {

using namespace engine;

REGISTER_TYPE(SampleRewards)

void SampleRewards::OnStarted() {
  Composer->Compose(true);
  Next();
}

void SampleRewards::Bind(client::VuzirizSequence& newPage, int pageIndex) {
  const SceneObject& shown = newPage.Object();
  // With three rewards, page 4 takes rewards[1]. The list must not be empty.
  const SampleReward& reward = rewards[static_cast<size_t>(pageIndex) % rewards.size()];
  const SceneObject& view = Instantiate(card, shown.FindByPath("Room/Stage/Reward/RewardView"));
  view.FindByPath("AppearanceRoot/Icon")->Find<Image>()->SetSprite(reward.Icon);
  view.FindByPath("AppearanceRoot/Quantity")->Find<Label>()->SetText(reward.Quantity);
  shown.FindByPath("Outro")->Find<client::VuzirizSequence>()->Events.OnComplete.Add(
      this, &SampleRewards::Next);
}

}  // namespace game
