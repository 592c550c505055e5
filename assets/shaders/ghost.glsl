// Something that will be there: its rim, and a trace of the picture of a lit ball that it is shaded
// with.
uniform float _Body = 0.35;

vec4 Paint() {
  vec3 facing = normalize(normal);
  float towards = dot(facing, normalize(-place));
  if (towards < 0.0) discard;  // the far side
  vec3 light = texture(_MainTex, facing.xy * 0.49 + 0.5).rgb;
  float rim = smoothstep(0.75, 0.1, towards);
  return Solid(vec4(mix(light, vec3(1.0), rim * 0.6) * tint.rgb, mix(_Body, 1.0, rim) * tint.a));
}
