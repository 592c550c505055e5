// The first half of every shader: puts the corners in their places.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec3 vertexNormal;
layout(location = 4) in vec2 vertexEdge;
// Of each object: three rows of its matrix, and its colour.
layout(location = 5) in vec4 worldX;
layout(location = 6) in vec4 worldY;
layout(location = 7) in vec4 worldZ;
layout(location = 8) in vec4 objectColor;

uniform mat4 view;
uniform mat4 projection;

out vec2 uv;
out vec4 tint;
out vec3 normal;
out vec3 place;
flat out vec2 edge;

void main() {
  vec4 position = vec4(vertexPosition, 1.0);
  vec3 world = vec3(dot(worldX, position), dot(worldY, position), dot(worldZ, position));
  place = (view * vec4(world, 1.0)).xyz;
  gl_Position = projection * vec4(place, 1.0);

  // What is squeezed along an axis turns its face towards that; what is mirrored keeps it.
  vec3 x = cross(worldY.xyz, worldZ.xyz);
  vec3 y = cross(worldZ.xyz, worldX.xyz);
  vec3 z = cross(worldX.xyz, worldY.xyz);
  vec3 turned = vec3(dot(x, vertexNormal), dot(y, vertexNormal), dot(z, vertexNormal));
  normal = mat3(view) * (dot(worldX.xyz, x) < 0.0 ? -turned : turned);

  uv = vertexUv;
  tint = vertexColor * objectColor;
  edge = vertexEdge;
}
