#include "engine/render/ShaderParts.h"

namespace {
// Elements of a canvas. Gives the fragment stage:
//   vec4 Texel(vec2 uv)   the element's picture, colours multiplied by opacity
//   vec2 uv               where in it this pixel lies
//   vec4 tint             the element's colour, multiplied by opacity
//   vec2 extra            the second texture coordinate
//   vec4 colour           to be written, multiplied by opacity
// Define OWN_VERTEX before including it to write the vertex stage too, which reads corner, corner… and calls Pass(place).
constexpr const char* canvas = R"(
#ifdef VERTEX
layout(location = 0) in vec2 cornerPlace;
layout(location = 1) in vec3 cornerUv;
layout(location = 2) in vec4 cornerColour;
layout(location = 3) in vec2 cornerExtra;
uniform mat4 canvasToTarget;
out vec3 pictureUv;
out vec4 tint;
out vec2 extra;
void Pass(vec2 place) {
  gl_Position = canvasToTarget * vec4(place, 0.0, 1.0);
  pictureUv = cornerUv;
  tint = vec4(cornerColour.rgb * cornerColour.a, cornerColour.a);
  extra = cornerExtra;
}
#ifndef OWN_VERTEX
void main() { Pass(cornerPlace); }
#endif
#else
in vec3 pictureUv;
in vec4 tint;
in vec2 extra;
out vec4 colour;
#define uv pictureUv.xy
#ifdef ATLAS
uniform sampler2DArray _MainTex;
vec4 Texel(vec2 at) { return texture(_MainTex, vec3(at, pictureUv.z)); }
#else
uniform sampler2D _MainTex;
vec4 Texel(vec2 at) { return texture(_MainTex, at); }
#endif
#endif
)";

// Covers all of what is drawn into. Gives the fragment stage `vec2 uv`, 0 to 1 from the lower left, and `vec4 colour`.
constexpr const char* screen = R"(
#ifdef VERTEX
out vec2 uv;
void main() {
  uv = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
  gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
#else
in vec2 uv;
out vec4 colour;
#endif
)";
// Colours the areas of a picture; Recolour.h says how the mask is made. Gives the fragment stage
//   vec4 Recoloured(vec4 base, vec2 uv)   colours multiplied by opacity, before and after; a third value says how high in
//                                         the whole picture a part of it lies, 0 to 1
// with the values _color1 to _color4 and _color1_Top to _color3_Top, or, with TWELVE_COLOURS defined before,
// Color1 to Color8 and Color9_Base, Color9_Top to Color12_Base, Color12_Top.
constexpr const char* recolour = R"(
uniform sampler2D _colorMaskTexture;
uniform sampler2D _lightingTexture;
uniform vec4 _MaskRows;  // = 0 1 2 3
uniform float _MaskShare;  // = 0.25
#ifdef TWELVE_COLOURS
uniform vec4 Color1;  // = 1 1 1 1
uniform vec4 Color2;  // = 1 1 1 1
uniform vec4 Color3;  // = 1 1 1 1
uniform vec4 Color4;  // = 1 1 1 1
uniform vec4 Color5;  // = 1 1 1 1
uniform vec4 Color6;  // = 1 1 1 1
uniform vec4 Color7;  // = 1 1 1 1
uniform vec4 Color8;  // = 1 1 1 1
uniform vec4 Color9_Base;  // = 1 1 1 1
uniform vec4 Color9_Top;  // = 1 1 1 1
uniform vec4 Color10_Base;  // = 1 1 1 1
uniform vec4 Color10_Top;  // = 1 1 1 1
uniform vec4 Color11_Base;  // = 1 1 1 1
uniform vec4 Color11_Top;  // = 1 1 1 1
uniform vec4 Color12_Base;  // = 1 1 1 1
uniform vec4 Color12_Top;  // = 1 1 1 1
#else
uniform vec4 _color1;  // = 1 1 1 1
uniform vec4 _color1_Top;  // = 1 1 1 1
uniform vec4 _color2;  // = 1 1 1 1
uniform vec4 _color2_Top;  // = 1 1 1 1
uniform vec4 _color3;  // = 1 1 1 1
uniform vec4 _color3_Top;  // = 1 1 1 1
uniform vec4 _color4;  // = 1 1 1 1
#endif
#ifdef FRAGMENT
vec3 Shares(vec2 uv, int map) {
  float row = _MaskRows[map];  // below 0: the mask lacks this map
  return row < 0.0 ? vec3(0.0) : texture(_colorMaskTexture, vec2(uv.x, (clamp(uv.y, 0.001, 0.999) + row) * _MaskShare)).rgb;
}
vec3 Tint(vec3 shares, vec4 first, vec4 second, vec4 third) {
  return shares.r * (first.rgb - 1.0) + shares.g * (second.rgb - 1.0) + shares.b * (third.rgb - 1.0);
}
vec4 Recoloured(vec4 base, vec2 uv, float height) {
#ifdef TWELVE_COLOURS
  vec3 tint = 1.0 + Tint(Shares(uv, 0), Color1, Color2, Color3) + Tint(Shares(uv, 1), Color4, Color5, Color6) +
              Tint(Shares(uv, 2), Color7, Color8, mix(Color9_Base, Color9_Top, height)) +
              Tint(Shares(uv, 3), mix(Color10_Base, Color10_Top, height), mix(Color11_Base, Color11_Top, height),
                   mix(Color12_Base, Color12_Top, height));
#else
  vec3 tint = 1.0 + Tint(Shares(uv, 0), mix(_color1, _color1_Top, height), mix(_color2, _color2_Top, height),
                         mix(_color3, _color3_Top, height)) + Tint(Shares(uv, 1), _color4, vec4(1.0), vec4(1.0));
#endif
  vec3 colour = base.rgb * tint + texture(_lightingTexture, uv).rgb * base.a;
  return vec4(clamp(colour, 0.0, base.a), base.a);
}
vec4 Recoloured(vec4 base, vec2 uv) { return Recoloured(base, uv, uv.y); }
#endif
)";
// Things in the world. Gives the vertex stage `vec3 Place()` and `vec3 Normal()`, both in the world, and Pass(place, normal);
// the fragment stage
//   vec2 uv, vec4 tint      of the corners; the colour multiplied by opacity
//   vec2 extra              the second texture coordinate; for sprites the place in the whole picture, 0 to 1
//   vec3 place, vec3 normal in the world
//   vec4 colour             to be written, multiplied by opacity
//   vec4 Seen(picture, uv)  smooth also where a picture without smaller versions is shown at a quarter of its size
// Define OWN_VERTEX before including it to write the vertex stage too.
constexpr const char* worldPart = R"(
layout(std140) uniform ViewOfTheWorld {
  mat4 worldToClip;
  vec4 cameraPlace;
  vec4 cameraRight;
  vec4 cameraUp;
  vec4 cameraForward;
};
#ifdef VERTEX
layout(location = 0) in vec3 cornerPlace;
layout(location = 1) in vec3 cornerNormal;
layout(location = 2) in vec2 cornerUv;
layout(location = 3) in vec4 cornerColour;
layout(location = 4) in vec2 cornerExtra;
#ifdef SKINNED
layout(location = 5) in uvec4 cornerBones;
layout(location = 6) in vec4 cornerWeights;
uniform vec4 boneRows[192];
vec4 BoneRow(int row) {
  uvec4 first = cornerBones * 3u;
  return boneRows[int(first.x) + row] * cornerWeights.x + boneRows[int(first.y) + row] * cornerWeights.y +
         boneRows[int(first.z) + row] * cornerWeights.z + boneRows[int(first.w) + row] * cornerWeights.w;
}
vec3 ToWorld(vec4 what) { return vec3(dot(BoneRow(0), what), dot(BoneRow(1), what), dot(BoneRow(2), what)); }
#else
uniform mat4 objectToWorld;
vec3 ToWorld(vec4 what) { return (objectToWorld * what).xyz; }
#endif
vec3 Place() { return ToWorld(vec4(cornerPlace, 1.0)); }
vec3 Normal() { return normalize(ToWorld(vec4(cornerNormal, 0.0))); }
out vec3 place;
out vec3 normal;
out vec2 uv;
out vec4 tint;
out vec2 extra;
void Pass(vec3 where, vec3 facing) {
  gl_Position = worldToClip * vec4(where, 1.0);
  place = where;
  normal = facing;
  uv = cornerUv;
  tint = vec4(cornerColour.rgb * cornerColour.a, cornerColour.a);
  extra = cornerExtra;
}
#ifndef OWN_VERTEX
void main() { Pass(Place(), Normal()); }
#endif
#else
in vec3 place;
in vec3 normal;
in vec2 uv;
in vec4 tint;
in vec2 extra;
out vec4 colour;
vec4 Seen(sampler2D picture, vec2 at) {
  vec2 right = dFdx(at), up = dFdy(at), size = vec2(textureSize(picture, 0));
  float skipped = clamp(max(length(right * size), length(up * size)) - 1.0, 0.0, 1.0);
  right *= 0.25 * skipped;
  up *= 0.25 * skipped;
  return 0.25 * (texture(picture, at + right + up) + texture(picture, at + right - up) + texture(picture, at - right + up) +
                 texture(picture, at - right - up));
}
#endif
)";

// Gives the fragment stage `vec3 Light(vec3 normal)`: how bright what faces that way is. Two tones with a soft border,
// as drawings have them. `vec3 Hazed(vec3 colour, vec3 place)`: paler the further out that place lies.
constexpr const char* lightPart = R"(
uniform vec4 _LightFrom;  // = 0.35 0.8 -0.5 0
uniform vec4 _LightColour;  // = 1 1 1 1
uniform vec4 _ShadeColour;  // = 0.6 0.6 0.7 1
uniform vec4 _HazeColour;  // = 1 1 1 0
uniform vec4 _HazeReach;  // = 16 60 0 0
#ifdef FRAGMENT
vec3 Light(vec3 normal) {
  float facing = dot(normalize(normal), normalize(_LightFrom.xyz));
  return mix(_ShadeColour.rgb, _LightColour.rgb, smoothstep(-0.12, 0.22, facing));
}
vec3 Hazed(vec3 colour, vec3 place) {
  return mix(colour, _HazeColour.rgb, _HazeColour.a * smoothstep(_HazeReach.x, _HazeReach.y, length(place.xz - _HazeReach.zw)));
}
#endif
)";

// A glowing line around a picture in the world. A sprite whose `_OutlineBlend` is above 0 is drawn twice, first with
// OUTLINE defined, below all its parts. Gives the fragment stage `vec4 Outline()`, with _MainTex declared before.
constexpr const char* outlinePart = R"(
uniform float _OutlineBlend;  // = 0
uniform vec4 _OutlineColor;  // = 1 1 1 1
uniform float _Outline_Width;  // = 0.015
uniform float _Outline_uvDistortion;  // = 0.03
uniform vec4 _Outline_uvNoiseTiling;  // = 2.21 1.97 0 0
uniform float _Outline_uvNoiseScale;  // = 50
uniform float _Outline_TimeScale;  // = 0.4
uniform vec4 _Time;
#ifdef OUTLINE
#ifdef FRAGMENT
vec4 Outline() {
  vec2 at = (extra * _Outline_uvNoiseTiling.xy + _Time.y * _Outline_TimeScale) * _Outline_uvNoiseScale * 0.2;
  vec2 wave = vec2(sin(at.y + sin(at.x * 1.7)), cos(at.x + cos(at.y * 1.3))) * _Outline_uvDistortion * 0.1;
  float near = 0.0;
  for (int i = 0; i < 12; i++) {
    float angle = float(i) * 0.5236;
    near = max(near, texture(_MainTex, uv + wave + vec2(cos(angle), sin(angle)) * _Outline_Width * 0.5).a);
  }
  return vec4(_OutlineColor.rgb, 1.0) * near * _OutlineColor.a * _OutlineBlend;
}
#endif
#endif
)";

// A whole shader: solid things in two tones, with the colours of their corners. With a `_LineWidth` (in units of the
// world) they are drawn twice, first with OUTLINE defined and their backs shown, which gives the line that drawings have.
constexpr const char* solidPart = R"(
#pragma depth write
#pragma blend none
#pragma backs hide
#define OWN_VERTEX
#include "world"
#include "light"
uniform sampler2D _MainTex;  // = 1
uniform vec4 _Color;  // = 1 1 1 1
uniform float _LineWidth;  // = 0
uniform vec4 _LineColor;  // = 0.227 0.145 0.278 1
#ifdef VERTEX
void main() {
  vec3 facing = Normal();
#ifdef OUTLINE
  Pass(Place() + facing * _LineWidth, facing);
#else
  Pass(Place(), facing);
#endif
}
#else
void main() {
#ifdef OUTLINE
  colour = vec4(Hazed(_LineColor.rgb, place), 1.0);
#else
  colour = vec4(Hazed(texture(_MainTex, uv).rgb * tint.rgb * _Color.rgb * Light(normal), place), 1.0);
#endif
}
#endif
)";
}  // namespace

std::map<std::string, std::string, std::less<>> BuiltInShaderParts() {
  return {{"canvas", canvas},   {"screen", screen},       {"recolour", recolour}, {"world", worldPart},
          {"light", lightPart}, {"outline", outlinePart}, {"solid", solidPart}};
}
