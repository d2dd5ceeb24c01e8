#include "game/tutorial/TutorialWelcomeScreen/UITutorialWelcomeScreen.h"

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "game/data/GameDataLookups.h"

std::vector<std::string> UITutorialWelcomeScreen::Company() const {
  if (std::shared_ptr<MonsterData> starter = m_userData->GetStarter()) return {std::string(starter->monsterRaceID.text())};
  if (m_model->isChosen) return {m_model->races.at(size_t(m_model->SelectedStarter))};
  return {UIStarterSelectionModel::races.begin(), UIStarterSelectionModel::races.end()};
}

Task<> UITutorialWelcomeScreen::OnOpen() {
  trainer->SetActive(!m_userData->DisplayName().empty());
  std::vector<std::string> races = Company();
  if (std::exchange(m_shown, races) == races) co_return;
  for (const Ref<Object>& before : std::exchange(m_monsters, {})) world().Destroy(before);
  for (size_t i = 0; i < races.size(); i++) {
    MonsterSkinData skin{races[i]};
    skin.skinId = GetBaseSkinForMonster(races[i])->Id;
    Ref<MonsterView> made = co_await MonsterView::Create(skin, places.at(i));
    if (!made) continue;
    made->SetOrientation(SpriteOrientation::FRONT);
    made->ShowSprite();
    if (races.size() == 1) made->Do(MonsterMotion::Cheer);
    m_monsters.push_back(made->object);
  }
}

/// If the player taps one of the three monsters, the next screen shows that one first.
void UITutorialWelcomeScreen::OnUpdate(float) {
  constexpr float height = 1.9f;  // units that a monster is high, and about as wide
  bool mayChoose = m_monsters.size() == UIStarterSelectionModel::races.size() && object->Get<Canvas>()->enabled();
  if (!Pointer().pressed || !mayChoose) return;
  for (size_t i = 0; i < m_monsters.size(); i++) {
    Vec3 feet = m_monsters[i]->transform.position();
    Vec2 low(eye->ToScreen(feet)), high(eye->ToScreen(feet + Vec3(0, height, 0))), way = Pointer().position - low;
    float size = high.y - low.y;
    if (way.y > 0 && way.y < size && std::abs(way.x) < size / 2) m_model->SelectedStarter = int(i);
  }
}
