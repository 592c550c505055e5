#pragma once

#include <vector>

namespace client {

// Shares a row among tabs, of which one is wider than the others.
struct BarLayoutBuilder {
  struct Layout {
    std::vector<float> Widths;
    std::vector<float> CenterXs;  // where each begins: the widths of those before it
  };
  // `baseWidth`: the even share.
  static Layout Build(int count, float baseWidth, int expandedIndex, float expandedScale);
};

}  // namespace client
