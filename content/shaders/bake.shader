// Draws a picture once in its chosen colours, for heads and other small views.
#pragma blend none
#include "screen"
#include "recolour"
uniform sampler2D _MainTex;
#ifdef FRAGMENT
void main() { colour = Recoloured(texture(_MainTex, uv), uv); }
#endif
