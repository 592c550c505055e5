/*
 * Writes a star's experience, as text and as a filled share of the bar, and its level.
 */
#include "client/flow/stars/star_level_bar_view.h"

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StarLevelBarView)

void StarLevelBarView::Set(int experience, int maxExperience, int level) {
  progressText->SetText(StringExtensions::Format(progressTextFormat, experience, maxExperience));
  // 30 of 120 fills 0.25 of the bar. A maximum of 0, which StarStatsState passes for a level
  // without progression data, fills it whole instead of dividing by zero.
  progressFillImage->SetFillAmount(
      maxExperience > 0 ? static_cast<float>(experience) / static_cast<float>(maxExperience) : 1);
  levelText->SetText(std::to_string(level));
}

}  // namespace client
