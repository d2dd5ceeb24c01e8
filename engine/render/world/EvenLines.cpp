#include "engine/render/world/EvenLines.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>

#include "engine/render/world/Cameras.h"
#include "engine/render/world/WorldShader.h"

namespace {
// Red is the surface's number, green how much of a line its own corners tell of, the others say how far it is. Its borders: red
// those between two surfaces, also between near and far parts of one, green those around all.
constexpr const char* borders = R"(
#pragma blend none
#include "screen"
uniform sampler2D _MainTex;
#ifdef FRAGMENT
float Distance(vec4 mark) { return (mark.b + mark.a / 255.0) * 64.0; }
vec2 Between(vec4 a, vec4 b) {
  if (a.r == 0.0 || b.r == 0.0) return vec2(0.0, a.r == b.r ? 0.0 : 1.0);
  return vec2(a.r != b.r || abs(Distance(a) - Distance(b)) > 0.04 ? 1.0 : 0.0, 0.0);
}
void main() {
  ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(_MainTex, 0) - 1;
  vec4 a = texelFetch(_MainTex, at, 0), b = texelFetch(_MainTex, min(at + ivec2(1, 0), last), 0);
  vec4 c = texelFetch(_MainTex, min(at + ivec2(0, 1), last), 0), d = texelFetch(_MainTex, min(at + 1, last), 0);
  vec2 across = (Between(a, b) + Between(c, d)) * 0.5, up = (Between(a, c) + Between(b, d)) * 0.5;
  colour = vec4(max(sqrt(across * across + up * up), vec2(a.g, 0.0)), 0.0, 1.0);
}
#endif
)";

// Spreads them sideways. Kept as a square root, of which 8 bits are enough.
constexpr const char* spread = R"(
#pragma blend none
#include "screen"
uniform sampler2D _MainTex;
uniform vec4 _Spread;  // = 3 4 0 0
#ifdef FRAGMENT
void main() {
  ivec2 at = ivec2(gl_FragCoord.xy);
  int reach = int(_Spread.y * 3.0), last = textureSize(_MainTex, 0).x - 1;
  vec2 sum = vec2(0.0), all = vec2(0.0);
  for (int i = -reach; i <= reach; i++) {
    vec2 share = exp(-float(i * i) / (2.0 * _Spread.xy * _Spread.xy));
    sum += texelFetch(_MainTex, ivec2(clamp(at.x + i, 0, last), at.y), 0).rg * share;
    all += share;
  }
  colour = vec4(sqrt(sum / all), 0.0, 1.0);
}
#endif
)";

// Spreads them upwards, too. How much arrives at a pixel says how far the border is: a line ends at a certain distance.
constexpr const char* lines = R"(
#pragma depth write
#include "screen"
uniform sampler2D _MainTex;
uniform sampler2D _Marks;
uniform vec4 _Spread;  // = 3 4 0 0
uniform vec4 _Reach;  // = 3 7 2.5 0
uniform vec4 _Depths;  // = 1 0 0 0
uniform vec4 _LineColor;  // = 0.227 0.145 0.278 1
#ifdef FRAGMENT
float Distance(vec4 mark) { return mark.r == 0.0 ? 60.0 : (mark.b + mark.a / 255.0) * 64.0; }
void main() {
  ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(_MainTex, 0) - 1;
  int reach = int(_Spread.y * 3.0);
  vec2 sum = vec2(0.0), all = vec2(0.0);
  for (int i = -reach; i <= reach; i++) {
    vec2 share = exp(-float(i * i) / (2.0 * _Spread.xy * _Spread.xy));
    vec2 root = texelFetch(_MainTex, ivec2(at.x, clamp(at.y + i, 0, last.y)), 0).rg;
    sum += root * root * share;
    all += share;
  }
  vec2 most = 0.3989 / _Spread.xy;  // on the border itself
  vec2 away = _Spread.xy * sqrt(max(2.0 * log(most / max(sum / all, vec2(1e-5))), vec2(0.0)));
  vec4 mark = texelFetch(_Marks, at, 0);
  float shown = max(_Reach.x - away.x, (mark.r == 0.0 ? _Reach.y : _Reach.z) - away.y);
  shown = clamp(shown + 0.5, 0.0, 1.0);
  if (shown <= 0.01) discard;
  float near = Distance(mark);
  for (int i = 0; i < 16; i++) {
    vec2 way = vec2(cos(float(i) * 0.7854), sin(float(i) * 0.7854)) * (_Reach.y + 0.5) * (i < 8 ? 1.0 : 0.5);
    near = min(near, Distance(texelFetch(_Marks, clamp(at + ivec2(round(way)), ivec2(0), last), 0)));
  }
  near -= 0.25;  // so that it also lies on the floor below
  gl_FragDepth = clamp(_Depths.x + _Depths.y / near, 0.0, 0.99999);
  colour = vec4(_LineColor.rgb, 1.0) * shown;
}
#endif
)";

Asset<Material> Make(const char* name, const char* text) {
  return Asset<Material>::Of(std::make_shared<Material>(std::make_shared<Shader>(name, text)), name);
}
}  // namespace

EvenLines::Step EvenLines::step = EvenLines::Step::None;

void EvenLines::Within(const std::function<void()>& draw) const {
  glEnable(GL_SCISSOR_TEST);
  glScissor(m_low.x, m_low.y, m_size.x, m_size.y);
  draw();
  glDisable(GL_SCISSOR_TEST);
}

void EvenLines::Find(const View& view, const Box& box, float width, const std::function<void()>& draw) {
  if (!m_borders) {
    m_borders = Make("borders", borders);
    m_spread = Make("spread", spread);
    m_lines = Make("even lines", lines);
  }
  m_size = {0, 0};
  if (box.IsEmpty()) return;  // nobody is there yet
  Vec2 low(1), high(-1);
  for (int i = 0; i < 8; i++) {
    Vec4 corner = view.worldToClip * Vec4(box.Corner(i), 1);
    Vec2 place = Vec2(corner) / std::max(corner.w, 0.01f);
    low = glm::min(low, place), high = glm::max(high, place);
  }
  Vec2 size(view.size), more = (high - low) * 0.1f;  // boxes are rough
  low -= more, high += more;
  m_low = glm::clamp(IVec2((low + 1.f) / 2.f * size - width * 2.f), IVec2(0), view.size);
  m_size = glm::clamp(IVec2((high + 1.f) / 2.f * size + width * 2.f) + 1, IVec2(0), view.size) - m_low;
  if (m_size.x <= 0 || m_size.y <= 0) {
    m_size = {0, 0};
    return;
  }

  RenderTexture& marks = TheCameras().PictureBefore(view.size, 1, "marks");
  RenderTexture& found = TheCameras().PictureBefore(view.size, 1, "borders");
  RenderTexture& wide = TheCameras().PictureBefore(view.size, 1, "spread borders");
  {
    DrawInto into(marks);
    ClearTarget({0, 0, 0, 0});
    step = Step::Marking;
    draw();
    step = Step::None;
  }
  m_borders->SetMainTexture(marks.texture());
  m_spread->SetMainTexture(found.texture());
  m_lines->SetMainTexture(wide.texture());
  m_lines->Set("_Marks", marks.texture());
  Vec4 spreads(std::max(width * 0.28f, 0.8f), std::max(width * 0.4f, 1.f), 0, 0);
  m_spread->Set("_Spread", spreads);
  auto depthAt = [&](float distance) {
    Vec4 corner = view.worldToClip * Vec4(view.place + view.forward * distance, 1);
    return corner.z / corner.w / 2 + 0.5f;
  };
  float perDistance = (depthAt(1) - depthAt(2)) * 2;  // the depth is x + y / distance
  m_lines->Set("_Depths", Vec4(depthAt(1) - perDistance, perDistance, 0, 0));
  m_lines->Set("_Spread", spreads);
  m_lines->Set("_Reach", Vec4(width * 0.25f, width * 0.7f, width * 0.3f, 0));
  {
    DrawInto into(found);
    ClearTarget({0, 0, 0, 0});
    Within([&] { DrawOver(*m_borders); });
  }
  DrawInto into(wide);
  ClearTarget({0, 0, 0, 0});
  Within([&] { DrawOver(*m_spread); });
}

void EvenLines::Draw() {
  if (m_size.x > 0) Within([&] { DrawOver(*m_lines); });
}
