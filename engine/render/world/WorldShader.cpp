#include "engine/render/world/WorldShader.h"

#include <GLES3/gl3.h>

namespace {
constexpr const char* picture = R"(
#pragma depth test
#include "world"
uniform sampler2D _MainTex;
uniform float _Flash;  // = 0
#ifdef FRAGMENT
void main() {
  colour = texture(_MainTex, uv) * tint;
  colour.rgb = mix(colour.rgb, vec3(colour.a), _Flash);
}
#endif
)";

constexpr const char* particle = R"(
#pragma depth test
#include "world"
uniform sampler2D _MainTex;
uniform float _Glow;  // = 0
uniform vec4 _TintColor;  // = 1 1 1 1
#ifdef FRAGMENT
void main() {
  colour = texture(_MainTex, uv) * tint * vec4(_TintColor.rgb * _TintColor.a, _TintColor.a);
  colour.a *= 1.0 - _Glow;
}
#endif
)";

constexpr const char* copy = R"(
#include "screen"
uniform sampler2D _MainTex;
#ifdef FRAGMENT
void main() { colour = texture(_MainTex, uv); }
#endif
)";

Asset<Material> Standard(const char* name, const char* text) {
  return Asset<Material>::Of(std::make_shared<Material>(std::make_shared<Shader>(name, text)), name);
}
}  // namespace

Asset<Material> WorldMaterials::Picture() {
  static const Asset<Material> material = Standard("picture in the world", picture);
  return material;
}
Asset<Material> WorldMaterials::Particle() {
  static const Asset<Material> material = Standard("particle", particle);
  return material;
}
Asset<Material> WorldMaterials::Copy() {
  static const Asset<Material> material = Standard("copy", copy);
  return material;
}
Asset<Material> WorldMaterials::Solid() {
  static const Asset<Material> material = Standard("solid", "#include \"solid\"");
  return material;
}

void UseView(const View& view) {
  static GpuName buffer;
  if (!buffer) buffer = GpuName(GpuKind::Buffer);
  struct {
    Matrix worldToClip;
    Vec4 place, right, up, forward;
  } block{view.worldToClip, Vec4(view.place, 1), Vec4(view.right, 0), Vec4(view.up, 0), Vec4(view.forward, 0)};
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, *buffer);  // there is only one block, and all programs find it at place 0
  glBufferData(GL_UNIFORM_BUFFER, sizeof(block), &block, GL_STREAM_DRAW);
}

bool View::Sees(const Box& box) const {
  if (box.IsEmpty()) return false;
  int beyond[6] = {};  // how many corners are outside of each side of the camera's view
  for (int i = 0; i < 8; i++) {
    Vec4 corner = worldToClip * Vec4(box.Corner(i), 1);
    for (int axis = 0; axis < 3; axis++) {
      beyond[axis * 2] += corner[axis] < -corner.w;
      beyond[axis * 2 + 1] += corner[axis] > corner.w;
    }
  }
  for (int corners : beyond)
    if (corners == 8) return false;
  return true;
}
