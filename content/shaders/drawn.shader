// Solid things as a drawing has them: two tones with a sharp border, lit from above left of the picture, and gloss.
#pragma depth write
#pragma blend none
#pragma backs hide
#define OWN_VERTEX
#include "world"
uniform vec4 _Color;  // = 1 1 1 1
uniform vec4 _Area1;  // = 1 1 1 1
uniform vec4 _Area2;  // = 1 1 1 1
uniform vec4 _Area3;  // = 1 1 1 1
uniform vec4 _Area4;  // = 1 1 1 1
uniform vec4 _LineColor;  // = 0.227 0.145 0.278 1
uniform float _Shade;  // = 0.24
uniform float _Edge;  // = -0.12
uniform float _Mark;  // = 1
#ifdef VERTEX
void main() {
  Pass(Place(), Normal());
  extra.y = mod(extra.y, 16.0);  // above it stands the division of the body
  tint = cornerColour;  // its last part is the number of the surface, with 128 added where strands have lines
#ifdef MARKS
  if (cornerExtra.x < -0.5) gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
#endif
}
#else
void main() {
#ifdef MARKS
  float pixel = fwidth(uv.y), band = clamp(pixel * 3.0, 0.004, 0.006);  // a line in the middle of the band
  float drawn = tint.a > 0.5 && uv.y < band ? pixel * 0.7 / band : 0.0;
  float far = clamp(dot(place - cameraPlace.xyz, cameraForward.xyz) / 64.0, 0.0, 0.9999), fine = fract(far * 255.0);
  colour = vec4(_Mark * tint.a, drawn, far - fine / 255.0, fine);
#else
  vec3 facing = normalize(normal);
  vec3 seen = vec3(dot(facing, cameraRight.xyz), dot(facing, cameraUp.xyz), -dot(facing, cameraForward.xyz));
  float lit = dot(seen, normalize(vec3(-0.46, 0.6, 0.66)));
  float soft = max(fwidth(lit), 0.004);
  float area = floor(extra.y * 0.5 + 0.01), gloss = extra.y - area * 2.0;
  vec4 chosen = area < 0.5 ? vec4(1.0) : area < 1.5 ? _Area1 : area < 2.5 ? _Area2 : area < 3.5 ? _Area3 : _Area4;
  vec3 base = tint.rgb * _Color.rgb * chosen.rgb;
  base = mix(base, _LineColor.rgb, _Shade * (1.0 - smoothstep(-soft, soft, lit - _Edge - uv.x)));
  float shine = dot(seen, normalize(vec3(-0.42, 0.62, 0.66)));
  float fine = max(fwidth(shine), 0.002);
  base = mix(base, vec3(1.0), gloss * 0.3 * smoothstep(0.955 - fine, 0.955 + fine, shine));
  colour = vec4(base, 1.0);
#endif
}
#endif
