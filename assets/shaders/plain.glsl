// A picture or a text in its colours.
vec4 Paint() { return Picture() * Solid(tint); }
