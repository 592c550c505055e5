// From one colour in a point to another around it. Hard gradients keep the first one for longer.
uniform vec4 _Color1 = vec4(1.0);
uniform vec4 _Color2 = vec4(1.0);
uniform float _Hardness = 0.0;  // 0 to 1
uniform float _CenterX = 0.5;   // fractions of the shape
uniform float _CenterY = 0.5;
uniform float _ScaleX = 1.0;    // 1 reaches from side to side
uniform float _ScaleY = 1.0;

vec4 Paint() {
  vec2 reach = 0.5 * max(vec2(_ScaleX, _ScaleY), vec2(0.0001));
  float way = length((uv - vec2(_CenterX, _CenterY)) / reach);
  float share = smoothstep(min(_Hardness, 0.999), 1.0, way);
  vec4 color = mix(_Color1, _Color2, share) * tint;
  return Solid(vec4(Strewn(color.rgb), color.a)) * Picture().a;
}
