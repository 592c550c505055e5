// A gradient that is stretched over the screen, without steps. The card mixes neighbouring pixels of
// a picture too coarsely for that, so it is done here.
vec4 Paint() {
  ivec2 last = textureSize(_MainTex, 0) - 1;
  vec2 at = clamp(uv * vec2(last + 1) - 0.5, vec2(0.0), vec2(last));
  ivec2 low = ivec2(at), high = min(low + 1, last);
  vec2 share = at - vec2(low);
  vec4 picture = mix(mix(texelFetch(_MainTex, low, 0), texelFetch(_MainTex, ivec2(high.x, low.y), 0), share.x),
                     mix(texelFetch(_MainTex, ivec2(low.x, high.y), 0), texelFetch(_MainTex, high, 0), share.x),
                     share.y) * Solid(tint);
  return vec4(Strewn(picture.rgb), picture.a);
}
