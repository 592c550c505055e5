// What a health bar shows for so many hit points.
#pragma once

#include <algorithm>
#include <optional>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace client {

struct HealthRules {
  // How full the bar is. Whoever lives shows at least `least` of it.
  static float Ratio(float hitPoints, float most, float least) {
    if (hitPoints <= 0 || most <= 0) return 0;
    return least + (1 - least) * engine::Clamp01(hitPoints / most);
  }

  struct Colors {
    engine::Color Full, Half, Low;
    engine::Vector2 Range;  // the ratios of full Low and full Full
    float Medium = 0.6f;    // where in that range Half is
  };
  static engine::Color ColorAt(float ratio, const Colors& colors) {
    const float k = engine::Clamp01((ratio - colors.Range.X) /
                                    std::max(colors.Range.Y - colors.Range.X, 1e-6f));
    if (k > colors.Medium)
      return Lerp(colors.Full, colors.Half, engine::Clamp01((1 - k) / (1 - colors.Medium)));
    return Lerp(colors.Half, colors.Low,
                engine::Clamp01((colors.Medium - k) / std::max(colors.Medium, 1e-6f)));
  }

  // What is left after a hit that lands now; none when it changes nothing. A new round may have
  // restored the hit points before the last hit of the old one has landed: then it takes its points
  // off what is shown.
  static std::optional<int> AfterHit(int shown, int inMatch, int landedScore) {
    const int left = inMatch > shown ? std::max(shown - landedScore, 0) : inMatch;
    return left == shown ? std::nullopt : std::optional(left);
  }
};

}  // namespace client
