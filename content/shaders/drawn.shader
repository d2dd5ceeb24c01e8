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
uniform float _LineWidth;  // = 0.021
uniform float _LinePull;  // = 0.011
uniform vec4 _LineColor;  // = 0.227 0.145 0.278 1
uniform float _InkWidth;  // = 0.0095
uniform float _Shade;  // = 0.24
uniform float _Edge;  // = -0.12
#ifdef VERTEX
void main() {
  vec3 facing = Normal();
#ifdef OUTLINE
  vec3 where = Place() + facing * _LineWidth * (1.0 + cornerExtra.x);
  Pass(where, facing);
  vec4 nearer = worldToClip * vec4(where - cameraForward.xyz * _LinePull, 1.0);  // also where it touches what lies below
  gl_Position.z = nearer.z / nearer.w * gl_Position.w;
  if (cornerExtra.x < -0.99) gl_Position = vec4(2.0, 2.0, 2.0, 1.0);  // without a line
#else
  Pass(Place(), facing);
#endif
  extra.y = mod(extra.y, 16.0);  // above it stands the division of the body
}
#else
void main() {
#ifdef OUTLINE
  colour = vec4(_LineColor.rgb, 1.0);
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
  float sharp = max(fwidth(uv.y), 0.0004) * 0.7;  // corners know how far the next line is
  base = mix(_LineColor.rgb, base, smoothstep(_InkWidth - sharp, _InkWidth + sharp, uv.y));
  colour = vec4(base, 1.0);
#endif
}
#endif
