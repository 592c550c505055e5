// Light: brightens what is behind it.
#pragma blend add
vec4 Paint() { return Picture() * Solid(tint); }
