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
}  // namespace

std::map<std::string, std::string, std::less<>> BuiltInShaderParts() { return {{"canvas", canvas}, {"screen", screen}}; }
