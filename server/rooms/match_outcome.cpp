/*
 * Decides what a player gets from a match, or that it is still open: the stage comes first, then
 * who has left, then honesty, which overrides both.
 */
#include "server/rooms/match_outcome.h"

namespace server {

using protocol::GameOverResolutionType;

std::optional<PlayerResult> OutcomeFor(const Participant& player, const Participant* other,
                                       MatchStage stage) {
  const bool hasOtherLeft = other && other->HasLeft;
  PlayerResult result = player.Judged;
  switch (stage) {
    case MatchStage::NeverBegan:
      if (!player.HasLeft && !hasOtherLeft) return std::nullopt;
      return result;
    case MatchStage::GoesOn:
      if (!player.HasLeft) return std::nullopt;
      break;
    case MatchStage::Over:
      break;
  }
  // Pulling the plug saves nobody, and costs the other one nothing.
  if (player.HasLeft) {
    result.Resolution = GameOverResolutionType::Defeat;
  } else if (hasOtherLeft) {
    result.Resolution = GameOverResolutionType::Victory;
  }
  // Only a difference in honesty counts. Two dishonest players keep the result they had, and
  // against a bot there is nobody to compare with.
  if (other && result.IsHonest != other->Judged.IsHonest)
    result.Resolution =
        result.IsHonest ? GameOverResolutionType::Victory : GameOverResolutionType::Defeat;
  return result;
}

}  // namespace server
