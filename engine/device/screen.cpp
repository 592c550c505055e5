/*
 * Keeps one size and one safe area for the whole program, and raises Changed once both are stored,
 * if either differs.
 */
#include "engine/device/screen.h"

namespace engine {
namespace {

Vector2 size{1080, 1920};
Rect safeArea{{}, size};

}  // namespace

Vector2 Screen::Size() { return size; }
Rect Screen::SafeArea() { return safeArea; }

void Screen::Set(Vector2 newSize, Rect newSafeArea) {
  if (newSize == size && newSafeArea == safeArea) return;
  size = newSize;
  safeArea = newSafeArea;
  Changed.Raise();
}

}  // namespace engine
