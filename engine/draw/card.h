// What the graphics card keeps from frame to frame: textures, pictures that cameras draw into, and
// still meshes. Everything here needs the window's context. What is no longer used, or still there
// when the engine ends, is freed.
#pragma once

#include <GLES3/gl3.h>

#include "engine/draw/mesh.h"
#include "engine/draw/texture.h"

namespace engine {

// As it is now: what has changed is sent first.
GLuint OnCard(const Texture& texture);

// Where all that follows is drawn: a camera's picture, or the screen for none. The first one in a
// frame finds it with leftovers and clears it.
void BeginTarget(const Texture* target, Vector2 size);
// Limits what is drawn and cleared, in pixels of the target.
void Limit(int left, int bottom, int width, int height);
// Puts it together where it has several samples, and makes its mipmaps.
void EndTarget(const Texture* target, Vector2 size);
// Whether edges come out smooth there.
bool IsMultisampled();

// A vertex as the card takes it.
struct CardVertex {
  Vector3 Position;
  Vector2 Uv;
  uint8_t Color[4];
  uint32_t Normal;  // ten bits for each part
  uint16_t Edge[2];
};
void Pack(const Vertex& vertex, CardVertex& packed);
// Says how they lie in the buffer that is bound.
void BindVertices();
// Where shaders read what holds for a whole object: four times four numbers, after the vertex's.
inline constexpr GLuint FirstObjectPlace = 5;
inline constexpr GLuint ObjectPlaces = 4;

struct CardMesh {
  GLuint Layout = 0;  // the vertex array that reads these buffers. Only its objects are missing
  GLuint Vertices = 0;
  GLuint Triangles = 0;
};
const CardMesh& OnCard(const Mesh& mesh);

}  // namespace engine
