// A picture on a mesh, without light: the ground of a scene.
#pragma blend solid
uniform sampler2D _BaseMap;

vec4 Paint() { return vec4(texture(_BaseMap, uv).rgb * tint.rgb, 1.0); }
