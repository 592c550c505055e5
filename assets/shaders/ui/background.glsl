// A sprite with a pattern that drifts over it.
uniform sampler2D _BackgroundTex;
uniform vec4 _UVRect = vec4(0.0, 0.0, 1.0, 1.0);  // of the sprite in its texture
uniform sampler2D _PatternTex;
uniform float _PatternIntensity = 0.0;
uniform float _PatternDensity = 4.0;  // how often it fits into the width
uniform vec4 _PatternSpeed = vec4(0.0);

vec4 Paint() {
  // Square whatever the shape's form.
  float height = abs(dFdx(uv.x)) / max(abs(dFdy(uv.y)), 0.000001);
  vec2 at = vec2(uv.x, uv.y * height) * _PatternDensity - _PatternSpeed.xy * time;
  vec4 pattern = Tiled(_PatternTex, at) * _PatternIntensity;
  vec4 ground = texture(_BackgroundTex, _UVRect.xy + uv * _UVRect.zw);
  return (ground * (1.0 - pattern.a) + pattern * ground.a) * Solid(tint);
}
