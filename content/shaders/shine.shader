// The glow around lamps and fire: boxes as flat as a leaf, brightest in their middle.
#pragma blend add
#pragma depth test
#pragma backs hide
#include "world"
uniform float _Strength;  // = 0.7
#ifdef FRAGMENT
void main() {
  float near = max(0.0, 1.0 - length(uv * 2.0 - 1.0));
  colour = vec4(tint.rgb * near * near * _Strength, 0.0);
}
#endif
