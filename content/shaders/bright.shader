// What shines by itself: lamps, windows, hot stone.
#pragma depth write
#pragma blend none
#pragma backs hide
#include "world"
#include "light"
uniform vec4 _Color;  // = 1 1 1 1
#ifdef FRAGMENT
void main() { colour = vec4(Hazed(tint.rgb * _Color.rgb, place), 1.0); }
#endif
