// Water, lava or mist around an arena: flat streaks that drift and glitter.
#pragma depth write
#pragma blend none
#pragma backs hide
#include "world"
#include "light"
uniform vec4 _Near;  // = 0.2 0.65 0.75 1
uniform vec4 _Far;  // = 0.5 0.85 0.9 1
uniform vec4 _Glint;  // = 1 1 1 0.8
uniform vec4 _Streaks;  // = 0.12 0.7 0.5 1.2
uniform vec4 _Time;
#ifdef FRAGMENT
float Hash(vec2 at) {  // in whole numbers, as sines differ from card to card
  uvec2 bits = floatBitsToUint(at + 0.25) * uvec2(1597334677u, 3812015801u);
  uint mixed = (bits.x ^ (bits.y >> 7) ^ bits.y) * 2246822519u;
  mixed = (mixed ^ (mixed >> 15)) * 3266489917u;
  return float((mixed ^ (mixed >> 13)) >> 8) / 16777216.0;
}
void main() {
  float out_ = length(place.xz);
  vec3 water = mix(_Near.rgb, _Far.rgb, smoothstep(18.0, 90.0, out_));
  for (int layer = 0; layer < 2; layer++) {
    vec2 at = place.xz * _Streaks.xy * (layer == 0 ? 1.0 : 0.55) + float(layer) * 31.0;
    at.x += _Time.y * _Streaks.z * 0.1 * (Hash(vec2(floor(at.y), 3.0)) + 0.4);
    vec2 cell = floor(at), in_ = fract(at) - 0.5;
    float width = 0.12 + 0.3 * Hash(cell), wave = 0.5 + 0.5 * sin(_Time.y * _Streaks.w + Hash(cell + 3.0) * 6.3);
    float away = length(in_ / vec2(width, 0.22 * wave + 0.02)) - 1.0;
    float streak = Hash(cell + 9.0) < 0.6 ? clamp(0.5 - away / (fwidth(away) + 0.001), 0.0, 1.0) : 0.0;
    water = mix(water, _Glint.rgb, streak * _Glint.a * (layer == 0 ? 1.0 : 0.5));
  }
  colour = vec4(Hazed(water, place), 1.0);
}
#endif
