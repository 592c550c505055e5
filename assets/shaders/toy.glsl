// Soft plastic: light from a picture of a lit ball, and a bright rim where the shape turns away.
#pragma blend solid
#pragma keyword _HIGHLIGHT_ON
uniform sampler2D _MatCap;
uniform vec4 _RimColor = vec4(1, 1, 1, 0.35);
uniform float _RimPower = 3.0;

vec4 Paint() {
  vec3 toEye = normalize(-place);
  vec3 facing = normalize(normal);
  vec3 light = texture(_MatCap, facing.xy * 0.49 + 0.5).rgb;
  vec3 color = tint.rgb * Picture().rgb * light;
  float rim = pow(1.0 - clamp(dot(facing, toEye), 0.0, 1.0), _RimPower);
  color = mix(color, _RimColor.rgb, rim * _RimColor.a);
#ifdef _HIGHLIGHT_ON
  color = mix(color, vec3(1), 0.35);
#endif
  return vec4(color, 1);
}
