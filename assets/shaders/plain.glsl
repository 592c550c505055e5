// A picture or a text in its colours.
#pragma reads_picture_only
vec4 Paint() { return Picture() * Solid(tint); }
