/*
 * Fills or hides the picture of one reward, and can be run again, as Init turns the root back on
 * after a Hide.
 */
#include "client/flow/versus/game_over_reward.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(GameOverReward)

void GameOverReward::Init(const Asset<Sprite>& icon, int quantity,
                          const std::string& multiplierText, bool hideZeroQuantity) {
  // Only an exact zero hides; a loss of 20 is shown as "-20".
  if (quantity == 0 && hideZeroQuantity) return Hide();
  rootObject->SetActive(true);
  Icon->SetSprite(icon);
  Quantity->SetText(std::to_string(quantity));
  // "2" becomes "x2"; an empty text clears the label.
  multiplier->SetText(multiplierText.empty() ? "" : "x" + multiplierText);
}

}  // namespace client
