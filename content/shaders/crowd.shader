// Flat pictures far from the fight: the haze takes them, too, and their own colours are calmed towards one.
#pragma depth test
#include "world"
#include "light"
uniform sampler2D _MainTex;
uniform vec4 _Calm;  // = 0.6 0.5 0.7 0
#ifdef FRAGMENT
void main() {
  vec4 seen = texture(_MainTex, uv) * tint;
  vec3 own = seen.rgb / max(seen.a, 0.001);
  float grey = dot(own, vec3(0.3, 0.55, 0.15));
  own = mix(own, _Calm.rgb * (0.55 + 0.75 * grey), _Calm.a);
  colour = vec4(Hazed(own, place) * seen.a, seen.a);
}
#endif
