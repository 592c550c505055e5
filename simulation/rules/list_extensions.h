// Deterministic helpers on lists, and sampled curves.
#pragma once

#include <vector>

#include "simulation/schema/frame.h"

namespace simulation {

struct CurveEvaluator {
  // Equally spaced samples over 0 to 1. From 1 on the answer is 1, whatever the last sample says.
  static FixedPoint EvaluateAsCurve(const std::vector<FixedPoint>& samples, FixedPoint t) {
    if (t.Raw > 65535) return 1;
    const int64_t step = 65536 / (static_cast<int64_t>(samples.size()) - 1);
    const FixedPoint width = FixedPoint::FromRaw(step);
    const int i = (t / width).ToInt();
    const FixedPoint fraction = (t - width * i) / width;
    const FixedPoint from = samples.at(static_cast<size_t>(i)),
                     to = samples.at(static_cast<size_t>(i) + 1);
    return from + (to - from) * fraction;
  }
};

struct FixedCurveExtensions {
  static FixedPoint EvaluateInverted(const FixedCurve& curve, FixedPoint t01) {
    return FixedPoint(1) - curve.Evaluate(FixedPoint(1) - t01);
  }
};

struct ListExtensions {
  // -1 when none satisfies it.
  template <class T, class Predicate>
  static int FindIndex(FrameList<T> list, Predicate&& predicate) {
    for (int i = 0; i < list.Count(); ++i)
      if (predicate(list[i])) return i;
    return -1;
  }

  // One draw for each element.
  template <class T>
  static void Shuffle(FrameList<T> list, Frame& f) {
    for (int i = 0; i < list.Count(); ++i) std::swap(list[i], list[f.RNG().NextInt(0, i + 1)]);
  }

  // Equal elements keep their order.
  template <class T, class Comparison>
  static void Sort(FrameList<T> list, Comparison&& comparison) {
    for (int i = 1; i < list.Count(); ++i)
      for (int j = i; j > 0 && comparison(list[j - 1], list[j]) > 0; --j)
        std::swap(list[j - 1], list[j]);
  }
};

}  // namespace simulation
