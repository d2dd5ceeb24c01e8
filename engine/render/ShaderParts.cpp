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
//   vec4 Recoloured(vec4 base, vec2 uv)   colours multiplied by opacity, before and after
// with the values _color1 to _color4 and _color1_Top to _color3_Top, or, with TWELVE_COLOURS defined before,
// Color1 to Color8 and Color9_Base, Color9_Top to Color12_Base, Color12_Top.
constexpr const char* recolour = R"(
uniform sampler2D _colorMaskTexture;
uniform sampler2D _lightingTexture;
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
vec3 Shares(vec2 uv, float map) { return texture(_colorMaskTexture, vec2(uv.x, (clamp(uv.y, 0.001, 0.999) + map) * 0.25)).rgb; }
vec3 Tint(vec3 shares, vec4 first, vec4 second, vec4 third) {
  return shares.r * (first.rgb - 1.0) + shares.g * (second.rgb - 1.0) + shares.b * (third.rgb - 1.0);
}
vec4 Recoloured(vec4 base, vec2 uv) {
#ifdef TWELVE_COLOURS
  vec3 tint = 1.0 + Tint(Shares(uv, 0.0), Color1, Color2, Color3) + Tint(Shares(uv, 1.0), Color4, Color5, Color6) +
              Tint(Shares(uv, 2.0), Color7, Color8, mix(Color9_Base, Color9_Top, uv.y)) +
              Tint(Shares(uv, 3.0), mix(Color10_Base, Color10_Top, uv.y), mix(Color11_Base, Color11_Top, uv.y),
                   mix(Color12_Base, Color12_Top, uv.y));
#else
  vec3 tint = 1.0 + Tint(Shares(uv, 0.0), mix(_color1, _color1_Top, uv.y), mix(_color2, _color2_Top, uv.y),
                         mix(_color3, _color3_Top, uv.y)) + Tint(Shares(uv, 1.0), _color4, vec4(1.0), vec4(1.0));
#endif
  vec3 colour = base.rgb * tint + texture(_lightingTexture, uv).rgb * base.a;
  return vec4(clamp(colour, 0.0, base.a), base.a);
}
#endif
)";
}  // namespace

std::map<std::string, std::string, std::less<>> BuiltInShaderParts() {
  return {{"canvas", canvas}, {"screen", screen}, {"recolour", recolour}};
}
