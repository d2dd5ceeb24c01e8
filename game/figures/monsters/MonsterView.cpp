#include "game/figures/monsters/MonsterView.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/render/CardQueue.h"
#include "engine/render/world/Billboard.h"
#include "engine/render/world/Cameras.h"
#include "game/base/AudioManager.h"
#include "game/figures/monsters/SecondarySprites.h"

Task<Ref<MonsterView>> MonsterView::Create(MonsterSkinData skin, Ref<Object> parent) {
  Task<Template> loadingFront = LoadSkinPrefab(skin, SpriteOrientation::FRONT);
  Task<Template> loadingBack = LoadSkinPrefab(skin, SpriteOrientation::BACK);
  Template front = co_await loadingFront;
  Template back = co_await loadingBack;
  co_await CardQueue::Empty();
  if (!front || !back || !parent) co_return Ref<MonsterView>();
  MonsterView& view = parent->world().Create("MonsterView", parent.Get())->Add<MonsterView>();
  view.AddPicture(front, SpriteOrientation::FRONT);
  view.AddPicture(back, SpriteOrientation::BACK);
  view.UpdateCustomization(skin);
  view.ShowPictures();
  co_return Ref<MonsterView>(&view);
}

void MonsterView::AddPicture(const Template& source, SpriteOrientation orientation) {
  Ref<Object> made = world().Instantiate(source, object);
  made->Add<Billboard>().upright = true;
  auto renderer = [&](const char* name) { return Ref<SpriteRenderer>(made->Child(name)->Get<SpriteRenderer>()); };
  Ref<SpriteRenderer> sprite = renderer("Sprite");
  m_pictures[size_t(orientation)] = {made->Get<Animator>(), sprite, renderer("Shadow"), sprite->sprite()};
}

// --- What it does ---

void MonsterView::Do(MonsterMotion motion) {
  for (Picture& picture : m_pictures) {
    for (const EnumName<MonsterMotion>& each : EnumNames(static_cast<const MonsterMotion*>(nullptr)))
      picture.animator->Set(each.name, each.value == motion ? 1 : 0);
    if (motion != MonsterMotion::Idle) picture.animator->Set("CustomAnimPlaying", 0);
  }
}

void MonsterView::PlayAnimation(const std::string& name) {
  m_playsOther = true;
  for (Picture& picture : m_pictures) {
    picture.animator->Set("CustomAnimPlaying", 1);
    picture.animator->Play(name);
  }
}

void MonsterView::PlayDamage() {
  for (Picture& picture : m_pictures) picture.animator->Play("Damage", 1);
}

void MonsterView::SetAnimationSpeed(float speed) {
  m_speed = speed;
  for (Picture& picture : m_pictures) picture.animator->Set("SpeedMultiplier", speed);
}

void MonsterView::SetTimeScale(float scale) {
  for (Picture& picture : m_pictures) picture.animator->speed = scale;
}

void MonsterView::PlaySound(std::string_view soundName, float volume) {
  if (m_isHidden) return;
  const MonsterDef* race = Tables().MonsterDefs[m_skin.monsterRaceId];
  std::string own = (race ? race->name : "") + std::string(soundName == "CastInterrupted" ? "Hurt" : soundName);
  std::string name = Assets().Knows<Sound>("sounds/" + own) ? own : std::string(soundName);
  float pitch = Random().Float(0.97f, 1.03f);  // so that no two cries sound the same
  auto play = [=] { return AudioManager::Instance().Play(name, nullptr, volume, pitch); };
  constexpr const char* spawning = "SpawnAudio";
  if (soundName != "Spawn") {
    play();
  } else if (world().Named(spawning)) {
    world().After(*object, 0.5, play);  // two that would begin together are played one after the other
  } else if (Ref<Source> voice = play()) {
    voice->object->name = spawning;
  }
}

// --- What it looks like ---

void MonsterView::UpdateCustomization(const MonsterSkinData& skin) {
  const MonsterSkinDef* def = GetSkinDefForSkin(skin);
  if (!def) return;
  m_skin = skin;
  for (Picture& picture : m_pictures) {
    Material& material = picture.sprite->OwnMaterial();
    auto set = [&](const std::string& name, Colour colour) {
      if (material.Has(name)) material.Set(name, colour);
    };
    if (def->chromaVersion == ChromaVersion::V1) {
      const Chroma& chroma = def->GetChroma(skin.chromaIndex);
      const ChosenColors& i = skin.ColorIndices;
      set("_color1", chroma.GetColor1(i[0])), set("_color1_Top", chroma.GetColor1_Top(i[0]));
      set("_color2", chroma.GetColor2(i[1])), set("_color2_Top", chroma.GetColor2_Top(i[1]));
      set("_color3", chroma.GetColor3(i[2])), set("_color3_Top", chroma.GetColor3_Top(i[2]));
      set("_color4", chroma.GetColor4(i[3]));
      continue;
    }
    const Chroma_v2& chroma = def->GetChroma_v2(skin.chromaIndex);
    for (int slot = 0; slot < Chroma_v2::NUM_COLORS; slot++) {
      std::string name = "Color" + std::to_string(slot + 1);
      int option = skin.ColorIndices[size_t(slot)];
      set(name, chroma.GetColor(slot, option));
      if (!Chroma_v2::ColorIsGradient(slot)) continue;
      set(name + "_Base", chroma.GetColor(slot, option));
      set(name + "_Top", chroma.GetColorTop(slot, option));
    }
  }
}

void MonsterView::ShowSprite() {
  m_isHidden = false;
  TurnToCamera();
  ShowPictures();
  OnVisibilityChanged(true);
}

void MonsterView::HideSprite() {
  m_isHidden = true;
  ShowPictures();
  OnVisibilityChanged(false);
}

void MonsterView::ShowPictures() {
  for (size_t i = 0; i < m_pictures.size(); i++) {
    bool shows = !m_isHidden && i == size_t(m_orientation);
    m_pictures[i].sprite->object->SetActive(shows);
    m_pictures[i].shadow->object->SetActive(shows && m_hasShadow);
  }
}

void MonsterView::RemoveShadow() {
  m_hasShadow = false;
  ShowPictures();
}

Asset<Sprite> MonsterView::Picture::Other(std::string_view name) const {
  auto* others = animator->object->Get<SecondarySprites>();
  return others ? others->Find(name) : Asset<Sprite>();
}

void MonsterView::ChangeToSecondarySprite(std::string_view name) {
  if (!Seen().Other(name)) return LogError("Trying to change to sprite {}, but it is not defined for this monster", name);
  for (Picture& picture : m_pictures)
    if (Asset<Sprite> other = picture.Other(name)) picture.sprite->SetSprite(other);
}

bool MonsterView::IsUsingSprite(std::string_view name) const {
  Asset<Sprite> other = Seen().Other(name);
  return other && Seen().sprite->sprite() == other;
}

void MonsterView::ChangeToMainSprite() {
  for (Picture& picture : m_pictures) picture.sprite->SetSprite(picture.main);
  ShowSprite();
}

void MonsterView::CopyTo(SpriteRenderer& copy) const {
  const SpriteRenderer& shown = *Seen().sprite;
  copy.SetSprite(shown.sprite());
  copy.SetMaterial(shown.material());
  const Transform& picture = Seen().animator->object->transform;  // it turns the back view round
  copy.object->transform.SetLocalScale(picture.localScale() * shown.object->transform.localScale());
}

int MonsterView::AddColorTint(Colour color) {
  m_tints.emplace_back(++m_lastTint, color);
  ShowTint();
  return m_lastTint;
}

void MonsterView::RemoveColorTint(int tint) {
  std::erase_if(m_tints, [&](auto& each) { return each.first == tint; });
  ShowTint();
}

void MonsterView::ShowTint() {
  for (Picture& picture : m_pictures) picture.sprite->values.Set("_Color", m_tints.empty() ? Colour() : m_tints.back().second);
}

void MonsterView::Alpha(float alpha) {
  for (Picture& picture : m_pictures) picture.sprite->values.Set("_Alpha", alpha);
}

// --- Which side of it is seen ---

/// Turns it at once, so that whoever frames it now measures the right side.
void MonsterView::SetOrientation(std::optional<SpriteOrientation> orientation) {
  m_fixedOrientation = orientation;
  if (!m_isHidden) TurnToCamera();
}

void MonsterView::OnLateUpdate(float) {
  if (!m_isHidden) TurnToCamera();
  if (!m_playsOther) return;
  Animator::Now now = Seen().animator->State();
  if (now.state == "Idle" || now.share <= 0.95f) return;
  m_playsOther = false;
  for (Picture& picture : m_pictures) picture.animator->Set("CustomAnimPlaying", 0);
}

void MonsterView::TurnToCamera() {
  SpriteOrientation seen = m_fixedOrientation.value_or(m_orientation);
  bool mirrored = false;
  if (!m_fixedOrientation) {
    const Camera* camera = TheCameras().main(object);
    if (!camera) return;
    auto fromAbove = [](Vec3 place) { return Vec2(place.x, place.z); };
    Vec2 way = Normalized(fromAbove(object->transform.position() - camera->object->transform.position()));
    float along = glm::dot(way, fromAbove(object->transform.forward()));
    if (along != 0) seen = along < 0 ? SpriteOrientation::FRONT : SpriteOrientation::BACK;
    mirrored = (way.x < 0) == (way.y < 0);
  }
  if (mirrored != m_isMirrored)
    for (Picture& picture : m_pictures) picture.sprite->OwnMaterial().Set("_Flip", Vec4(mirrored ? -1 : 1, 1, 1, 1));
  m_isMirrored = mirrored;
  if (seen == m_orientation) return;
  m_orientation = seen;
  ShowPictures();
}
