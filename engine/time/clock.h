// Time as the program sees it. It moves only from frame to frame.
#pragma once

#include <cstdint>

namespace engine {

// Scaled time stands still or crawls when the program wants it to; real time doesn't.
enum class Clock { Scaled, Real };

class Time {
 public:
  // Seconds since the start, and those of this frame.
  static double Now(Clock clock = Clock::Scaled);
  static float Delta(Clock clock = Clock::Scaled);

  // How fast scaled time goes: 1 is normal, 0 stands still.
  static float Scale();
  static void SetScale(float scale);

  // Frames since the start.
  static int64_t Frame();

  // The wall clock: milliseconds since 1970, UTC. Once set, it goes on with the frames: two runs of
  // a script see the same times.
  static int64_t Utc();
  static void SetUtc(int64_t milliseconds);

 private:
  friend class Engine;
  static void Advance(float seconds);
};

}  // namespace engine
