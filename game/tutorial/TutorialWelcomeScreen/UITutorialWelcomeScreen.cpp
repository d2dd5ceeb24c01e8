#include "game/tutorial/TutorialWelcomeScreen/UITutorialWelcomeScreen.h"

#include "engine/objects/World.h"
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
    Task<Ref<MonsterView>> making = MonsterView::Create(skin, places.at(i));
    Ref<MonsterView> made = co_await making;
    if (!made) continue;
    made->SetOrientation(SpriteOrientation::FRONT);
    made->ShowSprite();
    if (races.size() == 1) made->Do(MonsterMotion::Cheer);
    m_monsters.push_back(made->object);
  }
}
