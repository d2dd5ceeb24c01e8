#include "engine/render/world/EvenLines.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>

#include "engine/render/CardQueue.h"
#include "engine/render/world/Cameras.h"
#include "engine/render/world/WorldShader.h"

namespace {
// Red is the surface's number, green how much of a line its own corners tell of, the others say how far it is. Its borders: red
// those between two surfaces, also between near and far parts of one, green those around all. Kept as square roots, of which 8
// bits are enough.
constexpr const char* borders = R"(
#pragma blend none
#include "screen"
uniform sampler2D _MainTex;
uniform float _Step;  // = 0.04
#ifdef FRAGMENT
float Distance(vec4 mark) { return (mark.b + mark.a / 255.0) * 64.0; }
float Slope(vec4 a, vec4 b) { return a.r == b.r ? abs(Distance(a) - Distance(b)) : 0.0; }
vec2 Between(vec4 a, vec4 b, float slope) {
  if (a.r == 0.0 || b.r == 0.0) return vec2(0.0, a.r == b.r ? 0.0 : 1.0);
  return vec2(a.r != b.r || Slope(a, b) > _Step + slope * 1.5 ? 1.0 : 0.0, 0.0);
}
vec4 Mark(int x, int y) {
  return texelFetch(_MainTex, clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), textureSize(_MainTex, 0) - 1), 0);
}
void main() {
  vec4 here = Mark(0, 0), right = Mark(1, 0), above = Mark(0, 1), both = Mark(1, 1);
  float aside = min(Slope(Mark(-1, 0), here), Slope(right, Mark(2, 0)));  // it is that steep anyway
  float upwards = min(Slope(Mark(0, -1), here), Slope(above, Mark(0, 2)));
  vec2 across = (Between(here, right, aside) + Between(above, both, aside)) * 0.5;
  vec2 up = (Between(here, above, upwards) + Between(right, both, upwards)) * 0.5;
  colour = vec4(sqrt(max(sqrt(across * across + up * up), vec2(here.g, 0.0))), 0.0, 1.0);
}
#endif
)";

// How much of the borders arrives here when they are spread that way, each kind as wide as _Spread says.
const std::string spreading = R"(
#include "screen"
uniform sampler2D _MainTex;
uniform vec4 _Spread;  // = 3 4 0 0
#ifdef FRAGMENT
vec2 Border(ivec2 at) {
  vec2 border = texelFetch(_MainTex, clamp(at, ivec2(0), textureSize(_MainTex, 0) - 1), 0).rg;
  return border * border;
}
vec2 Spread(ivec2 way) {
  ivec2 at = ivec2(gl_FragCoord.xy);
  vec2 less = exp(-0.5 / (_Spread.xy * _Spread.xy)), evenLess = less * less;
  vec2 sum = Border(at), share = vec2(1.0), all = vec2(1.0);
  for (int i = 1; i <= int(_Spread.y * 3.0); i++) {
    share *= less;
    less *= evenLess;
    sum += (Border(at + way * i) + Border(at - way * i)) * share;
    all += 2.0 * share;
  }
  return sum / all;
}
#endif
)";

const std::string sideways = spreading + R"(
#pragma blend none
#ifdef FRAGMENT
void main() { colour = vec4(sqrt(Spread(ivec2(1, 0))), 0.0, 1.0); }
#endif
)";

// How much arrives at a pixel says how far the border is: a line ends at a certain distance. Red is how much of the pixel it
// covers, blue and alpha how far away it is.
const std::string lines = spreading + R"(
#pragma blend none
uniform sampler2D _Marks;
uniform vec4 _Reach;  // = 3 7 2.5 0
#ifdef FRAGMENT
void main() {
  ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(_Marks, 0) - 1;
  vec2 most = 0.3989 / _Spread.xy;  // on the border itself
  vec2 away = _Spread.xy * sqrt(max(2.0 * log(most / max(Spread(ivec2(0, 1)), vec2(1e-5))), vec2(0.0)));
  vec4 mark = texelFetch(_Marks, at, 0);
  float shown = clamp(max(_Reach.x - away.x, (mark.r == 0.0 ? _Reach.y : _Reach.z) - away.y) + 0.5, 0.0, 1.0);
  vec2 nearest = mark.r == 0.0 ? vec2(1.0) : mark.ba;
  for (int i = 0; i < 24 && shown > 0.0; i++) {
    float angle = float(i) * (i < 16 ? 0.3927 : 0.7854);
    vec2 way = vec2(cos(angle), sin(angle)) * (_Reach.y + 1.5) * (i < 16 ? 1.0 : 0.5);
    vec4 beside = texelFetch(_Marks, clamp(at + ivec2(round(way)), ivec2(0), last), 0);
    if (beside.r > 0.0 && beside.b + beside.a / 255.0 < nearest.x + nearest.y / 255.0) nearest = beside.ba;
  }
  colour = vec4(shown, 0.0, nearest);
}
#endif
)";

constexpr const char* over = R"(
#pragma depth write
#include "screen"
uniform sampler2D _MainTex;
uniform vec4 _Place;  // = 0 0 0 0
uniform vec4 _Depths;  // = 1 0 0 0
uniform vec4 _LineColor;  // = 0.227 0.145 0.278 1
#ifdef FRAGMENT
void main() {
  vec4 line = texelFetch(_MainTex, max(ivec2(gl_FragCoord.xy - _Place.xy), ivec2(0)), 0);
  if (line.r == 0.0) discard;
  float near = (line.b + line.a / 255.0) * 64.0 - 0.25;  // so that it also lies on the floor below
  gl_FragDepth = clamp(_Depths.x + _Depths.y / near, 0.0, 0.99999);
  colour = vec4(_LineColor.rgb, 1.0) * line.r;
}
#endif
)";

// Numbers under which TheCameras().PictureBefore() keeps the pictures.
enum Use { Marks = 1, Borders, SpreadBorders, FirstLines };

Asset<Material> Make(const char* name, std::string_view text) {
  auto material = std::make_shared<Material>(std::make_shared<Shader>(name, text));
  CardQueue::Add(std::weak_ptr<const Material>(material));
  return Asset<Material>::Of(std::move(material), name);
}

void DrawFrom(const RenderTexture& source, Material& material, RenderTexture& target) {
  material.SetMainTexture(source.texture());
  DrawInto into(target);
  DrawOver(material);
  material.SetMainTexture({});
}

/// Two numbers x and y with which a camera's depth at the distance d is x + y / d.
Vec4 DepthsOf(const View& view) {
  auto depthAt = [&](float distance) {
    Vec4 corner = view.worldToClip * Vec4(view.place + view.forward * distance, 1);
    return corner.z / corner.w / 2 + 0.5f;
  };
  float perDistance = (depthAt(1) - depthAt(2)) * 2;
  return {depthAt(1) - perDistance, perDistance, 0, 0};
}
}  // namespace

bool EvenLines::isMarking = false;

EvenLines::EvenLines()
    : m_borders(Make("borders", borders)),
      m_spread(Make("spread borders", sideways)),
      m_lines(Make("lines", lines)),
      m_over(Make("lines over all", over)) {}

void EvenLines::Find(const View& view, const Box& box, float width, const std::function<void()>& draw) {
  Vec4 middle = view.worldToClip * Vec4(box.centre(), 1), above = view.worldToClip * Vec4(view.up, 0);
  float pixels = above.y / std::max(middle.w, 0.01f) / 2 * float(view.size.y);  // pixels for a unit of the world
  width = std::min(width * pixels, float(view.size.y) / 6);                     // limited, as the camera may be inside the figure
  Figure figure = Place(view, box, width * 2);
  m_borders->Set("_Step", std::max(0.04f, 6 / pixels));  // on steep surfaces, neighbouring pixels differ by so much
  m_over->Set("_Depths", DepthsOf(view));
  Mark(view, figure, draw);
  Spread(figure, width);
  m_figures.push_back(figure);
}

EvenLines::Figure EvenLines::Place(const View& view, const Box& box, float margin) const {
  Vec2 low(1), high(-1), size(view.size);
  for (int i = 0; i < 8; i++) {
    Vec4 corner = view.worldToClip * Vec4(box.Corner(i), 1);
    Vec2 place = glm::clamp(Vec2(corner) / std::max(corner.w, 0.01f), -1.f, 1.f);
    low = glm::min(low, place), high = glm::max(high, place);
  }
  IVec2 first((low + 1.f) / 2.f * size - margin), last((high + 1.f) / 2.f * size + margin);
  constexpr int step = 64;  // pixels; sizes are rounded up to this, so that a few pictures are enough
  IVec2 taken = glm::min((last - first) / step * step + step, view.size);
  return {view.DistanceTo(box.centre()), glm::clamp(first, IVec2(0), view.size - taken), taken,
          &TheCameras().PictureBefore(taken, 1, FirstLines + int(m_figures.size()))};
}

void EvenLines::Mark(const View& view, const Figure& figure, const std::function<void()>& draw) {
  DrawInto into(TheCameras().PictureBefore(figure.size, 1, Marks));
  ClearTarget({0, 0, 0, 0});
  glViewport(-figure.low.x, -figure.low.y, view.size.x, view.size.y);
  isMarking = true;
  draw();
  isMarking = false;
}

void EvenLines::Spread(const Figure& figure, float width) {
  RenderTexture &marks = TheCameras().PictureBefore(figure.size, 1, Marks),
                &found = TheCameras().PictureBefore(figure.size, 1, Borders),
                &spread = TheCameras().PictureBefore(figure.size, 1, SpreadBorders);
  Vec4 spreads(std::max(width * 0.28f, 0.8f), std::max(width * 0.4f, 1.f), 0, 0);
  DrawFrom(marks, *m_borders, found);
  m_spread->Set("_Spread", spreads);
  DrawFrom(found, *m_spread, spread);
  m_lines->Set("_Marks", marks.texture());
  m_lines->Set("_Spread", spreads);
  m_lines->Set("_Reach", Vec4(std::max(width * 0.25f, 0.7f), width * 0.7f, width * 0.3f, 0));
  DrawFrom(spread, *m_lines, *figure.lines);
  m_lines->Set("_Marks", Asset<Texture>());
}

void EvenLines::Draw(float distance) {
  for (; !m_figures.empty() && m_figures.back().distance >= distance; m_figures.pop_back()) {
    const Figure& figure = m_figures.back();
    m_over->SetMainTexture(figure.lines->texture());
    m_over->Set("_Place", Vec2(figure.low));
    glEnable(GL_SCISSOR_TEST);
    glScissor(figure.low.x, figure.low.y, figure.size.x, figure.size.y);
    DrawOver(*m_over);
    glDisable(GL_SCISSOR_TEST);
    m_over->SetMainTexture({});
  }
}
