// A beam along a line: a bright core, a glow, and streaks that run through it. Lengths and speeds
// come as shares of the line's length.
uniform float _Tiling = 4.0;          // waves of light along the line
uniform float _StreaksTiling = 6.0;
uniform float _PulseSize = 0.002;     // how far the light swings to and fro
uniform float _PulseSpeed = 25.0;
uniform float _TilingSpeed = 640.0;
uniform float _StreakSpeed1 = 200.0;
uniform float _StreakSpeed2 = 250.0;
uniform float _StreakSpeed3 = 330.0;
uniform float _StreakSpeed4 = 90.0;

float Streak(float along, float across, float speed, float start, float height) {
  float way = 1.0 - fract(along * _StreaksTiling - time * speed * 0.01 + start);
  float body = smoothstep(0.0, 0.08, way) * smoothstep(0.5, 0.1, way);
  return body * smoothstep(0.16, 0.0, abs(across - height));
}

vec4 Paint() {
  float along = uv.x + sin(time * _PulseSpeed) * _PulseSize;
  float across = uv.y * 2.0 - 1.0;
  float wave = 0.5 + 0.5 * sin((along * _Tiling - time * _TilingSpeed * 0.01) * 6.2831853);
  float core = smoothstep(0.42 + 0.08 * wave, 0.18, abs(across));
  float glow = pow(max(1.0 - abs(across), 0.0), 2.0) * (0.65 + 0.2 * wave);
  float streaks = Streak(along, across, _StreakSpeed1, 0.0, 0.3) +
                  Streak(along, across, _StreakSpeed2, 0.37, -0.25) +
                  Streak(along, across, _StreakSpeed3, 0.71, 0.05) +
                  Streak(along, across, _StreakSpeed4, 0.13, -0.55);
  vec3 color = mix(tint.rgb, vec3(1.0), clamp(core * 0.7 + streaks * 0.5, 0.0, 1.0));
  float strength = clamp(max(core, glow) + streaks * 0.4, 0.0, 1.0);
  // Half of the glow only adds light.
  return vec4(color * strength, strength * mix(0.5, 1.0, core)) * tint.a;
}
