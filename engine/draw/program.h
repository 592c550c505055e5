// Shaders compiled for the card, and materials made ready to draw with.
#pragma once

#include <GLES3/gl3.h>

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/shader.h"
#include "engine/math/matrix.h"

namespace engine {

// What a program was told last: it keeps that from frame to frame. A new one has zeros.
struct ProgramState {
  Matrix View{.M = {}};
  Matrix Projection{.M = {}};
  float Time = 0;
  float MaskEdge = 0;
  uint64_t Look = 0;  // of the material whose numbers it has
};

struct Program {
  GLuint Name = 0;
  GLint View = -1;
  GLint Projection = -1;
  GLint Time = -1;
  GLint MaskEdge = -1;
  mutable std::map<std::string, GLint> Numbers;  // of materials, as far as one has asked
  mutable ProgramState State;
};

// Places of the two textures that every shader has. Those of its properties come after them.
inline constexpr int PictureUnit = 0;
inline constexpr int DistancesUnit = 1;

struct ReadyMaterial {
  uint64_t Look = 0;
  const engine::Program* Program = nullptr;
  Shader::Blending Blend = Shader::Blending::Normal;
  bool ShowsBack = false;
  bool SharesPages = false;  // takes pictures from a page of many

  struct Number {
    GLint Place;
    int Parts;
    std::array<float, 4> Value;
  };
  std::vector<Number> Numbers;
  std::vector<const Texture*> Textures;  // from unit 2 on; none is white
  int64_t LastUse = 0;
};

// The same for all that look alike. Holds until the frame is drawn.
const ReadyMaterial& Ready(const Material& material);
// What masks are drawn with.
const Program& MaskProgram();
// Forgets what was not used for a while.
void ForgetOldMaterials();

}  // namespace engine
