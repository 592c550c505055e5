/*
 * Shows the trophy count and lets it run from the last seen number to a new one. Init sets both
 * without animation, so it should come before the first AnimateTotalPoints.
 */
#include "client/meta/trophy_road/total_trophies_view.h"

#include <cmath>

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(TotalTrophiesView)

void TotalTrophiesView::Init(int currentTrophies) {
  LastSeenTrophies = currentTrophies;
  SetTotalPoints(currentTrophies);
}

void TotalTrophiesView::SetTotalPoints(int totalPoints) {
  totalPointsText->SetText(StringExtensions::Format("{0:N0}", totalPoints));
}

Task<> TotalTrophiesView::AnimateTotalPoints(int targetTotalPoints) {
  const auto from = static_cast<float>(LastSeenTrophies);
  // Shared by the two functions below: one reads the running value, the other writes it.
  const auto shown = std::make_shared<float>(from);
  Tween counting = Animate<float>(
      [shown] { return *shown; },
      [this, shown](float value) {
        *shown = value;
        SetTotalPoints(static_cast<int>(std::lrint(value)));  // a half goes to the even number
      },
      static_cast<float>(targetTotalPoints), duration);
  co_await counting.SetEase(animationEase).SetTarget(this).Over();
  // Changed only after the animation, so until then callers still read the old number.
  LastSeenTrophies = targetTotalPoints;
  // Sets the exact number, since a float can't hold every integer above 16,777,216.
  SetTotalPoints(targetTotalPoints);
}

}  // namespace client
