// Light: brightens what is behind it.
#pragma blend add
#pragma reads_picture_only
vec4 Paint() { return Picture() * Solid(tint); }
