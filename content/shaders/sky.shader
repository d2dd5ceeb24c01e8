// The sky around an arena: three colours from the horizon up, and a sun or moon with its shine. If its size is -1, only the shine
// can be seen.
#pragma depth write
#pragma blend none
#define OWN_VERTEX
#include "world"
#ifdef VERTEX
void main() {  // the direction of sight, as the arena is turned
  vec3 at = Place();
  Pass(at, transpose(mat3(objectToWorld)) * (at - cameraPlace.xyz));
}
#endif
uniform vec4 _Low;  // = 1 0.95 0.85 1
uniform vec4 _Half;  // = 0.62 0.83 0.98 1
uniform vec4 _High;  // = 0.3 0.6 0.92 1
uniform vec4 _Sun;  // = -0.2 0.08 1 0.012
uniform vec4 _Shine;  // = 1 1 0.9 0.8
uniform float _Stars;  // = 0
#ifdef FRAGMENT
float Hash(vec2 at) {  // in whole numbers, as sines differ from card to card
  uvec2 bits = floatBitsToUint(at + 0.25) * uvec2(1597334677u, 3812015801u);
  uint mixed = (bits.x ^ (bits.y >> 7) ^ bits.y) * 2246822519u;
  mixed = (mixed ^ (mixed >> 15)) * 3266489917u;
  return float((mixed ^ (mixed >> 13)) >> 8) / 16777216.0;
}
void main() {
  vec3 to = normalize(normal);
  float up = sqrt(max(to.y, 0.0));
  vec3 sky = mix(_Low.rgb, _Half.rgb, smoothstep(0.06, 0.24, up));
  sky = mix(sky, _High.rgb, smoothstep(0.2, 0.75, up));
  float away = length(to - normalize(_Sun.xyz));
  if (_Stars > 0.0) {
    vec2 at = vec2(atan(to.x, to.z), to.y) * 90.0, cell = floor(at);
    vec2 in_ = fract(at) - 0.2 - 0.6 * vec2(Hash(cell), Hash(cell + 3.0));
    float size = 0.03 + 0.07 * Hash(cell + 9.0);
    sky += _Stars * step(Hash(cell + 5.0), 0.35) * (1.0 - smoothstep(size * 0.6, size, length(in_)));
  }
  sky = mix(sky, _Shine.rgb, _Shine.a * (0.75 * exp(-away * 14.0)));
  sky = mix(sky, _Shine.rgb, 1.0 - smoothstep(_Sun.w - 0.0006, _Sun.w + 0.0006, away));
  colour = vec4(sky, 1.0);
}
#endif
