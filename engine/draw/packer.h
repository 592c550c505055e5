// Finds room for small rectangles in a large one: in rows, each as high as its first one.
#pragma once

#include <optional>
#include <vector>

namespace engine {

class Packer {
 public:
  Packer(int pageWidth, int pageHeight) : width(pageWidth), height(pageHeight) {}

  struct Spot {
    int X;
    int Y;
  };
  // None if the page is full.
  std::optional<Spot> Place(int spotWidth, int spotHeight);

 private:
  struct Row {
    int Y;
    int Height;
    int End;
  };
  int width;
  int height;
  std::vector<Row> rows;
};

}  // namespace engine
