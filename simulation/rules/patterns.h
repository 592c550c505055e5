// Which pattern the next rows come from. The lists of patterns are part of the match's data
// (schema/game_data_cache.h); how far the board has come through the current one is in the globals.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "simulation/schema/frame.h"

namespace simulation {

struct PatternMatcher {
  // A run of filled cells in a row.
  struct Island {
    int Start = 0;
    int End = 0;  // the last one
    std::string ToString() const {
      return "[" + std::to_string(Start) + ", " + std::to_string(End) + "]";
    }
    bool operator==(const Island&) const = default;
  };
  struct Fit {
    bool Fits = false;   // every run of the board's top row gets hold
    bool Fully = false;  // and no run of the pattern hangs loose
  };

  // Draws a pattern whose bottom row joins the board's row `topRow`; below 0, or where that row is
  // empty, any will do.
  static void SetNextPattern(Frame& f, int topRow);
  static Fit CanBeStablyAttached(const Frame& f, int topRow, const PatternConfig& config);
  static std::vector<Island> GatherIslands(int w, const std::function<bool(int)>& getter);
  // Every island of `a` touches one of `b`. The offset says which of the two rows stands half a
  // bubble to the right.
  static bool AreAllIslandsStable(const std::vector<Island>& a, const std::vector<Island>& b,
                                  bool offset);
  static bool AreIslandsStable(Island a, Island b, bool offset);
  static bool IsRowEmpty(const Frame& f, int row);
};

}  // namespace simulation
