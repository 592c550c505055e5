// A picture that runs over the shape without end.
uniform vec4 _Speed = vec4(0.0);  // in its own widths and heights a second

vec4 Paint() {
  return Tiled(_MainTex, uv + _MainTex_Offset + _Speed.xy * time) * Solid(tint);
}
