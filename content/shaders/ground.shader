// The ground of an arena, worked out instead of drawn: sharp however near a camera comes, and without a texture. It leaves no
// depth behind, so that flashes and waves near it aren't cut off.
#pragma depth test
#pragma blend none
#pragma backs hide
#define OWN_VERTEX
#include "world"
#include "light"
#ifdef VERTEX
void main() {
  Pass(Place(), Normal());
  extra = cornerPlace.xz;  // it turns with the arena, so that the own side is always the near one
}
#endif
uniform vec4 _Middle;  // = 0.95 0.85 0.65 1
uniform vec4 _Edge;  // = 0.8 0.65 0.45 1
uniform vec4 _Joint;  // = 0.6 0.45 0.3 0.5
uniform vec4 _Mark;  // = 1 1 1 0.7
uniform vec4 _Own;  // = 0.494 0.839 0.216 1
uniform vec4 _Other;  // = 1 0.365 0.365 1
uniform float _Marks;  // = 1
uniform vec4 _Pattern;  // = 0 2 0.1 0.05
uniform vec4 _Reach;  // = 17.5 1 0.12 0
#ifdef FRAGMENT
float Hash(vec2 at) {  // in whole numbers, as sines differ from card to card
  uvec2 bits = floatBitsToUint(at + 0.25) * uvec2(1597334677u, 3812015801u);
  uint mixed = (bits.x ^ (bits.y >> 7) ^ bits.y) * 2246822519u;
  mixed = (mixed ^ (mixed >> 15)) * 3266489917u;
  return float((mixed ^ (mixed >> 13)) >> 8) / 16777216.0;
}
// A line at 0, so wide; it pales where it gets thinner than a pixel.
float Line(float away, float width) {
  float pixel = fwidth(away) + 0.0001;
  return clamp((width - abs(away)) / pixel + 0.5, 0.0, 1.0) * min(1.0, width * 2.0 / pixel);
}
float Inside(float away) { return clamp(0.5 - away / (fwidth(away) + 0.0001), 0.0, 1.0); }
// Flat spots, as a brush leaves them.
float Spots(vec2 at, float share) {
  vec2 cell = floor(at), in_ = fract(at) - 0.5;
  float chance = Hash(cell + 3.1);
  vec2 middle = (vec2(Hash(cell + 7.7), Hash(cell + 1.3)) - 0.5) * 0.35;
  vec2 away = (in_ - middle) / vec2(0.12 + 0.2 * Hash(cell), 0.08 + 0.12 * Hash(cell + 5.0));
  return chance < share ? Inside(length(away) - 1.0) : 0.0;
}
void main() {
  vec2 at = extra;
  float away = length(at), kind = _Pattern.x, size = _Pattern.y;
  vec3 ground = mix(_Middle.rgb, _Edge.rgb, smoothstep(2.0, _Reach.x, away));
  float tone = 0.0, joint = 0.0;
  if (kind < 0.5) {  // trodden earth or grass: rings, mown or raked, and spots
    float ring = away / size;
    tone = (smoothstep(-0.02, 0.02, sin(ring * 3.14159)) - 0.5) * _Pattern.z * 2.0;
    tone += Spots(at * vec2(0.45, 0.8), 0.4) * _Pattern.w - Spots(at * vec2(0.6, 1.1) + 40.0, 0.35) * _Pattern.w;
  } else if (kind < 1.5) {  // stones in rings
    float ring = floor(away / size), count = floor(4.0 + ring * 5.5);
    float turn = (atan(at.x, at.y) / 6.28319 + 0.5) * count + Hash(vec2(ring, 2.0));
    tone = (Hash(vec2(floor(mod(turn, count)), ring)) - 0.5) * _Pattern.z;
    float gap = (0.5 - abs(fract(turn) - 0.5)) * away * 6.28319 / count;
    vec2 along = vec2(at.y, -at.x) / away;
    float pixel = abs(dot(dFdx(at), along)) + abs(dot(dFdy(at), along)) + 0.0001;
    float seen = smoothstep(6.0, 24.0, size / (fwidth(away) + 0.0001));  // far away short lines would flicker
    joint = max(Line(away - size * floor(away / size + 0.5), _Pattern.w),
                clamp((_Pattern.w * 0.6 - gap) / pixel + 0.5, 0.0, 1.0) * min(1.0, _Pattern.w * 2.0 / pixel) * seen);
  } else if (kind < 2.5) {  // boards
    float row = floor(at.y / size), along = at.x / 7.0 + Hash(vec2(row, 4.0));
    tone = (Hash(vec2(floor(along), row)) - 0.5) * _Pattern.z;
    tone += Spots(vec2(at.x * 0.5, at.y / size), 0.3) * 0.04;
    joint = max(Line(at.y - size * floor(at.y / size + 0.5), _Pattern.w), Line((along - floor(along + 0.5)) * 7.0, _Pattern.w * 0.6));
  } else {  // plates with gaps between them
    vec2 cell = floor(at / size), in_ = fract(at / size);
    float nearest = 9.0, second = 9.0, id = 0.0;
    for (int y = -1; y <= 1; y++)
      for (int x = -1; x <= 1; x++) {
        vec2 other = vec2(float(x), float(y));
        vec2 to = other + 0.15 + 0.7 * vec2(Hash(cell + other), Hash(cell + other + 17.0)) - in_;
        float far = length(to);
        if (far < nearest) { second = nearest; nearest = far; id = Hash(cell + other + 5.0); }
        else second = min(second, far);
      }
    tone = (id - 0.5) * _Pattern.z;
    joint = clamp((_Pattern.w - (second - nearest) * size) / (fwidth(away) * 1.5 + 0.001) + 0.5, 0.0, 1.0);
  }
  ground *= 1.0 + tone;
  ground = mix(ground, _Joint.rgb, joint * _Joint.a * mix(_Reach.y, 1.0, smoothstep(4.0, _Reach.x - 2.0, away)));
  // the marks of the game: its edge, the line between both halves, and the rings in the middle
  float inner = _Reach.x - 2.4;
  float marks = max(max(Line(away - inner, 0.09), Line(away - 2.6, 0.09)), Line(away - 1.5, 0.07));
  marks = max(marks, Line(at.y, 0.05) * step(2.6, away) * step(away, inner));
  marks = max(marks, Inside(away - 1.5) * 0.4);
  ground = mix(ground, _Mark.rgb, marks * _Mark.a * _Marks);
  for (int i = 0; i < 2; i++) {
    vec2 to = at - vec2(0.0, i == 0 ? -7.0 : 7.0);
    vec4 sideColour = (i == 0 ? _Own : _Other) * vec4(1.0, 1.0, 1.0, _Marks);
    float far = length(to);
    ground = mix(ground, mix(sideColour.rgb, vec3(1.0), 0.5), Inside(far - 1.8) * 0.26 * sideColour.a);
    ground = mix(ground, vec3(0.227, 0.145, 0.278), Line(far - 1.8, 0.14) * 0.6 * sideColour.a);  // on grass and lava, too
    ground = mix(ground, sideColour.rgb, Line(far - 1.8, 0.1) * sideColour.a);
  }
  ground *= 1.0 - 0.22 * smoothstep(_Reach.x - 2.2, _Reach.x, away);  // the rim's shadow
  ground *= 1.0 - _Reach.z * smoothstep(-7.5, -15.0, at.y);           // quiet below the buttons
  colour = vec4(Hazed(ground * _LightColour.rgb, place), 1.0);
}
#endif
