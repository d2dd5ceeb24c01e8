#include "game/testscenes/SampleRoom.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "engine/assets/AssetStore.h"
#include "engine/base/FromText.h"
#include "engine/base/Text.h"
#include "engine/device/App.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "game/records/skins/SkinDefs.h"

void SampleSafeArea::OnCreate() {
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++)
    if (words[i] == "--safe") FromText(words[i + 1], insets);
  insets *= edges;
  Rect& rect = *object->rect();
  Vec2 min = rect.offsetMin(), max = rect.offsetMax();
  if (rect.anchorMin().x == 0) min.x += insets.x;
  if (rect.anchorMax().x == 1) max.x -= insets.z;
  if (rect.anchorMax().y == 1) max.y -= insets.y;
  if (rect.anchorMin().y == 0) min.y += insets.w;
  if (rect.anchorMax().y == 0) max.y += insets.w;  // a bar at the lower edge keeps its height
  rect.SetOffsets(min, max);
}

void SampleTeam::OnStart() {
  struct Figure {
    Object* object;
    float left, right;  // of its place
  };
  std::vector<Figure> figures;
  m_size.y = 2.3f;  // the trainer's
  for (const char* name : {"First", "Second", "Third"}) {
    Object* figure = object->Find(name);
    Object* picture = figure->Find("Sprite");
    Box box = picture->Get<SpriteRenderer>()->localBounds();
    bool mirrored = picture->transform.localScale().x < 0;
    figures.push_back({figure, mirrored ? -box.high.x : box.low.x, mirrored ? -box.low.x : box.high.x});
    m_size.y = std::max(m_size.y, box.high.y);
  }
  auto [first, second, third] = std::tuple(figures[0], figures[1], figures[2]);
  float firstAt = 0.3f - first.left, secondAt = firstAt + first.right - 0.15f - second.left, thirdAt = -0.32f - third.right;
  first.object->transform.SetLocalPosition({firstAt, 0, 0});
  second.object->transform.SetLocalPosition({secondAt, 0, 0.8f});
  third.object->transform.SetLocalPosition({thirdAt, 0, 0.3f});
  float low = thirdAt + third.left, high = secondAt + second.right;
  m_size.x = high - low;
  object->Find("Middle")->transform.SetLocalPosition({(low + high) / 2, m_size.y / 2, 0});
}

void SampleStageRoom::OnUpdate(float) {
  if (!shot || !shot->lookAt || !team) return;
  Vec2 screen = TheCanvases().screen();
  float distance = glm::length(shot->object->transform.position() - shot->lookAt->transform.position());
  float largest = 0;  // pixels for a unit of the world
  for (Object* room : object->Children()) {
    Vec2 low = room->rect()->Corners()[0], high = room->rect()->Corners()[2];
    Vec2 scale = (high - low) / team->size();
    if (std::min(scale.x, scale.y) <= largest) continue;
    largest = std::min(scale.x, scale.y);
    shot->picturePlace = (low + high) / 2.f / screen;
  }
  if (largest > 0) shot->fieldOfView = glm::degrees(2 * std::atan(screen.y / largest / 2 / distance));
}

namespace {
/// Place, field of view, and where the point 0,1,0 shows.
using Framing = std::array<float, 6>;
struct Framings {
  float own, other;
  Framing normal, square;  // for 7:3 and 1:1
};
constexpr Framings framings[] = {
    {1, 1, {4.82f, 1.38f, -22.70f, 9.03f, 0.536f, 0.633f}, {2.62f, 1.49f, -20.98f, 12.53f, 0.585f, 0.575f}},
    {1, 2, {4.41f, 1.25f, -16.10f, 17.35f, 0.556f, 0.556f}, {2.33f, 1.51f, -17.36f, 19.04f, 0.569f, 0.548f}},
    {1, 4, {4.50f, 1.13f, -12.01f, 34.37f, 0.566f, 0.456f}, {2.63f, 1.50f, -14.77f, 32.31f, 0.565f, 0.472f}},
    {2, 1, {8.23f, 2.19f, -26.72f, 10.24f, 0.526f, 0.545f}, {5.29f, 2.95f, -28.11f, 12.91f, 0.568f, 0.505f}},
    {2, 2, {7.03f, 1.90f, -21.01f, 14.42f, 0.537f, 0.530f}, {4.89f, 2.85f, -25.26f, 15.78f, 0.555f, 0.494f}},
    {2, 4, {5.57f, 1.32f, -13.16f, 31.90f, 0.557f, 0.446f}, {3.94f, 2.07f, -17.79f, 28.70f, 0.552f, 0.456f}},
    {4, 1, {14.62f, 3.42f, -22.96f, 19.06f, 0.520f, 0.419f}, {8.26f, 3.37f, -28.26f, 19.35f, 0.566f, 0.433f}},
    {4, 2, {15.53f, 3.44f, -24.68f, 17.51f, 0.518f, 0.415f}, {8.42f, 3.38f, -29.24f, 18.51f, 0.565f, 0.432f}},
    {4, 4, {12.79f, 3.11f, -19.66f, 23.02f, 0.525f, 0.417f}, {8.97f, 3.49f, -26.35f, 23.63f, 0.525f, 0.418f}},
};

/// Whether a framing made for `at` counts for a monster so high: the two sizes that lie around it do.
bool Counts(float at, float height) { return height < 2 ? at <= 2 : at >= 2; }
}  // namespace

void SampleBattleShot::OnUpdate(float) {
  RigCamera& shot = *object->Get<RigCamera>();
  Vec2 screen = TheCanvases().screen(), heights = glm::clamp(Vec2(own, other), 1.f, 4.f);
  float wide = std::clamp((screen.x / screen.y - 1) / (4 / 3.f), 0.f, 1.f), all = 0;
  Framing mixed{};
  for (const Framings& each : framings) {
    if (!Counts(each.own, heights.x) || !Counts(each.other, heights.y)) continue;
    float weight = 1 / std::max(glm::length(heights - Vec2(each.own, each.other)), 0.0001f);
    all += weight;
    for (size_t i = 0; i < mixed.size(); i++) mixed[i] += weight * std::lerp(each.square[i], each.normal[i], wide);
  }
  for (float& number : mixed) number /= all;
  object->transform.SetLocalPosition({mixed[0], mixed[1], mixed[2]});
  shot.fieldOfView = mixed[3];
  shot.picturePlace = {mixed[4], mixed[5]};
}

void SampleOver::OnLateUpdate(float) {
  Object* side = world().Named(beside);
  Object* head = world().Named(above);
  Object* eye = world().Named("Camera");
  if (!side || !head || !eye) return;
  constexpr float scoreboard = 210, ownHalf = 95;
  Rect& rect = *object->rect();
  float unit = glm::length(rect.Corners()[3] - rect.Corners()[0]) / rect.width();
  Vec2 at = Vec2(eye->Get<Camera>()->ToScreen(head->transform.position())) + Vec2(0, ownHalf * unit);
  if (at.y + (ownHalf + scoreboard) * unit > TheCanvases().screen().y)
    at = Vec2(eye->Get<Camera>()->ToScreen(side->transform.position())) - Vec2(140 * unit, 0);
  object->transform.SetPosition(Vec3(at, 0));
}

void SamplePlace::OnCreate() {
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++)
    if (words[i] == "--place") place = words[i + 1];
  Object& made = *world().Instantiate(Assets().Now<TemplateData>("arena/places/" + place), object);
  made.Find("Ground")->Get<MeshRenderer>()->values.Set("_Marks", marks ? 1 : 0);
}

void SamplePlace::OnStart() {
  Object* shown = world().Named("ArenaName");
  if (!shown) return;
  std::string words;
  for (char letter : place) words += (letter >= 'A' && letter <= 'Z' && !words.empty() ? " " : "") + std::string(1, letter);
  shown->Get<Label>()->SetText(words);
}

void SampleMonster::OnCreate() {
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++)
    if (words[i] == "--team") race = std::string(Split(words[i + 1], ',').at(size_t(place)));
  Object& made = *world().Instantiate(Assets().Now<TemplateData>("monsters/" + race + "_Front"), object);
  SpriteRenderer& picture = *made.Find("Sprite")->Get<SpriteRenderer>();
  if (mirrored) picture.object->transform.SetLocalScale({-1, 1, 1});
  Asset<FamilySkinDef> skins = Assets().Now<FamilySkinDef>("data/skins/base");
  if (!skins) return;
  for (const auto& [id, skin] : skins->SkinDefs) {
    if (skin.monsterSkinPrefab_Front.address != "monsters/" + race + "_Front") continue;
    const Chroma_v2& chroma = skin.GetChroma_v2(0);
    for (size_t i = 0; i < chroma.colors.size(); i++) {
      if (chroma.colors[i].empty()) continue;
      const ColorList& below = chroma.colors[i];
      const ColorList& above = chroma.colors_Top[i].empty() ? below : chroma.colors_Top[i];
      std::string name = "Color" + std::to_string(i + 1);
      if (!Chroma_v2::ColorIsGradient(int(i)))
        picture.values.Set(name, below[0]);
      else
        picture.values.Set(name + "_Base", below[0]), picture.values.Set(name + "_Top", above[0]);
    }
  }
}
