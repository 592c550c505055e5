// Glossy plastic: soft light from above, a small highlight, and a bright rim where the shape turns
// away. A picture of a lit ball (_MatCap) may add to it, or do all of it with _Light 0.
#pragma blend solid
#pragma keyword _HIGHLIGHT_ON
uniform sampler2D _MatCap;
uniform float _Light = 1.0;
uniform vec4 _Shade = vec4(0.45, 0.32, 0.62, 1.0);  // what the dark side keeps of the colour
uniform float _Gloss = 0.6;
uniform vec4 _RimColor = vec4(1.0, 0.95, 0.9, 0.45);
uniform float _RimPower = 3.0;

vec4 Paint() {
  const vec3 toLight = vec3(-0.36, 0.74, -0.57);
  vec3 facing = normalize(normal);
  vec3 toEye = normalize(-place);
  vec3 color = tint.rgb * Picture().rgb * texture(_MatCap, facing.xy * 0.49 + 0.5).rgb;

  float lit = smoothstep(-0.9, 0.75, dot(facing, toLight));
  color *= mix(vec3(1.0), mix(_Shade.rgb, vec3(1.0), lit), _Light);
  float highlight = pow(max(dot(facing, normalize(toLight + toEye)), 0.0), 70.0);
  color += _Light * _Gloss * smoothstep(0.15, 0.9, highlight);

  float rim = pow(1.0 - max(dot(facing, toEye), 0.0), _RimPower);
  color = mix(color, _RimColor.rgb, rim * _RimColor.a * (0.6 + 0.4 * facing.y));
#ifdef _HIGHLIGHT_ON
  color = mix(color, vec3(1.0), 0.35);
#endif
  return vec4(color, 1.0);
}
