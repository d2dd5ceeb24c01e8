#include "game/ui/home/HomeScreen/HomeLandscape.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/base/Waits.h"
#include "engine/device/Display.h"
#include "engine/device/Prefs.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/render/CardQueue.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/ui/Canvases.h"
#include "game/base/AudioManager.h"
#include "game/data/MainMenuManager.h"
#include "game/data/PlayerTeams.h"
#include "game/figures/monsters/MonsterView.h"

namespace {
constexpr size_t mostMonsters = 3;
constexpr float trainerHeight = 2.3f;
constexpr const char* lastPlaceKey = "HomePlace";
constexpr Vec3 outOfSight(0, -1000, 0);

/// Gives the corners of the monster's picture, measured from the monster's place.
Box BoundsOf(Object& monster) { return monster.Find("Sprite")->Get<SpriteRenderer>()->localBounds(); }

/// The menu's background shows this picture twice as large on a screen that is 1080 pixels high, and never larger.
IVec2 PictureSize() { return Vec2(1320, 792) * std::max(1.f, float(TheCanvases().screen().y) / 1080); }
}  // namespace

void HomeLandscape::OnCreate() {
  MainMenuManager::OnUserDaraParsedEvent.Connect(this, [this] { BringPlace().Forget(); });
  Chatter();
}

void HomeLandscape::Show() {
  ShowPlace();
  std::vector<MonsterSkinData> skins = Team();
  if (skins == m_shownTeam && !skins.empty()) return;
  m_shownTeam = skins;
  ShowTeam(m_teams.Begin(), std::move(skins)).Forget();
}

std::vector<MonsterSkinData> HomeLandscape::Team() const {
  std::vector<MonsterSkinData> skins;
  for (const std::shared_ptr<MonsterData>& member : TeamMembers(*m_userData))
    if (member && skins.size() < mostMonsters) skins.push_back(member->SelectedSkinData);
  return skins;
}

Template HomeLandscape::PrepareLastPlace() {
  CardQueue::Add([] { RenderTexture(PictureSize(), true).Clear(); });  // reserves the graphics memory for later
  Template place = Assets().Load<TemplateData>(Prefs().GetText(lastPlaceKey, "arena/places/Academy"));
  if (Gpu::Context()) Rehearse(place).Forget();
  return place;
}

Task<> HomeLandscape::Rehearse(Template place) {
  Ref<Object> rehearsal = TheWorld().Create("Rehearsal");  // ends with the scene, so it is never seen with the menu's arena
  co_await place.Loaded();
  co_await CardQueue::Empty();
  if (!place || !rehearsal) co_return;
  Ref<Object> eye = TheWorld().Create("Eye", rehearsal.Get());
  eye->Add<Camera>();
  eye->transform.SetPosition({0, 2, -12});
  auto hide = [](Object& made) {
    for (Object* thing : made.Children()) thing->SetActive(false);
  };
  Ref<Object> made = TheWorld().Instantiate(place, rehearsal.Get(), hide);
  for (size_t i = 0; made && i < made->childCount(); i++) {
    made->Child(i)->SetActive(true);
    co_await NextFrame();
  }
  if (rehearsal) TheWorld().Destroy(rehearsal);
}

std::string HomeLandscape::PlaceNow() const {
  int arena = m_userData->IsInTheTutorial() ? 0 : std::clamp(m_userData->ArenaLevel, 0, int(places.size()) - 1);
  return "arena/places/" + places[size_t(arena)];
}

Task<> HomeLandscape::BringPlace() {
  Template file = Assets().Load<TemplateData>(PlaceNow());
  co_await file.Loaded();
  if (place->IsActive()) ShowPlace();
}

void HomeLandscape::ShowPlace() {
  MakeStill(m_stills.Begin()).Forget();  // the last picture may show another arena
  std::string wanted = PlaceNow();
  if (wanted == m_shownPlace) return;
  m_shownPlace = wanted;
  Prefs().Set(lastPlaceKey, wanted);
  for (Object* before : place->Children()) world().Destroy(before);
  Ref<Object> made = world().Instantiate(Assets().Now<TemplateData>(wanted), place.Get());
  made->Find("Ground")->Get<MeshRenderer>()->values.Set("_Marks", 0);  // removes the marks that a battle would leave
  KeepPicture().Forget();
}

Task<> HomeLandscape::KeepPicture() {
  co_await EndOfFrame();  // by then the arena's light and camera are ready
  if (!Gpu::Context() || !MainMenuManager::Existing()) co_return;
  RenderTexture picture(PictureSize(), true, "the menu's place", Display().quality >= 2 ? 4 : 1);
  DrawWider(picture);
  MainMenuManager::Instance().SetBackgroundImage(Sprite::Of(picture.texture()));
}

void HomeLandscape::DrawWider(RenderTexture& picture) {
  float fieldOfView = std::exchange(eye->fieldOfView, 36.f);  // the picture shows more than the screen
  Quat turn = eye->object->transform.rotation();
  eye->object->transform.SetRotation(turn * TurnAbout({1, 0, 0}, -7.5f));  // the screen shows the picture's lower part
  DrawPlaceInto(picture);
  eye->object->transform.SetRotation(turn);
  eye->fieldOfView = fieldOfView;
}

void HomeLandscape::DrawPlaceInto(RenderTexture& picture) {
  Vec3 home = team->transform.localPosition();
  int samples = std::exchange(eye->samples, 1);  // the picture has its own smoothing of edges
  team->transform.SetLocalPosition(outOfSight);
  {
    DrawInto into(picture);
    eye->Render();
  }
  team->transform.SetLocalPosition(home);
  eye->samples = samples;
}

void HomeLandscape::ShowStill(bool isStill) {
  if (m_still) m_still->object->SetActive(isStill);
  place->transform.SetLocalPosition(isStill ? outOfSight : Vec3(0));  // its light still shines on the figures
}

Task<> HomeLandscape::MakeStill(Latest::Ticket newest) {
  constexpr float distance = 20;  // behind the figures, but in front of the haze
  ShowStill(false);
  if (Display().quality > 0 || !Gpu::Context()) co_return;
  co_await Frames(2);  // by then the camera has moved to its place
  co_await EndOfFrame();
  if (!newest || !place->IsActive()) co_return;
  RenderTexture picture(eye->pixelSize(), true, "the home's place");
  DrawPlaceInto(picture);
  if (!m_still) m_still = &world().Create("Still", eye->object)->Add<SpriteRenderer>();
  Asset<Sprite> seen = Sprite::Of(picture.texture());
  seen->density = seen->size.y / (2 * distance * std::tan(glm::radians(eye->fieldOfView) / 2));
  m_still->SetSprite(seen);
  m_still->object->transform.SetLocalPosition({0, 0, distance});
  ShowStill(true);
}

Task<> HomeLandscape::ShowTeam(Latest::Ticket newest, std::vector<MonsterSkinData> skins) {
  std::vector<Task<Ref<MonsterView>>> making;
  for (MonsterSkinData& skin : skins) making.push_back(MonsterView::Create(std::move(skin), team));
  std::vector<Ref<Object>> made;
  for (Task<Ref<MonsterView>>& each : making) {
    Ref<MonsterView> monster = co_await each;
    if (!monster) continue;
    monster->SetOrientation(SpriteOrientation::FRONT);
    monster->ShowSprite();
    made.push_back(monster->object);
  }
  std::vector<Ref<Object>> unwanted = newest ? std::exchange(m_monsters, made) : made;
  for (const Ref<Object>& monster : unwanted) world().Destroy(monster);
  if (!newest) co_return;
  Arrange();
  Fit();
  SpringUp();
}

void HomeLandscape::SpringUp() {
  constexpr float seconds = 0.3f;
  for (const Ref<Object>& monster : m_monsters) {
    Vec3 size = monster->transform.localScale();
    Tween(*this, 0.4f, 1, seconds, [=](float share) {
      if (monster) monster->transform.SetLocalScale(size * share);
    }).SetEase(Ease::OutBack);
  }
}

void HomeLandscape::Chatter() {
  world().After(*object, Random().Float(7, 18), [this] {
    if (!m_monsters.empty() && team->IsActive()) LetOneSpeak();
    Chatter();
  });
}

void HomeLandscape::LetOneSpeak() {
  constexpr float quiet = 0.3f;
  const Ref<Object>& monster = m_monsters[size_t(Random().Whole(0, int(m_monsters.size()) - 1))];
  if (monster) monster->Get<MonsterView>()->PlaySound("Spawn", quiet);
}

void HomeLandscape::OnPointerClick(const PointerEvent& event) {
  constexpr float reach = 0.09f, cheerSeconds = 1.2f;  // the first is a share of the screen's width
  float touched = event.position.x / TheCanvases().screen().x;
  auto distance = [&](const Ref<Object>& figure) {
    return std::abs(eye->ToScreen(figure->transform.position()).x / float(eye->pixelSize().x) - touched);
  };
  auto nearest = std::ranges::min_element(m_monsters, {}, distance);
  if (distance(trainer) < (nearest == m_monsters.end() ? reach : std::min(reach, distance(*nearest)))) {
    if (!wardrobe->interactable()) return;
    m_audio->PlayOneShot("ButtonClick");
    return wardrobe->click();
  }
  if (nearest == m_monsters.end() || distance(*nearest) > reach) return;
  Ref<MonsterView> monster = (*nearest)->Get<MonsterView>();
  monster->Do(MonsterMotion::Cheer);
  monster->PlaySound("Spawn", 0.7f);
  world().After(*monster->object, cheerSeconds, [monster] { monster->Do(MonsterMotion::Idle); });
}

void HomeLandscape::Arrange() {
  constexpr float besideTrainer = 0.32f, overlap = 0.15f;
  float left = -0.6f, right = 0.6f, top = trainerHeight;
  for (size_t i = 0; i < m_monsters.size(); i++) {
    Object& monster = *m_monsters[i];
    Box bounds = BoundsOf(monster);
    top = std::max(top, bounds.high.y);
    bool isLeft = i == 2;  // this one is mirrored, so that it looks at the trainer
    if (isLeft) {
      monster.transform.SetLocalScale({-1, 1, 1});
      monster.transform.SetLocalPosition({-besideTrainer + bounds.low.x, 0, 0.3f});
      left = -besideTrainer + bounds.low.x - bounds.high.x;
    } else {
      float start = i == 0 ? besideTrainer : right - overlap;
      monster.transform.SetLocalPosition({start - bounds.low.x, 0, i == 0 ? 0 : 0.8f});
      right = start - bounds.low.x + bounds.high.x;
    }
  }
  m_teamSize = {right - left, top};
  middle->transform.SetLocalPosition({(left + right) / 2, top / 2, 0});
}

void HomeLandscape::Fit() {
  if (!shot || !middle) return;
  Vec2 screen = TheCanvases().screen();
  float distance = glm::length(shot->object->transform.position() - middle->transform.position());
  float largest = 0;  // in pixels per metre
  for (Object* room : object->Children()) {
    std::array<Vec3, 4> corners = room->rect()->Corners();
    Vec2 low = corners[0], high = corners[2], scale = (high - low) / m_teamSize;
    if (std::min(scale.x, scale.y) <= largest) continue;
    largest = std::min(scale.x, scale.y);
    shot->picturePlace = (low + high) / 2.f / screen;
  }
  if (largest > 0) shot->fieldOfView = glm::degrees(2 * std::atan(screen.y / largest / 2 / distance));
  MakeStill(m_stills.Begin()).Forget();
}
