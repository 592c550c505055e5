// The gallery's page of how a match's board fits between the display above it and the lower edge of
// the screen. The bubbles stand in assets/gallery/pages/board.json.
#pragma once

#include <string>
#include <vector>

#include "engine/draw/mesh_renderer.h"

namespace game {

class BoardPage : public engine::Component {
 public:
  void OnStarted() override;

 private:
  engine::Ref<engine::SceneObject> board;
  engine::Asset<engine::MeshRenderer> bubble;
  std::vector<engine::Color> colors;
  std::vector<std::string> rows;  // from the top; a digit for each bubble's colour

  friend FIELDS_OF(BoardPage, Component, board, bubble, colors, rows)
};

}  // namespace game
