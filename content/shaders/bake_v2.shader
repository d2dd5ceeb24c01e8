// Draws a picture once in up to twelve colours, for heads and other small views.
#pragma blend none
#include "screen"
#define TWELVE_COLOURS
#include "recolour"
uniform sampler2D _MainTex;
#ifdef FRAGMENT
void main() { colour = Recoloured(texture(_MainTex, uv), uv); }
#endif
