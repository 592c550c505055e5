// A picture without its colours: for what has been lost, or can't be had yet.
#pragma reads_picture_only
vec4 Paint() {
  vec4 picture = Picture() * Solid(tint);
  return vec4(vec3(dot(picture.rgb, vec3(0.299, 0.587, 0.114))), picture.a);
}
