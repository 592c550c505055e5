// Draws a DrawList with as few calls as it can: neighbours that are drawn alike go together.
#pragma once

#include <ctime>

#include "engine/draw/renderer.h"

namespace engine {

struct View {
  Matrix World;  // into the camera's own space
  Matrix Projection;
  Vector2 Size;  // of what is drawn on, in pixels
};

void Paint(const DrawList& list, const View& view);

// What the last frame has cost.
struct DrawFigures {
  int Calls = 0;
  int Triangles = 0;
  double Seconds = 0;        // of our own work
  double SecondsOnCard = 0;  // of OpenGL's
  static DrawFigures Last;
};
inline DrawFigures DrawFigures::Last;

// What this thread has worked so far, whatever else the machine does.
inline double SecondsOfWork() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

}  // namespace engine
