// What every shader can use. Its own file defines Paint(). Colours are premultiplied, but for tint
// and the properties of materials: Solid() turns those.
in vec2 uv;           // from 0 to 1 over the shape's picture
in vec4 tint;         // all colours that were given to the shape, multiplied
in vec3 normal;       // as the camera sees it: x right, y up, z away from it
in vec3 place;        // the same for the point itself, in units of the world
flat in vec2 edge;    // of texts: where in the distances they end, and how softly

uniform sampler2D _MainTex;
uniform vec2 _MainTex_Offset;
uniform sampler2D distances;
uniform float time;   // seconds since the start

out vec4 painted;

vec4 Solid(vec4 color) { return vec4(color.rgb * color.a, color.a); }

float Coverage(vec2 at) {
  vec2 size = vec2(textureSize(distances, 0));
  vec2 right = dFdx(at) * size;
  vec2 up = dFdy(at) * size;
  float texels = sqrt(0.5 * (dot(right, right) + dot(up, up)));  // under a pixel
  float width = max(texels * DISTANCE_PER_TEXEL, edge.y);
  return clamp((texture(distances, at).r - edge.x) / width + 0.5, 0.0, 1.0);
}

// A texture that goes on and on.
vec4 Tiled(sampler2D picture, vec2 at) {
  return textureGrad(picture, fract(at), dFdx(at), dFdy(at));
}

// The shape's own picture at a point: a texture, or the letters of a text.
vec4 PictureAt(vec2 at) {
  if (edge.x > 0.0) return vec4(Coverage(at));
  if (_MainTex_Offset != vec2(0.0)) return Tiled(_MainTex, at + _MainTex_Offset);
  return texture(_MainTex, at);
}
vec4 Picture() { return PictureAt(uv); }

// For wide gradients: what would be steps is strewn.
vec3 Strewn(vec3 color) {
  float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
  return color + (noise - 0.5) / 255.0;
}

vec4 Paint();

#ifdef MASK
uniform float maskEdge;
void main() {
  painted = Paint();
  if (painted.a < maskEdge) discard;
}
#else
void main() { painted = Paint(); }
#endif
