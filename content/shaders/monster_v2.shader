// A monster in up to twelve colours. docs/monsters.md says how its picture is made.
#pragma depth test
#include "world"
#define TWELVE_COLOURS
#include "recolour"
uniform sampler2D _MainTex;
#include "outline"
uniform vec4 _Color;  // = 1 1 1 1
uniform float _Alpha;  // = 1
uniform float _Flash;  // = 0
// Of these areas the two ends count, which are set along with them.
uniform vec4 Color9;
uniform vec4 Color10;
uniform vec4 Color11;
uniform vec4 Color12;
uniform vec4 _Flip;  // = 1 1 1 1
#ifdef FRAGMENT
void main() {
#ifdef OUTLINE
  colour = Outline() * _Alpha;
#else
  colour = Recoloured(Seen(_MainTex, uv), uv, extra.y) * tint * vec4(_Color.rgb * _Color.a, _Color.a) * _Alpha;
  colour.rgb = mix(colour.rgb, vec3(colour.a), _Flash);
#endif
}
#endif
